/*
 * Plays duels on the ladder and checks ranks, daily limits, candidates, rewards and messages.
 * Players are built with a realm and a star count, foes from one seeded candidate with a chosen
 * power, so that a duel's result is known beforehand. Each duel goes through challenge, which
 * writes the ladder record and the rewards into the save, and the tests read both back. The
 * calendar day is shared by the tests and has to be put back after a change.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { JY_MAX } from '../../game/core/config'
import { challenge, roll, standing } from '../../game/core/duel'
import { getJiYuan, getLedger } from '../../game/core/economy'
import type { DuelFoe } from '../../game/core/npc'
import { withSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { totalZhanLi } from '../../game/core/xiuwei'
import { dailyMax, defaultPaiWei, duanWei, info, paiWei, savePaiWei, saveState } from '../../game/core/yijing'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

const DAY = '20250305'
setDay(DAY)

/**
 * The settled realm is the one for which the ladder has already charged its stars. By default it
 * equals the player's own, so that reading the record costs nothing.
 */
function player(djj: number, star: number, settled = djj): Save {
  const save = saveWith({ xiuWei: { acLev: 10 * djj } })
  savePaiWei(save, { ...defaultPaiWei(), star, djj: settled })
  return save
}

function foeOf(zhanLi: number, more: Partial<DuelFoe> = {}): DuelFoe {
  // A real candidate from a fixed seed supplies the fields a foe needs. Roots and insights are
  // then emptied so that power alone decides, and more comes last so that a test can override any
  // of it.
  const [drawn] = withSeed(1, () => roll(player(1, 0)))
  return { ...drawn, name: '赵无尘', zhanLi, lingGen: [0, 0, 0, 0, 0], yiJing: [], ...more }
}

const WEAK = 1
/**
 * The two powers lie so far from a player's own that no draw can turn the result.
 */
const MIGHTY = 1e30
/** The first line of a duel's message without the phrase that opens it. */
const told = ({ msg }: { msg: string }) => msg.split('\r\n')[0].replace(/^.*，(?=战胜|不敌)/, '')

test('stars are a rank in either world', () => {
  // Both worlds share the star count and the band, but the immortal names have no steps: 23 opens
  // 黄金Ⅲ, yet stays in 悟道 with one star. A negative count shows as no stars, and past 100 the stars
  // are counted as a number, so 103 gives 3.
  const cases: [star: number, mortal: string, immortal: string, band: number][] = [
    [-2, '青铜Ⅲ', '闻道', 0],
    [3, '青铜Ⅲ ★★★', '闻道 ★★★', 0],
    [4, '青铜Ⅱ ★', '闻道 ★', 0],
    [10, '白银Ⅲ ★', '见道 ★', 1],
    [20, '黄金Ⅳ ★★', '悟道 ★★', 2],
    [23, '黄金Ⅲ ★', '悟道 ★', 2],
    [35, '铂金Ⅳ ★', '明道 ★', 3],
    [60, '钻石Ⅳ ★★★★★', '证道 ★★★★★', 4],
    [76, '星耀Ⅴ ★', '合道 ★', 5],
    [100, '星耀Ⅰ ★★★★★', '合道 ★★★★★', 5],
    [103, '王者3★', '大道3★', 6],
  ]
  for (const [star, ...expected] of cases) {
    assert.deepEqual([duanWei(star).text, duanWei(star, true).text, duanWei(star).daDuan], expected)
  }
})

