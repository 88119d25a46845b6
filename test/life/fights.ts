// The day's fights, and the dao patterns that their stones become.
import * as boss from '../../game/core/boss'
import { djjOf } from '../../game/core/config'
import * as daowen from '../../game/core/daowen'
import * as duel from '../../game/core/duel'
import * as legacy from '../../game/core/legacy'
import * as npc from '../../game/core/npc'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import * as shengMing from '../../game/core/shengMing'
import { best, repeat } from './habits'

/** 合体期: the main screen keeps the dao patterns locked until then. */
const PATTERNS_DJJ = 7
const ZONES = range(shengMing.AREAS.length)

export function fightDuels(save: Save): void {
  repeat(() => duel.challenge(save, best(duel.roll(save), foe => -foe.zhanLi)!))
}

/** The strongest that is weaker than the player, else the weakest of all. */
export function huntDemons(save: Save): void {
  const powers = npc.boss().map(({ zhanLi }) => (zhanLi < save.xiuWei.zhanLi ? zhanLi : -zhanLi))
  repeat(() => {
    const { bosses, left } = boss.info(save)
    const inReach = bosses.filter(({ cost }) => cost <= left)
    const prey = best(inReach, ({ idx }) => powers[idx])
    return prey && boss.attack(save, prey.idx)
  })
}

export function takeLegacies(save: Save): void {
  for (const { idx } of legacy.trials(save)) {
    repeat(() => {
      const fought = legacy.challenge(save, idx)
      const victory = fought.ok && fought.victory
      return (
        !!victory &&
        legacy.takeReward(save, victory, victory.rewards[victory.level % victory.rewards.length].code)
      )
    })
  }
}

function fightIn(save: Save, kind: shengMing.RivalKind, zone = 0): { ok: boolean } {
  const challenge = shengMing.challenge(save, kind, zone)
  return challenge.ok ? shengMing.fightOnce(save, challenge) : challenge
}

/** The seal comes first, since a gate asks for it; then the elixirs; then the stones of the first lord. */
function nextRival(save: Save): [shengMing.RivalKind, number] {
  const lord = ZONES.find(zone => shengMing.firstWinOpen(save, zone))
  const clan = ZONES.find(zone => !shengMing.state(save).buSiYao[zone])
  if (shengMing.diOpen(save) && lord !== undefined) return ['di', lord]
  return shengMing.diOpen(save) && clan === undefined ? ['di', 0] : ['gu', clan ?? 0]
}

export function raidLifeZones(save: Save): void {
  repeat(() => {
    const [kind, zone] = nextRival(save)
    const fought = fightIn(save, kind, zone)
    shengMing.craftYao(save, zone)
    shengMing.craftYinJi(save)
    return fought
  })
  shengMing.exchangePian(save, 'any')
  for (const emperor of ['nvdi', 'huangdi'] as const) {
    const challenge = shengMing.challenge(save, emperor)
    if (challenge.ok) shengMing.fightAll(save, challenge)
  }
}

/** Fills every list with the finest stones, then replaces its poorer entries. */
export function inscribePatterns(save: Save): void {
  if (djjOf(save) < PATTERNS_DJJ) return
  for (const kind of [daowen.KIND_BENMING, daowen.KIND_FATI, daowen.KIND_YIJING] as const) {
    repeat(() => {
      const finest = range(daowen.STONE_TIERS).findLast(qd => daowen.stoneCount(save, qd) > 0) ?? 0
      const { list, max } = daowen.tabInfo(save, kind)
      const target = list.length < max ? -1 : list.findIndex(entry => entry.q < finest)
      return daowen.engrave(save, kind, finest, target)
    })
  }
  daowen.autoFuse(save)
}
