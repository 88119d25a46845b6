// 生命禁区: the seven forbidden zones, the empress and the heavenly emperor, and what becomes of their fragments.
import { _levelStr, qualityNames } from '../core/config'
import type { Result } from '../core/result'
import type { Save } from '../core/save'
import {
  AREAS,
  type AreaRow,
  craftYao,
  craftYinJi,
  type ExchangeMode,
  exchangePian,
  info,
  PIAN_ANY_N,
  PIAN_ONE_N,
  type RivalKind,
  TIANXIN_N,
  type ZonesInfo,
} from '../core/shengMing'
import {
  act,
  type Block,
  type Blocks,
  type ButtonOptions,
  bar,
  button,
  buttons,
  CONFIRM,
  card,
  divider,
  GAP,
  GOLD,
  GROUND,
  INK,
  ink,
  list,
  note,
  notes,
  row,
  Screen,
  SIZE,
  type Span,
  stack,
  TOAST,
  text,
  WARM,
} from '../screen'
import { qualityColor } from '../ui/colors'
import { confront } from './shengming/fights'
import { RULES } from './shengming/rules'

/**
 * Draws the screen of the forbidden zones and starts what can be done there. `refresh` takes one
 * snapshot with `info`, and the cards read their numbers and flags from it instead of working them
 * out again. Crafting and exchanging run through `craft`, while fights are handed to `confront`.
 * From top to bottom come the status, the zones, the sovereigns that are open, the seal, the
 * exchange and the rules.
 */
const SMALL = { size: SIZE.note }
const TIANXIN_CLOSED = '（合体期解锁）'

const EXCHANGES: readonly { mode: ExchangeMode; deal: string }[] = [
  { mode: 'one', deal: `任意 ${PIAN_ONE_N} 片 → 地品丹材` },
  { mode: 'any', deal: `任意 ${PIAN_ANY_N} 片 → 天品丹材` },
  { mode: 'all', deal: '七种各 1 片 → 仙品丹材' },
]

/**
 * Undefined until the first refresh, which is why `blocks` tests it before drawing.
 */
const st = {
  /** As the last refresh found it. */
  info: undefined as ZonesInfo | undefined,
}

/**
 * `ms` is how long a success stays up; a failure stays 2200 whatever the caller passes.
 */
function craft(rule: (save: Save) => Result, ms = 2800): void {
  act(rule, { refresh: 'done', ms: ({ ok }) => (ok ? ms : 2200) })
}

/**
 * Three states in order: not yet unlocked, made with its bonus, or still to be made. The lock is
 * tested first, so it hides the other two.
 */
function sealState({ diOpen, yinJi, yinJiBonusPct }: ZonesInfo): Span {
  if (!diOpen) return ink(`天心印记${TIANXIN_CLOSED}`, INK.weak)
  return yinJi ? ink(`天心印记 已成（+${yinJiBonusPct}%）`, INK.good, true) : ink('天心印记 未成', INK.weak)
}

function statusCard(zones: ZonesInfo): Block {
  const { areas, totalBonusPct, stones } = zones
  const title = `不死药 ${zones.yaoCount}/${AREAS.length}（+${zones.yaoBonusPct}%）`
  // The 60% is only wording here, so a change to the cap in the rules must be repeated in this
  // text.
  const total = ink(`加成合计 +${totalBonusPct}%（封顶 60%）`, totalBonusPct > 0 ? INK.gold : INK.weak)
  // One line for each group of zones; seven zones split into four and three.
  const fragments = (some: AreaRow[]) =>
    note(some.map(({ yaoName, pian }) => `${yaoName}:${pian}`).join('  '), { fit: true })
  // Each quality gives a pair, its separator and its count, and the `reduce` below joins the pairs
  // into one flat line. The first has `false` for a separator, so no slash leads. `qd` is also the
  // index into `stones`, so both must keep the same order.
  const stone = (name: string, qd: number) => [qd > 0 && '/', ink(`${name}${stones[qd]}`, qualityColor(name))]
  return card({ title, color: INK.gold, right: sealState(zones), gap: 8 }, [
    zones.diOpen && !zones.yinJi && note(`天心碎片 ${zones.tianXinCount}/${TIANXIN_N}`, { align: 'right' }),
    row(
      text(`今日挑战 ${zones.left}/${zones.dailyMax}（探索/挑战共用）`, { ...SMALL, fit: true }),
      total,
      SMALL,
    ),
    divider,
    fragments(areas.slice(0, 4)),
    fragments(areas.slice(4)),
    note(qualityNames.map(stone).reduce((line, one) => line.concat(one), ['道纹玉 '])),
  ])
}

/**
 * A fragment once won stays marked after the seal is made; only the wording changes, from gained
 * to merged.
 */
function fragmentState({ diOpen, yinJi }: ZonesInfo, { tianXined }: AreaRow): Span {
  if (tianXined) return ink(`天心碎片 ✓ ${yinJi ? '已合入印记' : '已得'}`, INK.good)
  return ink(diOpen ? '天心碎片 ✗ 未得' : `天心碎片${TIANXIN_CLOSED}`, INK.weak)
}

