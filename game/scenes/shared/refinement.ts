// 神炼: the card of divine refinement, on the second tab of the body and of the natal treasure. Pick a fuel, burn it.
import { countInBag, fmtZl, getGoods, isEmpty } from '../../core/items'
import type { ItemCode, Save } from '../../core/save'
import {
  canRefine,
  fuelNameOf,
  gainOf,
  info,
  refine,
  type ShenLianInfo,
  type Target,
} from '../../core/shenLian'
import * as shenqi from '../../overlay/shenqi'
import {
  act,
  ask,
  type Block,
  type Blocks,
  bar,
  button,
  buttons,
  card,
  GOLD,
  GROUND,
  INK,
  note,
  PLAIN,
  refused,
  TITLE,
  tell,
  text,
} from '../../screen'
import { get } from '../../ui/runtime'

/** Part of the screen's state; the screen clears it on entry and with every change of tab. */
interface FuelChoice {
  pick: ItemCode
}

/** The words in which the two rule texts differ: whose power rises, and what is kept. */
const WORDS: Record<Target, { whose: string; kept: string }> = {
  body: { whose: '道体', kept: '已炼转数' },
  destiny: { whose: '本命法宝', kept: '已炼数' },
}

/** Equipment is told by its power, any other fuel by its category. */
function powerOf(code: ItemCode): string {
  const { zhanli } = getGoods(code)
  return zhanli > 0 ? `战力 ${fmtZl(zhanli)}` : ''
}

function pickFuel(sl: ShenLianInfo, choice: FuelChoice): void {
  const none = `背包中没有可作薪材的${sl.fuelPhrase}（在穿的装备请先在储物戒卸下）...`
  if (refused([!sl.hasFuel && none], 2600)) return
  shenqi.openPick(get()!, {
    title: `选择薪材 · ${sl.fuelPhrase}`,
    subtitle: `第 ${sl.level + 1} ${sl.unit}须${sl.needTierName}及以上`,
    lines: ['选中后点「修炼」并确认才执行；该件薪材随之销毁、不可回收。'],
    options: sl.fuels.map(({ code, count, fuel }) => ({
      code,
      name: getGoods(code).name,
      effect: `${powerOf(code) || fuel}\u3000持有 ${count}`,
    })),
    onPick(code) {
      choice.pick = code
      tell('已选薪材，点「修炼」确认', 2000)
    },
  })
}

function burn(target: Target, choice: FuelChoice): void {
  act(save => refine(save, target, choice.pick), {
    onDone(_, save) {
      if (countInBag(save, choice.pick) < 1) choice.pick = ''
    },
    ms: 2600,
  })
}

function askRefine(save: Save, target: Target, sl: ShenLianInfo, choice: FuelChoice): void {
  if (refused([canRefine(save, target)], 2400)) return
  const { pick } = choice
  const power = powerOf(pick)
  ask({
    unless: [isEmpty(pick) && `请先选择一件${sl.fuelPhrase}为薪...`],
    title: `${sl.name} · 第 ${sl.level + 1} ${sl.unit}`,
    content:
      `以【${getGoods(pick).name}】为薪：${power && `该件${power}，`}` +
      `本${sl.unit}可得${sl.axis}战力 +${fmtZl(gainOf(save, target))}。` +
      `确认后该件${fuelNameOf(pick) || '装备'}销毁、不可回收。`,
    okText: '修炼',
    onOk: () => burn(target, choice),
  })
}

function fuelLine(sl: ShenLianInfo, pick: ItemCode): Block {
  if (isEmpty(pick)) {
    const need = `第 ${sl.level + 1}${sl.unit}须${sl.needTierName}及以上${sl.fuelPhrase}`
    return note(`薪材：未选择（${sl.full ? '本世上限已炼满' : need}）`)
  }
  const { name, color } = getGoods(pick)
  const power = powerOf(pick)
  const category = sl.fuels.find(({ code }) => code === pick)?.fuel
  const detail = power ? `\u3000${power}` : category ? `（${category}）` : ''
  return text(`薪材：${name}${detail}`, { bold: true, color, fit: true })
}

function rules(target: Target, { fuelPhrase, unit, perPct }: ShenLianInfo): Block {
  const { whose, kept } = WORDS[target]
  return note(
    `以一件境界不低于该转所需的${fuelPhrase}为薪，每${unit}抬${whose}基础战力 ${perPct}%；` +
      `每个大境界可炼的次数随周目递增，${kept}不因权柄变动而失效。`,
  )
}

/** The card, and its rules once it is open. The screen names `overlay/shenqi` among its `layers`. */
export function refinement(save: Save, target: Target, choice: FuelChoice): Blocks {
  const sl = info(save, target)
  if (!sl.open) return card({ title: sl.name }, note(sl.msg || '尚未开放', { color: INK.bad }))
  return [
    card({ title: `${sl.name} · 第 ${sl.level} ${sl.unit} / 上限 ${sl.cap}` }, [
      bar(sl.cap && sl.level / sl.cap),
      note(`第 ${sl.cycle} 世 · 每境可炼 ${sl.perRealm} 次 · 晋一大境界可再炼`),
      text(`${sl.axis}基础战力 ${fmtZl(sl.rawZl)}`),
      text(`${sl.name} +${sl.addPct}%\u3000战力 +${fmtZl(sl.addZl)}`, {
        ...TITLE,
        color: INK.gold,
        fit: true,
      }),
      card({ fill: GROUND.quiet, pad: 14 }, fuelLine(sl, choice.pick)),
      buttons(
        button('选择薪材', () => pickFuel(sl, choice), PLAIN),
        button(sl.full ? '已达上限' : '修炼', () => askRefine(save, target, sl, choice), {
          ...GOLD,
          greyed: sl.full,
        }),
      ),
    ]),
    rules(target, sl),
  ]
}
