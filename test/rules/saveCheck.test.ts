/*
 * Checks how a save is examined for values that play cannot reach, and what happens to them.
 * `check` compares the level with what the gates require, then karma, trials, balance, years and
 * beasts with their limits; it repairs the save in place and returns a verdict, which `warningOf`
 * turns into text. Because it writes, a second check of the same save finds nothing, and the tests
 * rely on that. Other tests come from the opposite side and show that ordinary gains stop at the
 * limits instead of being wiped.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { gainJiYuan, getJiYuan, getLedger } from '../../game/core/economy'
import { settleAll } from '../../game/core/event'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import {
  check,
  clampTrial,
  MSG,
  MSG_PET,
  requiredOf,
  tpCapOf,
  transcendBad,
  warningOf,
} from '../../game/core/saveCheck'
import { roll } from '../../game/core/xingKong'
import { cultivate } from '../../game/core/xiuwei'
import { trialClaim } from '../../game/core/zhutian'
import { climbed } from '../climbed'
import { saveOf } from '../fixtures'

/**
 * `fields` is spread last, so an `xiuWei` in it would replace the level given here.
 */
const at = (acLev: number, fields: object = {}) => saveOf({ xiuWei: { acLev }, ...fields })

test('a place needs what the gates below it have asked for', () => {
  // A requirement appears one level after its gate: 102 needs nothing, 103 needs 4. The numbers do
  // not simply grow: the 49 at level 130 is gone at 149, where the third place asks for 3000
  // instead. `Object.values` follows the order of the properties, so reordering them in
  // `requiredOf` shifts these columns.
  const cases: [acLev: number, needs: number[]][] = [
    [99, [0, 0, 0, 0, 0, 0, 0]],
    [102, [0, 0, 0, 0, 0, 0, 0]],
    [103, [4, 0, 0, 0, 0, 0, 0]],
    [109, [18, 0, 0, 0, 0, 0, 0]],
    [112, [28, 0, 0, 0, 0, 0, 0]],
    [116, [28, 72, 0, 0, 0, 0, 0]],
    [120, [28, 108, 5, 0, 1, 0, 0]],
    [129, [28, 300, 5, 0, 1, 0, 0]],
    [130, [28, 365, 0, 49, 1, 1, 0]],
    [149, [28, 365, 3000, 0, 1, 1, 1]],
  ]
  for (const [acLev, needs] of cases)
    assert.deepEqual(Object.values(requiredOf(at(acLev))), needs, `${acLev}`)
})

test('a save that cannot have climbed so high begins anew, and is told why', () => {
  const lacks = (what: string) => `你行邪修之法，${what}，触犯天道，已被打落凡尘。`
  // A level above the top gets the general message; otherwise the warning lists what is missing
  // with owned and needed numbers. The second save also has too high a balance, but the fall alone
  // is told.
  const cases: [save: Save, warning: string][] = [
    [at(150, climbed()), MSG],
    [at(103, { jinXing: { owned: range(3) }, usedPoint: -2e10 }), lacks('金性未足（3/4）')],
    [at(140, { ...climbed(), xianTi: { id: -1, sac: [13] } }), lacks('未觉醒元始道体')],
    [
      at(130),
      lacks(
        '金性未足（0/28）、周天星辰未足（0/365）、先天大道未足（0/49）、道体本源未斩（0/1 次）、门下无成仙弟子（0/1 名）',
      ),
    ],
  ]
  for (const [save, warning] of cases) {
    save.transcend = JSON.parse('{"cycle":2,"cards":[{}],"tp":9999}')
    const verdict = check(save)
    // The karma of 9999 is cleared by the fall itself, so it is not reported separately. The cycle
    // count survives.
    assert.deepEqual([warningOf(verdict), verdict.clamped, verdict.tp], [warning, false, false])
    assert.deepEqual([save.xiuWei.acLev, save.transcend?.cycle, save.transcend?.tp], [0, 2, 0])
    assert.equal(warningOf(check(save)), '', 'warned once')
  }
})

