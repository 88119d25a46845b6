/*
 * Walks an explorer through the nodes and layers of the realm and checks what each destination
 * pays, refuses and records. What a node offers depends on the day, so the helpers first move the
 * calendar until the wanted destination appears, then run the journey on fixed draws and return
 * its message lines. Rewards double from layer to layer and are raised by steles, timing and
 * bonuses, which is why the builder starts from a save without any. Seals, laps and daily counters
 * live in the save's xianYu record and carry over between the steps of a test.
 */
import assert from 'node:assert/strict'
import { beforeEach, test } from 'node:test'
import { dayAdd, today } from '../../game/core/day'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { countInBag } from '../../game/core/items'
import { getDyLedger } from '../../game/core/jinXing'
import { range, sum } from '../../game/core/numbers'
import { withSeed } from '../../game/core/random'
import type { Save, XianYu } from '../../game/core/save'
import * as xianYu from '../../game/core/xianYu'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { artifact, saveOf } from '../fixtures'
import { type Part, saveWith } from '../host'

beforeEach(() => setDay('20260304'))

/** A player in the realm of the record's layer, with no bonus of any kind. */
const explorer = (record: Part<XianYu> = {}, part: Part<Save> = {}) =>
  saveWith({ xiuWei: { acLev: 90 + 10 * (record.layer ?? 1) }, xianYu: record, ...part })

const PAN_GU: Part<Save> = { tianShenQi: { code: artifact('xianyu') } }
const ALL_NATURES: Part<Save> = { jinXing: { owned: range(28) } }

/** Lets days pass until the node offers the destination. */
function waitFor(save: Save, out: xianYu.Destination): Save {
  // This moves the shared calendar and may let daily counters start afresh. When the destination
  // is on offer already, no day passes.
  for (const _ of range(99)) if (!xianYu.choicesOf(save).includes(out)) setDay(dayAdd(today(), 1))
  return save
}

/** The lines of a journey after its heading, on these draws. */
function visit(save: Save, out: xianYu.Destination, draws: number[] = [], pick?: string): string[] {
  waitFor(save, out)
  const { ok, msg } = onDraws(draws, () => xianYu.explore(save, out, pick))
  // A refusal has no heading line, so its message is kept whole.
  return msg.split('\n').slice(ok ? 1 : 0)
}

/** The same where a fight takes its draws. Seed 7 begins with 0.01, so a duel comes about. */
function fought(save: Save, out: xianYu.Destination): string[] {
  waitFor(save, out)
  const { msg } = withSeed(7, () => xianYu.explore(save, out))
  return msg.split('\n').slice(1)
}

test('a damaged or older record of the exploration is mended', () => {
  const mended = (stored: unknown) => xianYu.state(saveOf({ xianYu: stored }))
  const fresh = { ...saveWith().xianYu, mai: { date: '', count: 0 } }
  assert.deepEqual(mended(null), fresh)
  // The cap on seals depends on the layer: a layer of 9 does not exist and falls back to the
  // first, where 3 is the most, while layer 4 below allows 6.
  assert.deepEqual(mended({ layer: 9, node: 12, seal: 10, daoYunBuff: -1 }), { ...fresh, seal: 3 })
  assert.deepEqual(mended({ layer: 4, seal: 10, daoYunBuff: 7, cleared: 1, lap: 4, mai: { count: 5 } }), {
    ...fresh,
    ...{ layer: 4, seal: 6, daoYunBuff: 3, cleared: true, lap: 4, clearedLayer: 1, lapTotal: 4 },
    mai: { date: '', count: 2 },
  })
})

