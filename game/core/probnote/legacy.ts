// 上古传承: no chance, but how the suppressed power is made up. It must agree with `suppressedZhanLi` of core/xiuwei.
import { ancientElement } from '../legacy'
import { type Notice, table } from './parts'

export function buildLegacy(): Notice {
  return {
    title: '上古传承·压制战力说明',
    sections: [
      table(
        '压制战力 = 下列四部分相加',
        ['组成部分', '计算口径'],
        [
          ['① 基础修为战力', '按压制等级'],
          ['② 装备战力', '按挑战境界'],
          ['③ 炼体战力', '按挑战境界'],
          ['④ 本命法宝战力', '按挑战境界'],
        ],
      ),
    ],
    notes: [
      '压制等级：取自身等级与所选境界大圆满（境界 × 10 + 9）中较低者；只降不升，挑战低境界不会抬高战力',
      '挑战境界：即所选传承的大境界；① 按压制等级计算，装备、炼体与本命法宝按挑战境界计算',
      '② 装备：高于挑战境界的，按该境界的同品质装备计算（与炼体、本命法宝一样，越境不翻倍）',
      '③ 炼体：五类道体等级高于挑战境界的，按挑战境界封顶',
      '④ 本命法宝：只累计「挑战境界及以下」已祭炼且五行齐聚的境界',
      `对手战力为固定值，随神念级别递增；自身灵根照常参与斗法（对手五行均衡，以${ancientElement()}论生克）`,
      '「境界压制」只作用于上古传承；论剑斗法 / 讨伐妖魔按正常战力计算',
    ],
  }
}
