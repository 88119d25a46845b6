// The heavenly artifacts by the world that offers them.

/** The feature whose next operation uses an artifact up. */
export type ShenQiKind =
  | 'yijing'
  | 'dan'
  | 'qi'
  | 'xunbao'
  | 'wudao'
  | 'dading'
  | 'xianDuel'
  | 'xianyu'
  | 'xianBoss'
  | 'zhutian'
  | 'bagua'
  | 'jingping'
  | 'yangliu'

export interface ShenQi {
  code: string
  name: string
  kind: ShenQiKind
  op: string // that operation in the player's words
  effect: string
  quality?: boolean // raises the quality of what is made or found
  mul?: number
}

export const SHEN_QI: readonly ShenQi[] = [
  { code: 'E006', name: '伏羲琴', kind: 'yijing', op: '意境感悟', effect: '感悟意境品质 +1', quality: true },
  { code: 'E007', name: '神农鼎', kind: 'dan', op: '炼丹', effect: '炼丹品质 +1', quality: true },
  { code: 'E008', name: '崆峒印', kind: 'qi', op: '炼器', effect: '炼器品质 +1', quality: true },
  { code: 'E009', name: '昆仑镜', kind: 'xunbao', op: '寻宝', effect: '寻宝品质 +1', quality: true },
  { code: 'E010', name: '女娲石', kind: 'wudao', op: '悟道', effect: '悟道获得机缘 ×2', mul: 2 },
]

export const XIAN_SHEN_QI: readonly ShenQi[] = [
  {
    code: 'E011',
    name: '东皇钟',
    kind: 'dading',
    op: '鸿蒙悟道·入定',
    effect: '入定一次不消耗次数，且该次必定触发「大道青睐」',
  },
  {
    code: 'E012',
    name: '轩辕剑',
    kind: 'xianDuel',
    op: '升仙道台·论道',
    effect: '论道必定胜利一次，且奖励翻倍',
  },
  {
    code: 'E013',
    name: '盘古斧',
    kind: 'xianyu',
    op: '仙域探索·遇仙/劫余',
    effect: '遇仙与劫余必触发斗法且必胜一次',
  },
  {
    code: 'E014',
    name: '炼妖壶',
    kind: 'xianBoss',
    op: '镇压劫余',
    effect: '镇压劫余必胜一次，且奖励翻倍',
  },
  {
    code: 'E015',
    name: '昊天塔',
    kind: 'zhutian',
    op: '诸天传道·寻觅',
    effect: '寻觅有缘人时，候选中资质最高者资质 +1 级（仙阶封顶）',
  },
  {
    code: 'E016',
    name: '八卦炉',
    kind: 'bagua',
    op: '储物戒·服用道行丹',
    effect: '当日道行丹服用上限 ×3（额度用尽时触发）',
  },
  {
    code: 'E022',
    name: '玉净瓶',
    kind: 'jingping',
    op: '瓶中洞天·培育/收获',
    effect: '本次培育品质必定 +1（可突破至仙品），且本次收获必定留种',
  },
]

/** No longer offered; an older save may still hold one. */
export const LEGACY_SHEN_QI: readonly ShenQi[] = [
  {
    code: 'E021',
    name: '杨柳枝',
    kind: 'yangliu',
    op: '瓶中洞天·培育',
    effect: '本次培育品质必定 +1（可突破至仙品）',
  },
]