test('virtue knows the Joint Decree, fragments do not', () => {
  // The full set of 108 stars is worth 10%, so 5 becomes 5.5 and rounds to 6. Negative and
  // non-numeric amounts give 0.
  const save = explorer({}, { zhouTian: { owned: range(108) }, xianBaoFrag: 10 })
  assert.deepEqual(
    [100, 5, 5.9, -3, Number.NaN].map(n => xianYu.deGain(save, n)),
    [110, 6, 6, 0, 0],
  )
  save.transcend = { quan: [1, 2] }
  // Both calls return the new balance. Virtue goes up by 100 × 1.1 × 1.5 = 165, fragments by 110
  // on top of the 10 in stock, without the factor 1.5.
  assert.deepEqual([xianYu.addDe(save, 100), xianYu.addFrag(save, 100)], [165, 120])
  // Below 10 there is nothing to gain, and a fraction is cut off first, so 10.7 counts as 10.
  assert.deepEqual([9, 10, 10.7, 11, 14].map(xianYu.lianBaoFrag), [0, 3, 3, 5, 14])
})

test('at the highest post virtue is folded into dao-yun, which no bonus on dao-yun raises', () => {
  const bonuses: Part<Save> = { xianDe: 2500, lingGen: { cur: [200, 0, 0, 0, 0] } }
  assert.equal(xianYu.settleDeCap(explorer({}, { ...bonuses, xianZhi: { lv: 12 } })), 0)
  const save = explorer({ daoYunBuff: 3 }, { ...bonuses, xianZhi: { lv: 13 } })
  // At post 13 a gain of 5 virtue turns into 50 dao-yun and the stock stays at 2500. Steles and
  // roots are set high here on purpose: a bonus applied to the conversion would show in the 50.
  assert.deepEqual([xianYu.deGain(save, 5), xianYu.addDe(save, 5), save.daoYun], [50, 2500, 50])
  // Stock above 2300 is converted at the same rate of ten, 200 into 2000. The second call finds no
  // excess, so settling again is harmless.
  assert.deepEqual([xianYu.settleDeCap(save), xianYu.settleDeCap(save), save.xianDe], [2000, 0, 2300])
  assert.deepEqual(
    getDyLedger(save).list.map(({ n, note }) => `${n} ${note}`),
    ['2000 仙职圆满 · 化德为韵', '50 仙职圆满 · 化德为韵'],
  )
})

test('steles and the timing raise a grant, which rounds to nearest and equals its preview', () => {
  // One stele in the first layer is worth 5%: 12 becomes 12.6 and rounds up to 13, 9 becomes 9.45
  // and stays 9.
  const save = explorer({ daoYunBuff: 1 })
  assert.deepEqual(
    [12, 9, 0, -5].map(n => xianYu.grantDaoYun(save, n, '仙府')),
    [13, 9, 0, 0],
  )
  // The negative third argument does not change the result. Two entries in the ledger mean that
  // neither the grants of nothing nor the preview wrote one.
  assert.deepEqual([xianYu.daoYunPreview(save, 12, -2), getDyLedger(save).count], [13, 2])
  const tide: Part<Save> = { xianZhi: { lv: 7 }, tianShi: { date: today(), key: 'lingchao' } }
  assert.equal(xianYu.daoYunPreview(explorer({ layer: 5, daoYunBuff: 3 }, tide), 10, 16), 1088)
})

test('the offer of a node follows from day, place and timing alone', () => {
  for (const nodes of xianYu.NODES_OF) for (const { w } of nodes) assert.equal(sum(Object.values(w)), 100)
  const save = explorer(
    { layer: 3, node: 6 },
    { tianShi: { date: today(), key: 'jieyun' }, xianZhi: { lv: 8 } },
  )
  // Its generator gives 0.31, 0.94 and 0.51, on the weights 35, 25, 2 × 20 and 20.
  assert.deepEqual(
    onDraws([], () => xianYu.choicesOf(save)),
    ['dong', 'bei', 'jie', 'mai'],
  )
})

test('the cards say what a destination would pay', () => {
  // In the third layer the amounts are four times those of the first: 12 dao-yun and 5 virtue for
  // a meeting become 48 and 20.
  const save = explorer({ layer: 3, cleared: true }, { xianZhi: { lv: 4 } })
  assert.deepEqual(
    (['yu', 'dong', 'jie', 'mai', 'bei'] as const).map(out => xianYu.summaryOf(save, out)),
    [
      '道韵 +48 · 仙德 +20（70% 附加斗法）',
      '机缘 · 仙宝碎片 +20 · 高阶材料',
      '道韵 +120 · 道龄 −20（每日 ≤1 次）',
      '道韵 +160 · 仙宝碎片 +20（每日 ≤2 次）',
      '道韵产出 +20%（各渠道 · 可叠 3 次 · 换层留 1 次）',
    ],
  )
})

