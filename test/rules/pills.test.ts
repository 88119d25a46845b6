/*
 * Checks what happens when pills are taken from the bag, singly or in a batch: the refusals, the
 * credit, the daily caps and the turn to dao-yun once a collection is full. `holding` builds a
 * save whose bag is text, `code,count` entries joined by semicolons, and that text is compared
 * after the calls. `onDraws` supplies the listed random numbers, so an empty list goes with a path
 * that needs none. Caps depend on the day and on earlier calls, so the steps within a test can't
 * be reordered.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { getGoods } from '../../game/core/items'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import {
  danYaoBatchCodes,
  danYaoBatchCount,
  pillAllowance,
  pillRefusal,
  useDanYao,
  useDanYaoBatch,
} from '../../game/core/xiuwei'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { type Part, saveWith } from '../host'

// Some tests move the calendar, and the daily caps depend on it, so each test starts again from
// the same day.
beforeEach(() => setDay('20260310'))

/**
 * `part` is spread first, so the level and bag given as arguments win over the same keys in it.
 */
const holding = (acLev: number, danYaoBag: string, part: Part<Save> = {}) =>
  saveWith({ ...part, xiuWei: { acLev }, danYaoBag })
const BAGUA = { tianShenQi: { code: 'E016' } }

test('a refused pill stays in the bag', () => {
  const cases: [acLev: number, code: string, msg: string][] = [
    [30, 'H10X4', '背包中没有该丹药...'],
    [30, 'B3C0', '该丹药不可服用...'],
    [30, 'B3B2', '该丹药不可服用提升修为...'],
    [0, 'B1B5', '达到炼气期后开启...'],
    [140, 'B9A4', '凡界修为丹在道祖境已无产出，可往万宝商会回收...'],
  ]
  for (const [acLev, code, msg] of cases) {
    const save = holding(acLev, `${code},1`)
    assert.equal(onDraws([], () => useDanYao(save, code)).msg, msg)
    // The single and the batch call both run before the bag is compared, so neither may have
    // removed the pill on its way to refusing.
    assert.equal(useDanYaoBatch(save, code).used, 0)
    assert.equal(save.danYaoBag, `${code},1`)
  }
  assert.equal(useDanYaoBatch(holding(30, ''), 'B3A0').msg, '背包中没有该丹药...')
  assert.equal(useDanYaoBatch(holding(30, 'B3B2,1'), 'B3B2').msg, '该丹药不可批量服用...')
})

test('every kind credits what its note tells', () => {
  const cases: [acLev: number, code: string, note: string, effect: string][] = [
    [30, 'B3A2', '服用可提升2880点修为', '修为+2880'],
    [100, 'B11A0', '服用可提升57.6点修为', '修为+57.6'],
    [100, 'B11B2', '服用可得道韵 40', '道韵+40'],
    [100, 'B14B5', '服用可得仙宝碎片 14', '仙宝碎片+14'],
    [140, 'B14A2', '道祖境服用改为获得道韵 100', '道韵+100'],
    [140, 'B11B3', '道祖境服用改为获得道韵 80', '道韵+80'],
  ]
  for (const [acLev, code, note, effect] of cases) {
    const save = holding(acLev, `${code},2`)
    // The goods are read before the pill is taken, because the note depends on the state of the
    // save: at level 140 B14A2 tells of dao-yun instead of its usual gain.
    const goods = getGoods(code, save)
    assert.equal(goods.note, note)
    assert.equal(onDraws([], () => useDanYao(save, code)).msg, `服用${goods.name}，${effect}`)
    assert.equal(save.danYaoBag, `${code},1`)
  }
  assert.equal(getGoods('H14X4', holding(140, '')).note, '道祖境改为道韵 400')
  assert.equal(getGoods('B10B5').note, '服用可得仙宝碎片 3')

  // With 350 in the first root the pill gives 30 dao-yun. Without it the same pill gives 20, as
  // the batch test further down shows with two pills for 40.
  const gifted = holding(100, 'B10B2,1', { lingGen: { cur: [350, 0, 0, 0, 0] } })
  assert.equal(getGoods('B10B2', gifted).note, '服用可得道韵 30')
  useDanYao(gifted, 'B10B2')
  assert.equal(gifted.daoYun, 30)
})

test('八卦炉 fires when the cap is used up, and holds until the next effective day', () => {
  const save = holding(100, 'B10A0,20', BAGUA)
  const take = () => useDanYao(save, 'B10A0').msg
  for (let i = 0; i < 3; i++) take()
  // The cap of 3 is used up, but the furnace would triple it to 9, so `leftAll` is 9 − 3 = 6 while
  // `left` is 0. That is why `pillRefusal` still returns null.
  assert.deepEqual(pillAllowance(save, 'daoXing'), { max: 3, left: 0, leftAll: 6 })
  assert.equal(pillRefusal(save, 'B10A0'), null)
  assert.equal(take(), '服用接引丹(真仙)，修为+28.8（八卦炉·今日上限 ×3）')
  assert.equal(save.tianShenQi.code, '')
  // The fourth pill fired the furnace and emptied its slot, yet the raised cap remains: 9 − 4
  // leaves 5 pills, and 5 × 28.8 = 144.
  assert.equal(useDanYaoBatch(save, 'B10A0').msg, '批量服用接引丹(真仙) ×5，修为+144')
  // Turning the clock back opens no new allowance; the count made on the later day still holds.
  setDay('20260309')
  assert.equal(take(), '道行丹每日限服 9 次，请明日再试...')
  assert.equal(pillRefusal(save, 'B10A0')?.msg, take())
  // The tripled cap belongs to the kind that fired the furnace, so the other kind keeps its 3.
  assert.deepEqual(pillAllowance(save, 'daoYun'), { max: 3, left: 3, leftAll: 3 })
  setDay('20260311')
  assert.deepEqual(pillAllowance(save, 'daoXing'), { max: 3, left: 3, leftAll: 3 })
})