function elixir({ fracPerYao }: ZonesInfo, { yaoName, yaoed, canYao, pian }: AreaRow, q: number): Block {
  if (yaoed) return text(`${yaoName} ✓`, { color: INK.good })
  // With 3 fragments of 10 the name ends in （3/10） and the bar gets 0.3 over ten segments, one for
  // each fragment.
  const name = ink(`${yaoName}（${pian}/${fracPerYao}）`, canYao ? INK.gold : INK.text, canYao)
  const gathered = stack([text(name), bar(pian / fracPerYao, { segments: fracPerYao, height: 8 })], GAP.tight)
  return row(
    gathered,
    canYao && button('合成', () => craft(save => craftYao(save, q)), { ...GOLD, small: true }),
  )
}

/** Filled while the opponent still holds something for the elixir or the seal, outlined after that. */
function fightLook(color: string, wanted: boolean, greyed: boolean): ButtonOptions {
  // Only the look is decided here. The outline uses the same colour for text and border, so each
  // opponent stays recognisable.
  return { small: true, greyed, ...(wanted ? { fill: color } : { fill: GROUND.card, color, border: color }) }
}

/**
 * `q` is the zone's position in `zones.areas`. It goes on to `craftYao` and to `confront`, which
 * looks up `AREAS` by it, so the list must not be sorted or filtered on the way.
 */
function zoneCard(save: Save, zones: ZonesInfo, area: AreaRow, q: number): Block {
  // Clan and lord share one daily allowance, so both buttons grey together when it is spent.
  const spent = zones.left === 0
  const clan = fightLook(INK.text, !area.yaoed, spent)
  // The lord also stays grey until `diOpen`. His button is outlined once his fragment is won,
  // though he can be fought again.
  const lord = fightLook(INK.purple, !area.tianXined, spent || !zones.diOpen)
  return card({ title: area.name, right: ink('★'.repeat(area.star), INK.gold) }, [
    elixir(zones, area, q),
    row(note(`禁区之主：${area.diName}`), fragmentState(zones, area), SMALL),
    buttons(
      button('探索禁地', () => confront(save, 'gu', q), clan),
      button(area.tianXined ? '再战大帝' : '挑战大帝', () => confront(save, 'di', q), lord),
    ),
  ])
}

/** One of the two beyond the zones, each with fights of their own. */
interface Sovereign {
  kind: RivalKind
  name: string
  left: number
  max: number
  prize: string
  label: string
}

/**
 * A sovereign not yet open leaves `false` in its place, which `page` passes through instead of
 * drawing a card.
 */
function sovereignsOf(zones: ZonesInfo): (Sovereign | false)[] {
  return [
    zones.nvDiOpen && {
      kind: 'nvdi',
      name: zones.nvDiName,
      left: zones.nvDiLeft,
      max: zones.nvDiMax,
      prize: `胜可得 ${zones.nvDiStones} 块高品质道纹玉`,
      label: '挑战女帝',
    },
    zones.hdOpen && {
      kind: 'huangdi',
      name: zones.hdName,
      left: zones.hdLeft,
      max: zones.hdMax,
      prize: `胜 ${zones.hdStones} 块「神品」道纹玉${zones.hdSealOn ? ` · 仙印 +${zones.hdSeal}` : ''}`,
      label: '挑战荒天帝',
    },
  ]
}

function sovereignCard(save: Save, { kind, name, left, max, prize, label }: Sovereign): Block {
  // Counted apart from the zones' allowance: each sovereign has a `left` and `max` of its own.
  const allowance = ink(`每日 ${left}/${max} 次（独立）`, left > 0 ? INK.good : INK.weak)
  return card({ title: name, color: INK.onGold, right: allowance, ...WARM }, [
    text(prize, { size: 24, color: INK.onGold }),
    button(label, () => confront(save, kind), { ...GOLD, greyed: left === 0 }),
  ])
}

function sealButton({ yinJi, tianXinCount }: ZonesInfo): Block {
  const label = yinJi ? '天心印记（已成）' : `合成天心印记（${tianXinCount}/${TIANXIN_N}）`
  // Grey both when the seal is already made and while fragments are short. The success message
  // stays a little longer than that of an elixir.
  return button(label, () => craft(craftYinJi, 3000), { ...GOLD, greyed: yinJi || tianXinCount < TIANXIN_N })
}

function exchange({ exchOk, exchTier }: ZonesInfo): Blocks {
  const offers = EXCHANGES.map(({ mode, deal }) => {
    // Each mode has its own flag, so one offer can be ready while the others are grey. All three
    // show the same tier.
    const look = { ...GOLD, small: true, greyed: !exchOk[mode] }
    return row(
      `${deal}（${_levelStr[exchTier]}）`,
      button('炼制', () => craft(save => exchangePian(save, mode)), look),
    )
  })
  return [card({}, offers), note('道纹玉：合体期起挑战各禁区之主（大帝）可得，用于主界面「道纹铭刻」')]
}

function page(save: Save, zones: ZonesInfo): Blocks {
  return [
    statusCard(zones),
    list(zones.areas.map((area, q) => zoneCard(save, zones, area, q))),
    sovereignsOf(zones).map(one => one && sovereignCard(save, one)),
    sealButton(zones),
    zones.canExch && exchange(zones),
    notes(RULES),
  ]
}

export default Screen({
  name: 'shengming',
  state: st,
  title: '生命禁区',
  bareUnder: [CONFIRM, TOAST],
  keepsScroll: true,
  // The assignment also returns the snapshot. After a craft or a fight the cards show new numbers
  // only once this has run again.
  refresh: save => (st.info = info(save)),
  blocks: save => st.info && page(save, st.info),
})
