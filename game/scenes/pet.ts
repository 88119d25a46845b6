// 灵宠培养: the four spirit beasts, what they give together, and in the immortal world their human forms.
import { info, JU_LING_PCT_PER_TIER, juLing, MAX_LEVEL } from '../core/pet'
import type { Save } from '../core/save'
import { type Block, card, columns, INK, note, Screen, SIZE, text, WARM } from '../screen'
import { beastCard } from './pet/beasts'
import { humanForms } from './pet/xing'

function gathering(save: Save): Block {
  const { level, tier, pct } = juLing(save)
  // At tier 0 the title says that nothing is gathered and leaves the level out; the line beneath
  // still gives pct as the rule returned it.
  const title = `四象聚灵：${tier > 0 ? `${tier} 档（聚灵等级 ${level} 级）` : '未凝聚（四宠等级均为 0）'}`
  return card({ title, color: INK.amber, ...WARM, gap: 2 }, [
    text(`每日打坐修为 +${pct}%，每档 +${JU_LING_PCT_PER_TIER}%`, { size: SIZE.note, color: INK.amber }),
  ])
}

export default Screen({
  name: 'pet',
  title: '灵宠培养',
  notice: () => 'pet',
  blocks(save) {
    // Read once for the whole drawing. The full list goes to each card as well, because beastCard
    // measures its power section against those of the others.
    const beasts = info(save)
    return [
      note(
        '四大圣兽各 5 阶一境界；晋级只需满足该境界与品质的物品（装备 / 丹药 / 器材 / 丹材均可），' +
          `点「晋级」后由你选择要喂的一件。灵宠等级上限 ${MAX_LEVEL} 级，且不得超过主人境界；` +
          '点「青睐」可选它作主界面展示的形象；二周目起点「觉醒」，每境界喂 1 件仙品物品升 1 阶（阶数上限随灵宠境界）',
      ),
      gathering(save),
      columns(
        beasts.map(beast => beastCard(save, beast, beasts)),
        { count: 2 },
      ),
      humanForms(save),
    ]
  },
})
