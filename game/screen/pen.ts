// What blocks draw with. The context is scaled while they do, so that every length is a design unit.
import { draw as drawPicture } from '../ui/assets'
import { inRect, type Rect } from '../ui/hit'
import { endScrollView, roundRect, scrollView } from '../ui/kit'
import type { Runtime } from '../ui/runtime'
import { draw as drawText, type TextStyle } from '../ui/text'
import { DESIGN_W, FINGER, RADIUS } from './look'

export interface BoxStyle {
  fill?: string | CanvasGradient
  border?: string
  /** Of the border, in display pixels. */
  thick?: number
  dashed?: boolean
  radius?: number
}

const DASH = [8, 6]

/** As it is drawn. */
interface Target extends Rect {
  /** With the space around it that takes its taps, within the band in which it is seen. */
  reach: Rect
  run(): void
}

const middleIn = (inner: Rect, outer: Rect) => inRect(inner.x + inner.w / 2, inner.y + inner.h / 2, outer)

export class Pen {
  ctx!: CanvasRenderingContext2D
  /** The band of the screen in which things are seen, and tapped. */
  top = 0
  bottom = 0
  private unit = 1
  private readonly targets: Target[] = []

  /** Draws one frame's share; the targets of the frame before are forgotten. */
  paint(ctx: CanvasRenderingContext2D, G: Runtime, draw: (pen: Pen) => void): void {
    this.ctx = ctx
    this.unit = G.screenW / DESIGN_W
    this.top = 0
    this.bottom = G.screenH / this.unit
    this.forget()
    ctx.save()
    ctx.scale(this.unit, this.unit)
    draw(this)
    ctx.restore()
  }

  /** What `draw` puts outside the view is neither seen nor tapped. */
  within(view: Rect, draw: () => void): void {
    const { top, bottom } = this
    this.top = view.y
    this.bottom = view.y + view.h
    scrollView(this.ctx, view)
    draw()
    endScrollView(this.ctx)
    this.top = top
    this.bottom = bottom
  }

  box(x: number, y: number, w: number, h: number, style: BoxStyle): void {
    const { ctx } = this
    roundRect(ctx, x, y, w, h, style.radius ?? RADIUS.control)
    if (style.fill) {
      ctx.fillStyle = style.fill
      ctx.fill()
    }
    if (style.border) {
      ctx.strokeStyle = style.border
      ctx.lineWidth = (style.thick ?? 1) / this.unit
      if (style.dashed) ctx.setLineDash(DASH)
      ctx.stroke()
      if (style.dashed) ctx.setLineDash([])
    }
  }

  /** A plain rectangle: a band, a ground. */
  fill(x: number, y: number, w: number, h: number, color: string): void {
    this.ctx.fillStyle = color
    this.ctx.fillRect(x, y, w, h)
  }

  /** A line across, one display pixel high. */
  rule(x: number, y: number, w: number, color: string): void {
    this.fill(x, y, w, 1 / this.unit, color)
  }

  /** `y` is the baseline. */
  text(text: string, x: number, y: number, style: TextStyle): void {
    drawText(this.ctx, text, x, y, style)
  }

  /** False while it has not loaded. */
  picture(path: string, x: number, y: number, w: number, h: number): boolean {
    return drawPicture(this.ctx, path, x, y, w, h)
  }

  /** A target; a small one also takes the taps around it, as long as some of it is seen. */
  tap(x: number, y: number, w: number, h: number, run: () => void): void {
    if (y >= this.bottom || y + h <= this.top) return
    const aside = Math.max(0, FINGER - w) / 2
    const above = Math.max(0, FINGER - h) / 2
    const top = Math.max(this.top, y - above)
    const bottom = Math.min(this.bottom, y + h + above)
    this.targets.push({ x, y, w, h, reach: { x: x - aside, y: top, w: w + 2 * aside, h: bottom - top }, run })
  }

  /**
   * What a tap at a point of the display does. Of two targets the later wins, but the space around it wins only over
   * what it lies on (its card), never over a neighbour that is hit itself.
   */
  at(x: number, y: number): (() => void) | undefined {
    const hits = (rect: Rect) => inRect(x / this.unit, y / this.unit, rect)
    const near = this.targets.filter(({ reach }) => hits(reach)).reverse()
    const hit = near.find(hits)
    return near.find(target => !hit || target === hit || middleIn(target, hit))?.run
  }

  /** Until the next frame nothing takes a tap: what was drawn is no longer true. */
  forget(): void {
    this.targets.length = 0
  }
}
