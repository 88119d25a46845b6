// At the foot of 仙坊珍品: spare divine stones and gems become treasure fragments.
import {
  exchangeGems,
  exchangeStone,
  type GemRow,
  info,
  type OverflowInfo,
  previewGems,
  previewStone,
} from '../../core/overflowExchange'
import type { Save } from '../../core/save'
import {
  type Answer,
  ask,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  heading,
  INK,
  itemRow,
  list,
  note,
  tell,
} from '../../screen'
import { dealInPlace, st, toggleSel } from './state'

/**
 * Stands both in the introduction on the page and in the question, so the two cannot drift apart.
 */
const WARNING = '回收不可撤销，请先留足铭刻与合成所需。'

export function refreshOverflow(save: Save): void {
  const rec = info(save)
  st.rec = rec
  // Ticks for qualities that are no longer in store are dropped. Otherwise an invisible tick would
  // still go into the next preview.
  st.recSel = st.recSel.filter(qd => rec.gemRows.some(row => row.qd === qd))
}

/**
 * The shared question for stones and gems. The caller brings the finished figures and the deed
 * itself, which runs only after the player agrees.
 */
function askExchange(what: string, frag: number, held: number, exchange: (save: Save) => Answer): void {
  ask({
    title: '回收确认',
    content: `将回收${what}，可得仙宝碎片 ${frag} 片（现有 ${held} 片）。${WARNING}`,
    okText: '确认回收',
    onOk: () => dealInPlace(exchange),
  })
}

function stoneCard(save: Save, { stone, stoneRate, batchN, frag: held }: OverflowInfo): Block {
  function stoneButton(label: string, n: number | 'all'): Block {
    // The preview may cover fewer pieces than asked. If 10 are wanted and it uses 3, the button is
    // greyed and a tap just tells that the stock is too small. For 'all' a valid offer is enough,
    // as there is no fixed number to reach.
    const offer = previewStone(save, n)
    const covered = offer.ok && (n === 'all' || offer.used === n)
    const askRecStone = () =>
      covered
        ? askExchange(`神品道纹玉 ×${offer.used}`, offer.frag, held, () => exchangeStone(save, n))
        : tell('存量不足，无法回收该数量...')
    return button(label, askRecStone, { small: true, greyed: !covered })
  }

  return card({ title: `神品道纹玉 ×${stone}`, right: `每块 ${stoneRate} 片 · 现存 ${stone} 块` }, [
    buttons(stoneButton('回收 1', 1), stoneButton(`回收 ${batchN}`, batchN), stoneButton('全部', 'all')),
  ])
}

function qualityRow({ qd, qdName, color, count, frag }: GemRow): Block {
  const ticked = st.recSel.includes(qd)
  return itemRow({
    name: `${qdName}品 ×${count} 枚`,
    color,
    right: `${frag} 片`,
    rightColor: ticked ? INK.bad : INK.weak,
    ticked,
    // The array itself is handed over, so the tick has to be made in that array for st.recSel to
    // show it.
    onTap: () => toggleSel(st.recSel, qd),
  })
}

function gemCard(save: Save, { gemRows, frag: held }: OverflowInfo): Block {
  // Made at each drawing from the current ticks, and the source of both the sum on the card and
  // the question. The exchange gets the qualities listed in this offer and not st.recSel, so what
  // is confirmed is what is exchanged.
  const offer = previewGems(save, st.recSel)
  const askRecGems = () =>
    offer.ok
      ? askExchange(`先天灵宝 ×${offer.used}（${offer.detail}）`, offer.frag, held, () =>
          exchangeGems(save, offer.qds),
        )
      : tell(offer.msg)
  return card({ title: '先天灵宝（按品质选择）' }, [
    gemRows.length > 0 ? list(gemRows.map(qualityRow)) : note('库藏暂无先天灵宝'),
    offer.ok
      ? note(`已选 ${offer.used} 枚 · 合计 ${offer.frag} 片（现有碎片 ${held}）`, { color: INK.bad })
      : note(`请勾选要回收的品质（现有碎片 ${held}）`),
    button('回收所选', askRecGems, { greyed: !offer.ok }),
  ])
}

export function overflow(save: Save): Blocks {
  return (
    st.rec && [
      heading('回收'),
      note(`神品道纹玉与先天灵宝可回收为仙宝碎片；先天灵宝按品质勾选、整档存量折算。${WARNING}`),
      stoneCard(save, st.rec),
      gemCard(save, st.rec),
    ]
  )
}
