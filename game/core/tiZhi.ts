// 体质: the talent physiques that the player and the disciples can have.
import type { XianTiAxis } from './config'

export interface TiZhi {
  name: string
  tier: number // 0 玄, 1 地, 2 天, 3 仙
  axis: XianTiAxis
}

/** By id. Saves hold the ids, so a new physique can only go to the end. */
export const TIZHI: readonly TiZhi[] = [
  { name: '梵天战体', tier: 0, axis: 'zl' },
  { name: '原始魔体', tier: 0, axis: 'atk' },
  { name: '碧落王体', tier: 0, axis: 'hp' },
  { name: '太上仙体', tier: 0, axis: 'lg' },
  { name: '人王体', tier: 1, axis: 'zl' },
  { name: '天妖体', tier: 1, axis: 'out' },
  { name: '羽化王体', tier: 1, axis: 'hp' },
  { name: '九幽体', tier: 1, axis: 'lg' },
  { name: '荒古圣体', tier: 2, axis: 'zl' },
  { name: '神王体', tier: 2, axis: 'hp' },
  { name: '太阳体', tier: 2, axis: 'atk' },
  { name: '太阴体', tier: 2, axis: 'lg' },
  { name: '先天道胎', tier: 2, axis: 'out' },
  { name: '混沌体', tier: 3, axis: 'zl' },
  { name: '先天圣体道胎', tier: 3, axis: 'out' },
  { name: '雷灵体', tier: 0, axis: 'atk' },
  { name: '庚金体', tier: 0, axis: 'atk' },
  { name: '破军体', tier: 0, axis: 'atk' },
  { name: '赤炎体', tier: 0, axis: 'atk' },
  { name: '玄冰体', tier: 0, axis: 'hp' },
  { name: '磐石体', tier: 0, axis: 'hp' },
  { name: '空冥体', tier: 1, axis: 'lg' },
  { name: '紫府体', tier: 1, axis: 'out' },
]

export const TOTAL = TIZHI.length
