// What stands still on the star chart: where the cells lie, the figure of each mansion, and the far stars.
import { range } from '../../core/numbers'
import { CELLS } from '../../core/xingKong'

/** From the chart's middle. */
export interface Point {
  x: number
  y: number
}

export const TURN = 2 * Math.PI

/** Of the chart's square. */
export const SIDE = 702

/** Radii, from the middle outwards. */
export const R = { moon: 204, figures: 243, cells: 303, rim: 339 }

/** The start is at the top, and the walk goes clockwise. */
export const angleOf = (pos: number) => TURN * (pos / CELLS - 1 / 4)

export function polar(angle: number, radius: number): Point {
  return { x: radius * Math.cos(angle), y: radius * Math.sin(angle) }
}

/** After the old star maps. A star is its two digits on a grid of 9 by 9; a comma begins a new stroke. */
// biome-ignore format: one mansion a line
const FIGURES = [
  '31 57', // 角
  '61 33 36 68', // 亢
  '12 26 67 72', // 氐
  '50 33 36 48', // 房
  '16 43 75', // 心
  '70 63 66 48 17 04 22', // 尾
  '11 62 66 27', // 箕
  '80 62 43 22 05 36 43', // 斗
  '10 43 60,43 46 18,46 77', // 牛
  '21 25 66 72', // 女
  '51 37', // 虚
  '20 64 38', // 危
  '41 47,41 12,41 73', // 室
  '41 47', // 壁
  '40 62 65 48 25 22 40', // 奎
  '16 32 74', // 娄
  '16 42 76 16', // 胃
  '12 41 72 74 45 16 24', // 昴
  '10 34 46 54 70,46 48', // 毕
  '42 26 66 42', // 觜
  '10 24 18,70 64 78,24 44 64', // 参
  '20 23 25 28,60 63 65 68,23 63,25 65', // 井
  '22 62 76 16 22', // 鬼
  '31 12 24 43 31,43 66 88', // 柳
  '40 22 44 62 40,44 36 58', // 星
  '04 24 42 64 84,24 46 64', // 张
  '01 33 53 81,07 35 55 87,33 35,53 55', // 翼
  '21 72 66 17 21', // 轸
]

const GRID = { middle: 4, step: 4.6 }

function strokesOf(figure: string, pos: number): Point[][] {
  const at = polar(angleOf(pos), R.figures)
  const star = ([x, y]: string) => ({
    x: at.x + (Number(x) - GRID.middle) * GRID.step,
    y: at.y + (Number(y) - GRID.middle) * GRID.step,
  })
  return figure.split(',').map(stroke => stroke.split(' ').map(star))
}

/** The strokes of a mansion's figure; the start has none. */
export const figureAt = (pos: number): Point[][] => (pos > 0 ? strokesOf(FIGURES[pos - 1], pos) : [])

/** Strewn by two irrational steps: evenly, without a pattern, and without a draw from the day's chance. */
export const FAR_STARS: Point[] = range(420)
  .map(i => ({ x: (((i * Math.SQRT2) % 1) - 0.5) * SIDE, y: (((i * i * Math.LN2) % 1) - 0.5) * SIDE }))
  .filter(({ x, y }) => Math.hypot(x, y) > R.rim + 6 && Math.max(Math.abs(x), Math.abs(y)) < SIDE / 2 - 8)