test('new realms cost stars, once, at the next reading', () => {
  // From realm 3 to 4, 60 stars fall to 34, just below the 35 that opens 铂金; a second realm takes
  // them on to 9, just below 白银. Entering realm 10 starts again at 1. A count already in the
  // lowest band stays, and a fall in realm costs nothing.
  const cases: [from: number, to: number, before: number, after: number][] = [
    [9, 10, 150, 1],
    [7, 8, 150, 101],
    [12, 14, 105, 101],
    [3, 4, 60, 34],
    [3, 5, 60, 9],
    [3, 4, 5, 5],
    [5, 4, 60, 60],
  ]
  for (const [from, to, before, after] of cases) {
    const save = player(to, before, from)
    // The record is read three times in a row, so a charge made at each reading would show in the
    // second value. The settled realm keeps the highest value and does not follow a fall.
    assert.deepEqual(
      [paiWei(save).star, paiWei(save).star, paiWei(save).djj],
      [after, after, Math.max(from, to)],
    )
  }
})

test('a missing, unreadable or older ladder record is made whole', () => {
  const read = (yiJingPaiWei: string) => {
    const save = saveWith({ xiuWei: { acLev: 50 }, yiJingPaiWei })
    // Reading also writes the mended record back into the save, and that text is what gets
    // compared.
    paiWei(save)
    return save.yiJingPaiWei
  }
  const whole = (star: number) =>
    `{"star":${star},"date":"${DAY}","today":0,"w":0,"l":0,"d":0,"last":null,"djj":5}`
  // A star that is no number discards the whole record, the nine wins included. A sound record
  // without djj keeps its 60 stars and takes the present realm as settled, so an older save is not
  // charged for realms gained before.
  assert.deepEqual(['', '{', '{"star":"3","w":9}', '{"star":60}'].map(read), [0, 0, 0, 60].map(whole))
})

test('the duels of a day are limited, whatever the clock is set to', () => {
  const save = player(9, 0)
  const foe = foeOf(MIGHTY)
  for (let i = 0; i < 10; i++) assert.ok(challenge(save, foe).ok)
  // An earlier day must not count as a new one, or turning the clock back would give ten more
  // duels.
  setDay('20250304')
  assert.equal(onDraws([], () => challenge(save, foe)).msg, '今日论剑已达 10 次上限...')
  setDay('20250306')
  // A later day restores the ten duels, while the losses are kept for good.
  assert.deepEqual([standing(save).left, standing(save).losses], [10, 10])
  // The clock outlives this test, so the day is put back for those that follow.
  setDay(DAY)

  const immortal = player(10, 0)
  assert.equal(dailyMax(immortal), 6)
  immortal.xianZhi.lv = 2
  immortal.transcend = { quan: [1], qTier: [1] }
  assert.equal(dailyMax(immortal), 14)
})

test('the top band brings special foes; a replaced candidate has drawn all the same', () => {
  // Three ordinary candidates take 45 draws in realm 8. With 101 stars it is 60, because the third
  // is still drawn in full before a special foe takes its place. Skipping those draws would shift
  // the numbers for whatever is drawn next.
  const cases: [djj: number, star: number, draws: number, flags: string][] = [
    [8, 100, 45, '- - -'],
    [8, 101, 60, '- - over'],
    [9, 101, 45, '- - -'],
    [10, 100, 48, '- - -'],
    [14, 101, 65, '- sub over2'],
  ]
  for (const [djj, star, draws, flags] of cases) {
    const foes = onDraws(Array(draws).fill(0.5), () => roll(player(djj, star)))
    // A foe without one of the three marks is shown as a dash, which also proves the position of
    // the special ones.
    const flagOf = (foe: DuelFoe) => (['over', 'over2', 'sub'] as const).find(flag => foe[flag]) ?? '-'
    assert.equal(foes.map(flagOf).join(' '), flags)
  }
})

