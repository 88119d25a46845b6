// The light in which a find appears. Its colours and gradients are made once for a pull; a frame only turns,
// fades and fills them.
import { DESIGN_W, type Pen } from '../../screen'
import { get as loadPicture } from '../../ui/assets'

const FLASH_MS = 1900
const GROW_MS = 300
const TURN_MS = 2000

// Radii and lengths in design units.
const RING = { r: 150, line: 4 }
const HALO = 120
const RAY = { w: 6, length: 190, count: 8 }
const CORE = 80
const SCROLL = 170

const SCROLL_PICTURE = 'pkgPlay/images/jy_scroll.png'

interface Flash {
  color: string
  t0: number
  /** Made in the first frame, around the flash's own middle. */
  light?: { ring: string; halo: CanvasGradient; ray: CanvasGradient; core: CanvasGradient }
}

let flash: Flash | null = null

export function start(color: string): void {
  flash = { color, t0: Date.now() }
}

/** On entering the screen: no light from an earlier visit, and the scroll is there before the first pull. */
export function prepare(): void {
  flash = null
  loadPicture(SCROLL_PICTURE)
}

function rgba(color: string, alpha: number): string {
  const [r, g, b] = [1, 3, 5].map(at => Number.parseInt(color.slice(at, at + 2), 16))
  return `rgba(${r},${g},${b},${alpha})`
}

function makeLight(ctx: CanvasRenderingContext2D, color: string): NonNullable<Flash['light']> {
  const glow = (r: number, stops: [at: number, color: string][]) => {
    const gradient = ctx.createRadialGradient(0, 0, 0, 0, 0, r)
    for (const stop of stops) gradient.addColorStop(...stop)
    return gradient
  }
  return {
    ring: rgba(color, 0.5),
    halo: glow(HALO, [
      [0, rgba(color, 0.59)],
      [0.5, rgba(color, 0.31)],
      [1, rgba(color, 0)],
    ]),
    ray: glow(RAY.length, [
      [0, rgba(color, 0)],
      [0.55, '#FFFFFF'],
      [1, color],
    ]),
    core: glow(CORE, [
      [0, '#FFFFFF'],
      [0.3, rgba(color, 0.78)],
      [0.6, rgba(color, 0.39)],
      [1, rgba(color, 0)],
    ]),
  }
}

/** How bright a layer is: it breathes with a period of its own. */
const breath = (t: number, ms: number) => Math.abs(Math.sin((Math.PI * t) / ms))

function circle(ctx: CanvasRenderingContext2D, r: number): void {
  ctx.beginPath()
  ctx.arc(0, 0, r, 0, 2 * Math.PI)
}

export function render(pen: Pen): void {
  const { ctx } = pen
  if (!flash) return
  const t = Date.now() - flash.t0
  if (t >= FLASH_MS) {
    flash = null
    return
  }
  flash.light ??= makeLight(ctx, flash.color)
  const { ring, halo, ray, core } = flash.light
  const scale = Math.min(1, t / GROW_MS)
  ctx.save()
  ctx.translate(DESIGN_W / 2, pen.bottom / 2)
  ctx.scale(scale, scale)

  ctx.globalAlpha = 0.2 + 0.6 * breath(t, 600)
  ctx.strokeStyle = ring
  ctx.lineWidth = RING.line
  circle(ctx, RING.r)
  ctx.stroke()

  ctx.globalAlpha = 0.3 + 0.7 * breath(t, 300)
  ctx.fillStyle = halo
  circle(ctx, HALO)
  ctx.fill()

  ctx.globalAlpha = breath(t, 400)
  ctx.fillStyle = ray
  ctx.rotate((2 * Math.PI * t) / TURN_MS)
  ctx.beginPath()
  for (let i = 0; i < RAY.count; i++) {
    ctx.rect(0, -RAY.w / 2, RAY.length, RAY.w)
    ctx.rotate((2 * Math.PI) / RAY.count)
  }
  ctx.fill()
  ctx.rotate((-2 * Math.PI * t) / TURN_MS)

  ctx.globalAlpha = breath(t, 200)
  ctx.fillStyle = core
  circle(ctx, CORE)
  ctx.fill()

  ctx.globalAlpha = 1
  pen.picture(SCROLL_PICTURE, -SCROLL / 2, -SCROLL / 2, SCROLL, SCROLL)
  ctx.restore()
}
