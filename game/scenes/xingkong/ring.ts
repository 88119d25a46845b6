// The board of the mortal world, drawn as a star chart: the 29 cells on a dial in the night, the figures of their
// mansions within, and in the middle a moon that tells where the player stands.
import { range } from '../../core/numbers'
import { CELLS, HOST_COLOR, type MortalSky, nameOf, PER_QUAD, QUADRANTS, quadOf } from '../../core/xingKong'
import {
  type Block,
  dressed,
  GAP,
  INK,
  note,
  type Pen,
  placed,
  RADIUS,
  SIZE,
  stack,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { angleOf, FAR_STARS, figureAt, type Point, polar, R, SIDE, TURN } from './chart'
import { waitingBonus } from './rules'

type Ctx = CanvasRenderingContext2D

const MIDDLE: Point = { x: 0, y: 0 }
const CELL_R = 26
const START_R = 29
/** Marks on the rim for each cell. */
const TICKS = 4
const BREATH_MS = 2800

/**
 * These colours must stay at six digits, because `sheer` appends the two digits of the opacity to
 * some of them.
 */
const NIGHT = { near: '#2C4470', far: '#0E1529' }
const MOON = { near: '#FFFFFF', far: '#F6EFDC' }
const STARLIGHT = '#DCE6FF'

/** A colour of six digits at an opacity from 0 to 1. */
const sheer = (color: string, opacity: number) =>
  color + `0${Math.round(opacity * 255).toString(16)}`.slice(-2)

/**
 * A cell outside the quadrants, such as the start, finds no entry in the table and takes the
 * host's colour.
 */
const colorOf = (pos: number) => QUADRANTS[quadOf(pos)]?.color ?? HOST_COLOR

/**
 * All the discs go into one path and are filled at once. The move to each circle's rightmost point
 * starts a new subpath; without it, `arc` would draw a line over from the circle before.
 */
function discs(ctx: Ctx, points: readonly Point[], r: number, fill: string | CanvasGradient): void {
  ctx.beginPath()
  for (const { x, y } of points) {
    ctx.moveTo(x + r, y)
    ctx.arc(x, y, r, 0, TURN)
  }
  ctx.fillStyle = fill
  ctx.fill()
}

/**
 * Strokes whatever path the context holds, so the caller must have begun and laid out its own path
 * first.
 */
function strokePath(ctx: Ctx, color: string, width: number): void {
  ctx.strokeStyle = color
  ctx.lineWidth = width
  ctx.stroke()
}

function circle(ctx: Ctx, { x, y }: Point, r: number, color: string, width: number): void {
  ctx.beginPath()
  ctx.arc(x, y, r, 0, TURN)
  strokePath(ctx, color, width)
}

/**
 * Each stroke needs at least one point, as its first is read unchecked. An empty list of strokes
 * is fine and draws nothing, which is what happens for the start, a cell without a figure.
 */
function lines(ctx: Ctx, strokes: readonly Point[][], color: string, width: number): void {
  ctx.beginPath()
  for (const [first, ...rest] of strokes) {
    ctx.moveTo(first.x, first.y)
    for (const { x, y } of rest) ctx.lineTo(x, y)
  }
  strokePath(ctx, color, width)
}

function radial(
  ctx: Ctx,
  { x, y }: Point,
  from: number,
  to: number,
  near: string,
  far: string,
): CanvasGradient {
  // Canvas carries the end colours on beyond the two radii: within `from` all is `near`, outside
  // `to` all is `far`. The moon and the night rely on this for their even parts.
  const gradient = ctx.createRadialGradient(x, y, from, x, y, to)
  gradient.addColorStop(0, near)
  gradient.addColorStop(1, far)
  return gradient
}

/** Light that fades from the radius `from` outwards. */
function glow(ctx: Ctx, at: Point, from: number, to: number, color: string, opacity: number): void {
  discs(ctx, [at], to, radial(ctx, at, from, to, sheer(color, opacity), sheer(color, 0)))
}

/**
 * The position may be a fraction: 7.5 points midway between cells 7 and 8. The marks and borders
 * are placed that way.
 */
const spoke = (pos: number, from: number, to: number) => [polar(angleOf(pos), from), polar(angleOf(pos), to)]

/**
 * Of every seven stars in the list, the first three get the faintest grade, the next three the
 * middle one and the last the brightest. Star 5 gives floor(5 / 3) = 1, star 6 gives 2. The
 * sorting is done once, when the module loads.
 */
const STAR_GRADES = [
  { r: 1, opacity: 0.45 },
  { r: 1.3, opacity: 0.6 },
  { r: 2, opacity: 0.9 },
].map((grade, i) => ({ ...grade, stars: FAR_STARS.filter((_, n) => Math.floor((n % 7) / 3) === i) }))

/**
 * The half step puts every fourth mark, the long one, on the line between two cells: mark 0 stands
 * at 0.5, mark 4 at 1.5. The three short ones between them fall within the cell, mark 2 right on
 * its middle.
 */
const RIM_MARKS = range(CELLS * TICKS).map(i => spoke(i / TICKS + 0.5, R.rim - (i % TICKS ? 4 : 10), R.rim))
/**
 * One spoke more than there are quadrants, because the start lies between the last and the first
 * and needs a line on both sides. With seven cells a quadrant they stand at 0.5, 7.5, 14.5, 21.5
 * and 28.5.
 */
const BORDERS = range(QUADRANTS.length + 1).map(quad => spoke(quad * PER_QUAD + 0.5, R.moon + 9, R.rim))

/**
 * Covers the whole square and so must come before everything else on the chart. It counts on the
 * origin having been moved to the middle.
 */
function drawNight(pen: Pen): void {
  const { ctx } = pen
  const fill = radial(ctx, MIDDLE, R.moon, SIDE * 0.66, NIGHT.near, NIGHT.far)
  pen.box(-SIDE / 2, -SIDE / 2, SIDE, SIDE, { fill, radius: RADIUS.card })
  for (const { stars, r, opacity } of STAR_GRADES) discs(ctx, stars, r, sheer(STARLIGHT, opacity))
}

/** The quadrant in which the player stands is lit more than the others. */
function drawDial(ctx: Ctx, current: number): void {
  QUADRANTS.forEach(({ dark }, quad) => {
    // The first quadrant runs from 0.5 to 7.5, so the sector around the start is left in the
    // colour of the night.
    const [from, to] = [quad, quad + 1].map(edge => angleOf(edge * PER_QUAD + 0.5))
    ctx.beginPath()
    ctx.arc(0, 0, R.cells, from, to)
    // A single thick arc makes the band: centred on radius 303 and 72 wide, it reaches from 267 to
    // the rim at 339. The gilt circle at `2 * R.cells - R.rim` marks that same inner edge.
    strokePath(ctx, sheer(dark, quad === current ? 0.8 : 0.52), 2 * (R.rim - R.cells))
  })
  const gilt = sheer(THEME.goldLight, 0.6)
  lines(ctx, RIM_MARKS, gilt, 1.2)
  lines(ctx, BORDERS, gilt, 1.2)
  circle(ctx, MIDDLE, R.rim, THEME.goldLight, 2)
  circle(ctx, MIDDLE, 2 * R.cells - R.rim, gilt, 1.2)
  circle(ctx, MIDDLE, R.moon + 9, gilt, 1.2)
}

function drawMoon(ctx: Ctx): void {
  // The glow's disc is at its full opacity all the way across the middle, so the moon has to be
  // painted after it to cover that part.
  glow(ctx, MIDDLE, R.moon, R.moon + 30, MOON.far, 0.22)
  discs(ctx, [MIDDLE], R.moon, radial(ctx, MIDDLE, R.moon * 0.6, R.moon, MOON.near, MOON.far))
  circle(ctx, MIDDLE, R.moon, THEME.goldLight, 3)
}

/** Some figures in one light, ready to be drawn in every frame. */
function figuresOf(cells: number[], color: string, opacity: number, r: number): (ctx: Ctx) => void {
  // The first `concat` flattens the figures into one list of strokes, the second flattens the
  // strokes into stars. A star shared by two strokes occurs twice, which doesn't show, since all
  // are filled as one path.
  const strokes = ([] as Point[][]).concat(...cells.map(figureAt))
  const stars = ([] as Point[]).concat(...strokes)
  return ctx => {
    lines(ctx, strokes, sheer(color, opacity), 1.2)
    discs(ctx, stars, r, color)
  }
}

function drawCell(pen: Pen, pos: number, current: boolean): void {
  const { ctx } = pen
  const at = polar(angleOf(pos), R.cells)
  const r = pos === 0 ? START_R : CELL_R
  if (current) {
    // The phase comes from the clock, not from a counter, so the pace doesn't depend on the frame
    // rate. The glow swings between 0.45 and 0.95 in 2.8 seconds.
    const breath = Math.sin((TURN * Date.now()) / BREATH_MS)
    glow(ctx, at, r, r + 28, THEME.goldLight, 0.7 + 0.25 * breath)
    // On a bed of night, or the gold would drown in the yellow quadrant.
    discs(ctx, [at], r + 11, NIGHT.far)
    circle(ctx, at, r + 6, THEME.goldLight, 5)
  }
  discs(ctx, [at], r, pos === 0 ? HOST_COLOR : INK.white)
  if (pos > 0) circle(ctx, at, r - 1, colorOf(pos), 3)
  const look = pos === 0 ? { size: SIZE.note, color: INK.white } : { size: SIZE.title, color: INK.text }
  pen.text(nameOf(pos), at.x, at.y + look.size * 0.36, { ...look, bold: current, align: 'center' })
}

function shrineLine({ quad, quadName, palaceLv, palaceMax }: MortalSky): string {
  if (quad < 0) return '蓝星不可建设道场'
  return `${quadName}道场 ${palaceLv > 0 ? `Lv${palaceLv}/${palaceMax}` : '未建设'}`
}

function whereabouts(sky: MortalSky): Block {
  const align = 'center'
  const words = [
    text(sky.quad < 0 ? '当前位于起点' : sky.quadName, { color: INK.weak, align }),
    text(sky.name, { size: 96, bold: true, color: colorOf(sky.pos), leading: 1.2, align }),
    text(`打坐加成 ${sky.rate}%`, { size: SIZE.title, bold: true, color: INK.gold, align }),
    note(shrineLine(sky), { align }),
    note(waitingBonus(sky), { size: 21, align }),
  ]
  return stack(words, GAP.tight / 2)
}

export function ring(sky: MortalSky): Block {
  // The player's cell is kept apart in order to be drawn last: its glow reaches 28 beyond the
  // disc, far enough to touch the neighbours, and would be cut by them if they came later.
  const others = range(CELLS).filter(pos => pos !== sky.pos)
  // The strokes are worked out here, outside the drawing function, so that a frame has only to
  // paint them.
  const figures = [figuresOf(others, STARLIGHT, 0.4, 1.8), figuresOf([sky.pos], THEME.goldLight, 1, 2.8)]
  const words = placed(SIDE, [{ block: whereabouts(sky), y: SIDE / 2 - 144 }])
  return dressed(words, (pen, x, y, w, h) => {
    const { ctx } = pen
    ctx.save()
    // From here on the origin is the chart's middle, as every point from `polar` and `FAR_STARS`
    // expects. The `restore` at the end undoes the shift for whatever is drawn next.
    ctx.translate(x + w / 2, y + h / 2)
    drawNight(pen)
    drawDial(ctx, sky.quad)
    drawMoon(ctx)
    for (const draw of figures) draw(ctx)
    for (const pos of others) drawCell(pen, pos, false)
    drawCell(pen, sky.pos, true)
    ctx.restore()
  })
}
