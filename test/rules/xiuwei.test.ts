/*
 * These tests check the rules of cultivation: daily meditation, combat power, equipment, and the
 * steps from one level to the next with their gates and tribulations. Before every test the
 * calendar and the random seed are set back to fixed values, since quotas depend on the day and
 * fights on the rolls. A test builds a save for a level, changes a few fields, calls the rule and
 * then reads message and save again. The rules write into the save they are given, so later
 * assertions in a test depend on the calls before them, and some cases build a new save for each
 * call.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getNeedXiuwei, jieSuoOpen } from '../../game/core/config'
import { getJiYuan } from '../../game/core/economy'
import { range } from '../../game/core/numbers'
import { setSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import {
  breakPillOffer,
  cultivate,
  cultLeft,
  daoLinNeedOf,
  doBreak,
  duJieLeft,
  duJieNeed,
  equip,
  equipZhanLi,
  jieKangParts,
  needOf,
  settleDaoZuXiuwei,
  suppressedZhanLi,
  totalZhanLi,
  tribulationAhead,
  tribulationNeed,
  tryBreakthrough,
  tryDuJie,
  unequip,
  xianJieNeed,
} from '../../game/core/xiuwei'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { times } from '../fixtures'
import { type Part, saveWith } from '../host'

beforeEach(() => {
  setDay('20260310')
  setSeed(7)
})

const five = (n: number) => times(5, n)
/**
 * The level is placed under the part's own xiuWei, so a caller can add cultivation or cached power
 * without losing the level, or override the level itself. Spreading part last would replace the
 * merged record and drop acLev.
 */
const at = (acLev: number, part: Part<Save> = {}) => saveWith({ ...part, xiuWei: { acLev, ...part.xiuWei } })

/** A player who passes every gate of the level's step and wins its fight. */
function ready(acLev: number): Save {
  const natal = Array(5).fill('9'.repeat(14)).join()
  // Cultivation is exactly the need of the level, so taking away one point already fails the first
  // gate, and a plain step leaves 0 behind. Other amounts lie well above their gates, which is why
  // the tests below spoil them one at a time.
  return at(acLev, {
    xiuWei: { xiuWei: getNeedXiuwei(acLev), zhanLi: 1e12 },
    jiaoYiJin: 20000,
    usedTime: { daoLin: 2000 },
    lingGen: { cur: five(100) },
    lianTi: { tiZhi: five(14) },
    shengMing: { yinJi: true },
    benMing: `10000,${natal}`,
    lingChong: { levels: [70, 70, 70, 70] },
    xianZhi: { lv: 13 },
    jinXing: { owned: range(28) },
    zhouTian: { owned: range(365) },
    daDao: { owned: 'f'.repeat(750) },
    xianTi: { sac: [0], ult: true },
  })
}

/** The same player with no more than the body that the gates ask for: no match for any avatar. */
function weaken(save: Save): Save {
  // This changes the save it receives and returns the same object, so a test that wants the strong
  // player back must keep copies of benMing and lianTi beforehand. The 9 at the end still meets
  // the 仙体 gate of the ascension, so the loss comes from the fight and not from a refusal.
  return Object.assign(save, { benMing: '', lianTi: { ...save.lianTi, tiZhi: [0, 0, 0, 8, 9] } })
}

/**
 * Calls the breakthrough with an empty list of draws and expects failure with cultivation, pills,
 * currency and used tribulation chances as they were. The comparison is by JSON text, taken before
 * and after, because the rule works on the save in place and a kept reference would change along
 * with it.
 */
function refusal(save: Save, usePill = false, useThick = false): string {
  const owned = () => JSON.stringify([save.xiuWei, save.danYaoBag, getJiYuan(save), save.duJie.used])
  const before = owned()
  const { ok, msg } = onDraws([], () => tryBreakthrough(save, usePill, useThick))
  assert.equal(ok, false, msg)
  assert.equal(owned(), before)
  return msg
}

test('a new player meditates once a day, without a draw, and a clock set back does not help', () => {
  const save = saveWith()
  assert.equal(onDraws([], () => cultivate(save)).msg, '打坐一个时辰，修为+100')
  assert.deepEqual([save.xiuWei.xiuWei, save.xiuWei.acLev, save.usedTime.daoLin], [100, 0, 8])
  // A day earlier than the recorded one must not count as a new day, or setting the clock back
  // would refill the quota. The day after the recorded one does refill it, to one meditation.
  setDay('20260309')
  assert.deepEqual(cultivate(save), { ok: false, msg: '今日打坐已达 1 次上限，请明日再试...' })
  setDay('20260311')
  assert.equal(cultLeft(save), 1)
})

