/**
 * What all screens share: the background, the header, one column that scrolls, the rectangles that a frame records
 * and a tap finds again, the order in which overlays take a tap, and the way an action runs. A screen adds what it
 * reads (`refresh`), what it draws from top to bottom, and what each kind of tap does.
 *
 * This is the roof of ui/: it alone knows the overlays that lie over every screen and the storage behind an action.
 */
import type { Save } from '../core/save'
import * as confirm from '../overlay/confirm'
import * as toast from '../overlay/toast'
import { save as write } from '../utils/storage'
import { THEME } from './colors'
import { drawHeader } from './header'
import { clampOffset, inRect, type Rect } from './hit'
import { endScrollView, scrollView } from './kit'
import { back, register } from './router'
import { get, type Runtime } from './runtime'
import { type Params, Scene } from './scene'

/** Design units that span the screen's width; every length of a screen is told in them. */
const DESIGN_W = 750
/** How long a message stays, in milliseconds. */
const MESSAGE_MS = 2200

/** A tap target of the last frame. Which payload means what is the screen's own affair. */
export interface Hit extends Rect {
  kind: string
  index: number
  id: string
  /** Lies in the column: recorded with the scroll offset, so that it stays right when the column moves. */
  scrolls: boolean
}

/** The part of a screen's view state that the frame keeps for it. */
export interface Column {
  scroll: number
  contentH: number
  /** Where the column is seen; no height before the first frame. */
  view: Rect
  hits: Hit[]
}

export function column(): Column {
  return { scroll: 0, contentH: 0, view: { x: 0, y: 0, w: 0, h: 0 }, hits: [] }
}

/** An overlay of the screen's own. While it shows, it takes every tap and every scroll. */
export interface Layer {
  isShowing(): boolean
  handleTouch(x: number, y: number): boolean
  render(ctx: CanvasRenderingContext2D, G: Runtime): void
  scrollBy?(dy: number): void
  hide(): void
}

/** The sheet that a screen draws on: blocks go from top to bottom and move `y` down. */
export interface Page {
  ctx: CanvasRenderingContext2D
  G: Runtime
  /** One design unit in logical pixels. */
  U: number
  y: number
  /** Records a tap target. */
  hit(kind: string, rect: Rect, index?: number, id?: string): void
  /** Whether a block of this height at `y` would be seen; a long list skips the others. */
  shows(h: number): boolean
}

export interface ScreenOptions<S extends Column> {
  name: string
  state: S
  /** Title of the header bar; a screen without one has no bar. */
  title?(state: S): string
  /** Called on every entry, before `refresh`. */
  enter?(params: Params, G: Runtime): void
  /**
   * Reads the save into the state; on entry and after every action, never in a frame. What resets `scroll` here jumps
   * back to the top after every action; `enter` resets it for a visit.
   */
  refresh(G: Runtime): void
  /** Drawn on the bare background. */
  backdrop?(page: Page): void
  /** Draws what stands still below the header. */
  top?(page: Page): void
  /** Draws what the column lies on and tells where it is seen; without it, all that is left below `top`. */
  view?(page: Page): Rect
  /** Draws the column; where `y` ends up tells its height. */
  column(page: Page): void
  /** Drawn over the column: corner buttons, effects. */
  over?(page: Page): void
  /** In the order in which they take a tap; the first lies on top. */
  layers?: Layer[]
  taps: Record<string, (hit: Hit, G: Runtime) => void>
}

/** Of the screen on top. */
let top = { refresh() {}, close() {} }

/** Reads the save again for the screen on top. */
export function refresh(): void {
  top.refresh()
}

type MessageStyle = Pick<toast.ToastOptions, 'duration' | 'y'>

/** Shows a message over the screen. */
export function tell(title: string, style: MessageStyle = {}): void {
  const G = get()
  if (G) toast.show(G, { title, duration: MESSAGE_MS, ...style })
}

/** After a fault: no overlay stays half open, the player is told, and the screen shows the save as it is. */
export function recover(message: string): void {
  top.close()
  tell(message)
  refresh()
}