test('a mortal duel moves the stars by the count before and pays by the count after', () => {
  // A win at 18 stars brings the single star of that rank, and the 40 fortune is what 19 stars
  // pay. Defeats pay too, and a foe marked over doubles the sum even then.
  const cases: [djj: number, star: number, foe: DuelFoe, after: number, fortune: number, text: string][] = [
    [7, 30, foeOf(WEAK), 33, 160, '战胜 赵无尘！段位+3星，得160机缘'],
    [5, 18, foeOf(WEAK), 19, 40, '战胜 赵无尘！段位+1星，得40机缘'],
    [5, 5, foeOf(MIGHTY), 5, 6, '不敌 赵无尘，段位不掉星，得6机缘'],
    [9, 101, foeOf(MIGHTY), 99, 373, '不敌 赵无尘，段位-2星，得373机缘'],
    [8, 110, foeOf(MIGHTY, { over: true }), 108, 426, '不敌 赵无尘，段位-2星，得426机缘（越境·奖励×2）'],
  ]
  for (const [djj, star, foe, after, fortune, text] of cases) {
    const save = player(djj, star)
    // 轩辕剑 is held but must have no effect among mortals: the mighty foes still win, the artifact
    // stays, and the topic 2 passed below is not mentioned in the message.
    save.tianShenQi.code = 'E012'
    const won = foe.zhanLi === WEAK
    // The blows of one round, then the phrase.
    assert.equal(told(onDraws(won ? [0, 0] : [0, 0, 0], () => challenge(save, foe, 2))), text)
    assert.deepEqual([paiWei(save).star, paiWei(save).w, getJiYuan(save)], [after, Number(won), fortune])
    assert.deepEqual(
      [getLedger(save).list[0].note, save.tianShenQi.code],
      [won ? '论剑斗法' : '论剑斗法·败', 'E012'],
    )
  }
})

test('a duellist whose fortune is nearly full is told what still fits', () => {
  const save = player(7, 30)
  // The same win pays 160 in the test before. Here only 100 fits, and the message has to name the
  // amount received, not the amount due.
  save.jiaoYiJin = JY_MAX - 100
  assert.equal(told(challenge(save, foeOf(WEAK))), '战胜 赵无尘！段位+3星，得100机缘')
})

test('an immortal duel pays by topic and foe; 轩辕剑 wins it and doubles the dao-yun alone', () => {
  // A topic of 9 is out of range and is fought as 力证. The last two cases differ only in the
  // artifact: it turns the defeat into a win and is named as doubling the reward, yet 仙德 stays at
  // the 2 of the other wins.
  const cases: [foe: DuelFoe, duTi: number, artifact: string, text: string][] = [
    [foeOf(WEAK), 9, '', '战胜 赵无尘！道境+3星，得道韵+3、仙德+2（道题·力证）'],
    [
      foeOf(WEAK, { sub: true }),
      1,
      '',
      '战胜 赵无尘！道境+3星，得道韵+10、仙德+2（道题·险证）（强敌·论道，奖励×2）',
    ],
    [
      foeOf(MIGHTY, { over2: true }),
      2,
      '',
      '不敌 赵无尘，道境-2星，得道韵+6（道题·逆证）（超境·论道，奖励×3）',
    ],
    [
      foeOf(MIGHTY, { over2: true }),
      2,
      'E012',
      '战胜 赵无尘！道境+3星，得道韵+40、仙德+2，仙印+1，仙宝碎片+3（道题·逆证）（超境·论道，奖励×3）（轩辕剑·必胜，奖励翻倍）',
    ],
  ]
  for (const [foe, duTi, artifact, text] of cases) {
    const save = player(10, 105)
    save.tianShenQi.code = artifact
    assert.equal(told(withSeed(3, () => challenge(save, foe, duTi))), text)
    // Only wins bring 仙德, and the artifact slot ends empty because the duel uses it up.
    assert.deepEqual(
      [save.xianDe, save.xianBaoFrag, save.xianYu.seal, save.tianShenQi.code],
      [text.includes('仙德') ? 2 : 0, artifact ? 3 : 0, artifact ? 1 : 0, ''],
    )
  }
})