test('a meditation gives a tenth to all of the need, by the factors of its realm', () => {
  const cases = [
    [10, 295, 2950],
    [49, 960, 9600],
    [59, 336, 3360],
  ]
  // The two numbers after the level are the gains at the lowest draw and just below 1, the top of
  // the range. For level 10 that is 295 and 2950, a factor of ten. Each draw gets its own save,
  // because a second meditation on the same day would be refused.
  for (const [acLev, ...ends] of cases) {
    const gains = [0, 1 - 1e-12].map(draw => {
      const save = at(acLev)
      onDraws([draw], () => cultivate(save))
      return save.xiuWei.xiuWei
    })
    assert.deepEqual(gains, ends)
  }
})

test('sky and roots add up before they multiply; true intent follows and leaves the dao age alone', () => {
  // The 30% of the sky and the 12.4% of the roots form one factor of 1.424. Multiplied one after
  // the other they would make 1.3 × 1.124 = 1.461, and the gain before true intent would be about
  // 351 instead of 342.
  const save = at(60, {
    xingKong: { pending: 30 },
    lingGen: { cur: [162, 0, 0, 0, 0] },
    yiLingGen: { vals: [64, 0, 0] },
    transcend: { cycle: 3 },
    zhenYi: { wu: five(0), san: [1, 0, 0], yin: [0], acts: 2 },
  })
  // 24000 × 0.1 × 0.1 = 240; × 1.424 = 342; 风 at a fifth of its anchor adds 1%
  const { msg } = onDraws([0], () => cultivate(save))
  assert.equal(msg, '星空道韵加成 30%，炼化虚空灵气 +12.4%，打坐一个时辰，修为+345')
  // The pending sky bonus is used up by this one meditation, so it falls from 30 to 0.
  assert.deepEqual([save.usedTime.daoLin, save.xingKong.pending], [11, 0])
})

test('at the last realm a meditation and all cultivation left over become dao-yun', () => {
  const save = at(140, { xiuWei: { xiuWei: 1 } })
  const { msg } = onDraws([0, 0, 0, 0, 0], () => cultivate(save))
  assert.match(msg, /^打坐一个时辰，道韵\+2（余行另化道韵 \+1）\r\n悟得【.+】金性\r\n感得【.+】入体$/)
  assert.equal(save.xiuWei.xiuWei, 0)
  // One level below the last realm the settlement returns 0 even for five million points, so
  // cultivation is not turned into dao-yun before level 140 is reached.
  assert.equal(settleDaoZuXiuwei(at(139, { xiuWei: { xiuWei: 5e6 } })), 0)
})

test('combat power: an item above the realm counts twice, unless the player is suppressed', () => {
  assert.equal(totalZhanLi(saveWith()), 5)
  const save = at(20, { usingEquip: ['A4A1', 'A1B1', 'xxxx', 'xxxx'], lianTi: { tiZhi: [2, 0, 0, 0, 0] } })
  assert.equal(equipZhanLi(save), 2 * 1320 + 100)
  // Equipment is 2 × 1320 for the item above the realm plus 100 for the other one, 2740 in all.
  // The base of 3305 and the body's 1320 are added to it.
  assert.equal(totalZhanLi(save), 3305 + 2740 + 1320)
  assert.equal(suppressedZhanLi(save, 1), 1205 + 120 + 100 + 120)
  // Suppression to the player's own realm leaves the base at 3305 but counts the higher item once.
  // Suppression to realm 1, just above, also lowers the base to 1205 and both the item and the
  // body from 1320 to 120.
  assert.equal(suppressedZhanLi(save, 2), 3305 + 1320 + 100 + 1320)
  save.transcend = { quan: [3], qTier: [0, 0, 2] }
  // The transcend bonus multiplies equipment by 1.4: 2740 becomes 3836. Under suppression it works
  // on the lowered values, (120 + 100) × 1.4 = 308, while base and body stay outside it.
  assert.equal(equipZhanLi(save), 3836)
  assert.equal(suppressedZhanLi(save, 1), 1205 + 308 + 120)
})