test('an honest player is never warned: not at the top, not after a disciple’s death, not for being rich', () => {
  // This `zhuTian` replaces the one from `climbed()`. The immortal disciple is no longer in the
  // list, but `meritBonus` still satisfies the gate.
  const bereaved = { ...climbed(), zhuTian: { meritBonus: 50, list: [{ id: 'd1', ti: 1 }] } }
  const rich = at(35, { usedTime: { daoLin: 1e6 } })
  // Three gains of 6e9 make 1.8e10, but the balance stops at 1e10, the highest value that `check`
  // accepts.
  for (let i = 0; i < 3; i++) gainJiYuan(rich, 6e9, '回收')
  for (const save of [defaultSave(), {} as Save, at(149, climbed()), at(135, bereaved), rich]) {
    assert.equal(warningOf(check(save)), '')
  }
  assert.equal(getJiYuan(rich), 1e10)
})

test('the years of a long life end where the check would wipe them', () => {
  const trip = {
    dao: 1,
    n: 1,
    total: 1,
    coef: 1,
    jy: 0,
    stone: 0,
    daolin: 13,
    xy: 0,
    dy: 0,
    frag: 0,
    gem: '',
  }
  const gains: [name: string, gain: (save: Save) => unknown][] = [
    ['a meditation', cultivate],
    ['a new day', settleAll],
    ['a round of the sky', roll],
    ['a trial', save => trialClaim(save, 1)],
  ]
  for (const [name, gain] of gains) {
    // One year is missing to the limit and each gain can give more, the trial 13. The sum has to
    // stop at exactly 1e6, because a single year above it would make the next `check` set the
    // years to 0.
    const save = at(50, {
      usedTime: { daoLin: 1e6 - 1 },
      realtime: { lastDaily: '20260101' },
      xingKong: { pos: 28 },
      zhuTian: { trial: { rows: { 1: { batch: ['d1'], due: '20260101', reward: trip } } } },
    })
    gain(save)
    assert.equal(save.usedTime.daoLin, 1e6, name)
    assert.equal(warningOf(check(save)), '', name)
  }
})

test('karma is held against what the traced cycles could earn', () => {
  assert.deepEqual(range(7).map(tpCapOf), [0, 650, 1350, 2100, 2900, 3700, 4500])
  // One card proves two cycles, so the cap is 1350. The fruits and tiers held here are worth 1050,
  // which leaves 300 for `tp`; 301 is one too many.
  const spender = { cycle: 2, cards: [{}], fruits: ['quan4', 'tianYuan3'], qTier: [0, 0, 0, 3] }
  const cases: [transcend: unknown, why: string[]][] = [
    [null, []],
    [{ tp: 650, bonus: 150 }, []],
    [{ tp: 651 }, ['天地因果超出可达上限（651 > 650）']],
    [{ cycle: 5, cards: [{}], tp: 1351 }, ['天地因果超出可达上限（1351 > 1350）']],
    [{ ...spender, tp: 300 }, []],
    [{ ...spender, tp: 301 }, ['因果与道果合计超出可达上限']],
    [
      { tp: 2.5, fruits: 'x', qTier: 1, bonus: 151 },
      ['天地因果数目异常', '已得道果记录格式异常', '权柄档位记录格式异常', '教化功德入账异常'],
    ],
    [{ fruits: ['quan1', 'quan1', 'x'], qTier: [3] }, ['已得道果记录重复', '权柄档位越界']],
    [{ fruits: ['constructor'] }, ['已得道果记录含表外项']],
    [[], ['做减求空记录格式异常']],
  ]
  for (const [transcend, why] of cases) {
    const save = at(0, { transcend })
    assert.deepEqual(transcendBad(save).why, why)
    assert.equal(check(save).tp, why.length > 0)
    // `transcendBad` is asked for its reasons before `check` clears the record, and again
    // afterwards to show that the cleared record passes.
    assert.deepEqual(transcendBad(save).why, [])
  }
  const save = at(0, { transcend: { ...spender, tp: 301, quan: [4], bodyId: 3 } })
  check(save)
  // What was bought with karma goes together with the karma, while `cycle`, `cards` and `bodyId`
  // stay.
  assert.deepEqual(save.transcend, {
    ...spender,
    tp: 0,
    fruits: [],
    quan: [],
    qTier: [0, 0, 0, 0],
    bonus: 0,
    bodyId: 3,
  })
})

