// What all screens share: background, header, page and layers, and when they are laid out, drawn and tapped.
import { today } from '../core/day'
import type { Save } from '../core/save'
import * as toast from '../overlay/toast'
import { cover } from '../ui/assets'
import { THEME } from '../ui/colors'
import { guard } from '../ui/guard'
import { drawHeader, type HeaderColors } from '../ui/header'
import { inRect, type Rect } from '../ui/hit'
import { dropTap, moved, opened, uncovered } from '../ui/loop'
import { back, register } from '../ui/router'
import { get, type Runtime } from '../ui/runtime'
import { type Params, Scene } from '../ui/scene'
import { warnIfUnsaved } from './act'
import { CONFIRM, type LayerOptions, Layers, TOAST } from './layers'
import { DESIGN_W } from './look'
import { layOutPage, type PageOptions, type Placed } from './page'
import { Pane } from './pane'
import { Pen } from './pen'
import { layOutSheets } from './sheet'
import { stage, windowOf } from './stage'
import { warmUp } from './warmup'

export interface ScreenOptions<S> extends PageOptions, LayerOptions {
  name: string
  /** The screen's own choices and readings, for inspection. */
  state?: S
  header?(save: Save): HeaderColors
  /** A picture under everything. */
  backdrop?: string

  /** On every entry, before `refresh`. */
  enter?(params: Params, save: Save): void
  /** On entry, on a new day and after every action: what must not happen at every tap, such as drawing a foe. */
  refresh?(save: Save): void
  /** On entry and on a new day, after `refresh`: `store` for a screen that writes then, a first message. */
  entered?(save: Save): void

  /** Before every frame: for what opens by itself. It runs under the guard, as a tap does. */
  beforeFrame?(save: Save): void
  /** Drawn over the column in every frame: effects. */
  over?(pen: Pen): void
  /** The column stays where the last visit left it. */
  keepsScroll?: boolean
}

const sizeOf = (G: Runtime) => G.screenW + 1e4 * (G.screenH + 1e4 * (G.safeTop + 1e3 * G.safeBottom))

/** Builds a screen and registers it. */
export function Screen<S>(options: ScreenOptions<S>): Scene & { state(): S | undefined } {
  const layers = new Layers(options)
  const beforeFrame = options.beforeFrame && guard(options.beforeFrame)
  const pen = new Pen()
  const pane = new Pane()
  let fixed: Placed[] = []
  let header: { title: string; colors?: HeaderColors; back?: Rect } | undefined
  let laidFor = 0 // the window's size; 0 while the layout is out of date
  let seeksFocus = false
  let shownDay = ''

  function redraw(): void {
    laidFor = 0
    pen.forget()
  }

  function refresh(save: Save): void {
    redraw()
    options.refresh?.(save)
  }

  function showToday(save: Save): void {
    shownDay = today()
    refresh(save)
    options.entered?.(save)
  }

  /** Also with the clock set back. What was asked, or aimed at, on the old page is void; the player's choices stay. */
  const turnDay = guard((save: Save) => {
    dropTap()
    layers.lapse()
    showToday(save)
  })

  function layOut(G: Runtime): void {
    const { save } = G
    const { title } = options
    // First: a screen that cannot be laid out leaves no old page to be tapped.
    laidFor = sizeOf(G)
    fixed = []
    pane.clear()
    if (title)
      header = {
        ...header,
        title: typeof title === 'string' ? title : title(save),
        colors: options.header?.(save),
      }
    fixed = layOutPage(options, pane, save)
    if (seeksFocus) pane.showFocus()
    seeksFocus = false
    layOutSheets()
  }

  const tryLayOut = guard(layOut)

  function drawPage(): void {
    for (const { box, x, y, w, h } of fixed) box.draw(pen, x, y, w, h)
    pane.draw(pen)
    options.over?.(pen)
  }

  function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
    if (shownDay !== today()) turnDay(G.save)
    beforeFrame?.(G.save)
    if (laidFor !== sizeOf(G)) tryLayOut(G)
    if (laidFor !== sizeOf(G)) {
      // After a fault: once more, on the save as it was last written, and then no more.
      tryLayOut(G)
      laidFor = sizeOf(G)
    }
    const told = layers.tapped() === TOAST // a finger that is down is to take the message away
    if (toast.isOver()) toast.hide()
    warmUp(G)
    ctx.fillStyle = THEME.bg
    ctx.fillRect(0, 0, G.screenW, G.screenH)
    if (options.backdrop) cover(ctx, options.backdrop, G.screenW, G.screenH)
    if (header) header.back = drawHeader(ctx, G, G.screenW / DESIGN_W, header.title, header.colors).back
    if (layers.baring()) pen.forget()
    else pen.paint(ctx, G, drawPage)
    layers.render(ctx, G)
    if (told && !TOAST.isShowing()) dropTap()
  }

  function onTap(x: number, y: number): void {
    if (shownDay !== today()) return // the next frame shows what there is to tap
    const { visit } = stage
    const open = layers.tapped()
    const run = open ? () => open.handleTouch(x, y) : inRect(x, y, header?.back) ? back : pen.at(x, y)
    run?.()
    if (open === TOAST) {
      uncovered()
      return
    }
    if (open === CONFIRM && !TOAST.isShowing()) warnIfUnsaved() // the dialog may have covered the warning
    // What a closed layer bares is no more read than what opens; a message takes the next tap itself.
    if (open && !open.isShowing() && !TOAST.isShowing()) opened()
    // Whatever the tap has changed shows without being asked for.
    if (run && stage.visit === visit) {
      redraw()
      layOut(get()!)
    }
  }

  const scene = Scene({
    name: options.name,
    onEnter(params) {
      const G = get()!
      const visit = {
        refresh: () => refresh(G.save),
        redraw,
        closeLayers: layers.close,
        scrollToTop() {
          pane.scroll = 0
        },
        bringIntoView() {
          seeksFocus = true
          redraw()
          moved()
        },
      }
      stage.visit = visit
      if (!options.keepsScroll) visit.scrollToTop()
      options.enter?.(params, G.save)
      showToday(G.save)
      layOut(G)
    },
    // The shell's back key leaves a screen with whatever lies open over it.
    onExit: layers.close,
    render(ctx, G) {
      try {
        render(ctx, G)
      } catch (error) {
        // An overlay that is not seen must not go on taking the taps.
        layers.close()
        throw error
      }
    },
    onTouch(type, x, y) {
      if (type === 'end') onTap(x, y)
    },
    onScroll(dy) {
      const open = layers.dragged()
      if (open) open.scrollBy?.(dy)
      else pane.scrollBy(dy / windowOf().unit)
    },
  })
  register(options.name, scene)
  return Object.assign(scene, { state: () => options.state })
}
