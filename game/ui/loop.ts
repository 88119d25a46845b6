// Draws the top scene on every display frame and turns raw touches into taps and scroll steps.
import { guard } from './guard'
import { current } from './router'
import { get, refreshSysInfo, resetCanvas } from './runtime'

/** The host may report its final window only after the first frames. */
const REFRESH_FRAMES = 120
/** A finger that has moved further than this (logical pixels) scrolls and no longer taps. */
const MOVE_LIMIT = 6
/** A touch held this long (ms) is no tap. */
const TAP_MS = 400
/** Sooner than this (ms) nobody has read what a tap has opened. */
const READ_MS = 300
/** Taps that follow each other no sooner than this (ms, from lift to lift) are each meant. */
const PACE_MS = 210
/** The taps of one thumb stray less than this (logical pixels); one that is meant for another button, more. */
const SAME_PLACE = 32

let running = false
let asked = false // the host has been asked for the next frame
let bound = false
let refreshed = 0
let broken = false // the last frame was not drawn to its end
const told = new Set<string>()

type Change = 'opened' | 'moved'

interface Tap {
  x: number
  y: number
  /** What it has done to the page, and what the tap before it had. */
  change?: Change
  before?: Change
  /** When a frame first showed that. */
  shown?: number
}

const gesture = { x0: 0, y0: 0, lastY: 0, moved: false, start: 0 }
let lifted = 0 // when a finger last left, tapping or not
/** The last tap that counted. */
let last: Tap = { x: 0, y: 0, shown: 0 }

/** A scene that cannot be drawn says so once, not sixty times a second. */
function tellOnce(error: unknown): void {
  const text = String(error)
  if (!told.has(text)) console.error(error)
  told.add(text)
}

function ask(): void {
  if (asked || typeof requestAnimationFrame !== 'function') return
  asked = true
  requestAnimationFrame(frame)
}

function frame(): void {
  asked = false
  if (!running) return
  try {
    // A broken frame leaves the player what it has drawn, and the next one a clip or a shift.
    if (broken) resetCanvas()
    broken = false
    const G = get()
    if (G && refreshed < REFRESH_FRAMES) {
      refreshed++
      refreshSysInfo()
    }
    if (G?.ctx) current()?.render(G.ctx, G)
  } catch (error) {
    broken = true
    tellOnce(error)
  }
  last.shown ??= Date.now()
  ask()
}

function point(event: HostTouchEvent): { x: number; y: number } {
  const touch = event.changedTouches?.[0] ?? event.touches?.[0]
  return touch ? { x: touch.clientX, y: touch.clientY } : { x: 0, y: 0 }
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
  if (gesture.moved) current()?.onScroll(dy)
}

/** The finger that is down will not tap. */
export function dropTap(): void {
  gesture.start = 0
}

/** Whatever opens a dialog, a picker, a sheet or a screen calls this: no double tap is to answer it unread. */
export function opened(): void {
  last.change = 'opened'
}

/** The page has moved, but the player knows it: a steady thumb goes on, and a quick one has to look. */
export function moved(): void {
  last.change ??= 'moved'
}

/** The tap has taken a message away. The page beneath counts as moved, and as opened if it did before the message. */
export function uncovered(): void {
  last.change = last.before ?? 'moved'
}

/** The last tap was on a dialog of the host's, and bared the page. The game never learns where: it may be anywhere. */
export function tappedHost(): void {
  last = { x: NaN, y: NaN, change: 'opened' }
}

/** Whether the tap that ends here would hit what the one before has only just opened, or moved under a quick thumb. */
function isHasty(x: number, y: number): boolean {
  const { change, shown = gesture.start } = last
  if (!change || Math.hypot(x - last.x, y - last.y) > SAME_PLACE) return false
  const waited = gesture.start - shown
  if (change === 'moved' && waited > 0 && Date.now() - lifted >= PACE_MS) return false
  return waited < READ_MS && waited > -TAP_MS // further back only the clock has gone
}

function onEnd(event: HostTouchEvent): void {
  const { x, y } = point(event)
  const tapped = !gesture.moved && Date.now() - gesture.start < TAP_MS && !isHasty(x, y)
  lifted = Date.now()
  dropTap() // of several fingers only the first to leave can tap
  if (!tapped) return
  last = { x, y, before: last.change }
  current()?.onTouch('end', x, y, get())
}

function bind(): void {
  if (bound || typeof wx.onTouchStart !== 'function') return
  bound = true
  try {
    wx.onTouchStart(onStart)
    wx.onTouchMove?.(guard(onMove))
    wx.onTouchEnd?.(guard(onEnd))
    wx.onWheelScroll?.(guard(dy => current()?.onScroll(dy)))
  } catch {}
}

export function start(): void {
  if (running) return
  running = true
  bind()
  ask()
}

export function stop(): void {
  running = false
}

export function isRunning(): boolean {
  return running
}
