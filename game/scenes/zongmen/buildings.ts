// The buildings, which rise with the sect by themselves: nothing here takes a tap.

import { wholePercent } from '../../core/numbers'
import { PAVILION_MAX, type SectInfo } from '../../core/zongMen'
import { type Block, type Blocks, card, divider, INK, ink, note, row, stack, text } from '../../screen'

/** The words before each building's percent. */
const EFFECTS: Record<string, string> = {
  惠泽堂: '两店购买价 −',
  巡天阁: '云游品质升档 ',
  聚宝楼: '回收价 +',
  藏经殿: '道韵产出 +',
  引雷台: '镇压劫余减伤 +',
  聚仙阁: '仙德产出 +',
}

/**
 * Returns the row together with a divider, so the last building is also parted from the note below
 * it. Without a `status` the building counts as in effect.
 */
function building(name: string, level: string, effect: string, status = ink('已生效', INK.good)): Blocks {
  const words = [text([ink(name, INK.text, true), `\u3000Lv ${level}`]), note(effect)]
  return [row(stack(words, 0), note(status)), divider]
}

/**
 * The three buildings guarded by `&&` appear only where the sect's information has them; an absent
 * one leaves no row. The treasure house is always shown, with a level and a maximum of its own.
 */
export function buildingsCard(sect: SectInfo, term: string): Block {
  const { xian, xianFang, yinXianTai, xianNingBao, treasure, treasureName, accrueDays } = sect
  // The buildings in `names` share the one level `lv`, and each effect is its value per level
  // times that level: 0.02 at level 5 makes 0.1, which `wholePercent` words. A new name also needs
  // its entry in `EFFECTS`.
  const { names, per, lv, max, step, add } = sect.build
  const level = `${lv} / ${max}`
  const title = xian ? '仙府三殿' : '宗门建筑'
  const others = xian ? '仙坊阁、引仙台、凝宝阁、道藏阁' : '珍宝库'
  const rising = `随${term}等级自动提升`
  return card({ title, right: ink(rising, INK.gold) }, [
    names.map(name => building(name, level, `${EFFECTS[name]}${wholePercent(per[name] * lv)}%`)),
    xianFang && building(xianFang.name, level, `宝匣灵宝升档 ${xianFang.qd}% · 回收价 +${xianFang.recycle}%`),
    yinXianTai &&
      building(yinXianTai.name, level, `招收候选 +${yinXianTai.count} 人 · 资质升档 +${yinXianTai.upP}%`),
    xianNingBao && building(xianNingBao.name, level, `仙宝碎片获取 +${xianNingBao.pct}%`),
    building(
      treasureName,
      `${treasure} / ${PAVILION_MAX}`,
      `${term}产出积存上限 ${accrueDays} 天`,
      ink(`随${term}等级`, INK.weak),
    ),
    note(
      `${title}${rising}（每 ${step} 级${term}等级 +${add} 级，满级 ${max}），不消耗${term}经验；${others}同样${rising}。`,
    ),
  ])
}