test('the bonus pool multiplies first, true intent after it', () => {
  const save = at(20, {
    shengMing: { yinJi: true },
    yiLingGen: { vals: [0, 0, 640] },
    transcend: { cycle: 3 },
    zhenYi: { wu: five(0), san: [0, 0, 2], yin: [0], acts: 2 },
  })
  assert.equal(totalZhanLi(save), 4957) // 3305 × 1.25 = 4131, × 1.2
})

test('equipment moves between bag and slot, and the cached power follows', () => {
  const save = at(10, { equipBag: 'A1A0,1;A1A1,2;E001,1' })
  assert.equal(equip(save, 'E001').msg, '该物品不可穿戴...')
  assert.equal(equip(save, 'A1B0').msg, '背包中没有该装备...')
  equip(save, 'A1A0')
  assert.equal(equip(save, 'A1A1').msg, '穿戴成功！')
  // Putting on the second item sends the first back to the bag, where it is appended at the end.
  // The cached power is written by the same call: 305 for the realm plus 120 for the item. After
  // the item is taken off it must read 305 again.
  assert.deepEqual([save.equipBag, save.xiuWei.zhanLi], ['A1A1,1;E001,1;A1A0,1', 425])
  assert.equal(unequip(save, 4).msg, '槽位不存在...')
  assert.equal(unequip(save, 1).msg, '该部位没有已装备的物品...')
  assert.equal(unequip(save, 0).msg, '已卸下聚灵鞭(炼气)')
  assert.deepEqual([save.equipBag, save.xiuWei.zhanLi], ['A1A1,2;E001,1;A1A0,1', 305])
})

test('plain steps: out of 蜕凡期, a toll for mortals only, and the pact for one step', () => {
  const first = at(0, { xiuWei: { xiuWei: 100 } })
  assert.deepEqual(tryBreakthrough(first), {
    ok: true,
    tribulation: false,
    msg: '突破成功！境界提升至炼气期一层',
  })
  // The step out of level 0 lands on level 10, not on 1, and takes one point of the hundred. It
  // also refreshes the cached power.
  assert.deepEqual(first.xiuWei, { acLev: 10, xiuWei: 99, zhanLi: 305 })

  for (const [acLev, toll] of [
    [32, 50],
    [33, 0],
    [103, 0],
  ]) {
    const save = ready(acLev)
    assert.ok(tryBreakthrough(save).ok)
    assert.deepEqual([save.xiuWei.acLev, save.xiuWei.xiuWei, getJiYuan(save)], [acLev + 1, 0, 20000 - toll])
  }

  const save = Object.assign(ready(29), { xianZhen: { breakCut: 1 }, transcend: { quan: [1] } })
  assert.equal(needOf(save), 2304)
  // The purse holds far more than the step asks for, and the surplus is not kept whole: 180000 −
  // 2304 would leave 177696, but 36000 stay, ten times 3600. The need read afterwards belongs to
  // the next level, with the pact already spent.
  save.xiuWei.xiuWei = 50 * 3600
  assert.equal(tryBreakthrough(save).msg, '渡劫成功！境界提升至金丹期一层（破境之契 −20%）')
  assert.deepEqual([save.xiuWei.xiuWei, needOf(save)], [36000, 672])
})

test('天刑 lowers the dao age of every mortal realm', () => {
  // Tier 1 leaves 70% of the age and tier 2 leaves 50%. The sixth realm normally asks for 800
  // years, so its entries are 560 and 400.
  const ages = (tier: number) =>
    range(9).map(i => daoLinNeedOf(saveWith({ transcend: { quan: [1], qTier: [tier] } }), i + 1))
  assert.deepEqual(ages(1), [11, 35, 70, 210, 420, 560, 700, 840, 980])
  assert.deepEqual(ages(2), [8, 25, 50, 150, 300, 400, 500, 600, 700])
})

type Lack = [spoil: (save: Save) => void, msg: string]

/** With all of these lacking, the refusals come in this order. */
function refusesInOrder(acLev: number, lacks: Lack[]): void {
  // For every position a fresh player gets this lack and all the later ones, while the earlier
  // gates stay satisfied. The expected message therefore proves that this gate is asked before
  // those after it. A new gate has to be inserted at its true place in the list.
  lacks.forEach(([, msg], first) => {
    const save = ready(acLev)
    for (const [spoil] of lacks.slice(first)) spoil(save)
    assert.equal(refusal(save), msg)
  })
}