test('journeys are counted by the day', () => {
  const gateDay = (lv: number) =>
    explorer({}, { xianZhi: { lv }, tianShi: { date: today(), key: 'xianmen' } })
  assert.deepEqual([gateDay(6), gateDay(8), explorer()].map(xianYu.youliMax), [4, 6, 3])
  const save = explorer({ date: today(), used: 3 })
  // A calendar set back one day gives no new journeys; a later day does. The draw of 0.7 is just
  // outside the 70% chance of a duel, so the gift stands alone.
  setDay('20260303')
  assert.equal(xianYu.explore(save, 'yu').msg, '今日游历次数已用尽，明日再来...')
  setDay('20260305')
  assert.equal(
    onDraws([0.7], () => xianYu.explore(waitFor(save, 'yu'), 'yu')).msg,
    '【落霞津·遇仙】\n遇仙赠礼：道韵 +12 · 仙德 +5',
  )
  const { date, used, node } = save.xianYu
  assert.deepEqual([date, used, node], [today(), 1, 2])
})

test('a refused journey changes nothing', () => {
  // The date lies beyond any day that waitFor can reach within its 99 steps, so waiting for a
  // destination cannot reset these counters.
  const spent = { date: '20270101', count: 2 }
  // The default of 19 virtue is one short of the lowest price, 20.
  const fair = (record: Part<XianYu> = {}, xianDe = 19) => explorer({ layer: 2, ...record }, { xianDe })
  const cases: [save: Save, out: xianYu.Destination, pick: string, reason: string, msg: string][] = [
    [explorer({}, { xiuWei: { acLev: 99 } }), 'yu', '', 'locked', '需晋升真仙境方可游历仙域...'],
    [explorer(), 'mai', '', 'choice', '当前节点没有该去向...'],
    [explorer({ jie: spent }), 'jie', '', 'jie', '今日劫余已满（每日 1 次），换一个去向...'],
    [
      explorer({ mai: spent }, { xianZhi: { lv: 8 } }),
      'mai',
      '',
      'mai',
      '今日仙脉已探满（每日 2 次），换一个去向...',
    ],
    [
      fair({ daoYunBuff: 3 }),
      'bei',
      '',
      'bei',
      '本层仙碑已参悟至上限（+30% · 换层保留 1 次），换一个去向...',
    ],
    [fair(), 'shi', '', 'pick', '仙市：择一而市（仙德兑道韵 / 碎片换仙材 / 仙德续仙碑）...'],
    [fair(), 'shi', 'daoyun', 'shi', '仙德不足（需 20），无法兑道韵...'],
    [fair(), 'shi', 'mat', 'shi', '仙宝碎片不足（需 5），无法换仙材...'],
    [fair({}, 39), 'shi', 'bei', 'shi', '仙德不足（需 40），无法续仙碑...'],
    [fair({ daoYunBuff: 3 }, 99), 'shi', 'bei', 'shi', '本层仙碑已参悟至上限，无需再续...'],
    [fair(), 'shi', 'tea', 'shi', '仙市无此物...'],
  ]
  for (const [save, out, pick, reason, msg] of cases) {
    // The previous row may have moved the calendar while waiting, so every row starts from the
    // same day.
    setDay('20260304')
    const before = JSON.stringify(waitFor(save, out))
    assert.deepEqual(
      onDraws([], () => xianYu.travel(save, out, pick)),
      { ok: false, reason, msg },
    )
    assert.equal(JSON.stringify(save), before, msg)
  }
})

