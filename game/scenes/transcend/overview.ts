// 战斗加成总览: every standing bonus, in the groups in which a fight and the combat power combine them.
import {
  combatAtkCap,
  combatHpCap,
  cycleCapMul,
  gongChiCount,
  gongChiPct,
  QUAN,
  quanEffect,
  quanEquipMul,
} from '../../core/config'
import * as daowen from '../../core/daowen'
import * as jinXing from '../../core/jinXing'
import { roundTo, sum, wholePercent } from '../../core/numbers'
import type { Save } from '../../core/save'
import * as shengMing from '../../core/shengMing'
import * as shenLian from '../../core/shenLian'
import { mainLingOf, meOf } from '../../core/transcend'
import * as xianBao from '../../core/xianBao'
import * as xianTi from '../../core/xianTi'
import { wenOf } from '../../core/xianZhen'
import { jieKangTotal } from '../../core/xiuwei'
import { meritPct } from '../../core/zhutian'
import { type Block, type Blocks, card, GAP, INK, note, row, SIZE, text } from '../../screen'
import { show } from './common'
import { rootName } from './pickers'

/** A bonus by its name, as a fraction. */
type Part = [string, number]

const pctTxtN = (points: number) => `+${roundTo(points, 1).toFixed(1)}%`
const pctTxt1 = (fraction: number) => pctTxtN(fraction * 100)

const LINE = { size: 24 }

const entry = (name: string, value: string) => row(text(name, LINE), value, { ...LINE, color: INK.weak })
const total = (name: string, value: string) => row(name, value, { ...LINE, bold: true, color: INK.good })
const entries = (parts: Part[]) => parts.map(([name, bonus]) => entry(name, pctTxt1(bonus)))
const sumOf = (parts: Part[]) => sum(parts.map(([, bonus]) => bonus))

function group(title: string, rows: Blocks): Block {
  return card({ gap: GAP.tight }, [text(`◆${title}`, { size: SIZE.body, bold: true }), rows])
}

/** Parts that add up to a cap, and the gems, which multiply apart from them. */
function cappedPool(axis: string, cap: number, parts: Part[], gems: number): Block {
  const capped = `封顶 +${wholePercent(cap)}%`
  const all = roundTo(sumOf(parts), 9) // parts that just reach the cap do not pass it by a binary fraction
  return group(`${axis}加成池（同池 · ${capped}）`, [
    entries(parts),
    total(all > cap ? '合计（已顶满，超出不生效）' : `合计（${capped}）`, pctTxt1(Math.min(all, cap))),
    note(`先天灵宝${axis} ${pctTxt1(gems)}（独立乘区，不占封顶）`),
  ])
}

function fightPools(save: Save): Blocks {
  const natures = jinXing.buffs(save)
  const physique = xianTi.bonusOf(save)
  const treasures = xianBao.totals(save)
  const gems = wenOf(save)
  const attack: Part[] = [
    ['金性「金」组', natures.atkMul],
    ['道纹「攻击」词条', daowen.sumAtk(save) / 100],
    ['天赋体质', physique.atk],
    ['仙宝「攻伐」道基', treasures.atk / 100],
  ]
  const life: Part[] = [
    ['金性「水」组', natures.hpMul],
    ['道纹「血量」词条', daowen.sumHp(save) / 100],
    ['天赋体质', physique.hp],
    ['仙宝「御守」道基', treasures.hp / 100],
  ]
  return [
    cappedPool('攻击', combatAtkCap * cycleCapMul(save), attack, gems.atk),
    cappedPool('血量', combatHpCap * cycleCapMul(save), life, gems.hp),
  ]
}

function powerPool(save: Save): Block {
  const parts: Part[] = [
    ['生命禁区', shengMing.bonusMul(save) - 1],
    ['道纹「战力」词条', daowen.sumZhanLi(save) / 100],
    ['金性「日」组', jinXing.zlMul(save)],
    ['仙宝「神威」', xianBao.zlMul(save)],
    ['教化功德（三向共用）', meritPct(save) / 100],
    ['天赋体质', xianTi.bonusOf(save).zl],
  ]
  const all = sumOf(parts)
  const nineTurns = quanEffect(save, QUAN.jiuZhuan, quanEquipMul, 0)
  return group('战力乘区（1 + Σ）', [
    entries(parts),
    total(`合计（战力 ×${roundTo(1 + all, 2)}）`, pctTxt1(all)),
    nineTurns > 0 && entry('九转 · 装备战力', `×${nineTurns}`),
  ])
}

function refinement(save: Save): Blocks {
  const targets = [shenLian.info(save, 'body'), shenLian.info(save, 'destiny')]
  const rows = targets.map(({ name, level, unit, cap, addPct, axis, mulTxt }) =>
    entry(`${name} · 第 ${level} ${unit} / 上限 ${cap}`, `+${addPct}%（${axis} ×${mulTxt}）`),
  )
  return (
    targets.some(({ open, level }) => open || level > 0) && group('神炼（乘在道体 / 本命各自基础上）', rows)
  )
}

function mainRoot(save: Save): Block {
  const root = mainLingOf(save)
  const [own, added] = [Math.round(root.val), Math.round(meOf(save).yjAdd ?? 0)]
  return group('主灵根（战斗口径）', [
    entry(`本体（${rootName(root)}）`, `${own}`),
    entry('意境加值（号位 / 金性火 / 道域共鸣）', `+${added}`),
    total('合计', `${own + added}`),
  ])
}

export function showOverview(save: Save): void {
  const { dy, de, fr } = xianBao.totals(save)
  const inherited = gongChiCount(save)
  show('战斗加成总览', [
    fightPools(save),
    powerPool(save),
    refinement(save),
    mainRoot(save),
    group('劫抗（道纹 + 洞天 + 星空）', total('合计', pctTxtN(jieKangTotal(save)))),
    group('仙宝独立产出', entry('道韵 / 仙德 / 碎片', [dy, de, fr].map(pctTxtN).join(' / '))),
    inherited > 0 &&
      group('仙德独立产出', entry(`天人共敕（承继道果权柄 ${inherited} 项）`, pctTxtN(gongChiPct(save)))),
  ])
}
