// Where the next journey may lead, and the fair, at which the player first chooses what to buy.
import type { Save } from '../../core/save'
import * as xianYu from '../../core/xianYu'
import * as shenqi from '../../overlay/shenqi'
import {
  across,
  act,
  type Block,
  bringIntoView,
  card,
  GREYED,
  INK,
  list,
  note,
  refused,
  SIZE,
  stack,
  TITLE,
  text,
} from '../../screen'
import { opened } from '../../ui/loop'
import { get } from '../../ui/runtime'
import { emblem } from '../shared/emblem'
import { st } from './state'

/**
 * Offers the drawn destinations as cards and carries out the journey that a tap starts.
 * destinations builds a choiceCard for each choice, and a tap goes through setOut to the core's
 * travel. If the fair still lacks a purchase, openFair asks for it and calls setOut again with the
 * answer. A finished journey leaves its message in st.result.
 */
const INDIGO = '#3F51B5'

/**
 * The Record type demands a glyph for each destination, so a new one without an entry fails the
 * type check.
 */
const GLYPHS: Record<xianYu.Destination, string> = {
  yu: '仙',
  dong: '府',
  jie: '劫',
  bei: '碑',
  shi: '市',
  mai: '脉',
}

/** What a destination at its own limit reads, and what a tap on it answers. */
const FULL: Partial<Record<xianYu.Destination, { mark: string; why: string }>> = {
  jie: { mark: '（今日劫余已满）', why: `今日劫余已满（每日 ${xianYu.JIE_DAILY_MAX} 次），换一个去向...` },
  mai: { mark: '（今日仙脉已满）', why: `今日仙脉已探满（每日 ${xianYu.MAI_DAILY_MAX} 次），换一个去向...` },
  bei: {
    mark: '（本层仙碑已满）',
    why: `本层仙碑已参悟至上限（换层保留 ${xianYu.BEI_KEEP} 次），换一个去向...`,
  },
}

function showResult(message: string): void {
  st.result = message
  bringIntoView()
  opened() // the next journey leads elsewhere
}

/**
 * The journey is made before act is called, and act only receives its outcome, so it is not made
 * twice. The reason 'pick' is no failure to report: it means that the fair needs a choice first.
 */
function setOut(save: Save, out: xianYu.Destination, pick?: xianYu.FairPick): void {
  const journey = xianYu.travel(save, out, pick)
  if (!journey.ok && journey.reason === 'pick') openFair(save)
  else act(() => journey, { write: 'always', panel: showResult })
}

/**
 * Prices and holdings are read afresh from the save when the fair opens, not taken from the page's
 * snapshot.
 */
function openFair(save: Save): void {
  const { layer, layerName, layerMul, xianDe, xianBaoFrag, daoYunBuff, beiMax } = xianYu.info(save)
  const deals: Record<xianYu.FairPick, string> = {
    daoyun: `仙德 −${xianYu.SHI_DE_COST} → 道韵 +${xianYu.daoYunPreview(save, xianYu.SHI_DAOYUN, layerMul)}`,
    mat: `仙宝碎片 −${xianYu.SHI_FRAG_COST} → 自身境界天品装备/丹材 ×1`,
    bei: `仙德 −${xianYu.SHI_BEI_DE} → 仙碑加成 +1（封顶 ${beiMax}）`,
  }
  shenqi.openPick(get()!, {
    title: '仙市 · 择一而市',
    subtitle: `第 ${layer} 层天「${layerName}」`,
    lines: [`仙德 ${xianDe} · 仙宝碎片 ${xianBaoFrag} · 仙碑 ${daoYunBuff}/${beiMax}`],
    options: xianYu.SHI_PICKS.map(code => ({ code, name: xianYu.SHI_PICK_NAME[code], effect: deals[code] })),
    // The second call carries the code, which lets travel settle the purchase that it asked for
    // the first time.
    onPick: code => setOut(save, 'shi', code),
  })
}

/**
 * A destination's own limit comes before the spent day: if both apply, the card shows and answers
 * the limit. A full destination without an entry in FULL has no limit text and stays open while
 * journeys are left.
 */
function choiceCard(save: Save, { key, name, summary, full }: xianYu.Choice, spent: boolean): Block {
  const limit = full ? FULL[key] : undefined
  const why = limit?.why ?? (spent && '今日游历次数已用尽，明日再来...')
  const color = why ? INK.weak : key === 'shi' ? INK.amber : INDIGO
  const words = [
    text(name, { ...TITLE, color }),
    note(limit?.mark ?? summary, why ? {} : { color: INK.text }),
  ]
  // refused is true when there was a reason to tell, and then nobody sets out. Greyed cards keep
  // this handler, so a tap explains itself.
  const onTap = () => refused([why]) || setOut(save, key)
  return card({ greyed: Boolean(why), onTap, pad: 14 }, [
    across(
      why ? emblem(GLYPHS[key], GREYED.fill, GREYED.color) : emblem(GLYPHS[key], color),
      stack(words, 0),
      !why && text('›', { size: SIZE.big, color: INK.gold }),
    ),
  ])
}

export function destinations(
  save: Save,
  { choices, nodeName, youliLeft, youliMax }: xianYu.ExplorationInfo,
): Block {
  // The wording follows the number of choices drawn: four or more read as one of four, fewer as
  // one of three.
  const head = `${choices.length >= 4 ? '四选一' : '三选一'} · 当前「${nodeName}」（今日剩余游历 ${youliLeft}/${youliMax}）`
  return list([
    text(head, { ...TITLE, color: INK.gold, fit: true }),
    choices.map(choice => choiceCard(save, choice, youliLeft === 0)),
  ])
}