test('a duel is won for a seal, or for twice the reward when the seals are complete', () => {
  const strong: Part<Save> = { lingGen: { cur: [100, 0, 0, 0, 0] }, ...ALL_NATURES }
  const save = explorer({ seal: 2 }, strong)
  assert.equal(fought(save, 'yu')[1], '斗法胜：仙德 +8 · 道韵 +10 · 仙印 +1')
  assert.equal(fought(save, 'jie')[1], '镇压残影：仙德 +24 · 道韵 +40（仙印已满，转赠资源）')
  // With three seals the second duel pays double and the count stays at 3. The virtue is 5 + 8 +
  // 24 = 37; the dao-yun is 12 + 10 + 40 plus 30 from the remnant itself, 92.
  assert.deepEqual([save.xianYu.seal, save.xianDe, save.daoYun, save.xianZhi.cond.canying], [3, 37, 92, 1])

  const rootless = explorer()
  assert.deepEqual(fought(rootless, 'yu'), ['遇仙赠礼：道韵 +12 · 仙德 +5', '斗法败于散仙，败退而回...'])
  assert.equal(rootless.xianYu.seal, 0)
})

test('盘古斧 waits for a duel and beats even the mirror image, which raises the whole journey', () => {
  assert.equal(fought(explorer({ layer: 4 }), 'jie')[1], '不敌仙劫残影，败退而回...')
  const save = explorer({ layer: 4 }, PAN_GU)
  // A grotto brings no duel and leaves the artifact in place, so it is still there for the meeting
  // that follows.
  visit(save, 'dong', [0, 0, 0])
  // The factor 1.5 covers gift and duel alike: in the fourth layer 96 and 40 become 144 and 60,
  // and the prize of 64 and 80 becomes 96 and 120.
  assert.deepEqual(fought(save, 'yu'), [
    '（盘古斧·必启斗法且必胜）',
    '遇仙赠礼：道韵 +144 · 仙德 +60',
    '斗法胜：仙德 +96 · 道韵 +120 · 仙印 +1',
    '镜像仙域：映照自身而胜，本次产出 ×1.5',
  ])
  assert.equal(save.tianShenQi.code, '')
})

test('grotto, remnant and vein pay by the layer', () => {
  const save = explorer({ layer: 2, cleared: true }, { xianZhi: { lv: 8 }, usedTime: { daoLin: 5 } })
  const [paid, found] = visit(save, 'dong', [0.5, 0.75, 0.5, 0.3])
  assert.equal(paid, '洞府探幽：机缘 +163.84 · 仙宝碎片 +10')
  assert.match(found, /^得「.+」×1$/)
  assert.deepEqual([countInBag(save, 'C11B1'), getLedger(save).list[0].note], [1, '仙域·洞府'])
  // Just 5 of dao age are left, yet the message names the full 20 and the reward is not cut; the
  // age itself stops at 0.
  assert.deepEqual(visit(save, 'jie', [0.7]), ['劫余拾遗：道龄 −20 → 道韵 +60'])
  assert.deepEqual(visit(save, 'mai'), ['仙脉探秘：道韵 +80 · 仙宝碎片 +10'])
  const { jieLeft, maiLeft } = xianYu.info(save)
  assert.deepEqual([save.usedTime.daoLin, jieLeft, maiLeft], [0, 0, 1])
})

test('the fair trades virtue and fragments', () => {
  const save = explorer({ layer: 2 }, { xianDe: 60, xianBaoFrag: 5 })
  assert.deepEqual(visit(save, 'shi', [], 'bei'), [
    '仙市续仙碑：仙德 −40 → 道韵产出累计 +10%（各道韵产出渠道）',
  ])
  // The stele bought one step earlier already counts, raising 80 by 10% to 88. The two purchases
  // use up the 60 virtue exactly.
  assert.deepEqual(visit(save, 'shi', [], 'daoyun'), ['仙市兑道韵：仙德 −20 → 道韵 +88'])
  assert.match(visit(save, 'shi', [0.49, 0.99], 'mat')[0], /^仙市换仙材：仙宝碎片 −5 → 「.+」×1$/)
  assert.deepEqual([save.xianDe, save.xianBaoFrag, countInBag(save, 'A11D3')], [0, 0, 1])
})

