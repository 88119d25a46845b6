// Where the game stands in the window. It is laid out once; in a browser it is then shown as large as the window
// allows, in its middle. The shell's window is upright and changes for the keyboard only: there the game stays put.
import { notify } from './answers'
import { inShell } from './bridge'

export interface Size {
  width: number
  height: number
}

/** Width to height. An upright tablet under its browser's bars is just within; wider, the lists have no room left. */
const WIDEST = 0.85
/** What a wider window shows instead: a phone, just high enough for the main screen down to its first buttons. */
const COLUMN: Size = { width: 375, height: 750 }

const densityListeners: (() => void)[] = []
let size: Size | undefined
let scale = 1
let density = window.devicePixelRatio || 1

/** A window that reports no size yet counts as a common phone. */
function viewport(): Size {
  const { clientWidth, clientHeight } = document.documentElement
  return {
    width: clientWidth || window.innerWidth || 375,
    height: clientHeight || window.innerHeight || 812,
  }
}

/** In logical pixels, for the whole run. */
export function gameSize(): Size {
  if (size) return size
  const room = viewport()
  size = inShell() || room.width <= room.height * WIDEST ? room : COLUMN
  return size
}

/** The page's pixels to a logical one. */
export const pageScale = (): number => scale

/** The display's pixels to a logical one. */
export const pixelRatio = (): number => density

export function onDensityChange(listener: () => void): void {
  densityListeners.push(listener)
}

function show(canvas: HTMLElement, room: Size): void {
  const { width, height } = gameSize()
  const ratio = window.devicePixelRatio || 1
  // In whole pixels of the display, or the picture would blur.
  const half = (spare: number) => Math.round((spare * ratio) / 2) / ratio
  scale = Math.min(room.width / width, room.height / height)
  density = scale * ratio
  canvas.style.width = `${width * scale}px`
  canvas.style.height = `${height * scale}px`
  canvas.style.left = `${half(room.width - width * scale)}px`
  canvas.style.top = `${half(room.height - height * scale)}px`
}

/** A phone's address bar goes by itself, and the game must not jump under the finger. */
function onlyBarsWent(room: Size): boolean {
  const { width, height } = gameSize()
  return room.width === width && room.height >= height && matchMedia('(pointer: coarse)').matches
}

export function keepInSight(canvas: HTMLElement): void {
  show(canvas, viewport())
  if (inShell()) return
  window.addEventListener('resize', () => {
    const room = viewport()
    show(canvas, onlyBarsWent(room) ? gameSize() : room)
    notify(densityListeners, undefined)
  })
}
