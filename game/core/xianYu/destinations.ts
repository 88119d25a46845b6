// What happens at each destination, once the journey is allowed.
import { countToday } from '../allowance'
import { djjOf, MAX_ITEM_TIER } from '../config'
import { gainJiYuan } from '../economy'
import { addToBag, getGoods } from '../items'
import { bossDrop } from '../npc'
import { clamp } from '../numbers'
import { tongMatAdd } from '../pet'
import { EQUIP_SLOT, next, rollWeighted } from '../random'
import { amountOf } from '../repair'
import type { ItemCode, Save } from '../save'
import { useKind } from '../tianShenQi'
import { num } from '../unit'
import { lvOf, onShadowWin } from '../xianZhi'
import type { Destination } from './board'
import { type Duel, doDuel } from './duels'
import { creditDe, creditFrag, deOf, deWord, fragOf, grantDaoYun, stelePct } from './income'
import * as N from './numbers'
import { currentLayer, layerMul, sealUp, state } from './record'

export interface Outing {
  lines: string[]
  duel?: Duel | null
  panGu?: boolean // the artifact 盘古斧 started the duel and won it
  code?: ItemCode // the item found or bought
}

/** The quality of what the fair sells: 天. */
const FAIR_QD = 3

const tierOf = (save: Save) => clamp(djjOf(save), 1, MAX_ITEM_TIER)

export function dongFrag(save: Save): number {
  return N.DONG_FRAG + (lvOf(save) >= N.DONG_LV ? N.DONG_FRAG_LV4 : 0)
}

/** The years of dao age that 劫余 takes. */
export function jieCost(save: Save): number {
  return N.JIE_DAO_LIN * (state(save).cleared ? N.JIE_LAP_MUL : 1)
}

/** Dao age for dao-yun. Who has fewer years gives what there is, and gets all the same. */
function tradeYears(save: Save, years: number, daoYun: number, note: string): string {
  save.usedTime.daoLin = Math.max(0, amountOf(save.usedTime.daoLin) - years)
  return `道龄 −${years} → 道韵 +${grantDaoYun(save, daoYun, note)}`
}

/** A destination where a duel may come about. */
interface Encounter {
  foe: string
  chance: number
  note: string // in the dao-yun ledger
  de: number // for a victory, as is the dao-yun
  daoYun: number
  won: string
  lost: string
}

const WANDERER: Encounter = {
  foe: '游方散仙',
  chance: N.YU_DUEL_CHANCE,
  note: '仙域探索 · 遇仙',
  de: N.DUEL_DE,
  daoYun: N.DUEL_DAOYUN,
  won: '斗法胜',
  lost: '斗法败于散仙，败退而回...',
}

const SHADOW: Encounter = {
  foe: '劫影残念',
  chance: N.JIE_SHADOW_CHANCE,
  note: '仙域探索 · 天劫',
  de: N.SHADOW_DE,
  daoYun: N.SHADOW_DAOYUN,
  won: '镇压残影',
  lost: '不敌仙劫残影，败退而回...',
}

/** A victory brings a seal or, where they are complete, its reward a second time. */
function payVictory(save: Save, kind: Encounter, mul: number): string {
  const pay = () => ({
    de: creditDe(save, kind.de * mul),
    dy: grantDaoYun(save, kind.daoYun * mul, kind.note),
  })
  const told = (de: number, dy: number) => `${kind.won}：${deWord(save)} +${de} · 道韵 +${dy}`
  const { de, dy } = pay()
  if (sealUp(save)) return `${told(de, dy)} · 仙印 +1`
  const again = pay()
  return `${told(de + again.de, dy + again.dy)}（仙印已满，转赠资源）`
}

/** The duel is fought first, because a beaten mirror image also raises what the `visit` itself pays. */
function encounter(save: Save, kind: Encounter, visit: (mul: number) => string): Outing {
  const panGu = useKind(save, 'xianyu') !== null
  const duel = panGu || next() < kind.chance ? doDuel(save, kind.foe) : null
  if (duel && panGu) duel.win = true
  const mirrored = duel?.win && currentLayer(save).mechanic === 'mirror'
  const mul = layerMul(save) * (mirrored ? N.MIRROR_WIN_MUL : 1)

  const lines = panGu ? ['（盘古斧·必启斗法且必胜）'] : []
  lines.push(visit(mul))
  if (duel) lines.push(duel.win ? payVictory(save, kind, mul) : kind.lost)
  if (mirrored) lines.push(`镜像仙域：映照自身而胜，本次产出 ×${N.MIRROR_WIN_MUL}`)
  return { lines, duel, panGu }
}

function settleYu(save: Save): Outing {
  return encounter(save, WANDERER, mul => {
    const daoYun = grantDaoYun(save, N.YU_DAOYUN * mul, WANDERER.note)
    return `遇仙赠礼：道韵 +${daoYun} · ${deWord(save)} +${creditDe(save, N.YU_DE * mul)}`
  })
}

