// What all screens share: background, header, one column that scrolls, the corner button, and who takes a tap first.
import * as probnote from '../components/probnote'
import type { Save } from '../core/save'
import * as confirm from '../overlay/confirm'
import * as toast from '../overlay/toast'
import { cover } from '../ui/assets'
import { THEME } from '../ui/colors'
import { guard } from '../ui/guard'
import { drawHeader, HEAD_H, type HeaderColors } from '../ui/header'
import { inRect, type Rect } from '../ui/hit'
import { back, register } from '../ui/router'
import { get, type Runtime } from '../ui/runtime'
import { type Params, Scene } from '../ui/scene'
import { button } from './controls'
import { type Block, type Blocks, type Box, inset, type Nothing, space, stack } from './layout'
import { DESIGN_W, GAP, INK, RADIUS } from './look'
import { Pane } from './pane'
import { Pen } from './pen'
import { layOutSheets, SHEET } from './sheet'
import { type Layer, stage, windowOf } from './stage'

export type { Layer }

export const CONFIRM: Layer = confirm
export const PROBNOTE: Layer = probnote
/** A tap only takes the message away, and a drag goes through it. */
export const TOAST: Layer = {
  isShowing: toast.isShowing,
  handleTouch: toast.hide,
  render: toast.render,
  hide() {}, // a message outlasts the screen that told it
}

export interface ScreenOptions<S> {
  name: string
  /** The screen's own choices and readings, for inspection. */
  state?: S
  /** A screen without one has no header. */
  title?: string | ((save: Save) => string)
  header?(save: Save): HeaderColors
  /** A picture under everything. */
  backdrop?: string

  /** On every entry, before `refresh`. */
  enter?(params: Params, save: Save): void
  /** On entry and after every action: what must not happen at every tap, such as settling a day or drawing a foe. */
  refresh?(save: Save): void
  /** On every entry, after `refresh`: `store` for a screen that writes then, a first message. */
  entered?(save: Save): void

  // These run after every refresh and every tap, never for a frame. They only read.
  /** Stays below the header. */
  top?(save: Save): Blocks
  /** The column. */
  blocks(save: Save): Blocks
  /** Stays at the foot. */
  bottom?(save: Save): Blocks
  /** The key of the probability notice, with what its builder needs; gives the screen its corner button. */
  notice?(save: Save): string | { key: string; extra: unknown } | Nothing
  /** On the corner button, where the notice is not one of chances. */
  noticeLabel?: string

  /** Before every frame: for what opens by itself. It runs under the guard, as a tap does. */
  beforeFrame?(save: Save): void
  /** Drawn over the column in every frame: effects. */
  over?(pen: Pen): void
  /**
   * In the order in which they take a tap. Unless the list places them, CONFIRM and PROBNOTE come before it, TOAST and
   * SHEET after it.
   */
  layers?: Layer[]
  /** While one of these shows, nothing that would take a tap after it is drawn, but the header. */
  bareUnder?: Layer[]
  /** The column does not scroll while a message shows. */
  stillUnderToast?: boolean
  /** A drag goes through these, as it does through a message. */
  scrollsUnder?: Layer[]
  /** The column stays where the last visit left it. */
  keepsScroll?: boolean
  /** At the page's sides, and between its blocks. */
  margin?: number
  gap?: number
  /** The column lies on a panel of this colour. */
  panel?: string
}

const CORNER = { h: 48, size: 24, aside: 26 }

interface Placed extends Rect {
  box: Box
}

/** The corner button. A screen that wants it elsewhere than in the corner places it among its own blocks. */
export function noticeButton(notice: string | { key: string; extra: unknown }, label = '概率公示'): Block {
  const { key, extra } = typeof notice === 'string' ? { key: notice, extra: undefined } : notice
  const look = {
    fill: THEME.goldLight,
    color: INK.onGold,
    size: CORNER.size,
    height: CORNER.h,
    radius: CORNER.h / 2,
  }
  const width = label.length * CORNER.size + 2 * CORNER.aside
  return button(label, () => probnote.open(get()!, key, get()!.save, extra), { ...look, width })
}

/** What stands still, each at its place, and the column in what they leave. */
function layOutPage(options: ScreenOptions<unknown>, pane: Pane, save: Save): Placed[] {
  const { margin = GAP.page, gap = GAP.apart } = options
  const screen = windowOf()
  const fixed: Placed[] = []
  const w = DESIGN_W - 2 * margin
  let top = options.title ? screen.top + HEAD_H : 0
  let lead = margin + (options.title ? 0 : screen.top)
  let bottom = screen.h
  let tail = margin + screen.h - screen.bottom

  const head = stack(options.top?.(save), gap)(w)
  if (head.h > 0) {
    fixed.push({ box: head, x: margin, y: top + lead, w, h: head.h })
    top += lead + head.h + gap - GAP.tight
    lead = GAP.tight // room for a badge or an outline
  }
  const standAtFoot = (box: Box, width: number, above: number) => {
    bottom -= tail + box.h
    fixed.push({ box, x: DESIGN_W - margin - width, y: bottom, w: width, h: box.h })
    bottom -= above
    tail = 0
  }
  const notice = options.notice?.(save)
  const corner = notice && noticeButton(notice, options.noticeLabel)(DESIGN_W)
  if (corner) standAtFoot(corner, corner.w, GAP.page)
  const foot = stack(options.bottom?.(save))(w)
  if (foot.h > 0) standAtFoot(foot, w, GAP.near)

  const blocks = stack(options.blocks(save), gap)
  const view = { x: 0, y: top, w: DESIGN_W, h: bottom - top }
  if (options.panel) {
    const ground = { fill: options.panel, border: THEME.border, radius: RADIUS.card }
    const box: Box = { w, h: view.h - lead, draw: (pen, ...place) => pen.box(...place, ground) }
    fixed.push({ box, x: margin, y: top + lead, w, h: box.h })
    const inner = { x: margin, y: top + lead + GAP.near, w, h: box.h - 2 * GAP.near }
    pane.show(inset(blocks, 20, GAP.tight)(w), inner)
  } else {
    pane.show(stack([space(lead), inset(blocks, margin, 0), space(tail || GAP.near)], 0)(DESIGN_W), view)
  }
  return fixed
}

