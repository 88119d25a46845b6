// 前尘: the card on which a finished life is sealed.
import { getJingJie, xianLingOf, yiLingOf } from '../config'
import * as daowen from '../daowen'
import { EMPTY, wornOf } from '../items'
import type { PastLife, Save } from '../save'
import * as xianZhi from '../xianZhi'
import { totalZhanLi } from '../xiuwei'
import * as yijing from '../yijing'
import * as zhutian from '../zhutian'
import { tierOf } from './duel'
import { state } from './record'

function intentsOf(save: Save): Pick<PastLife, 'yiN' | 'shenN'> {
  const codes = yijing.state(save).slots.filter(code => code !== EMPTY)
  return { yiN: codes.length, shenN: codes.filter(yijing.isShen).length }
}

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

function disciplesOf(save: Save): PastLife['disciple'] {
  const { list } = zhutian.state(save)
  const countOf = (ti: number) => list.filter(disciple => disciple.ti === ti).length
  return { inMen: countOf(zhutian.TI.inSect), immortal: countOf(zhutian.TI.immortal) }
}

export function cardOf(save: Save): PastLife {
  const { cycle, round, bonus } = state(save)
  const { lv, quan } = xianZhi.state(save)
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