function settleJie(save: Save): Outing {
  countToday(state(save).jie)
  const outing = encounter(
    save,
    SHADOW,
    mul => `劫余拾遗：${tradeYears(save, jieCost(save), N.JIE_DAOYUN * mul, SHADOW.note)}`,
  )
  if (outing.duel?.win) onShadowWin(save)
  return outing
}

/** Its material is rolled like that of a killed demon. */
function settleDong(save: Save): Outing {
  const mul = layerMul(save)
  const rolled = Math.round(N.DONG_JIYUAN_MUL * 2 ** djjOf(save) * (1 + 2 * next()) * mul)
  const fortune = gainJiYuan(save, rolled, '仙域·洞府')
  const frag = creditFrag(save, dongFrag(save) * mul)
  const code = bossDrop(tierOf(save), save)
  const pieces = 1 + tongMatAdd(save)
  addToBag(save, code, pieces)
  const lines = [
    `洞府探幽：机缘 +${num(save, fortune)} · 仙宝碎片 +${frag}`,
    `得「${getGoods(code).name}」×${pieces}`,
  ]
  return { lines, code }
}

/** Answers the percent of all stacks. */
function stackStele(save: Save): number {
  return stelePct(save, ++state(save).daoYunBuff)
}

function settleBei(save: Save): Outing {
  return {
    lines: [`参悟仙碑：道韵产出 +${stelePct(save, 1)}%（各道韵产出渠道 · 累计 +${stackStele(save)}%）`],
  }
}

function settleMai(save: Save): Outing {
  countToday(state(save).mai)
  const daoYun = grantDaoYun(save, N.MAI_DAOYUN * layerMul(save), '仙域探索 · 仙脉')
  const frag = creditFrag(save, N.MAI_FRAG * layerMul(save))
  return { lines: [`仙脉探秘：道韵 +${daoYun} · 仙宝碎片 +${frag}`] }
}

/** Why the fair does not sell that now; '' = it does. */
export function fairObjection(save: Save, pick: string): string {
  const lacks = (held: number, price: number, what: string, deal: string) =>
    held < price ? `${what}不足（需 ${price}），无法${deal}...` : ''
  if (pick === 'daoyun') return lacks(deOf(save), N.SHI_DE_COST, '仙德', '兑道韵')
  if (pick === 'mat') return lacks(fragOf(save), N.SHI_FRAG_COST, '仙宝碎片', '换仙材')
  if (pick !== 'bei') return '仙市无此物...'
  if (state(save).daoYunBuff >= N.BEI_MAX) return '本层仙碑已参悟至上限，无需再续...'
  return lacks(deOf(save), N.SHI_BEI_DE, '仙德', '续仙碑')
}

function buyDaoYun(save: Save): Outing {
  save.xianDe = deOf(save) - N.SHI_DE_COST
  const daoYun = grantDaoYun(save, N.SHI_DAOYUN * layerMul(save), '仙域探索 · 仙市')
  return { lines: [`仙市兑道韵：仙德 −${N.SHI_DE_COST} → 道韵 +${daoYun}`] }
}

function buyMaterial(save: Save): Outing {
  save.xianBaoFrag = fragOf(save) - N.SHI_FRAG_COST
  const tier = tierOf(save)
  const code = next() < 0.5 ? `A${tier}${'ABCD'[rollWeighted(EQUIP_SLOT)]}${FAIR_QD}` : `D${tier}A${FAIR_QD}`
  addToBag(save, code, 1)
  return { lines: [`仙市换仙材：仙宝碎片 −${N.SHI_FRAG_COST} → 「${getGoods(code).name}」×1`], code }
}

function buyStele(save: Save): Outing {
  save.xianDe = deOf(save) - N.SHI_BEI_DE
  return {
    lines: [`仙市续仙碑：仙德 −${N.SHI_BEI_DE} → 道韵产出累计 +${stackStele(save)}%（各道韵产出渠道）`],
  }
}

function settleShi(save: Save, pick?: string): Outing {
  if (pick === 'daoyun') return buyDaoYun(save)
  return pick === 'mat' ? buyMaterial(save) : buyStele(save)
}

export const SETTLE: Record<Destination, (save: Save, pick?: string) => Outing> = {
  yu: settleYu,
  dong: settleDong,
  jie: settleJie,
  bei: settleBei,
  shi: settleShi,
  mai: settleMai,
}

/** The tribulation on the way, which no limit counts and nothing doubles. */
export function settleJieThreat(save: Save): string {
  const trade = tradeYears(save, N.JIE_THREAT_COST, N.JIE_THREAT_DAOYUN * layerMul(save), '仙域探索 · 劫余')
  return `天劫降临：${trade}（天劫不占劫余限次）`
}
