// Draws the top scene on every display frame and turns raw touches into taps and scroll steps.
import { current } from './router'
import { get, refreshSysInfo, resetCanvas } from './runtime'

/** The host may report its final window only after the first frames. */
const REFRESH_FRAMES = 120
/** A finger that has moved further than this (logical pixels) scrolls and no longer taps. */
const MOVE_LIMIT = 6
/** A touch held this long (ms) is no tap. */
const TAP_MS = 400

let running = false
let asked = false // the host has been asked for the next frame
let bound = false
let refreshed = 0
const told = new Set<string>()
let tapFailed: (error: unknown) => void = error => console.error(error)

const gesture = { x0: 0, y0: 0, lastY: 0, moved: false, start: 0 }

/** What happens when a tap's handler throws half-way. */
export function onTapFailure(handler: (error: unknown) => void): void {
  tapFailed = handler
}

/** A scene that cannot be drawn says so once, not sixty times a second. */
function tellOnce(error: unknown): void {
  const text = String(error)
  if (!told.has(text)) console.error(error)
  told.add(text)
}

function frame(): void {
  asked = false
  if (!running) return
  try {
    const G = get()
    if (G && refreshed < REFRESH_FRAMES) {
      refreshed++
      refreshSysInfo()
    }
    if (G?.ctx) current()?.render(G.ctx, G)
  } catch (error) {
    tellOnce(error)
    // The broken frame may have left a clip or a shift behind.
    resetCanvas()
  }
  if (typeof requestAnimationFrame === 'function') {
    asked = true
    requestAnimationFrame(frame)
  }
}

function point(event: HostTouchEvent): { x: number; y: number } {
  const touch = event.changedTouches?.[0] ?? event.touches?.[0]
  return touch ? { x: touch.clientX, y: touch.clientY } : { x: 0, y: 0 }
}

function guarded(handler: () => void): void {
  try {
    handler()
  } catch (error) {
    tapFailed(error)
  }
}

function onStart(event: HostTouchEvent): void {
  const { x, y } = point(event)
  Object.assign(gesture, { x0: x, y0: y, lastY: y, moved: false, start: Date.now() })
}

function onMove(event: HostTouchEvent): void {
  const { x, y } = point(event)
  const dy = gesture.lastY - y
  gesture.lastY = y
  if (Math.abs(y - gesture.y0) > MOVE_LIMIT || Math.abs(x - gesture.x0) > MOVE_LIMIT) gesture.moved = true
  if (gesture.moved) guarded(() => current()?.onScroll(dy))
}

function onEnd(event: HostTouchEvent): void {
  if (gesture.moved || Date.now() - gesture.start >= TAP_MS) return
  const { x, y } = point(event)
  guarded(() => current()?.onTouch('end', x, y, get()))
}

function bind(): void {
  if (bound || typeof wx.onTouchStart !== 'function') return
  bound = true
  try {
    wx.onTouchStart(onStart)
    wx.onTouchMove?.(onMove)
    wx.onTouchEnd?.(onEnd)
  } catch {}
}

export function start(): void {
  if (running) return
  running = true
  bind()
  if (!asked) frame()
}

export function stop(): void {
  running = false
}

export function isRunning(): boolean {
  return running
}
