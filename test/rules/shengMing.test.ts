/*
 * Fights the opponents of the forbidden zones and turns the spoils into a seal, elixirs and
 * material. challenge checks realm and allowance and makes the opponent; fightOnce or fightAll
 * then spends the day's fights and writes the spoils into the save. Random values come from a
 * prepared list, so their order in the code under test is part of what is checked: an added or
 * moved draw shifts the values that follow. The day is set before each test, as allowances depend
 * on it.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { range } from '../../game/core/numbers'
import type { Save, ShengMing } from '../../game/core/save'
import * as zones from '../../game/core/shengMing'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveOf } from '../fixtures'
import { saveWith } from '../host'

const ALL = [1, 1, 1, 1, 1, 1, 1]
/** A blow that ends the fight, or a chance that fails. */
const BLOW = 0.5
const MISS = 0.999

beforeEach(() => setDay('20250310'))

const player = (acLev: number, shengMing: Partial<ShengMing> = {}) =>
  saveWith({ xiuWei: { acLev }, shengMing })

/** Against an opponent of this power, so that one round decides. */
function challenge(save: Save, kind: zones.RivalKind, q: number, zhanLi = 1): zones.Challenge {
  // Asking costs nothing, the fight does. The power is replaced in a copy, so the opponent that
  // challenge made is left as it was.
  const asked = zones.challenge(save, kind, q)
  assert.ok(asked.ok)
  return { ...asked, foe: { ...asked.foe, zhanLi, hp: zhanLi } }
}

function once(save: Save, kind: zones.RivalKind, q: number, draws: number[], zhanLi?: number): string {
  // This happens outside onDraws, so the list starts with the first draw of the fight itself.
  const asked = challenge(save, kind, q, zhanLi)
  return onDraws(draws, () => zones.fightOnce(save, asked).msg)
}

test('the allowances grow with the realm up to nine, and 天刑 multiplies after that', () => {
  const byRealm = (max: (save: Save) => number) =>
    range(9, 6)
      .map(djj => max(player(djj * 10)))
      .join(' ')
  assert.equal(byRealm(zones.dailyMaxOf), '3 5 7 9 9 9 9 9 9')
  assert.equal(byRealm(zones.nvDiMaxOf), '1 1 1 3 5 7 9 9 9')
  assert.equal(byRealm(zones.hdMaxOf), '0 0 0 0 1 3 5 7 9')
  // At this realm the plain allowances are 9, 3 and 0. The authority triples them, so 27 - 20
  // leaves 7, 3 × 3 leaves 9, and zero stays zero.
  const save = player(90, { daily: { date: '20250310', count: 20 } })
  save.transcend = { quan: [1], qTier: [2] }
  assert.deepEqual([zones.left(save), zones.nvDiLeft(save), zones.hdLeft(save)], [7, 9, 0])
  // Without the authority the stored 20 lies above the maximum and is cut to 9, which leaves no
  // fight.
  save.transcend = {}
  assert.deepEqual([zones.left(save), save.shengMing.daily.count], [0, 9])
})

test('a damaged record is mended', () => {
  // Amounts become whole numbers from 0 to 99, and text counts as 0. A list that does not have
  // seven places is replaced by zeros as a whole, so the 1 in buSiYao is lost.
  const stored = { pian: [120, -4, 2.7, '3', 0, 0, 0], buSiYao: [1], daily: { date: 5, count: '3' } }
  const { pian, buSiYao, daily, huangDi } = zones.state(saveOf({ shengMing: stored }))
  assert.deepEqual(
    [pian, buSiYao],
    [
      [99, 0, 2, 0, 0, 0, 0],
      [0, 0, 0, 0, 0, 0, 0],
    ],
  )
  assert.deepEqual(
    [daily, huangDi],
    [
      { date: '', count: 0 },
      { date: '', count: 0 },
    ],
  )
})

test('each opponent waits for its realm, and keeps its own strength', () => {
  const gates: [zones.RivalKind, opens: number, refusal: string][] = [
    ['gu', 60, '需要晋升炼虚期方可探索禁地...'],
    ['di', 70, '需晋升合体期方可挑战禁区之主...'],
    ['nvdi', 80, '需晋升大乘期方可挑战红尘成仙·无名女帝...'],
    ['huangdi', 100, '需晋升真仙境方可挑战荒天帝...'],
  ]
  for (const [kind, opens, msg] of gates) {
    assert.deepEqual(
      onDraws([], () => zones.challenge(player(opens - 1), kind)),
      { ok: false, msg, reason: 'realm' },
    )
    assert.equal(zones.challenge(player(opens), kind).ok, true)
  }
  // These are made without a save, so their power cannot depend on the player's.
  const foes = [zones.diOpponent(0), zones.diOpponent(6), zones.nvDiOpponent(), zones.huangDiOpponent()]
  assert.deepEqual(
    foes.map(foe => foe.zhanLi),
    [4.2e9, 9.24e9, 1.008e11, 3e13],
  )
})