test('the tribulation of the third layer already feels the stele of its journey; a star may follow', () => {
  const save = waitFor(explorer({ layer: 3, node: 2 }, { usedTime: { daoLin: 100 } }), 'bei')
  // The stele comes first and its 20% lifts the 240 of the tribulation to 288. The daily remnant
  // is still unused afterwards.
  assert.deepEqual(onDraws([0.39, 0], () => xianYu.travel(save, 'bei')).msg.split('\n'), [
    '【玄霆渊·仙碑】',
    '参悟仙碑：道韵产出 +20%（各道韵产出渠道 · 累计 +20%）',
    '天劫降临：道龄 −30 → 道韵 +288（天劫不占劫余限次）',
    '感得【天魁】入体',
  ])
  assert.deepEqual([save.usedTime.daoLin, xianYu.jieLeft(save)], [70, 1])
})

test('the gate counts the seals on every lap, and leads on once the realm allows', () => {
  const save = explorer({ seal: 2 })
  // Puts the explorer on the last node and moves on a day, so that the limit on journeys never
  // interferes. The draw of 0.9 avoids a duel and thereby a further seal; the gift line is cut
  // off.
  const atGate = () => {
    save.xianYu.node = 7
    setDay(dayAdd(today(), 1))
    return visit(save, 'yu', [0.9]).slice(1)
  }
  assert.deepEqual([atGate(), save.xianYu.node], [['天门未开（仙印不足 2/3），回到起点重走本层...'], 1])
  assert.deepEqual([xianYu.sealUp(save), xianYu.sealUp(save)], [true, false])
  assert.deepEqual(atGate(), ['天门开启！第 1 层天「青华天」已通（巡天奖励：机缘 +20.48 · 仙德 +5）'])
  assert.equal(xianYu.info(save).canNext, false)
  save.xiuWei.acLev = 110
  save.xianYu.daoYunBuff = 3
  // No seal was added since the last opening, so seals outlast a lap. Entering the next layer
  // clears them together with the lap count, while lapTotal goes on and one of the three steles is
  // kept.
  assert.deepEqual(atGate(), [
    '天门开启！巡游第 2 圈（巡天奖励：机缘 +40.96 · 仙德 +5）',
    '已踏入第 2 层天「紫极天」（需 4 枚仙印通层）',
  ])
  const { layer, node, seal, lap, cleared, clearedLayer, lapTotal, daoYunBuff } = save.xianYu
  assert.deepEqual(
    [layer, node, seal, lap, cleared, clearedLayer, lapTotal, daoYunBuff],
    [2, 1, 0, 0, false, 1, 2, 1],
  )
})

test('the last gate opens only to who beats its guardian', () => {
  const record = { layer: 5, node: 7, seal: 7, clearedLayer: 4 }
  const weak = explorer(record)
  assert.equal(
    fought(weak, 'bei')[1],
    '终局试炼失败：不敌守界道祖，天门未开，回到起点重走本层（仙印保留）...',
  )
  assert.deepEqual(
    [weak.xianYu.node, weak.xianYu.seal, weak.xianYu.cleared, getJiYuan(weak)],
    [1, 7, false, 0],
  )

  const strong = explorer(record, { xianLingGen: { vals: [500, 0] } }) // 80% more dao-yun
  // The grotto writes two lines, payment and find, before the gate speaks, hence index 2 here and
  // 1 for the stele above. The 7200 dao-yun is 4000 raised by 80%.
  assert.equal(
    fought(strong, 'dong')[2],
    '终局试炼通过！战胜守界道祖，第 5 层天「混元天」已通（试炼奖励：机缘 +15728.64 · 道韵 +7200 · 仙德 +640）',
  )
  // There is no sixth layer to enter, so the explorer stays in the fifth and a lap is counted.
  assert.deepEqual([strong.xianYu.layer, strong.xianYu.clearedLayer, strong.xianYu.lap], [5, 5, 1])
})
