// 诸天传道: whoever comes is taken in, made a personal disciple while there is room, raised, and sent on trials.
import * as hiddenEv from '../../game/core/hiddenEv'
import { daoYunOf } from '../../game/core/jinXing'
import { range } from '../../game/core/numbers'
import type { Disciple, Save } from '../../game/core/save'
import { refreshZhanLi } from '../../game/core/xiuwei'
import * as zhutian from '../../game/core/zhutian'
import { isWellOff, repeat } from './habits'

/** Prayers and awakenings are for a player who has this much dao-yun left. */
const RICH_IN_DAO_YUN = 2000
const RECRUITS_A_DAY = 3
const TRIAL_BATCH = 4

const byAptitude = (save: Save) =>
  zhutian
    .list(save)
    .filter(zhutian.isActive)
    .sort((a, b) => b.gen - a.gen)

function recruit(save: Save): void {
  hiddenEv.accept(save)
  const sought = zhutian.seek(save)
  if (!sought.ok) return
  const finest = range(sought.pool.length).sort((a, b) => sought.pool[b].gen - sought.pool[a].gen)
  zhutian.recruit(save, finest.slice(0, Math.min(RECRUITS_A_DAY, zhutian.freePlaces(save).registered)))
}

function teach(save: Save, { id, reg }: Disciple): void {
  if (reg) zhutian.switchReg(save, id)
  for (const ticket of zhutian.TRIAL_TKT) zhutian.useTkt(save, id, ticket)
  if (isWellOff(save, 0.5)) zhutian.autoRaise(save, id)
  if (daoYunOf(save) < RICH_IN_DAO_YUN) return
  zhutian.pray(save, id)
  zhutian.awakeSp(save, id)
}

/** Only those go who can be spared: the registered, and the immortals but for the best one. */
function holdTrials(save: Save): void {
  const [, ...immortals] = byAptitude(save).filter(({ ti }) => ti === zhutian.TI.immortal)
  const spared = [...byAptitude(save).filter(({ reg }) => reg), ...immortals]
  for (const realm of zhutian.TRIAL_DAO) {
    const batch = spared.filter(d => !d.trial && zhutian.fitsBand(d, realm)).slice(0, TRIAL_BATCH)
    zhutian.trialClaim(save, realm.id)
    zhutian.trialDispatch(
      save,
      batch.map(d => d.id),
      realm.id,
    )
  }
  for (const { id } of spared) repeat(() => zhutian.trialCheck(save, id))
}

export function teachDisciples(save: Save): void {
  if (!zhutian.isOpen(save)) return
  zhutian.settle(save)
  recruit(save)
  for (const disciple of byAptitude(save)) teach(save, disciple)
  holdTrials(save)
  // Their merit reaches the combat power when the player is back on the main screen.
  refreshZhanLi(save)
}