test('a clan drops fragments; a lost fight counts too, and the clock gives none back', () => {
  const save = player(60, { pian: [98, 0, 0, 0, 0, 0, 0] })
  // Asked for while fights were left and used after they are gone: fightOnce has to check the
  // allowance again.
  const stale = challenge(save, 'gu', 0)
  // The message adds 98 + 3 = 101, while the save holds at most 99, as the check of pian below
  // shows.
  assert.equal(once(save, 'gu', 0, [BLOW, 0.99]), '击败古族「轮回海」！得碎片 +3（现有 101 片）')
  assert.equal(once(save, 'gu', 1, [BLOW, 0]), '击败古族「仙陵」！得碎片 +1（现有 1 片）')
  assert.equal(once(save, 'gu', 1, [BLOW, BLOW], 1e20), '不敌古族，败退而回...（本次消耗 1 次机会）')
  assert.deepEqual(save.shengMing.pian, [99, 1, 0, 0, 0, 0, 0])
  setDay('20250309')
  assert.equal(
    onDraws([], () => zones.fightOnce(save, stale).msg),
    '今日挑战已达 3 次，请明日再试...',
  )
  setDay('20250311')
  assert.equal(zones.left(save), 3)
})

test('a lord gives its fragment once, then stones, and the seven fragments make the seal', () => {
  const save = player(70, { tianXin: [1, 1, 1, 1, 1, 1, 0] })
  assert.equal(zones.craftYinJi(save).msg, '天心碎片不足（6/7）...')
  assert.equal(once(save, 'di', 6, [BLOW]), '斩杀荒古圣体！得天心碎片（7/7），已可合成天心印记！')
  // Making the seal uses up the seven fragments but leaves the lords marked as beaten, so later
  // wins give stones and no second set.
  assert.equal(zones.craftYinJi(save).msg, '七大天心碎片归一，天心印记成！战力 +25%，可冲击大乘期')
  assert.equal(zones.craftYinJi(save).msg, '天心印记已凝聚...')
  assert.equal(once(save, 'di', 0, [BLOW, 0]), '再斩轮回幽尊！得「黄」品道纹玉 ×1')
  // For this lord the last draw picks the stone, and the border lies between 0.85 and 0.86.
  assert.equal(once(save, 'di', 6, [BLOW, 0, 0.85]), '再斩荒古圣体！得「玄」品道纹玉 ×1')
  assert.equal(once(save, 'di', 6, [BLOW, 0, 0.86]), '再斩荒古圣体！得「黄」品道纹玉 ×1')
  const { tianXinCount, areas } = zones.info(save)
  assert.deepEqual([tianXinCount, areas.every(area => area.tianXined)], [0, true])
})

test("fighting on uses up the day's fights against a lord made anew", () => {
  const save = player(99, { daily: { date: '20250310', count: 6 } })
  // With six of nine fights used, three remain. The opponent handed in could not be beaten, so
  // three wins show that fightAll makes its own.
  const asked = challenge(save, 'di', 0, 1e20)
  const draws = [0, BLOW, ...[BLOW, 0.7], ...[BLOW, 0]]
  assert.equal(
    onDraws(draws, () => zones.fightAll(save, asked).msg),
    '连战轮回海 ×3：胜 3 / 负 0，得天心碎片（1/7），得道纹玉 2 块（黄×1 / 玄×1）',
  )
  assert.equal(zones.left(save), 0)
})

