// Fingers on the canvas. A mouse counts as one finger, so that the page can be played on a desk too.
import { notify } from './answers'
import { gameSize, pageScale } from './fit'
import { origin } from './screen'

type Listener = (event: HostTouchEvent) => void
type Kind = 'start' | 'move' | 'end'
type PagePoint = Pick<Touch, 'identifier' | 'clientX' | 'clientY'>

/** Of a wheel that counts in lines, in the page's pixels. */
const LINE = 32

const listeners: Record<Kind, Listener[]> = { start: [], move: [], end: [] }
let bound = false
/** A finger or the mouse's button is down. */
let held = false

function report(kind: Kind, down: ArrayLike<PagePoint>, changed: ArrayLike<PagePoint>): void {
  const { left, top } = origin()
  const point = ({ identifier, clientX, clientY }: PagePoint) => {
    const x = (clientX - left) / pageScale()
    const y = (clientY - top) / pageScale()
    return { identifier, x, y, clientX: x, clientY: y, pageX: x, pageY: y }
  }
  held = down.length > 0
  notify(listeners[kind], {
    touches: Array.from(down, point),
    changedTouches: Array.from(changed, point),
    timeStamp: Date.now(),
  })
}

function bindFingers(canvas: HTMLElement): void {
  for (const kind of ['start', 'move', 'end'] as const) {
    const listener = (event: TouchEvent) => {
      // Else the page would scroll, zoom, and send mouse events after each touch.
      event.preventDefault()
      report(kind, event.touches, event.changedTouches)
    }
    canvas.addEventListener(`touch${kind}`, listener, { passive: false })
  }
  canvas.addEventListener('touchcancel', event => report('end', event.touches, event.changedTouches))
}

function bindMouse(canvas: HTMLElement): void {
  let pressed = false
  const point = ({ clientX, clientY }: MouseEvent) => [{ identifier: 0, clientX, clientY }]
  canvas.addEventListener('mousedown', event => {
    if (event.button !== 0) return
    pressed = true
    report('start', point(event), point(event))
  })
  // On the window, so that a drag may leave the canvas.
  window.addEventListener('mousemove', event => {
    if (pressed && event.buttons === 0) pressed = held = false // let go in another tab
    if (pressed) report('move', point(event), point(event))
  })
  window.addEventListener('mouseup', event => {
    if (!pressed || event.button !== 0) return
    pressed = false
    report('end', [], point(event))
  })
}

/** Binds the page's events once; a page whose canvas is still to come is tried again at the next registration. */
function bind(): void {
  const canvas = document.getElementById('game')
  if (bound || !canvas) return
  bound = true
  bindFingers(canvas)
  bindMouse(canvas)
  window.addEventListener('contextmenu', event => event.preventDefault())
}

export const onTouch = (kind: Kind) => (listener: Listener) => {
  if (typeof listener !== 'function') return
  listeners[kind].push(listener)
  bind()
}

/** In logical pixels, whatever the wheel counts in. */
function distanceOf({ deltaMode, deltaY }: WheelEvent): number {
  if (deltaMode === WheelEvent.DOM_DELTA_PAGE) return deltaY * gameSize().height
  return (deltaMode === WheelEvent.DOM_DELTA_LINE ? deltaY * LINE : deltaY) / pageScale()
}

export function onWheelScroll(listener: (dy: number) => void): void {
  const turned = (event: WheelEvent) => {
    // Under a held button another would come to lie where the click began. With Ctrl the wheel is the browser's zoom.
    if (!held && !event.ctrlKey) listener(distanceOf(event))
  }
  window.addEventListener('wheel', turned, { passive: true })
}
