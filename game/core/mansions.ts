// 二十八宿: the ring of the starry sky, on which the golden natures lie too. Cell 0 is the start; the cells 1 to 28
// are the lunar mansions, seven to a quadrant (象).

export const CELLS = 29
export const PER_QUAD = 7

export const HOST_NAME = '蓝星'
export const HOST_COLOR = '#2F80ED'

interface Quadrant {
  name: string
  short: string
  color: string // on a light ground
  dark: string // on a dark one
}

export const QUADRANTS: readonly Quadrant[] = [
  { name: '东方青龙', short: '青龙', color: '#12A5A5', dark: '#1FB8B8' },
  { name: '北方玄武', short: '玄武', color: '#1F1F24', dark: '#5A5F6B' },
  { name: '西方白虎', short: '白虎', color: '#C9A227', dark: '#D9B441' },
  { name: '南方朱雀', short: '朱雀', color: '#D93A2B', dark: '#E85444' },
]

/** By cell - 1. */
export const MANSIONS: readonly string[] = [
  ...'角亢氐房心尾箕',
  ...'斗牛女虚危室壁',
  ...'奎娄胃昴毕觜参',
  ...'井鬼柳星张翼轸',
]

/** -1 for the start, and for what is no cell. */
export function quadOf(pos: number): number {
  return pos >= 1 && pos < CELLS ? Math.floor((pos - 1) / PER_QUAD) : -1
}

/** '' for what is no cell. */
export function nameOf(pos: number): string {
  return pos === 0 ? HOST_NAME : (MANSIONS[pos - 1] ?? '')
}