test('九转 raises every cap, and adds to the factor of 八卦炉', () => {
  const save = holding(130, 'B10A0,99', { ...BAGUA, transcend: { quan: [3], qTier: [0, 0, 3] } })
  const caps = (['daoXing', 'daoYun', 'shengXian', 'lianBao'] as const).map(
    kind => pillAllowance(save, kind).max,
  )
  assert.deepEqual(caps, [36, 36, 12, 12])
  // 36 is 9 × 4 and 54 is 9 × 6: the 3 is added to the ordinary factor of 1 and to the furnace's
  // 3, not multiplied. The batch count already includes a furnace that has not fired yet.
  assert.equal(danYaoBatchCount(save, 'B10A0'), 54)
  assert.match(useDanYaoBatch(save, 'B10A0').msg, / ×54，.+（八卦炉·今日上限 ×6）$/)
})

test('a batch takes both slots, each to its own cap, and reports the tapped kind', () => {
  const save = holding(100, 'B10A2,5;B11B2,1;B10B2,2')
  assert.deepEqual(danYaoBatchCodes(save, 'B10B2'), ['B10A2', 'B10B2'])
  // Three of the five B10A2 fit their cap and both B10B2 fit theirs, so `used` is 5. `gain` is 40
  // because it counts the tapped kind alone; the cultivation of the other slot shows up in the
  // save. B11B2 is of another tier and stays in the bag.
  assert.deepEqual(useDanYaoBatch(save, 'B10B2'), {
    ok: true,
    msg: '批量服用道韵丹(真仙) ×5，道韵+40',
    used: 5,
    gain: 40,
    daoYun: 40,
    sxNames: [],
  })
  assert.deepEqual([save.danYaoBag, save.xiuWei.xiuWei], ['B10A2,2;B11B2,1', 3 * 115200])
  assert.equal(useDanYaoBatch(save, 'B10B2').msg, '道行丹每日限服 3 次，请明日再试...')
})

test('a batch of thousands writes the bag once', () => {
  const save = holding(10, '')
  const written = ['B1A0,5000']
  // The accessor records each write to the bag, so a loop that saved the text once per pill would
  // leave thousands of entries here.
  Object.defineProperty(save, 'danYaoBag', { get: () => written.at(-1), set: text => written.push(text) })
  assert.equal(useDanYaoBatch(save, 'B1A0').gain, 180000)
  assert.deepEqual(written, ['B1A0,5000', ''])
})

test('升仙丹 complete their collection and then turn into dao-yun, without a draw', () => {
  const save = holding(100, 'B10B3,3', { jinXing: { owned: range(27) } })
  // One pill already counted today leaves room for two of the three in the bag. The single draw of
  // 0.5 goes to the first, which finds the last missing 金性; the second turns into dao-yun and
  // draws nothing.
  save.shengXianDay = { date: '20260310', n: 1 }
  const { msg, sxNames, daoYun } = onDraws([0.5], () => useDanYaoBatch(save, 'B10B3'))
  assert.equal(msg, `批量服用升仙丹(真仙) ×2，随机获得 1 道金性【${sxNames[0]}】，余下化为道韵+${daoYun}`)
  assert.equal(save.daoYun, daoYun)
  assert.equal(useDanYao(save, 'B10B3').msg, '升仙丹每日限服 3 次，请明日再试...')
  setDay('20260311')
  assert.equal(getGoods('B10B3', save).note, `对应之物已集齐，服用可得道韵 ${daoYun}`)
  assert.equal(
    onDraws([], () => useDanYao(save, 'B10B3')).msg,
    `服用升仙丹(真仙)，金性已集齐，化为道韵+${daoYun}`,
  )
})

test('a batch tells of a star that it finds although 108 others are owned', () => {
  // `slice(1)` leaves number 0 out and keeps 1 to 108. The roll is not fixed here, so the pattern
  // accepts whatever star is named.
  const save = holding(110, 'B11B3,1', { zhouTian: { owned: range(109).slice(1) } })
  assert.match(useDanYaoBatch(save, 'B11B3').msg, /随机获得 1 道小周天星辰【.+】$/)
})

test('a 太一洗伐丹 raises every tier in turn, and is kept when none can rise', () => {
  // The first pill lifts all five tiers by one, to 4, 4, 4, 4, 3. Just the last can then rise, so
  // the batch stops after one pill and keeps the other.
  const save = holding(40, 'B1B5,3', { lianTi: { tiZhi: [3, 3, 3, 3, 2] } })
  assert.equal(
    useDanYao(save, 'B1B5').msg,
    '服用太一洗伐丹(炼气)，道体进 5 阶【元婴灵体】【元婴王体】【元婴道体】【元婴圣体】【金丹仙体】',
  )
  assert.equal(useDanYaoBatch(save, 'B1B5').msg, '批量服用太一洗伐丹(炼气) ×1，道体进 1 阶')
  assert.equal(useDanYao(save, 'B1B5').msg, '灵体不能超过自身境界...')
  assert.equal(pillRefusal(save, 'B1B5')?.msg, '道体五阶已至当前境界极限，服用不会消耗此丹...')
  assert.equal(save.danYaoBag, 'B1B5,1')
})
