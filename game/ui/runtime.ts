// The canvas and the one record through which every screen reaches it. All coordinates of the game are logical
// pixels: the back buffer is as dense as the display, and the context carries the one standing scale.
import type { Save } from '../core/save'

export interface Runtime {
  ctx: CanvasRenderingContext2D
  screenW: number
  screenH: number
  /** Height that the system covers at the top (status bar, notch). */
  safeTop: number
  /** Height that the system covers at the bottom (gesture bar). */
  safeBottom: number
  /** Set once at the end of the start-up, then changed in place and never replaced. */
  save: Save
  /** How the save came in: 'ok', 'new', 'prev' (the copy before the last) or 'broken'. */
  saveLoad: 'ok' | 'new' | 'prev' | 'broken'
  /** Name of the scene on top. */
  scene: string
}

let G: Runtime | undefined
let canvas: HostCanvas
let pixelRatio = 0

function windowInfo(): HostWindow {
  const info = wx.getWindowInfo ? wx.getWindowInfo() : wx.getSystemInfoSync?.()
  return info ?? { windowWidth: 375, windowHeight: 812 }
}

/** Sizes the back buffer, which also resets the context, and puts the standing scale on it. */
function size(runtime: Runtime): void {
  canvas.width = Math.round(runtime.screenW * pixelRatio)
  canvas.height = Math.round(runtime.screenH * pixelRatio)
  // A canvas that gets its size before its context allocates its buffer only once.
  runtime.ctx ??= canvas.getContext('2d')
  runtime.ctx.setTransform(pixelRatio, 0, 0, pixelRatio, 0, 0)
}

function apply(runtime: Runtime, info: HostWindow): void {
  const { windowWidth: w, windowHeight: h, safeArea } = info
  runtime.safeTop = Math.max(safeArea?.top ?? 0, info.statusBarHeight ?? 0)
  runtime.safeBottom = safeArea ? Math.max(0, h - safeArea.bottom) : 0
  const ratio = info.pixelRatio || 1
  if (ratio === pixelRatio && w === runtime.screenW && h === runtime.screenH) return
  pixelRatio = ratio
  runtime.screenW = w
  runtime.screenH = h
  size(runtime)
}

/** Must be the first to create a canvas: the host shows the first one and keeps all later ones off screen. */
export function init(): Runtime {
  canvas = wx.createCanvas()
  // The save joins at the end of the start-up; until then only the text path asks for it, and tests it.
  G = { screenW: 0, screenH: 0, safeTop: 0, safeBottom: 0 } as Runtime
  apply(G, windowInfo())
  wx.onDensityChange?.(refreshSysInfo)
  return G
}

export function get(): Runtime | undefined {
  return G
}

/** Early in a start the host may still report default values, so the first frames ask again. */
export function refreshSysInfo(): void {
  if (G) apply(G, windowInfo())
}

/** Forgets every clip, shift and saved state of the context. */
export function resetCanvas(): void {
  if (G) size(G)
}
