// What lies over a screen: which layer is drawn on which, and which takes a tap or a drag.
import * as probnote from '../components/probnote'
import * as confirm from '../overlay/confirm'
import * as toast from '../overlay/toast'
import type { Runtime } from '../ui/runtime'
import { SHEET } from './sheet'
import type { Layer } from './stage'

export const CONFIRM: Layer = confirm
/** A tap only takes the message away. */
export const TOAST: Layer = {
  isShowing: toast.isShowing,
  handleTouch: toast.hide,
  render: toast.render,
  hide() {}, // a message outlasts the screen that told it
}

export interface LayerOptions {
  /**
   * In the order in which they take a tap. The dialog and the probability panel come before them; TOAST and SHEET
   * after them, unless the list places these.
   */
  layers?: Layer[]
  /** While one of these shows, nothing that would take a tap after it is drawn, but the header. */
  bareUnder?: Layer[]
  /** A drag goes through these. Without the list it goes through TOAST. */
  scrollsUnder?: Layer[]
}

const showing = (layer: Layer) => layer.isShowing()

export class Layers {
  private readonly byTap: Layer[]
  private readonly fromBelow: Layer[]

  constructor(private readonly options: LayerOptions) {
    this.byTap = Array.from(new Set([CONFIRM, probnote, ...(options.layers ?? []), TOAST, SHEET]))
    // A message lies over every layer but the dialog, whichever of them takes the tap.
    const between = this.byTap.filter(layer => layer !== TOAST && layer !== CONFIRM)
    this.fromBelow = [...between.reverse(), TOAST, CONFIRM]
  }

  /** The one that takes the next tap; without one the page does. */
  tapped(): Layer | undefined {
    return this.byTap.find(showing)
  }

  dragged(): Layer | undefined {
    const { scrollsUnder = [TOAST] } = this.options
    return this.byTap.find(layer => showing(layer) && !scrollsUnder.includes(layer))
  }

  /** The one under which the page is not drawn. */
  baring(): Layer | undefined {
    return this.options.bareUnder?.find(showing)
  }

  render(ctx: CanvasRenderingContext2D, G: Runtime): void {
    const baring = this.baring()
    const last = baring ? this.byTap.indexOf(baring) : Infinity
    for (const layer of this.fromBelow) {
      if (layer === TOAST || this.byTap.indexOf(layer) <= last) layer.render(ctx, G)
    }
  }

  lapse(): void {
    for (const layer of this.byTap) layer.lapse?.()
  }

  close = (): void => {
    for (const layer of this.byTap) layer.hide()
  }
}