function inOrder(named: Layer[] = []): Layer[] {
  const unnamed = (layer: Layer) => !named.includes(layer)
  return [...[CONFIRM, PROBNOTE].filter(unnamed), ...named, ...[TOAST, SHEET].filter(unnamed)]
}

const sizeOf = (G: Runtime) => G.screenW + 1e4 * (G.screenH + 1e4 * (G.safeTop + 1e3 * G.safeBottom))

/** Builds a screen and registers it. */
export function Screen<S>(options: ScreenOptions<S>): Scene & { state(): S | undefined } {
  const layers = inOrder(options.layers)
  // A message lies over every layer but the dialog, whichever of them takes the tap.
  const fromBelow = [
    ...layers.filter(layer => layer !== TOAST && layer !== CONFIRM).reverse(),
    TOAST,
    CONFIRM,
  ]
  const beforeFrame = options.beforeFrame && guard(options.beforeFrame)
  const pen = new Pen()
  const pane = new Pane()
  let fixed: Placed[] = []
  let header: { title: string; colors?: HeaderColors; back?: Rect } | undefined
  let laidFor = 0 // the window's size; 0 while the layout is out of date
  let seeksFocus = false

  function redraw(): void {
    laidFor = 0
    pen.forget()
  }

  function closeLayers(): void {
    for (const layer of layers) layer.hide()
  }

  function layOut(G: Runtime): void {
    const { save } = G
    const { title } = options
    // Set first: a screen that cannot be laid out keeps its way back, and does not try again in every frame.
    laidFor = sizeOf(G)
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

  function drawPage(): void {
    for (const { box, x, y, w, h } of fixed) box.draw(pen, x, y, w, h)
    pane.draw(pen)
    options.over?.(pen)
  }

  function render(ctx: CanvasRenderingContext2D, G: Runtime): void {
    beforeFrame?.(G.save)
    if (laidFor !== sizeOf(G)) layOut(G)
    toast.expire()
    ctx.fillStyle = THEME.bg
    ctx.fillRect(0, 0, G.screenW, G.screenH)
    if (options.backdrop) cover(ctx, options.backdrop, G.screenW, G.screenH)
    if (header) header.back = drawHeader(ctx, G, G.screenW / DESIGN_W, header.title, header.colors).back
    const baring = options.bareUnder?.find(layer => layer.isShowing())
    if (baring) pen.forget()
    else pen.paint(ctx, G, drawPage)
    for (const layer of fromBelow) {
      if (!baring || layer === TOAST || layers.indexOf(layer) <= layers.indexOf(baring)) layer.render(ctx, G)
    }
  }

  function onTap(x: number, y: number): void {
    const { visit } = stage
    const open = layers.find(layer => layer.isShowing())
    const run = open ? () => open.handleTouch(x, y) : inRect(x, y, header?.back) ? back : pen.at(x, y)
    run?.()
    // Whatever the tap has changed shows without being asked for.
    if (run && open !== TOAST && stage.visit === visit) {
      redraw()
      layOut(get()!)
    }
  }

  const scene = Scene({
    name: options.name,
    onEnter(params) {
      const G = get()!
      const visit = {
        refresh() {
          redraw()
          options.refresh?.(G.save)
        },
        redraw,
        closeLayers,
        scrollToTop() {
          pane.scroll = 0
        },
        bringIntoView() {
          seeksFocus = true
          redraw()
        },
      }
      stage.visit = visit
      if (!options.keepsScroll) visit.scrollToTop()
      options.enter?.(params, G.save)
      visit.refresh()
      options.entered?.(G.save)
      layOut(G)
    },
    // The shell's back key leaves a screen with whatever lies open over it.
    onExit: closeLayers,
    render(ctx, G) {
      try {
        render(ctx, G)
      } catch (error) {
        // An overlay that is not seen must not go on taking the taps.
        closeLayers()
        throw error
      }
    },
    onTouch(type, x, y) {
      if (type === 'end') onTap(x, y)
    },
    onScroll(dy) {
      const passes = (layer: Layer) => layer === TOAST || options.scrollsUnder?.includes(layer)
      const open = layers.find(layer => !passes(layer) && layer.isShowing())
      if (open) open.scrollBy?.(dy)
      else if (!(options.stillUnderToast && TOAST.isShowing())) pane.scrollBy(dy / windowOf().unit)
    },
  })
  register(options.name, scene)
  return Object.assign(scene, { state: () => options.state })
}
