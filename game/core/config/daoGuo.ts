// 道果: the dao fruits. Karma buys them at the last realm, and they stay through every later cycle.

import type { Save } from '../save'
import { QUAN } from './quan'
import { listOf } from './read'

export type FruitGroup = 'youJiao' | 'daoBody' | 'lingTian' | 'petBorn' | 'xbBorn' | 'tianYuan' | 'tianRen'

export const transcendGroups: Record<FruitGroup, string> = {
  youJiao: '有教无类',
  daoBody: '道体天成',
  lingTian: '灵根天成',
  petBorn: '灵宠伴生',
  tianYuan: '天缘加身',
  tianRen: '天人合一',
  xbBorn: '仙宝伴生',
}

/** A dao fruit: an authority, or a tier of a group, of which only the highest owned one counts. */
export interface Fruit {
  k: string // the key that saves hold
  name: string
  quan?: number // authority id
  group?: FruitGroup
  t?: number // tier in the group
  cost: number // karma
  note: string
  // What a new life starts with
  body?: number // level of the kept physique
  ling?: number // share of the main root
  pet?: number // share of a beast's level
  jy?: number // fortune
  dao?: number // dao age in years
}

export const transcendFruits: Fruit[] = [
  {
    k: 'quan1',
    name: '天刑',
    quan: QUAN.tianXing,
    cost: 200,
    note: '突破 / 雷劫 / 凡界道龄折减；论剑 / 讨伐 / 禁区次数 ×2 / ×3（凡界两项次世起生效）',
  },
  {
    k: 'quan2',
    name: '造化',
    quan: QUAN.zaoHua,
    cost: 200,
    note: '丹堂灵材与洞天作物提档；灵田播种品质 +1、多收 1 / 2 件；三十三天世界成长经验加倍',
  },
  {
    k: 'quan3',
    name: '九转',
    quan: QUAN.jiuZhuan,
    cost: 200,
    note: '装备战力 / 丹效 / 灵宝 / 道纹词条 ×1.2~1.6；丹药日服上限 ×2~×4',
  },
  {
    k: 'quan4',
    name: '气运',
    quan: QUAN.qiYun,
    cost: 250,
    note: '随机品质有机会再高一档（可至神品）',
  },
  {
    k: 'youJiao',
    name: '有教无类·初',
    group: 'youJiao',
    t: 1,
    cost: 0,
    note: '解除「诸天传道」境界门槛，凡界起即可收徒',
  },
  {
    k: 'youJiao2',
    name: '有教无类·盛',
    group: 'youJiao',
    t: 2,
    cost: 200,
    note: '提前开启传道；弟子资质 +1 档、上限翻倍；六道试炼历时 −1 日',
  },
  {
    k: 'youJiao3',
    name: '有教无类·广',
    group: 'youJiao',
    t: 3,
    cost: 300,
    note: '弟子成长 +50%、每日可连破大境界；记名弟子亦可培养（祈愿仍限亲传）',
  },
  {
    k: 'daoBody',
    name: '道体天成·一',
    group: 'daoBody',
    t: 1,
    cost: 50,
    body: 9,
    note: '新世保留一种本世已觉醒 / 已自斩的体质，开局即满 9 重',
  },
  {
    k: 'daoBody2',
    name: '道体天成·二',
    group: 'daoBody',
    t: 2,
    cost: 100,
    note: '新世继承元始道体·初成：天品与仙品本源按 50% 生效（此后自斩亦按 50%）；不再另择体质',
  },
  {
    k: 'daoBody3',
    name: '道体天成·三',
    group: 'daoBody',
    t: 3,
    cost: 200,
    note: '新世继承元始道体·大成：本世已斩全部本源按 50% 生效（此后自斩亦按 50%）；不再另择体质',
  },
  {
    k: 'lingTian',
    name: '灵根天成·一',
    group: 'lingTian',
    t: 1,
    cost: 50,
    ling: 0.5,
    note: '新世继承主灵根数值的 50%',
  },
  {
    k: 'lingTian2',
    name: '灵根天成·二',
    group: 'lingTian',
    t: 2,
    cost: 100,
    ling: 0.75,
    note: '新世继承主灵根数值的 75%',
  },
  {
    k: 'lingTian3',
    name: '灵根天成·三',
    group: 'lingTian',
    t: 3,
    cost: 200,
    ling: 1,
    note: '新世继承主灵根数值的 100%',
  },
  {
    k: 'petBorn',
    name: '灵宠伴生·一',
    group: 'petBorn',
    t: 1,
    cost: 50,
    pet: 0.5,
    note: '新世继承所选灵宠等级的 50%（向下取整）',
  },
  {
    k: 'petBorn2',
    name: '灵宠伴生·二',
    group: 'petBorn',
    t: 2,
    cost: 100,
    pet: 0.75,
    note: '新世继承所选灵宠等级的 75%（向下取整）',
  },
  {
    k: 'petBorn3',
    name: '灵宠伴生·三',
    group: 'petBorn',
    t: 3,
    cost: 200,
    pet: 1,
    note: '新世继承所选灵宠等级的 100%（完整继承）',
  },
  {
    k: 'xbBorn1',
    name: '仙宝伴生·一',
    group: 'xbBorn',
    t: 1,
    cost: 100,
    note: '提前开启第 1 个仙宝槽；超脱时最多继承 1 件仙宝',
  },
  {
    k: 'xbBorn2',
    name: '仙宝伴生·二',
    group: 'xbBorn',
    t: 2,
    cost: 200,
    note: '提前开启至第 2 个仙宝槽；超脱时最多继承 2 件仙宝',
  },
  {
    k: 'xbBorn3',
    name: '仙宝伴生·三',
    group: 'xbBorn',
    t: 3,
    cost: 300,
    note: '提前开启至第 3 个仙宝槽；超脱时最多继承 3 件仙宝',
  },
  {
    k: 'tianYuan1',
    name: '天缘加身·小',
    group: 'tianYuan',
    t: 1,
    cost: 0,
    jy: 10000,
    note: '新世开局得 1 万机缘',
  },
  {
    k: 'tianYuan2',
    name: '天缘加身·中',
    group: 'tianYuan',
    t: 2,
    cost: 50,
    jy: 50000,
    note: '新世开局得 5 万机缘',
  },
  {
    k: 'tianYuan3',
    name: '天缘加身·大',
    group: 'tianYuan',
    t: 3,
    cost: 100,
    jy: 200000,
    note: '新世开局得 20 万机缘',
  },
  {
    k: 'tianRen1',
    name: '天人合一·小',
    group: 'tianRen',
    t: 1,
    cost: 0,
    dao: 100,
    note: '新世开局道龄 100 岁',
  },
  {
    k: 'tianRen2',
    name: '天人合一·中',
    group: 'tianRen',
    t: 2,
    cost: 100,
    dao: 200,
    note: '新世开局道龄 200 岁',
  },
  {
    k: 'tianRen3',
    name: '天人合一·大',
    group: 'tianRen',
    t: 3,
    cost: 200,
    dao: 400,
    note: '新世开局道龄 400 岁',
  },
]

/** What the fruit screen and the achievements count as one: a group with its tiers, or an authority. */
const itemOf = (fruit: Fruit) => fruit.group ?? fruit.quan ?? fruit.k

function ownedFruits(save?: Save | null): Fruit[] {
  const owned = listOf(save?.transcend?.fruits)
  return transcendFruits.filter(fruit => owned.includes(fruit.k))
}

export function hasFruit(save: Save | null | undefined, key: string): boolean {
  return listOf(save?.transcend?.fruits).includes(key)
}

/** The highest tier owned in a group, 0 to 3, whether or not the lower ones are owned. */
export function transcendGroupTier(save: Save | null | undefined, group: FruitGroup): number {
  const tiers = ownedFruits(save).map(fruit => (fruit.group === group && fruit.t) || 0)
  return Math.max(0, ...tiers)
}

/** 仙宝伴生: so many treasure slots are open from birth, and so many treasures pass into the next cycle. */
export function xianBaoBornTier(save?: Save | null): number {
  return transcendGroupTier(save, 'xbBorn')
}

export function transcendItemTotal(): number {
  return new Set(transcendFruits.map(itemOf)).size
}

export function transcendItemCount(save?: Save | null): number {
  return new Set(ownedFruits(save).map(itemOf)).size
}
