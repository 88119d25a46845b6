// 做减求空: the end of a life and the beginning of the next cycle, with all that the dao fruits bring along.
import { transcendGroupTier } from '../config'
import { reset } from '../data'
import { gainJiYuan } from '../economy'
import { refreshSkills } from '../pet'
import { done, type Result, refuse } from '../result'
import type { PastLife, Save } from '../save'
import { TIZHI } from '../tiZhi'
import { type Heirloom, inheritOf, writeInherit } from '../xianBao'
import * as xianTi from '../xianTi'
import { refreshZhanLi } from '../xiuwei'
import { groupVal } from './fruits'
import { cardOf } from './pastLife'
import { inheritedRoot, type MainLing, mainLingOf, petOptions } from './picks'
import { atLastRealm, state } from './record'

/** What the fruits can take from the old life, noted before it is wiped. */
interface Estate {
  root: MainLing
  sac: number[]
  petLevel: number // of the picked beast in the new life, 0 = none comes along
  treasures: Heirloom[]
}

const bringsPet = (save: Save) => transcendGroupTier(save, 'petBorn') > 0

function estateOf(save: Save): Estate {
  const { petId, xbPick } = state(save)
  return {
    root: mainLingOf(save),
    sac: xianTi.state(save).sac,
    petLevel: bringsPet(save) ? petOptions(save)[petId].inherit : 0,
    treasures: inheritOf(save, xbPick),
  }
}

/** 道体天成: the picked physique, or from its second tier on the primordial body with its origins. */
function inheritBody(save: Save, sac: number[]): void {
  const tier = transcendGroupTier(save, 'daoBody')
  const body = xianTi.state(save)
  if (tier === 1) Object.assign(body, { id: state(save).bodyId, lv: groupVal(save, 'daoBody', 'body') })
  if (tier === 2) Object.assign(body, { ult: true, sac: sac.filter(id => xianTi.NEED_IDS.includes(id)) })
  if (tier === 3) Object.assign(body, { ult: true, sac })
}

/** 灵根天成 */
function inheritRoot(save: Save, { kind, idx, val }: MainLing): void {
  const { xianLingGen, yiLingGen, lingGen } = save
  const lists = { xian: [xianLingGen.vals], yi: [yiLingGen.vals], wu: [lingGen.cur, lingGen.max] }
  for (const list of lists[kind]) list[idx] = inheritedRoot(save, val)
}

/** 灵宠伴生 */
function inheritPet(save: Save, level: number): void {
  if (level === 0) return
  save.lingChong.levels[state(save).petId] = level
  refreshSkills(save)
}

/** On a new save. 有教无类 and the authorities need nothing here: they work as long as they are owned. */
function applyFruits(save: Save, { root, sac, petLevel, treasures }: Estate): void {
  inheritBody(save, sac)
  inheritRoot(save, root)
  inheritPet(save, petLevel)
  const fortune = groupVal(save, 'tianYuan', 'jy')
  if (fortune > 0) gainJiYuan(save, fortune, '超脱道果 · 天缘加身')
  save.usedTime.daoLin = groupVal(save, 'tianRen', 'dao')
  writeInherit(save, treasures)
  refreshZhanLi(save)
}

/** `bodyId` picks the physique to inherit; without it the stored pick stands. */
export function reborn(save: Save, bodyId = -1): Result<{ cycle: number; card: PastLife }> {
  const record = state(save)
  if (!atLastRealm(save)) return refuse('需晋升道祖境，方可正式超脱...', 'realm')
  if (transcendGroupTier(save, 'daoBody') === 1) {
    if (TIZHI[Math.floor(bodyId)]) record.bodyId = Math.floor(bodyId)
    if (record.bodyId < 0) return refuse('请先选定要继承的天赋体质', 'body')
  }
  if (bringsPet(save) && record.petId < 0) return refuse('请先选定要继承的灵宠', 'pet')

  const estate = estateOf(save)
  const card = cardOf(save)
  const { noticeVer, noticeReward } = save
  delete record.lingGenBoost
  record.cards.push(card)
  record.cycle++
  reset(save)
  state(save).bonus = 0
  // The update notice has been read and its gift taken, whichever life it was.
  Object.assign(save, { noticeVer, noticeReward })
  applyFruits(save, estate)
  record.xbPick = []
  return done(`已做减求空，第 ${record.cycle} 周目启程`, { cycle: record.cycle, card })
}
