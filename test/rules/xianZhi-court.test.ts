/*
 * Checks promotion, the daily roll-call and the taking of authorities on saves built for a given
 * realm and post level. Refusals are compared by their exact message, so the order in which the
 * rules are tested is fixed here too. The day is set before each test; where several calls work on
 * one save, the later assertions depend on what the earlier calls changed.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { quanTier } from '../../game/core/config'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import { canUp, delegate, info, pickQuan, quanInfo, reselectQuan, upgrade } from '../../game/core/xianZhi'
import { setDay } from '../calendar'
import { type Part, saveWith } from '../host'

beforeEach(() => setDay('20260304'))

/**
 * Realm djj becomes acLev 10 × djj. The spread comes last and replaces whole top-level fields, so
 * a case with its own xianZhi must repeat lv.
 */
const official = (djj: number, lv: number, part: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: 10 * djj }, xianZhi: { lv }, ...part })

test('a refused promotion names the first thing that is lacking', () => {
  // Some saves lack more than one thing: at realm 10 and level 6 the virtue is missing too, yet
  // the cap of the realm is what gets told.
  const cases: [save: Save, msg: string][] = [
    [official(9, 0, { xianDe: 99 }), '需飞升仙界后方可晋升仙职...'],
    [official(10, 3, { xianDe: 120 }), '仙德不足（120/160）...'],
    [official(10, 3, { xianDe: 200 }), '尚未达成晋升条件：参悟 7 道金性...'],
    [official(12, 11, { xianDe: 1800 }), '尚未达成晋升条件：培养一名成仙弟子...'],
    [official(10, 6), '仙职已至本境界上限「四品仙」，需晋金仙境方可续升...'],
    [official(11, 9), '仙职已至本境界上限「天仙」，需晋太乙境方可续升...'],
    [official(12, 12), '仙职已至本境界上限「仙帝」，需晋大罗境方可续升...'],
    [official(14, 13), '仙职已至「鸿蒙仙尊」...'],
  ]
  for (const [save, msg] of cases) assert.deepEqual(upgrade(save), { ok: false, msg })
  assert.ok(canUp(official(10, 1, { xianDe: 50, xianYu: { layer: 2, clearedLayer: 1 } })).ok, 'seals spent')
})

test('one promotion passes every earned level up to the cap of the realm, and spends nothing', () => {
  const earned: Part<Save> = {
    xianDe: 900,
    xianYu: { clearedLayer: 1 },
    jinXing: { owned: range(28) },
    zhouTian: { owned: range(108) },
    xianBao: { slots: [{ lv: 4, name: '', base: [], renameDay: '' }] },
  }
  const save = official(11, 3, earned)
  assert.deepEqual(upgrade(save), { ok: true, msg: '仙职晋升至「天仙」（连升 6 级）', lv: 9, up: 6 })
  // Virtue is a threshold and not a price: 900 is still there after six levels whose cumulative
  // need is 880.
  const { capped, capRealm, nextName, de, deNeed, deCum } = info(save)
  assert.deepEqual([capped, capRealm, nextName, de, deNeed, deCum], [true, '太乙境', '', 900, 0, 880])
  // The same merits in realm 10 stop at level 6, and a single step leaves the count of levels out
  // of the message.
  assert.equal(upgrade(official(10, 5, earned)).msg, '仙职晋升至「四品仙」')
})

test('the roll-call credits virtue and stipend as one, once a day', () => {
  assert.equal(delegate(official(9, 0)).msg, '需飞升仙界后方可点卯...')
  const save = official(10, 0, { usedTime: { daoLin: 599 }, zhouTian: { owned: range(36) } })
  // The sum is rounded up once: 14.7 becomes 15, while 12.6 and 2.1 apart would become 13 and 3.
  assert.equal(info(save).daiGain, 15, '14 × 1.05, where 12 and 2 apart would give 16')
  assert.equal(delegate(save).msg, '点卯已毕，仙德 +15（含道龄日俸 2）')
  // An earlier date must not reopen the roll-call, so the virtue stays at 15.
  setDay('20260303')
  assert.deepEqual([delegate(save).msg, save.xianDe], ['今日点卯已毕，请明日再来...', 15])

  // At the highest post the roll-call pays dao-yun and leaves virtue at 0.
  const top = official(13, 13)
  assert.deepEqual([delegate(top).msg, top.xianDe, top.daoYun], ['点卯已毕，道韵 +120', 0, 120])
})

test('an authority is refused for the first reason that holds', () => {
  // Inherited at tier 2, authority 1 gains nothing more; this is told even at level 9, which has
  // no slot either.
  const heir = { transcend: { quan: [1], qTier: [2] } }
  const cases: [save: Save, id: number, msg: string][] = [
    [official(9, 12), 1, '需飞升仙界后方可受柄...'],
    [official(12, 12), 5, '无此权柄...'],
    [official(12, 10, { xianZhi: { lv: 10, quan: [2] } }), 2, '此柄已受，不可重复...'],
    [official(12, 9, heir), 1, '「天刑」道果承继已至档位上限，再受无增益，不可再受...'],
    [official(12, 9), 4, '柄位已用尽（仙职 9 级得 0 位），晋下一品方可再受...'],
    [official(12, 12), 4, '「气运」须晋大罗境方可受取...'],
  ]
  for (const [save, id, msg] of cases) assert.deepEqual(pickQuan(save, id), { ok: false, msg })
})

test('an inherited authority gains a tier for this life, until the one surrender', () => {
  const save = official(13, 11, { transcend: { quan: [3] }, usingEquip: ['A13A3', 'xxxx', 'xxxx', 'xxxx'] })
  assert.equal(reselectQuan(save).msg, '尚未受柄，无需重选...')
  assert.match(pickQuan(save, 4).msg, /^受「气运」：随机品质.*（意境封仙品）$/)
  // Measured after the first pick, so that the rise comes from authority 3 alone.
  const power = save.xiuWei.zhanLi
  assert.match(pickQuan(save, 3).msg, /（同名柄本世再 \+1 档，仅本世生效、不计入道果）$/)
  assert.ok(save.xiuWei.zhanLi > power, '九转 acts at once')
  const { picked, canPick, canReselect } = quanInfo(save)
  assert.deepEqual([picked, canPick, canReselect, quanTier(save, 3)], [[4, 3], false, true, 2])

  assert.equal(reselectQuan(save).msg, '旧柄已缴回，可重新受取（仅此一次）')
  assert.deepEqual([quanTier(save, 3), save.xiuWei.zhanLi], [1, power])
  // An authority has to be held again, or the refusal could be the one for empty hands.
  pickQuan(save, 1)
  assert.equal(reselectQuan(save).msg, '权柄重选之机已用尽，此后不可再改...')
})
