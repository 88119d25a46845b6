// The six posts of the small world: when they open, how many they seat, what they do.

/** The three outputs: dao-yun, virtue, treasure fragments. */
export type Output = 'dao' | 'de' | 'frag'

export interface Post {
  key: string
  name: string
  /** The world level that unlocks it. */
  lv: number
  /** 'sow' and 'mat' count heads; the others add their rate to one output or to all. */
  kind: 'sow' | 'mat' | 'all' | Output
  rate: number
  /** Seats a second member earlier than the others. */
  core: boolean
}

/** Saves hold the index. */
export const POSTS: Post[] = [
  { key: 'nong', name: '灵田司农', lv: 1, kind: 'sow', rate: 0, core: false },
  { key: 'kuang', name: '灵脉监工', lv: 2, kind: 'all', rate: 0.08, core: false },
  { key: 'dan', name: '丹堂执事', lv: 3, kind: 'mat', rate: 0, core: false },
  { key: 'jing', name: '藏经阁主', lv: 4, kind: 'dao', rate: 0.06, core: true },
  { key: 'ju', name: '聚仙阁使', lv: 5, kind: 'de', rate: 0.06, core: true },
  { key: 'xun', name: '巡天卫', lv: 6, kind: 'frag', rate: 0.06, core: true },
]
export const POST_TOTAL = POSTS.length

export function postIndexOf(kind: Post['kind']): number {
  return POSTS.findIndex(post => post.kind === kind)
}

// The world levels from which the core posts seat two, all posts two, and all posts three
export const POST2_LV = 5
export const POST2_ANY_LV = 8
export const POST3_LV = 10

/** On the chance of 太初玄圃台 for the pill hall's materials: with nobody there, and with staff. */
export const DAN_XUANPU_MUL = 2
export const DAN_XUANPU_MUL_STAFF = 4

/** The seats of a post at a world level, also while it is locked. */
export function capOfLv(lv: number, i: number): number {
  if (!POSTS[i]) return 0
  if (lv >= POST3_LV) return 3
  return lv >= (POSTS[i].core ? POST2_LV : POST2_ANY_LV) ? 2 : 1
}

export function postEffectText(i: number): string {
  if (!POSTS[i]) return ''
  const percent = Math.round(POSTS[i].rate * 100)
  return {
    sow: '播种每名执事 +1 次/日',
    all: `基础产出 +${percent}%`,
    mat: `丹材每名执事 +1 件/日 · 玄圃台 ×${DAN_XUANPU_MUL}（任职 ×${DAN_XUANPU_MUL_STAFF}）`,
    dao: `道韵产出 +${percent}% / 人`,
    de: `仙德产出 +${percent}% / 人`,
    frag: `仙宝碎片 +${percent}% / 人`,
  }[POSTS[i].kind]
}