test('a topic changes the foe that is fought, and not the candidate', () => {
  const save = player(10, 0)
  const candidate = foeOf(1000)
  // Topic 1 takes a tenth off the foe's power and topic 2 adds a quarter. The same candidate
  // serves all three duels, so a change written into it would carry over to the next power.
  const powers = [0, 1, 2].map(duTi => {
    const result = challenge(save, candidate, duTi)
    return result.ok && result.foe.zl
  })
  assert.deepEqual([powers, candidate.zhanLi], [['1000', '900', '1250'], 1000])
})

test('险证 makes a fight longer; 逆证 lends the attack that its stronger foe calls for', () => {
  const save = player(10, 0)
  const candidate = foeOf(0.9 * totalZhanLi(save))
  // The foe has 0.9 of the player's power. Topic 1 lowers that to 0.81, yet the win takes three
  // blows instead of one. Topic 2 raises it to 1.125, and one blow is still enough because the
  // player's attack is raised as well.
  for (const [duTi, blows] of [
    [0, 1],
    [1, 3],
    [2, 1],
  ]) {
    // After the blows the phrase and the golden nature.
    const result = onDraws([...Array(blows).fill(0.5), 0, 0.99], () => challenge(save, candidate, duTi))
    assert.ok(result.ok && result.win)
  }
})

test('won slots are told, and the foe is laid open', () => {
  const save = player(3, 0)
  // Only the second slot wins, as the foe's is empty there, and it brings the whole 6%. The first
  // loses to the foe's A1A0, and slots empty on both sides count for nobody.
  saveState(save, { baoDi: [0, 0, 0], slots: ['A0A0', 'A4A0', 'xxxx', 'xxxx', 'xxxx'] })
  const foe = foeOf(WEAK, { lianTi: { tiZhi: [2, 0] }, yiJing: [info('A1A0'), null] })
  const result = challenge(save, foe)
  assert.ok(result.ok)
  assert.ok(result.msg.endsWith('机缘（意境制胜1位，灵根+6%）'))
  assert.deepEqual(result.foe.lianTi, [
    { idx: 0, name: '筑基灵体', active: true },
    { idx: 1, name: '凡体', active: false },
  ])
  assert.deepEqual(result.foe.yiJing, [
    { no: 1, name: '画栋[感悟](金)', lg: '2%', color: '#0070DD' },
    { no: 2, name: '无', lg: '—', color: '#999999' },
  ])
})

test('the points of true intent are told with two decimals', () => {
  const save = player(3, 0)
  saveState(save, { baoDi: [0, 0, 0], slots: ['A0A0', 'xxxx', 'xxxx', 'xxxx', 'xxxx'] })
  // The fire axis is the fourth, so both the root and the true intent sit at index 3. The sum 1 +
  // 0.5556 is told as 1.56.
  save.lingGen.cur = [0, 0, 0, 100, 0]
  save.zhenYi = { wu: [0, 0, 0, 1, 0], san: [0, 0, 0], yin: [0], acts: 1 }
  // One point of the slot, and 100 / 180 of the fire axis.
  assert.ok(challenge(save, foeOf(WEAK)).msg.endsWith('（意境制胜1位，灵根+1.56%）'))
})

test('golden nature and star follow every duel, the great dao only a win', t => {
  // The mock belongs to the test's own context, so node:test takes it away when the test ends.
  t.mock.method(Math, 'random', () => 0) // every chance comes true
  const linesAfter = (power: number) => {
    // A new player for each duel keeps the gains of the defeat from affecting the win. The first
    // line of the message is dropped, and two characters are enough to tell the remaining ones
    // apart.
    const [save, foe] = [player(13, 0), foeOf(power)]
    const { msg } = withSeed(0, () => challenge(save, foe))
    return msg
      .split('\r\n')
      .slice(1)
      .map(line => line.slice(0, 2))
  }
  assert.deepEqual(linesAfter(MIGHTY), ['悟得', '感得'])
  assert.deepEqual(linesAfter(WEAK), ['悟得', '感得', '大道'])
})
