// 觅仙缘: the treasure hunt.
import { QING_LONG, xunBao10CostMul, xunBao10Times } from '../config'
import { LC_NAMES } from '../pet'
import { EQUIP_SLOT, PILL_SLOT, TREASURE_CAT, XUNBAO_QD } from '../random'
import { cell, cells, type Notice, pct, qc, qdHead, row } from './parts'

/**
 * These names pair by index with TREASURE_CAT, whose weights are 40, 30, 15 and 15, so a new
 * category needs an entry at the same place in both.
 */
const CATEGORIES = ['装备', '丹药', '器材', '丹材']

/**
 * Quality, category and pill slot weights go to pct as they stand, which holds because each of
 * those lists adds up to 100. EQUIP_SLOT holds four weights of 1, so its share is worked out as
 * 100 / 4 = 25; that shortcut needs the slots to stay equal.
 */
export function buildTreasure(): Notice {
  return {
    title: '寻宝概率公示',
    sections: [
      {
        name: '品质概率（固定，与境界无关）',
        head: qdHead(XUNBAO_QD.length),
        rows: [row([cell('所有境界'), ...XUNBAO_QD.map((weight, qd) => cell(pct(weight), qc(qd)))])],
      },
      {
        name: '物品类别',
        head: cells('类别', '概率'),
        rows: CATEGORIES.map((name, i) => row(cells(name, pct(TREASURE_CAT[i])))),
      },
      {
        name: '槽位',
        head: cells('类别', '槽位分布'),
        rows: [
          row(cells('装备 / 器材', `剑/衣/冠/履 各 ${pct(100 / EQUIP_SLOT.length)}`)),
          row(cells('丹药·修为丹', pct(PILL_SLOT[0]))),
          row(cells('丹药·其他丹药', pct(PILL_SLOT[1]))),
          row(cells('丹材', '恒为丹材槽')),
        ],
      },
    ],
    notes: [
      '品质固定，与所选寻宝境界无关；仅单次消耗随所选境界变化',
      `寻宝十连：消耗 = 单抽 × ${xunBao10CostMul}，一次产出 ${xunBao10Times} 件（品质概率与单抽完全一致）`,
      `十连的闪光动画只播一次，取这 ${xunBao10Times} 件中品质最高的一件展示`,
      `灵宠「${LC_NAMES[QING_LONG]}·好运」触发时，品质额外 +1 档（天品可升为仙品）`,
    ],
  }
}