test('the gates of a mortal major breakthrough, in their order', () => {
  // The ages in the second message follow from the base of 1000: half of it with the pill, four
  // fifths with 厚积薄发, which asks for five times the normal need, 5 × 1008000 = 5040000. The final
  // lack sets the cached power alone, so that gate reads the cached value.
  refusesInOrder(79, [
    [save => save.xiuWei.xiuWei--, '修为不足，突破失败...\r\n还差1点修为'],
    [
      save => Object.assign(save.usedTime, { daoLin: 999 }),
      '你的道龄不足1000年，无法领悟足够的天地感悟突破！（大乘丹可减半为 500 年，暂无此丹）' +
        '（厚积薄发：积满 5040000 修为可再减两成至 800 年，现 1008000）',
    ],
    [save => save.lingGen.cur.fill(49), '你的灵根不足50%，无法聚集足够的灵气突破！'],
    [save => save.lianTi.tiZhi.fill(6), '你的炼体不足，需圣体达 7 重，无法承载突破时的修为暴涨！'],
    [
      save => Object.assign(save.shengMing, { yinJi: false }),
      '未凝聚天心印记，无法突破至大乘期！需集齐七大生命禁区的天心碎片。',
    ],
    [save => Object.assign(save, { jiaoYiJin: 17999 }), '当前机缘不足18000,无法突破...'],
    [save => Object.assign(save.xiuWei, { zhanLi: 3333333304 }), '渡劫失败，雷劫加身，你未能渡过此劫...'],
  ])
  assert.deepEqual([29, 39, 69].map(tribulationNeed), [16653, 183318, 266666644])
  assert.equal(refusal(ready(140)), '你已证道道祖，此方世界再无敌手...')
})

test('pill and 厚积薄发 lower the dao age together, and are paid only by a step that is taken', () => {
  const save = Object.assign(ready(69), { danYaoBag: 'B6B2,1', jiaoYiJin: 0 })
  assert.deepEqual(breakPillOffer(save), { code: 'B6B2', name: '合体丹', base: 800, half: 400 })
  assert.equal(refusal(save, true, true), '修为不足以厚积薄发：需积满 1440000（当前 288000）...')
  // Both reductions multiply: 800 years are halved to 400 by the pill, and four fifths of that are
  // 320. So 319 is refused and 320 passes. The step then takes 5 × 288000 = 1440000 points and
  // leaves the 7 that were added on top.
  save.xiuWei.xiuWei = 1440007
  save.usedTime.daoLin = 319
  assert.equal(refusal(save, true, true), '你的道龄不足320年，无法领悟足够的天地感悟突破！')
  assert.match(
    refusal(save, true),
    /^你的道龄不足400年.+突破！（厚积薄发：积满 1440000 修为可再减两成至 320 年）$/,
  )
  save.usedTime.daoLin = 320
  assert.ok(tryBreakthrough(save, true, true).ok)
  assert.deepEqual([save.xiuWei.acLev, save.xiuWei.xiuWei, save.danYaoBag], [70, 7, ''])
  for (const acLev of [68, 109]) assert.match(refusal(ready(acLev), false, true), /^「厚积薄发」只用于/)
})

