// 丹器房: alchemy and forging.
import { BAI_HU, ZHU_QUE } from '../config'
import { SKILL_NAME } from '../pet'
import { CRAFT_PILL_SLOT, CRAFT_QD } from '../random'
import { cells, type Notice, pct, row } from './parts'

/**
 * Builds the notice for pill making and forging: two tables, then notes in fixed wording with a
 * few constants filled in. `chances` joins labels to weights by position and prints each weight as
 * percent points without normalising it. The labels must therefore stand in the order of the
 * weight arrays.
 */
const chances = (names: string[], weights: readonly number[]) =>
  names.map((name, i) => row(cells(name, pct(weights[i]))))

/**
 * The first weight of `CRAFT_QD` appears twice, in the first table row and in the first note.
 */
export function buildCraft(): Notice {
  return {
    title: '炼制概率公示',
    sections: [
      {
        name: '炼制（炼丹/炼器）品阶 —— 按材料品质',
        head: cells('结果', '概率'),
        rows: chances(['高一阶', '同阶', '低一阶'], CRAFT_QD),
      },
      {
        name: '炼丹产物类别 —— 消耗丹材时',
        head: cells('产物', '概率'),
        rows: chances(['修为丹', '其他丹药'], CRAFT_PILL_SLOT),
      },
    ],
    notes: [
      `天品材料「高一阶」产出仙品（${pct(CRAFT_QD[0])}）；其余结果夹在 天~黄 之间（黄品「低一阶」时维持黄品）`,
      '仙品材料炼制必定产出仙品成品；神品丹材 / 神品器材炼制必定产出神品成品（丹药与丹材自三周目起、装备与器材自次世起可至神品）',
      '「其他丹药」的仙品为异灵丹（真仙境起称仙灵丹），神品在凡界为太一洗伐丹、在仙界为太一炼宝丹；天品丹材升出仙品时，不会因此改出修为丹',
      `灵宠「${SKILL_NAME[BAI_HU]}」炼器、「${SKILL_NAME[ZHU_QUE]}」炼丹 触发时品质 +1 档`,
      '炼器产物槽位沿用材料（剑材出剑 / 衣材出衣 / 冠材出冠 / 履材出履）；寻宝的槽位仍为四槽等权',
      '仙界的「其他丹药」：真仙起地品为道韵丹（服用得道韵），天品为升仙丹（服用随机得一份金性、星辰或大道）；仙界大境界突破没有突破丹。道祖境修为已至尽头，打坐与仙界修为丹、升仙丹所得均折为道韵；凡界丹材仍产出凡界修为丹，服用已无所得',
    ],
  }
}