/**
 * The way of every action: run the rule, write the save when it went through (a refused rule has changed nothing),
 * refresh, tell the player.
 */
export function act<R extends { ok: boolean; msg: string }>(
  rule: (save: Save) => R,
  style?: (result: R) => MessageStyle,
): R {
  const { save } = get()!
  const result = rule(save)
  if (result.ok) write(save)
  refresh()
  tell(result.msg, style?.(result))
  return result
}

/** Builds a screen and registers it. */
export function Screen<S extends Column>(options: ScreenOptions<S>): Scene & { state(): S } {
  const { name, state, taps, layers = [] } = options
  const modals: Layer[] = [confirm, ...layers]
  const fromBelow = [...layers].reverse()
  const close = () => {
    for (const layer of modals) layer.hide()
  }
  let scrolling = false

  const page: Page = {
    ctx: undefined as never,
    G: undefined as never,
    U: 1,
    y: 0,
    hit(kind, { x, y, w, h }, index = 0, id = '') {
      const top = scrolling ? y + state.scroll : y
      state.hits.push({ kind, index, id, scrolls: scrolling, x, y: top, w, h })
    },
    shows(h) {
      return page.y + h > state.view.y && page.y < state.view.y + state.view.h
    },
  }

  function drawColumn(ctx: CanvasRenderingContext2D): void {
    scrollView(ctx, state.view)
    scrolling = true
    page.y = state.view.y - state.scroll
    options.column(page)
    state.contentH = page.y + state.scroll - state.view.y
    scrolling = false
    // A list that has grown shorter comes back into view with the next frame.
    state.scroll = clampOffset(state.scroll, state.contentH, state.view.h)
    endScrollView(ctx)
  }

  function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
    page.ctx = ctx
    page.G = G
    page.U = G.screenW / DESIGN_W
    page.y = 0
    scrolling = false
    state.hits.length = 0
    ctx.fillStyle = THEME.bg
    ctx.fillRect(0, 0, G.screenW, G.screenH)
    options.backdrop?.(page)
    if (options.title) {
      const header = drawHeader(ctx, G, page.U, options.title(state))
      page.hit('back', header.back)
      page.y = header.height
    }
    options.top?.(page)
    state.view = options.view?.(page) ?? { x: 0, y: page.y, w: G.screenW, h: G.screenH - page.y }
    drawColumn(ctx)
    options.over?.(page)
    for (const layer of fromBelow) layer.render(ctx, G)
    toast.render(ctx, G)
    confirm.render(ctx, G)
  }

  function hitAt(x: number, y: number): Hit | undefined {
    for (let i = state.hits.length - 1; i >= 0; i--) {
      const hit = state.hits[i]
      const found = hit.scrolls
        ? inRect(x, y, state.view) && inRect(x, y + state.scroll, hit)
        : inRect(x, y, hit)
      if (found) return hit
    }
    return undefined
  }

  const scene = Scene({
    name,
    onEnter(params) {
      const G = get()!
      top = { refresh: () => options.refresh(G), close }
      options.enter?.(params, G)
      options.refresh(G)
    },
    // The shell's back key leaves a screen with whatever lies open over it.
    onExit: close,
    render(ctx, G) {
      try {
        render(ctx, G)
      } catch (error) {
        // An overlay that is not seen must not go on taking the taps.
        close()
        throw error
      }
    },
    onTouch(type, x, y) {
      if (type !== 'end') return
      const open = modals.find(layer => layer.isShowing())
      if (open) {
        open.handleTouch(x, y)
      } else if (toast.isShowing()) {
        toast.hide()
      } else {
        const hit = hitAt(x, y)
        if (!hit) return
        if (hit.kind === 'back') back()
        else taps[hit.kind]?.(hit, get()!)
      }
    },
    onScroll(dy) {
      const open = modals.find(layer => layer.isShowing())
      if (open) open.scrollBy?.(dy)
      else state.scroll = clampOffset(state.scroll + dy, state.contentH, state.view.h)
    },
  })
  register(name, scene)
  return Object.assign(scene, { state: () => state })
}