test('the gates of the steps that are fought, in their order', () => {
  const body = (level: number) => (save: Save) => save.lianTi.tiZhi.fill(level)
  // The recorded date has to be the day set before every test. With another date the used chance
  // would belong to a different day and the gate would not refuse.
  const wounded: Lack = [
    save => Object.assign(save.duJie, { date: '20260310', used: 1 }),
    '需要修养道伤，请明日再试...',
  ]
  refusesInOrder(89, [[body(7), '你的炼体不足，需圣体达 8 重方可承载渡劫天雷！'], wounded])
  refusesInOrder(95, [[body(6), '你的炼体不足，需仙体达 7 重方可承载雷劫！']])
  // Five-element roots at 59 fail although yiLingGen holds 200, so the other roots do not make up
  // for a missing five-element share.
  refusesInOrder(99, [
    [
      save =>
        Object.assign(save, { lingGen: { cur: five(59), max: five(0) }, yiLingGen: { vals: [200, 0, 0] } }),
      '你的五行灵根尚未皆至 100%（当前最低 59%），无法飞升真仙境！',
    ],
    [body(8), '你的炼体不足，需仙体达 9 重方可承载雷劫！'],
  ])
  // Removing from index 9 on keeps nine of the 28 entries, one fewer than the gate asks for. The
  // star case below does the same and leaves 107 of 108.
  refusesInOrder(105, [[save => save.jinXing.owned.splice(9), '你凝得的金性不足（9/10 道），无法突破...']])
  refusesInOrder(119, [
    [body(8), '你的炼体不足，需仙体达 9 重方可承载仙劫！'],
    [save => Object.assign(save, { benMing: '' }), '你的本命法宝未至圆满，需该境界五行皆九重方可承载仙劫！'],
    [save => save.lingChong.levels.fill(54, 3), '你的灵宠尚未达本境界圆满（55 级），无法助你渡过仙劫！'],
    [
      save => Object.assign(save.xianZhi, { lv: 8 }),
      '你的仙职未至本境界上限「天仙」，需先擢升仙职方可承载仙劫！',
    ],
    wounded,
    [save => save.zhouTian.owned.splice(107), '你炼入的星辰不足（107/108 颗），无法突破...'],
    [save => Object.assign(save.daDao, { owned: '' }), '你领悟的大道不足（0/5 条），无法突破...'],
    [save => save.xianTi.sac.pop(), '你尚未自斩过道体本源，无法突破...'],
  ])
  refusesInOrder(129, [
    [save => Object.assign(save.daDao, { owned: '' }), '你领悟的先天大道不足（0/49 条），无法突破...'],
    [save => save.zhuTian.list.splice(0), '你门下尚无弟子成仙，无法突破...'],
  ])
  refusesInOrder(139, [
    [save => Object.assign(save.xianTi, { ult: false }), '你尚未觉醒元始道体，无法突破...'],
  ])
})

test('no step leads into an immortal realm that is not marked as open', t => {
  const marks = { ...jieSuoOpen }
  // The open marks are an object shared by the whole module, so they are put back after the test
  // even when an assertion fails. Otherwise the tests that follow would find realms 10 and 11
  // closed.
  t.after(() => Object.assign(jieSuoOpen, marks))
  for (const closed of [undefined, false]) {
    jieSuoOpen[11] = closed
    assert.equal(refusal(ready(109)), '你还有尘缘未了，无法突破...')
  }
  delete jieSuoOpen[10]
  assert.equal(refusal(ready(99)), '你还有尘缘未了，无法突破...')
  // The key is the realm being entered: level 109 leads to 110 and asks key 11, level 99 asks key
  // 10. Level 89 leads to 90, below the immortal realms, and passes while both are shut.
  assert.ok(tryBreakthrough(ready(89)).ok)
})

test('thresholds by level, round, resistance and 天刑', () => {
  assert.deepEqual(
    [89, 91, 92, 95, 98].map(acLev => duJieNeed(acLev)),
    [66666666610, 86666666610, 241666666525, 626666666440, 1356666666355],
  )
  assert.deepEqual(
    [xianJieNeed(1), xianJieNeed(2), xianJieNeed(3)],
    [1560166666308, 1763666666262, 1356666666355],
  )
  // A resistance of 60 leaves 40% of the threshold: 1356666666355 × 0.4 = 542666666542.
  assert.equal(duJieNeed(98, 60), 542666666542)
  const result = tryDuJie(Object.assign(ready(89), { transcend: { quan: [1], qTier: [2] } }))
  assert.ok('fight' in result)
  // 天刑 at this tier takes 15% off the first threshold of 66666666610 and the result is rounded.
  // The foe's total in the fight is 5% above that reduced need.
  assert.deepEqual([result.need, result.fight.foeMax], [56666666619, 59499999950])
  const parts = jieKangParts(saveWith({ dongTian: { lv: five(10) }, xingKong: { palace: [3, 3, 3, 2] } }))
  assert.deepEqual(parts, { daowen: 0, dongTian: 5, palace: 0, zhenYi: 0, total: 5 })
})

test('few intents weaken nobody in a tribulation, and many strengthen', () => {
  const damageWith = (worn: number) => {
    // The same seed before each fight gives both the same rolls, so a difference in damage can
    // come from the worn intents alone.
    setSeed(7)
    const slots = range(5).map(dex => (dex < worn ? `${'ABCDE'[dex]}4A1984` : 'xxxx'))
    const result = tryDuJie(Object.assign(ready(90), { yiJingEquip: JSON.stringify({ slots }) }))
    return 'fight' in result ? result.fight.pDmg : assert.fail(result.msg)
  }
  assert.equal(damageWith(1), damageWith(0))
  assert.ok(damageWith(5) > damageWith(0))
})

