// One day of a player who is simple and greedy, and calls nothing but what the screens call.
import { djjOf } from '../../game/core/config'
import type { Save } from '../../game/core/save'
import { isXian } from '../../game/core/unit'
import { doBreak, needOf, thickInfo } from '../../game/core/xiuwei'
import * as chores from './chores'
import { teachDisciples } from './disciples'
import * as fights from './fights'
import { isWellOff } from './habits'
import * as heavens from './heavens'
import * as hunting from './hunting'
import { divinise, drawIntents } from './intents'
import { burnDivineGoods, earnKarma } from './rebirth'

/** Outings of the treasure hunt that the player has patience for. */
const OUTINGS = 14

/** Climbs as far as it goes, but not beyond the realm `top`. Tells what stood in the way. */
function climb(save: Save, top: number): string {
  while (djjOf(save) < top || save.xiuWei.acLev % 10 < 9) {
    const step = doBreak(save, true, thickInfo(save).has)
    if (!step.ok) return step.msg
  }
  return ''
}

/** Where to search next: for what is lacking, else for pills and fortune. 0 = nowhere. */
function nextRealm(save: Save, outing: number): number {
  const [wanted] = hunting.wantedRealms(save)
  const richest = hunting.richestRealm(save)
  const needsPills = !isXian(save) && save.xiuWei.xiuWei < needOf(save)
  if (!hunting.huntPays(save)) return wanted ?? (needsPills ? richest : 0)
  if (wanted <= richest) return wanted
  return wanted || needsPills || outing < 2 || !isWellOff(save, 2) ? richest : 0
}

function goHunting(save: Save, top: number): void {
  for (let outing = 0; outing < OUTINGS; outing++) {
    chores.claimAchievements(save)
    if (!isXian(save)) climb(save, top)
    const realm = nextRealm(save, outing)
    if (!realm || !hunting.hunt(save, realm)) return
  }
}

function immortalRounds(save: Save): void {
  hunting.takePills(save)
  heavens.attendCourt(save)
  heavens.explore(save)
  heavens.ruleSmallWorld(save)
  heavens.raiseTreasures(save)
  heavens.collectNaturesAndStars(save)
  heavens.temperPhysique(save)
  heavens.studyDaos(save)
  heavens.visitWorkshop(save)
  divinise(save)
  heavens.attendCourt(save)
  earnKarma(save)
}

function rounds(save: Save, top: number): void {
  chores.chooseArtifact(save)
  chores.runSect(save)
  hunting.goShopping(save)
  hunting.sortOut(save)
  goHunting(save, top)
  chores.tendCave(save)
  chores.trade(save)
  drawIntents(save)
  burnDivineGoods(save)
  fights.takeLegacies(save)
  fights.fightDuels(save)
  fights.huntDemons(save)
  fights.raidLifeZones(save)
  fights.inscribePatterns(save)
  if (isXian(save)) immortalRounds(save)
  teachDisciples(save)
}

/** One major realm a day at most, so that each is lived in. Answers with what kept the player from going on. */
export function playDay(save: Save): string {
  const top = djjOf(save) + 1
  chores.takeGifts(save)
  chores.meditate(save)
  climb(save, top)
  rounds(save, top)
  const before = djjOf(save)
  const obstacle = climb(save, top)
  if (djjOf(save) > before) rounds(save, top)
  hunting.stockUp(save)
  return obstacle
}
