// Where the game stands in the window. It is laid out once, and then shown as large as the window allows, in its
// middle. The shell's window may get its size only while the game runs, and its bars come and go; when it shrinks for
// the keyboard, the game stays put.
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
/** What the bars leave at least of the height of the shell's window. The keyboard leaves less. */
const UNDER_BARS = 7 / 8

const densityListeners: (() => void)[] = []
let size: Size | undefined
let scale = 1
let density = window.devicePixelRatio || 1

/** 0 while the window reports no size yet. */
function reported(): Size {
  const { clientWidth, clientHeight } = document.documentElement
  return { width: clientWidth || window.innerWidth, height: clientHeight || window.innerHeight }
}

/** A window without a size counts as a common phone. */
function viewport(): Size {
  const { width, height } = reported()
  return { width: width || 375, height: height || 812 }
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

/** A phone browser's address bar comes and goes by itself, and the game must not jump under the finger. */
function onlyBarsWent(room: Size): boolean {
  if (inShell()) return false
  const { width, height } = gameSize()
  return room.width === width && room.height >= height && matchMedia('(pointer: coarse)').matches
}

export function keepInSight(canvas: HTMLElement): void {
  show(canvas, viewport())
  let full = reported()
  window.addEventListener('resize', () => {
    const now = reported()
    if (now.width > full.width || now.height > full.height) full = now
    if (inShell() && now.height < full.height * UNDER_BARS) return
    const room = viewport()
    show(canvas, onlyBarsWent(room) ? gameSize() : room)
    notify(densityListeners, undefined)
  })
}