test('wins are free of the quota and counted as achievements; a loss ends the day and costs nothing else', () => {
  const save = ready(90)
  // Three times the need pays for two steps in a row. Both wins leave the day's single chance
  // untouched, which is why duJieLeft still says 1.
  save.xiuWei.xiuWei *= 3
  assert.deepEqual(tribulationAhead(save), { xian: false, name: '三九雷劫' })
  assert.equal(doBreak(save).msg, '三九雷劫已渡！境界提升至渡劫期二层')
  assert.ok(doBreak(save).ok)
  assert.deepEqual([duJieLeft(save), save.stats.dujie, save.daoYun], [1, 2, 0])

  // Cultivation is refilled so that the third step reaches its fight, while the weak roots and
  // body make sure that the fight is lost.
  save.xiuWei.xiuWei = 1e7
  save.lingGen.cur.fill(1)
  assert.equal(doBreak(weaken(save)).msg, '六九雷劫未能渡过，道伤加身...（今日渡劫机会已用尽，需修养道伤）')
  assert.deepEqual([save.xiuWei.xiuWei, duJieLeft(save), save.stats.dujie], [1e7, 0, 2])
  assert.equal(tribulationAhead(save), null)
  setDay('20260311')
  assert.equal(duJieLeft(save), 1)
})

test('the ascension keeps its won rounds over a loss, and only the third pays', () => {
  const save = Object.assign(ready(99), { danYaoBag: 'B9B2,1', xianZhen: { breakCut: 1 } })
  // The clone is needed because weaken and the breakthrough change the save itself; the copies
  // serve as the expected values and restore the strong body on the next day.
  const { benMing, lianTi, xiuWei } = structuredClone(save)
  assert.equal(tryBreakthrough(save, true).msg, '成仙劫第 1 轮（三九雷劫）已渡！尚需再渡 2 轮')
  tryBreakthrough(save, true)
  assert.equal(
    tryBreakthrough(weaken(save), true).msg,
    '成仙劫第 3 轮（九九雷劫）未能渡过...（今日渡劫机会已用尽）',
  )
  // After the loss, cultivation and pill are untouched and two won rounds remain recorded. The
  // next day therefore starts at the third round, and the pill goes with that win.
  assert.deepEqual([save.xiuWei, save.danYaoBag, save.duJie.xian], [xiuWei, 'B9B2,1', 2])

  setDay('20260311')
  Object.assign(save, { benMing, lianTi, lingQi: { ...save.lingQi, week: '20260309', count: 30 } })
  Object.assign(save.xingKong, { pos: 5, pending: 30 })
  assert.equal(
    tryBreakthrough(save, true).msg,
    '三劫圆满，白日飞升！境界提升至真仙境一层（机缘 +100、道龄 +100）（破境之契 −20%）' +
      '\r\n未卖出灵契已按 0.2 机缘 / 张 全部回收（+机缘 6）',
  )
  assert.deepEqual([save.xiuWei.acLev, save.xiuWei.xiuWei, save.danYaoBag], [100, 2016000, ''])
  // The stored amount is in thousandths of what the message shows: 20000 + (100 + 6) × 1000 =
  // 126000. The 6 come from 30 unsold 灵契 at 0.2 each.
  assert.deepEqual([getJiYuan(save), save.usedTime.daoLin, save.duJie.xian], [126000, 2100, 0])
  assert.deepEqual([save.xingKong.pos, save.xingKong.pending, jieKangParts(save).palace], [0, 0, 5])
})

test('an immortal tribulation pays dao-yun, and the last one sweeps what cultivation is left', () => {
  const save = ready(139)
  save.xiuWei.xiuWei += 3e6
  save.xianLingGen.vals[0] = 320
  const result = tryBreakthrough(save)
  assert.match(result.msg, /^紫霄重劫已渡！境界提升至道祖境（道韵 \+\d+）（余行 3000 化道韵 \+\d+）$/)
  assert.ok('duJie' in result && save.daoYun >= 42)
  // The save started without dao-yun, so the amount reported by the result must equal the whole
  // balance. That covers both the reward and the part made from leftover cultivation.
  assert.deepEqual([result.daoYun, save.xiuWei.xiuWei], [save.daoYun, 0])
})
