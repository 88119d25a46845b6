// 前尘: the card on which a finished life is sealed.
import { getJingJie, xianLingOf, yiLingOf } from '../config'
import * as daowen from '../daowen'
import { EMPTY, wornOf } from '../items'
import { amountOf, listOf, recordOf, textOf } from '../repair'
import type { PastLife, Save } from '../save'
import * as xianZhi from '../xianZhi'
import { totalZhanLi } from '../xiuwei'
import * as yijing from '../yijing'
import * as zhutian from '../zhutian'
import { tierOf } from './duel'
import { state } from './record'

/**
 * Empty slots are dropped first, and shenN is counted among what remains, so it is a part of yiN
 * and not an addition to it.
 */
function intentsOf(save: Save): Pick<PastLife, 'yiN' | 'shenN'> {
  const codes = yijing.state(save).slots.filter(code => code !== EMPTY)
  return { yiN: codes.length, shenN: codes.filter(yijing.isShen).length }
}

/**
 * The three lists count together: lengths 2, 1 and 3 give n = 6.
 */
function patternsOf(save: Save): PastLife['daoWen'] {
  const { benming, fati, yiJing } = daowen.state(save)
  return {
    n: benming.length + fati.length + yiJing.length,
    zhanLi: daowen.sumZhanLi(save),
    atk: daowen.sumAtk(save),
    hp: daowen.sumHp(save),
    lg: daowen.sumLingGen(save),
    jk: daowen.jieKang(save),
  }
}

/**
 * A disciple whose ti is neither of these two values is in neither count.
 */
function disciplesOf(save: Save): PastLife['disciple'] {
  const { list } = zhutian.state(save)
  const countOf = (ti: number) => list.filter(disciple => disciple.ti === ti).length
  return { inMen: countOf(zhutian.TI.inSect), immortal: countOf(zhutian.TI.immortal) }
}

/**
 * Reads the save as it stands, so it has to run before the finished life is cleared. The tier is
 * judged by the current cycle's yardstick, so the cycle number must not have moved on either.
 */
export function cardOf(save: Save): PastLife {
  const { cycle, round, bonus } = state(save)
  const { lv, quan } = xianZhi.state(save)
  // Both arrays are copied into the card, so later changes to the living roots can't alter it.
  const { cur, max } = save.lingGen
  return {
    no: cycle,
    name: xianZhi.displayName(save),
    realm: getJingJie(save.xiuWei.acLev),
    zhanLi: totalZhanLi(save),
    equip: wornOf(save),
    lingGen: { cur: [...cur], max: [...max], yi: yiLingOf(save), xian: xianLingOf(save) },
    ...intentsOf(save),
    daoWen: patternsOf(save),
    xianZhi: { lv, quan: [...quan] },
    disciple: disciplesOf(save),
    tp: round.bestTp + bonus,
    tier: tierOf(round.bestDmg, save).tier,
    ts: Date.now(),
  }
}

/** The shape of a card, and what stands for a field that it has lost. */
const BLANK: PastLife = {
  no: 0,
  name: '',
  realm: '',
  zhanLi: 0,
  equip: [''],
  lingGen: { cur: [0], max: [0], yi: { idx: 0, val: 0 }, xian: { idx: 0, val: 0 } },
  yiN: 0,
  shenN: 0,
  daoWen: { n: 0, zhanLi: 0, atk: 0, hp: 0, lg: 0, jk: 0 },
  xianZhi: { lv: 0, quan: [0] },
  disciple: { inMen: 0, immortal: 0 },
  tp: 0,
  tier: 0,
  ts: 0,
}

/**
 * Walks the blank, not the value: the blank's type at each place decides how the value there is
 * mended.
 */
function inShapeOf(blank: unknown, value: unknown): unknown {
  if (typeof blank === 'string') return textOf(value)
  // -1 is kept as it is and skips amountOf.
  if (typeof blank === 'number') return value === -1 ? value : amountOf(value)
  // The blank's single entry is the pattern for every stored one, so the length comes from the
  // stored list.
  if (Array.isArray(blank)) return listOf(value).map(entry => inShapeOf(blank[0], entry))
  const copy = { ...recordOf(blank) }
  // Fields that BLANK lacks are dropped here, so a new card field must be added there too.
  for (const key of Object.keys(copy)) copy[key] = inShapeOf(copy[key], recordOf(value)[key])
  return copy
}

/** A copy that can be shown, however damaged the card is. The stored one stays as it was sealed. */
export function readCard(stored: unknown): PastLife {
  return inShapeOf(BLANK, stored) as PastLife
}
