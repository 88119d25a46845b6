// One day of a player who is simple and greedy, and calls nothing but what the screens call.
import { djjOf } from '../../game/core/config'
import type { Save } from '../../game/core/save'
import { isXian } from '../../game/core/unit'
import { doBreak, thickInfo } from '../../game/core/xiuwei'
import * as chores from './chores'
import { teachDisciples } from './disciples'
import * as fights from './fights'
import * as heavens from './heavens'
import * as hunting from './hunting'
import { divinise, drawIntents } from './intents'
import { burnDivineGoods, earnKarma } from './rebirth'

/** What the player does on one screen, or on a few that belong together. */
type Errand = (save: Save) => void

/** Looks at the save after every errand. */
export type Watcher = (save: Save, errand: string) => void

/** Outings of the treasure hunt that the player has patience for. */
const OUTINGS = 14

const MORNING: Errand[] = [chores.takeGifts, chores.meditate]

const BEFORE_THE_HUNT: Errand[] = [chores.chooseArtifact, chores.runSect, hunting.goShopping, hunting.sortOut]

const AFTER_THE_HUNT: Errand[] = [
  chores.tendCave,
  chores.trade,
  drawIntents,
  burnDivineGoods,
  fights.takeLegacies,
  fights.fightDuels,
  fights.huntDemons,
  fights.raidLifeZones,
  fights.inscribePatterns,
]

/** The court comes twice: the day's journeys and purchases may earn the next post. */
const IN_THE_HEAVENS: Errand[] = [
  hunting.takePills,
  heavens.attendCourt,
  heavens.explore,
  heavens.ruleSmallWorld,
  heavens.raiseTreasures,
  heavens.collectNaturesAndStars,
  heavens.temperPhysique,
  heavens.studyDaos,
  heavens.visitWorkshop,
  divinise,
  heavens.attendCourt,
  earnKarma,
]

/** Answers with what kept the player from going on. One major realm a day at most, so that each is lived in. */
export function playDay(save: Save, watch: Watcher = () => {}): string {
  const topRealm = djjOf(save) + 1
  let obstacle = ''

  function run(...errands: Errand[]): void {
    for (const errand of errands) {
      errand(save)
      watch(save, errand.name)
    }
  }

  function climb(): void {
    obstacle = ''
    while (!obstacle && (djjOf(save) < topRealm || save.xiuWei.acLev % 10 < 9)) {
      const step = doBreak(save, true, thickInfo(save).has)
      if (!step.ok) obstacle = step.msg
    }
  }

  /** A mortal's pills have no limit, so every outing may bring the next level. */
  function goHunting(): void {
    for (let outing = 0; outing < OUTINGS; outing++) {
      chores.claimAchievements(save)
      if (!isXian(save)) climb()
      if (!hunting.goOut(save, outing)) return
    }
  }

  function makeRounds(): void {
    run(...BEFORE_THE_HUNT, goHunting, ...AFTER_THE_HUNT)
    if (isXian(save)) run(...IN_THE_HEAVENS)
    run(teachDisciples)
  }

  run(...MORNING, climb)
  makeRounds()
  const realm = djjOf(save)
  run(climb)
  if (djjOf(save) > realm) makeRounds()
  run(hunting.stockUp)
  return obstacle
}
