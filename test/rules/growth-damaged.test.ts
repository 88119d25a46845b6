// The ways in which the player grows read their records as they find them.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as body from '../../game/core/body'
import * as destiny from '../../game/core/destiny'
import type { Save } from '../../game/core/save'
import * as shenLian from '../../game/core/shenLian'
import * as xiuwei from '../../game/core/xiuwei'
import * as zhenYi from '../../game/core/zhenYi'
import * as spirit from '../../game/pkgPlay/core/spirit'
import { saveWith } from '../host'

/**
 * Returns an action in the shape the table needs. Both spirit calls run on the same save, so the
 * second has to cope with what the first made of the damaged record.
 */
const reshaped = (code: string) => (save: Save) => {
  spirit.chongSu(save, code)
  return spirit.wenGu(save)
}

/** For each record, an action that writes it and a place that shows the work. */
const ACTIONS: [key: keyof Save, act: (save: Save) => unknown, worked: (save: Save) => boolean][] = [
  ['lianTi', save => body.upgrade(save, 0, true), save => save.lianTi.tiZhi[0] === 1],
  ['benMing', save => destiny.refine(save, 'A1A5'), save => save.benMing.startsWith('1000,')],
  ['lingGen', reshaped(''), save => spirit.mainRoot(save).has],
  ['yiLingGen', reshaped('B1B4'), save => spirit.yiLingInfo(save).has],
  ['shenLian', save => shenLian.refine(save, 'body', 'A1A5'), save => save.shenLian?.body === 1],
  ['zhenYi', save => zhenYi.zhen(save, 'B9A5'), save => save.zhenYi?.acts === 1],
  ['daoXingDay', save => xiuwei.useDanYao(save, 'B10A0'), save => save.daoXingDay?.n === 1],
  [
    'usingEquip',
    save => xiuwei.equip(save, 'A1A5'),
    save => save.usingEquip.join() === 'A1A5,xxxx,xxxx,xxxx',
  ],
  ['duJie', save => xiuwei.tryDuJie(save), save => xiuwei.duJieLeft(save) === 0],
]

// Nine records times six kinds of damage give 54 runs, each on a save of its own, so no run sees
// materials used up by another.
test('a missing or damaged record starts anew, and none of the damage is carried into the new one', () => {
  for (const [key, act, worked] of ACTIONS) {
    for (const damaged of [undefined, null, 'damaged', 7, [], {}]) {
      // The bags hold what the actions consume: the equipment A1A5 and one of each pill named in
      // the table.
      const save = saveWith({
        xiuWei: { acLev: 90 },
        jiaoYiJin: 100,
        transcend: { cycle: 3, quan: [4] },
        equipBag: 'A1A5,1',
        danYaoBag: 'B1B4,1;B9A5,1;B10A0,1',
      })
      // The clone keeps an action that writes into the array or object in place from altering the
      // sample for later records.
      act(Object.assign(save, { [key]: structuredClone(damaged) }))
      // Taken before the checks below, so that a reader which mends the record cannot hide what
      // the action stored.
      const stored = JSON.stringify(save[key])
      assert.ok(worked(save), `${key}: ${stored}`)
      // A spread text would leave keys such as "0", and JSON writes NaN as null.
      assert.doesNotMatch(stored, /"0":|null/, key)
      assert.ok(xiuwei.totalZhanLi(save) > 0, key)
    }
  }
})