test('the empress and the emperor have allowances of their own; he gives a seal only in 真仙境', () => {
  const mortal = player(80)
  // The last three draws pick one stone each: 0 gives 玄, 0.7 gives 地 and 0.99 gives 仙.
  assert.equal(
    once(mortal, 'nvdi', 0, [BLOW, 0, 0.7, 0.99]),
    '击败红尘成仙·无名女帝！得道纹玉 ×3（玄/地/仙）',
  )
  assert.deepEqual([zones.left(mortal), zones.nvDiLeft(mortal)], [7, 0])

  const save = player(100)
  // The pattern leaves the name in brackets open, since the test is about a lost fight still
  // teaching something.
  assert.match(
    once(save, 'nvdi', 0, [0, 0, BLOW, BLOW], 1e30),
    /^不敌红尘成仙·无名女帝，.*机会）\n悟得【.+】金性$/,
  )
  assert.equal(once(save, 'huangdi', 0, [MISS, BLOW]), '独断万古，斩荒天帝！得「神」品道纹玉 ×1 · 仙印 +1')
  assert.deepEqual([save.xianYu.seal, save.daoWen.stones[5], save.daoYun], [1, 1, 3])
  assert.deepEqual(zones.challenge(save, 'huangdi'), {
    ok: false,
    msg: '今日挑战荒天帝已达 1 次，请明日再试...',
    reason: 'day',
  })
  // One realm higher the allowance is 3 with one used, so two fights follow. They bring stones but
  // no further seal.
  save.xiuWei.acLev = 110
  const asked = challenge(save, 'huangdi', 0)
  assert.equal(
    onDraws([MISS, MISS, BLOW, ...[MISS, 0, 0, BLOW]], () => zones.fightAll(save, asked).msg),
    '连战独断万古·荒天帝 ×2：胜 2 / 负 0，得「神品」道纹玉 ×2，感星 ×1',
  )
})

test('the favour of the great dao is drawn after the spoils of one fight, and before those of many', () => {
  // One fight is left of nine, and a new save is made for each way of fighting.
  const lastFight = () => player(130, { nvDi: { date: '20250310', count: 8 } })
  assert.match(once(lastFight(), 'nvdi', 0, [MISS, MISS, BLOW, 0, 0, 0, MISS]), /（玄\/玄\/玄）$/)
  const save = lastFight()
  const asked = challenge(save, 'nvdi', 0)
  // The fourth draw is now the favour, and the stones follow. Read in the other order, 0.999 would
  // pick a higher stone than 玄 and the message would differ.
  assert.match(
    onDraws([MISS, MISS, BLOW, MISS, 0, 0, 0], () => zones.fightAll(save, asked).msg),
    /（玄×3）$/,
  )
})

test('seven fragments make an elixir, and with all seven made the rest become material', () => {
  const save = player(60, { pian: [1, 0, 5, 0, 0, 6, 9], buSiYao: [1, 1, 1, 1, 1, 0, 0] })
  assert.equal(zones.exchangePian(save, 'one').msg, '七大不死药尚未全部炼成...')
  // In turn: a zone outside 0 to 6, an elixir already made, six fragments where seven are needed,
  // and nine fragments, of which two remain.
  assert.deepEqual(
    [7, 0, 5, 6].map(q => zones.craftYao(save, q).msg),
    [
      '无效的禁区...',
      '该禁区不死药已炼成...',
      '碎片不足（需 7 片）...',
      '炼成「九幽不死药」！不死药 6/7（战力 +30%）',
    ],
  )
  assert.equal(save.shengMing.pian[6], 2)
  assert.ok(save.xiuWei.zhanLi > 5, 'the power on the main screen follows')

  // The mode sets the price and the grade: one takes a single fragment, any takes three from the
  // first zones that have some, all takes one of each of the seven. So [1, 0, 5, ...] pays 1 + 2
  // and keeps 3 in the third place. A refusal takes nothing.
  const cases: [zones.ExchangeMode, pian: number[], msg: string, left: number[]][] = [
    ['any', [1, 0, 5, 0, 0, 0, 1], '碎片入炉，得天品丹材「炼虚期丹材(天)」', [0, 0, 3, 0, 0, 0, 1]],
    ['one', [0, 2, 1, 0, 0, 0, 0], '碎片入炉，得地品丹材「炼虚期丹材(地)」', [0, 1, 1, 0, 0, 0, 0]],
    ['all', [2, 1, 1, 1, 1, 1, 1], '碎片入炉，得仙品丹材「炼虚期丹材(仙)」', [1, 0, 0, 0, 0, 0, 0]],
    ['all', [9, 1, 1, 1, 1, 1, 0], '需七种碎片各 1 片，当前不足...', [9, 1, 1, 1, 1, 1, 0]],
    ['any', [1, 1, 0, 0, 0, 0, 0], '溢出碎片不足 3 片...', [1, 1, 0, 0, 0, 0, 0]],
  ]
  for (const [mode, pian, msg, left] of cases) {
    const trader = player(60, { pian, buSiYao: ALL })
    const result = zones.exchangePian(trader, mode)
    assert.deepEqual([result.msg, trader.shengMing.pian], [msg, left])
    // The bag starts empty, so it holds exactly the one item gained, or still nothing after a
    // refusal.
    assert.equal(trader.danCaiBag, result.ok ? `${result.code},1` : '')
  }
})
