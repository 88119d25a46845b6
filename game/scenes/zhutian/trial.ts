// 六道试炼: claim what has come home, choose a realm, send disciples into it, and try their luck on the way.
import { pctRate } from '../../core/probnote'
import type { Disciple, Save, TrialReward } from '../../core/save'
import { num } from '../../core/unit'
import {
  type DiscView,
  type Dispatched,
  type Info,
  type RealmView,
  type TrialCard,
  type TrialInfo,
  trialCheck,
  trialClaim,
  trialDispatch,
  trialPicks,
} from '../../core/zhutian'
import {
  ask,
  type Block,
  type Blocks,
  button,
  type Cell,
  card,
  cells,
  empty,
  evenRows,
  GOLD,
  GREYED,
  GROUND,
  heading,
  INK,
  ink,
  itemRow,
  list,
  note,
  PURPLE,
  refused,
  SIZE,
  stack,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { attempt, because, st, TEAL, ticketCounts } from './view'

const RULES =
  '六道试炼：弟子入道即停止成长与培养；每日可试奇遇，力有不逮强闯可能陨落；到期逐道按存活人数结算，该道全灭则零发放。'
/**
 * Both the dispatch button and the refusal from the rule use this sentence, so they give the same
 * reason.
 */
const UNCLAIMED = '该道有未领结算，请先领取'

/** From this chance to pass on, an encounter looks worth it. */
const FAIR_P = 0.4

/**
 * Both ends are shown exactly as the realm gives them; the check of who fits is left to
 * `trialPicks` and the rule.
 */
const band = ({ lo, hi }: RealmView) => `弟子 ${lo}~${hi} 境`

/** In the order of picking. Whoever is no longer listed has been sent away, or has outgrown the realm. */
function pickedOf(eligible: Disciple[]): string[] {
  // Unticking stores false and leaves the key in place, so a disciple ticked again returns to its
  // earlier position. Checking against `eligible` at each drawing means stale marks need no
  // cleaning up.
  return Object.keys(st.tsel).filter(id => st.tsel[id] && eligible.some(d => d.id === id))
}

/**
 * Zero amounts are left out: with only `dy` 30 and `frag` 2 the line reads 道韵 30 · 仙宝碎片 2. If no
 * part remains, the text says that the realm yielded nothing.
 */
function trialRewardText(save: Save, { jy, xy, dy, stone, daolin, frag, gem }: TrialReward): string {
  const parts = [
    jy > 0 && `机缘 ${num(save, jy)}`,
    xy > 0 && `仙缘 ${xy}`,
    dy > 0 && `道韵 ${dy}`,
    stone > 0 && `玄品道纹玉 ${stone}`,
    daolin > 0 && `道龄 ${daolin}`,
    frag > 0 && `仙宝碎片 ${frag}`,
    gem && '仙品先天灵宝 ×1',
  ]
  return parts.filter(Boolean).join(' · ') || '全灭 · 此道无所得'
}

function doClaim(save: Save, dao: number): void {
  attempt(
    () => trialClaim(save, dao),
    result => {
      if (result.ok) return [`${result.name}：${trialRewardText(save, result.reward)}`, 2600]
      // A refusal over the purse brings its own message from the rule; any other means there was
      // nothing to claim.
      return [result.reason === 'purse' ? result.msg : '该道暂无待领结算', 1800]
    },
  )
}

/**
 * Cases in the switch quote data that comes with that refusal, such as a name, a limit or a due
 * day. Reasons with fixed wording go through the default, whose last sentence also covers an empty
 * choice.
 */
function dispatchText(result: Dispatched): string {
  if (result.ok) return `已派遣 ${result.n} 名弟子入道，${result.due} 到期结算`
  switch (result.reason) {
    case 'unlock':
      return `须 ${result.need} 境起方可派遣`
    case 'busy':
      return `该道已有批次（${result.due} 结算）`
    case 'band':
      return `${result.name} 境界不符（须 ${result.lo}~${result.hi} 境）`
    case 'ti':
      return `${result.name} 状态不符，不可派遣`
    case 'post':
      return `${result.name} 在三十三天任职中，不可派遣`
    case 'inTrial':
      return `${result.name} 正在六道试炼中`
    case 'perDao':
      return `每道最多 ${result.max} 名（已选 ${result.n} 名）`
    default:
      return because(result, { open: '诸天传道尚未开启', dao: '道号无效', claim: UNCLAIMED }, '请先点选弟子')
  }
}

/**
 * The ids are those the player agreed to in the dialog, while the realm is read from `st.tdao`
 * when the rule runs.
 */
function doDispatch(ids: string[]): void {
  const result = attempt(
    save => trialDispatch(save, ids, st.tdao),
    result => [dispatchText(result), 2400],
  )
  st.result = dispatchText(result)
  // The marks survive a refusal, so one unsuitable disciple can be taken off without picking all
  // the others again.
  if (result.ok) st.tsel = {}
}

/**
 * The number in the question is the length of the very list that is sent on confirming.
 */
function askDispatch(realm: RealmView, ids: string[]): void {
  ask({
    title: `派遣 · ${realm.n}`,
    content:
      `${band(realm)} · 共 ${ids.length} 名 · 历时 ${realm.days} 日。` +
      '入道后停止成长与培养；力不足强闯可能陨落（陨落者不参与结算）。',
    okText: '派遣',
    cancelText: '暂不',
    onOk: () => doDispatch(ids),
  })
}

function doCheck(id: string): void {
  const sentences = { due: '本批已到期，请先领取结算', day: '该弟子今日奇遇次数已用尽', dead: '该弟子已陨落' }
  attempt(
    save => trialCheck(save, id),
    result => {
      // `ok` says whether the encounter took place at all. A failed encounter is an `ok` result
      // with `pass` false, and its message adds the chance so the player can judge the next try.
      if (!result.ok) return [because(result, sentences, '该弟子不在六道试炼中'), 2600]
      return result.pass
        ? [`奇遇通过\n${result.text}`, 2200]
        : [`${result.text}\n通过率 ${pctRate(result.p)}`, 2600]
    },
  )
}

/**
 * `used` counts travellers across all realms, whereas `perDao` limits a single one, so the title
 * names the scope of each.
 */
function seats({ used, perDao, checks, tkt }: TrialInfo): Block {
  return card({ title: `在途 ${used} 名（六道合计）· 每道最多 ${perDao} 名`, gap: 2 }, [
    note(`每名每日奇遇 ${checks} 次`),
    note(`灵物池\u3000${ticketCounts(kind => tkt[kind])}`, { color: INK.teal }),
  ])
}

function claimCard(save: Save, realm: RealmView, reward: TrialReward): Block {
  const { n, total, coef, wiped } = reward
  // The factor keeps one decimal, so 1 reads as ×1.0. A wiped-out batch loses the gold but keeps
  // its button, since the realm takes no new batch until the result is claimed.
  const right = ink(`存活系数 ×${coef.toFixed(1)}`, wiped ? INK.weak : INK.gold, true)
  return card({ title: `${realm.n} · 结算（存活 ${n}/${total}）`, right, chosen: !wiped }, [
    text(trialRewardText(save, reward), { color: wiped ? INK.weak : INK.onGold }),
    button('领取', () => doClaim(save, realm.id), { ...GOLD, small: true }),
  ])
}

function realmCell(realm: RealmView): Cell {
  const label = realm.n
  // A locked realm returns early without a handler, so `st.tdao` cannot be set to it from here.
  if (!realm.unlocked) return { label, sub: `须 ${realm.open} 境起`, ...GREYED }
  // All three captions are built and the state picks one. A new state would therefore need an
  // entry here and in `dispatchButton`.
  const { sub, subColor } = {
    idle: { sub: band(realm), subColor: INK.weak },
    running: { sub: `在途 · 剩 ${realm.remain} 日`, subColor: INK.teal },
    claim: { sub: '待领取', subColor: INK.gold },
  }[realm.st]
  // The chosen cell is dark with white text, so it leaves `subColor` out; the state colours are
  // meant for the light ground.
  const look =
    realm.id === st.tdao
      ? { fill: THEME.btnBg, color: INK.white }
      : { fill: GROUND.card, border: THEME.border, subColor }
  // The marks are dropped with the change of realm, since who may go depends on the realm. Tapping
  // the realm already chosen clears them as well.
  return { label, sub, bold: true, ...look, onTap: () => Object.assign(st, { tdao: realm.id, tsel: {} }) }
}

function pickRow(d: DiscView, picked: string[], perDao: number): Block {
  const ticked = picked.includes(d.id)
  return itemRow({
    name: `${d.name} · ${d.jj}`,
    note: d.spName ? `${d.genName} · ${d.spName}` : d.genName,
    right: ticked ? '已选' : '可选',
    rightColor: ticked ? INK.gold : INK.weak,
    ticked,
    onTap() {
      // Only adding is limited. A ticked row passes the check even at the cap, or a full choice
      // could never be changed.
      if (refused([!ticked && picked.length >= perDao && `每道最多 ${perDao} 名`], 1600)) return
      st.tsel[d.id] = !ticked
    },
  })
}

function dispatchButton(realm: RealmView, ids: string[]): Block {
  // Each state gives its reason or, for an idle realm with somebody picked, false. That false
  // opens the button and lets the terms take the second line.
  const why = {
    claim: UNCLAIMED,
    running: `该道已有批次（剩 ${realm.remain} 日）`,
    idle: ids.length === 0 && '请在上方点选弟子',
  }[realm.st]
  const sub = why || `已选 ${ids.length} 名 · 历时 ${realm.days} 日 · 力不足可能陨落`
  // There is no handler while a reason stands, as the second line already gives it.
  const onTap = !why && (() => askDispatch(realm, ids))
  return button(`派遣 · ${realm.n}`, onTap, { ...PURPLE, sub, greyed: !!why, height: 92 })
}

function encounterButton({ id, dead, checkLeft }: TrialCard): Block {
  // Death is worded ahead of spent tries, because it also means that this traveller no longer
  // counts in the settlement.
  if (dead || checkLeft < 1) {
    return button(dead ? '已陨落 · 不参与结算' : '今日奇遇已用尽', null, { small: true, greyed: true })
  }
  return button(`奇遇（今日剩 ${checkLeft} 次）`, () => doCheck(id), { ...TEAL, small: true })
}

/**
 * The dead keep their card, greyed, with what they had gained; only the count of tries at the top
 * gives way to the news of the death.
 */
function travellerCard(one: TrialCard): Block {
  const { got, checkLeft } = one
  const right = one.dead
    ? ink('已陨落', INK.bad, true)
    : ink(`今日奇遇 剩 ${checkLeft}/${one.checkMax} 次`, checkLeft > 0 ? INK.gold : INK.weak)
  const facts = [
    note(`已得 境界 ${got.lv} 次 · 资质 ${got.gen} 次`),
    note(`体质 ${got.sp} 次 · 灵物 ${got.tkt} 份`),
    note(`资质 ${one.genName} · 体质 ${one.spName}`, { color: INK.text }),
    note(`奇遇通过率 ${pctRate(one.p)}`, { bold: true, color: one.p >= FAIR_P ? INK.good : INK.bad }),
  ]
  return card({ title: `${one.name} · ${one.jj}`, right, greyed: !!one.dead }, [
    stack(facts, 0),
    encounterButton(one),
  ])
}

export function trialTab(save: Save, { trial, list: disciples, cardOf }: Info): Blocks {
  // The `!` relies on `st.tdao` being the id of one of the rows. An id without a row would break
  // the lines below.
  const realm = trial.rows.find(({ id }) => id === st.tdao)!
  const eligible = trialPicks(save, disciples, realm)
  // The choice is worked out again at each drawing, and the rows, their limit and the dispatch
  // button all use this one list, so the count shown is the count sent.
  const picked = pickedOf(eligible)
  return [
    seats(trial),
    trial.rows.map(each => each.reward && claimCard(save, each, each.reward)),
    cells(trial.rows.map(realmCell), { count: 3, size: SIZE.title, height: 96, gap: 12 }),
    heading(`点选弟子（${realm.n} · ${band(realm)}）`),
    eligible.length > 0
      ? evenRows(eligible, d => pickRow(cardOf(d), picked, trial.perDao))
      : empty('该道暂无可派遣弟子。'),
    dispatchButton(realm, picked),
    realm.st === 'running' && [
      heading(`${realm.n} · 剩 ${realm.remain} 日`, `每名每日奇遇 ${trial.checks} 次`),
      list(realm.cards.map(travellerCard)),
    ],
    note(RULES),
  ]
}