test('trips and tickets that cannot be are cleared apart from each other', () => {
  const trip = (row: object) => ({ rows: { a: { batch: range(9), due: '20260305', reward: null, ...row } } })
  // The first row sits on the limits: nine in a batch and 108,000 of a ticket. A tenth member, one
  // ticket more, a fraction, a date that is not text or a reward without `n` spoils its own part.
  const cases: [school: object, trial: boolean, tkt: boolean][] = [
    [{ trial: trip({ reward: { n: 1 } }), tkt: { guan: 108000 } }, false, false],
    [{ trial: trip({ batch: range(10) }) }, true, false],
    [{ trial: trip({ due: 20260305 }) }, true, false],
    [{ trial: trip({ reward: {} }) }, true, false],
    [{ trial: { rows: [] }, tkt: [] }, true, true],
    [{ tkt: { guan: 1, cui: 108001 } }, false, true],
    [{ tkt: { xi: 2.5 } }, false, true],
  ]
  for (const [school, trial, tkt] of cases) {
    // The copy keeps `school` as it was, since it is needed below to build the expected result.
    const save = at(0, { zhuTian: { ...school } })
    assert.deepEqual(clampTrial(save), { any: trial || tkt, trial, tkt })
    assert.deepEqual(save.zhuTian, {
      ...school,
      ...(trial && { trial: { rows: {} } }),
      ...(tkt && { tkt: {} }),
    })
  }
})

test('what is too high is cleared, the rest stays, and the warning names it', () => {
  const rich = { usedPoint: -1e10 - 1 }
  // These are functions because `check` changes nested objects; a shared one would arrive already
  // repaired in the next case. `rich` holds a plain number and can be spread again.
  const old = () => ({ usedTime: { daoLin: 1e6 + 1 } })
  const beasts = () => ({ lingChong: { levels: [71, 70, 5, 0], skills: [] } })
  const told = (what: string) => `你行邪修之法，触犯天道，${what}。`
  const cases: [fields: object, warning: string][] = [
    [rich, told('机缘已被抹去')],
    [beasts(), MSG_PET],
    [{ ...rich, ...beasts() }, told('机缘与灵宠等级已被处置')],
    [{ ...rich, ...old(), transcend: 5 }, told('机缘、道龄与天地因果与已得道果已被抹去')],
    [{ zhuTian: { tkt: 1 } }, told('六道试炼与灵物已被抹去')],
  ]
  for (const [fields, warning] of cases) assert.equal(warningOf(check(at(35, fields))), warning)

  const save = at(35, { ...rich, ...old(), ...beasts() })
  check(save)
  assert.deepEqual([save.xiuWei.acLev, getJiYuan(save), save.usedTime.daoLin], [35, 0, 0])
  // The level of 71 falls to 1, not to the limit, and 70 is still allowed. The empty skill list is
  // filled from the levels after the repair.
  assert.deepEqual(save.lingChong, { levels: [1, 70, 5, 0], skills: [1, 70, 5, 0] })
  // The lost balance is entered in the ledger, so the history still adds up to 0.
  assert.deepEqual(
    getLedger(save).list.map(({ n, note }) => [n, note]),
    [[-1e10 - 1, '天道抹除']],
  )
})
