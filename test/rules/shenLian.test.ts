/*
 * Raises the body and destiny levels by burning items from the bags, and checks the refusals, the
 * fuel, the cap and the power that results. canRefine looks at the player's standing, refine then
 * at the chosen item, and a refusal leaves the save as it was.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import * as body from '../../game/core/body'
import { apply, candidates, canRefine, info, refine } from '../../game/core/shenLian'
import { saveWith } from '../host'

/**
 * Bag entries are a code and a count, so A1A5 can be burnt three times.
 */
const seeker = (cycle: number, acLev: number) =>
  saveWith({
    xiuWei: { acLev },
    transcend: { cycle, quan: [4] },
    lianTi: { tiZhi: [2, 0, 0, 0, 0] },
    equipBag: 'A1A5,3;A2B4,1',
    qiCaiBag: 'C2A5,1',
    danYaoBag: 'B2A5,1;H2X5,1',
  })

test('a refusal names the first obstacle and changes nothing', () => {
  assert.equal(canRefine(saveWith(), 'body').msg, '需历第二世方可修炼（当前第 1 世）...')
  assert.equal(canRefine(saveWith({ transcend: { cycle: 2 } }), 'body').reason, 'quan')
  assert.deepEqual(refine(seeker(2, 0), 'body', 'A1A5'), {
    ok: false,
    reason: 'cap',
    msg: '已达本世上限（第 2 世每境 1 次，晋下一大境界后可再炼）...',
  })
  const save = seeker(2, 30)
  const cases = [
    ['body', 'xxxx', '请先选择一件神品装备或器材为薪...'],
    ['body', 'B2A5', '薪材须为神品装备或器材，此件不合...'],
    ['destiny', 'A2B4', '薪材须为神品装备、器材、丹药或丹材，此件不合...'],
    ['destiny', 'A0A5', '该转所需薪材境界不足（需炼气期及以上）...'],
    ['destiny', 'D3A5', '背包中已无此件，请重新选择...'],
  ] as const
  for (const [target, code, msg] of cases) assert.equal(refine(save, target, code).msg, msg)
  assert.deepEqual(save, seeker(2, 30))
})

test('skipped levels cost the fuel of the realm that opened them', () => {
  const save = seeker(3, 50)
  const offered = () => candidates(save, 'destiny').map(({ code, fuel }) => code + fuel)
  assert.deepEqual(offered(), ['B2A5丹药', 'C2A5器材', 'A1A5装备'])
  assert.deepEqual(refine(save, 'body', 'A1A5'), {
    ok: true,
    msg: '玄功九转第 1 转功成，道体战力+66',
    level: 1,
    cap: 10,
    add: 66,
    fuelZl: 1440,
  })
  refine(save, 'body', 'A1A5')
  // In the third cycle a realm opens two levels, so the third level asks for fuel of the second
  // realm. Five realms give the cap of 10.
  assert.equal(refine(save, 'body', 'A1A5').msg, '该转所需薪材境界不足（需筑基期及以上）...')
  // 1452 is a base of 1320 plus two steps of 66.
  assert.deepEqual([save.shenLian, save.xiuWei.zhanLi], [{ body: 2, destiny: 0 }, 3333305 + 1452])
})

test('levels are read within the cap, and keep their bonus without the authority and under suppression', () => {
  const save = Object.assign(seeker(3, 140), {
    transcend: { cycle: 3 },
    shenLian: { body: 14.7, destiny: 30 },
  })
  const { open, level, mulTxt, addPct, zl, addZl } = info(save, 'body')
  // 14.7 is cut to 14, and 14 × 5% gives 70%: 1320 × 1.7 = 2244, of which 924 is bonus.
  assert.deepEqual([open, level, mulTxt, addPct, zl, addZl], [false, 14, '1.7', 70, 2244, 924])
  assert.equal(body.zhanLiOf(save, 1), 204)
  // The stored 30 counts as 28, the cap, so the factor is 1 + 28 × 5% = 2.4.
  assert.equal(apply(save, 'destiny', 1_000_000), 2_400_000)
  assert.ok(info(save, 'destiny').full)
  assert.equal(info(seeker(7, 140), 'body').cap, 42)
})
