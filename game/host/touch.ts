// Fingers on the canvas. A mouse counts as one finger, so that the page can be played on a desk too.
import { notify } from './answers'
import { origin } from './screen'

type Listener = (event: HostTouchEvent) => void
type Kind = 'start' | 'move' | 'end'
type PagePoint = Pick<Touch, 'identifier' | 'clientX' | 'clientY'>

const listeners: Record<Kind, Listener[]> = { start: [], move: [], end: [] }
let bound = false

function report(kind: Kind, down: ArrayLike<PagePoint>, changed: ArrayLike<PagePoint>): void {
  const { left, top } = origin()
  const point = ({ identifier, clientX, clientY }: PagePoint) => {
    const x = clientX - left
    const y = clientY - top
    return { identifier, x, y, clientX: x, clientY: y, pageX: x, pageY: y }
  }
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
