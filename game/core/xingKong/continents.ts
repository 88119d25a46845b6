// 三界四洲: the ring as the immortal world sees it. Four continents (洲) take the places of the quadrants.
import { HOST_COLOR, PER_QUAD, quadOf } from '../mansions'

export const XIAN_HOST = '渡口'

interface Zhou {
  name: string
  short: string
  color: string
  cells: string[]
}

export const ZHOUS: readonly Zhou[] = [
  {
    name: '东胜神洲',
    short: '东胜',
    color: '#12A5A5',
    cells: ['花果山', '傲来国', '水帘洞', '方寸山', '三星洞', '龙宫', '宝库'],
  },
  {
    name: '西牛贺洲',
    short: '西牛',
    color: '#C9A227',
    cells: ['灵山', '雷音寺', '天竺', '火焰山', '狮驼岭', '女儿国', '车迟'],
  },
  {
    name: '南赡部洲',
    short: '南赡',
    color: '#D93A2B',
    cells: ['大唐', '长安', '两界山', '五行山', '高老庄', '流沙河', '白虎岭'],
  },
  {
    name: '北俱芦洲',
    short: '北俱',
    color: '#5A5F6B',
    cells: ['北冥', '幽都', '大荒', '玄冰谷', '雪岭', '极寒', '忘川'],
  },
]

/** The meditation bonus in percent, by a cell's place on its continent. */
export const XIAN_RATE_STEPS = [500, 550, 600, 650, 700, 750, 800]

/** The bonus after a journey to the underworld or to heaven. */
export const XIAN_ALT_RATE = 1000

/** -1 for the start, and for what is no cell. */
export const zhouOf = quadOf

/** What a list of seven holds for a cell's place in its quarter of the ring. The start counts as a first place. */
export function atPlace<T>(byPlace: readonly T[], pos: number): T | undefined {
  if (pos === 0) return byPlace[0]
  return quadOf(pos) < 0 ? undefined : byPlace[(pos - 1) % PER_QUAD]
}

export function xianNameOf(pos: number): string {
  return pos === 0 ? XIAN_HOST : (atPlace(ZHOUS[zhouOf(pos)]?.cells ?? [], pos) ?? '')
}

export function xianRateOf(pos: number): number {
  return atPlace(XIAN_RATE_STEPS, pos) ?? 0
}

export function xianColorOf(pos: number): string {
  return ZHOUS[zhouOf(pos)]?.color ?? HOST_COLOR
}
