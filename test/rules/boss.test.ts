/*
 * Checks the hunts: demons at indexes 0 to 44 for mortals and remnants at 45 to 119 for immortals.
 * hunter builds a save with a prepared hunting record, attack changes that save and returns the
 * message, and state or the bags show what was spent and won. The tests share one clock, which has
 * to stand on the same Wednesday whenever a test begins. Where the outcome hangs on luck, onDraws
 * or withSeed fixes it; the rest match patterns that hold for any draw.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { attack, info, state } from '../../game/core/boss'
import { JY_MAX } from '../../game/core/config'
import { getJiYuan } from '../../game/core/economy'
import { setJson } from '../../game/core/jsonText'
import { boss } from '../../game/core/npc'
import { sum } from '../../game/core/numbers'
import { withSeed } from '../../game/core/random'
import type { Hunt, Save } from '../../game/core/save'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { saveWith } from '../host'

const WEDNESDAY = '20250305'
setDay(WEDNESDAY)

/**
 * Takes a fresh record from state, lets the caller alter it and writes it back as JSON, because
 * attack reads the record from the save.
 */
function hunter(acLev: number, change: (record: Hunt) => void = () => {}): Save {
  const save = saveWith({ xiuWei: { acLev } })
  const record = state(save)
  change(record)
  setJson(save, 'boss', record)
  return save
}

/**
 * A kill may add a second line about a disciple, so tests that compare the reward text cut it off
 * here.
 */
const firstLine = ({ msg }: { msg: string }) => msg.split('\r\n')[0]

test('tries come back with the day, damage goes with the week, kills stay', () => {
  const save = hunter(10, record => {
    record.left = 1
    record.dmg[3] = 50
    record.kills[3] = 2
  })
  const on = (day: string) => {
    setDay(day)
    const { left, dmg, kills, week } = state(save)
    return [left, dmg[3], kills[3], week]
  }
  // The inherited authority doubles the daily tries from three to six.
  save.transcend = { quan: [1], qTier: [1] }
  assert.deepEqual(on(WEDNESDAY), [1, 50, 2, '20250303'])
  // A clock set back to an earlier day neither refills the tries nor clears the damage.
  assert.deepEqual(on('20250301'), [1, 50, 2, '20250303'])
  // Sunday still belongs to the week that began on Monday the 3rd, so the tries return and the
  // damage stays.
  assert.deepEqual(on('20250309'), [6, 50, 2, '20250303'])
  assert.deepEqual(on('20250310'), [6, 0, 2, '20250310'])
  // Later tests rely on this day.
  setDay(WEDNESDAY)
})

test('an older record keeps its demons and loses its remnants; a broken one starts anew', () => {
  const ones = Array(130).fill(1)
  const older = state(
    saveWith({ boss: JSON.stringify({ date: WEDNESDAY, left: 2, kills: ones, dmg: ones }) }),
  )
  // Of 130 entries the first 45, the demons, survive; the rest become 0 and the list takes its
  // present length of 120.
  assert.deepEqual(
    [older.left, older.kills.length, sum(older.kills), sum(older.dmg), older.xianLv],
    [2, 120, 45, 45, 2],
  )
  for (const text of ['{', '[]', `{"date":"${WEDNESDAY}","kills":7}`]) {
    assert.deepEqual(state(saveWith({ boss: text })), state(saveWith()))
  }
})

test('the list holds the own world up to the own realm, at 大圆满 the next one', () => {
  // The highest realm on offer comes first, with 5 demons or 15 remnants to a realm. Level 89 is
  // complete in realm 8, so the demons of realm 9 head the list and are marked as over; at 99 no
  // further realm of demons exists.
  const cases: [acLev: number, count: number, first: number, over: boolean][] = [
    [18, 5, 0, false],
    [89, 45, 40, true],
    [99, 45, 40, false],
    [100, 15, 45, false],
    [109, 30, 60, true],
    [140, 75, 105, false],
  ]
  for (const [acLev, ...expected] of cases) {
    const { bosses } = onDraws([], () => info(hunter(acLev)))
    assert.deepEqual([bosses.length, bosses[0].idx, bosses[0].over], expected)
  }
  const [{ wx, jj, hpStr, pct }] = info(hunter(10, record => record.dmg.fill(3615))).bosses
  assert.deepEqual([wx, jj, hpStr, pct], ['金属性', '炼气期大圆满', '7230', 50])
})

test('a refused attack spends and draws nothing', () => {
  // The first case has no tries left and still hears about the realm, so that check comes first.
  // Index 48 costs two tries, and 120 is one past the last foe.
  const cases: [acLev: number, left: number, idx: number, msg: string][] = [
    [18, 0, 5, '尚未大圆满，只能讨伐自身境界及以下的妖魔...'],
    [100, 2, 60, '尚未大圆满，只能镇压自身境界及以下的劫余...'],
    [18, 0, 0, '今日讨伐次数已用完...'],
    [100, 1, 48, '今日剩余镇压次数不足（此层需 2 次）...'],
    [100, 2, 120, ''],
  ]
  for (const [acLev, left, idx, msg] of cases) {
    const save = hunter(acLev, record => Object.assign(record, { left }))
    const before = save.boss
    const result = onDraws([], () => attack(save, idx))
    assert.deepEqual([result.ok, result.msg, save.boss], [false, msg, before])
  }
})

test('a demon pays for the damage of the week, and falls when that is full', () => {
  // Power 305 against a main root of 60: one blow of 191, and the answer ends the fight.
  const save = hunter(10, record => record.dmg.fill(6900, 0, 1))
  // The draws are the blow, the answer and the phrase. 6900 + 191 = 7091 is 98% of 7230, and 98%
  // of 300 is 294.
  assert.equal(
    onDraws([0.5, 0.5, 0], () => attack(save, 0)).msg,
    '你拼尽全力，仍被妖魔盯上，青锋金螳战力滔天未能击杀...本次伤害191，本周累计7091/7230（98%），获得294机缘',
  )
  // The hunter loses this fight too, but 7091 + 191 passes 7230 and the total of the week makes
  // the kill.
  assert.equal(
    onDraws([0.5, 0.5, 0.8, 0, 0], () => attack(save, 0)).msg,
    '你尽显绝世之姿，击杀青锋金螳！击杀奖励300机缘，额外奖励300机缘，得炼气期丹材(玄)（本周累计伤害已打满）',
  )
  const { left, kills, dmg } = state(save)
  // A kill sets the damage back to 0. The fortune adds up to 294 + 300 + 300 = 894.
  assert.deepEqual([left, kills[0], dmg[0], getJiYuan(save), save.danCaiBag], [1, 1, 0, 894, 'D1A1,1'])
})

test('a hunter whose fortune is nearly full is told what still fits', () => {
  const save = hunter(90)
  // Of the 600 for a kill 400 fit: the first 300 in full and 100 of the second. The next kill
  // finds no room.
  save.jiaoYiJin = JY_MAX - 400
  assert.match(attack(save, 0).msg, /击杀奖励300机缘，额外奖励100机缘/)
  assert.match(attack(save, 44).msg, /获得0机缘$/)
})

test('白虎 adds to the drops and raises them; 炼妖壶 does not double its stone', () => {
  const [mortal, immortal] = [hunter(90), hunter(100)]
  for (const save of [mortal, immortal]) save.lingChong.st = [0, 14, 0, 0]
  // The blow, the quality 天, the kind of material, the phrase.
  assert.match(onDraws([0.5, 0.99, 0, 0], () => attack(mortal, 0)).msg, /丹材\(仙\) ×3$/)
  // The drop of quality 天 is raised one step to 仙 and comes three times.
  assert.equal(mortal.danCaiBag, 'D1A4,3')

  immortal.tianShenQi.code = 'E014'
  // One round; three stones of two draws; the phrase; the golden nature.
  const { msg } = onDraws([0.5, 0.5, ...Array(6).fill(0), 0, 0.99], () => attack(immortal, 45))
  // The first layer gives one stone, doubled to two; the one added by 白虎 comes after the doubling,
  // which makes three and not four.
  assert.match(msg, /道纹玉（玄、玄、玄）×3/)
})

test('a won fight kills at once, leaves 炼妖壶 to the remnants and the roots as they were', () => {
  const save = hunter(100)
  save.tianShenQi.code = 'E014'
  save.lingGen.cur = [5, 40, 0, 0, 0]
  save.jinXing.owned = [...Array(28).keys()]
  // No draws are fixed here, so the pattern leaves the phrase and the quality open.
  assert.match(firstLine(attack(save, 0)), /击杀青锋金螳！.*材\(.\)$/)
  assert.deepEqual([save.tianShenQi.code, save.lingGen.cur], ['E014', [5, 40, 0, 0, 0]])
})

test('a missed remnant pays virtue by the share of the week', () => {
  for (const [share, virtue] of [
    [0, 0],
    [0.5, 3],
  ]) {
    // Damage is set for index 49 alone. The blow of this hunter is too small to move the rounded
    // share.
    const save = hunter(100, record => record.dmg.fill(boss()[49].hp * share, 49, 50))
    const text = firstLine(withSeed(5, () => attack(save, 49)))
    assert.match(
      text,
      new RegExp(`雷劫余烬·五层劫气滔天未能镇压\\.{3}本次伤害.*（${share * 100}%），得仙德\\+${virtue}$`),
    )
    assert.deepEqual([save.xianDe, state(save).left], [virtue, 0])
  }
})

test('tribulation resistance wards off the blows of a remnant', () => {
  // The remnant's blow is 3% more than these hunters can take, who need two blows.
  const [bare, warded] = [hunter(115), hunter(115)]
  // These two holdings provide the resistance. With it the hunter outlives the first answer and
  // lands the second blow, so this fight asks for more draws.
  warded.dongTian.lv.fill(10)
  warded.xingKong.palace.fill(3)
  const blowsOf = (save: Save, draws: number) => onDraws(Array(draws).fill(0.5), () => attack(save, 45))
  assert.match(blowsOf(bare, 5).msg, /未能镇压/)
  assert.match(blowsOf(warded, 8).msg, /镇杀雷劫余烬·一层！得道纹玉（黄）×1、仙宝碎片\+2$/)
})

test('炼妖壶 kills a remnant and doubles its stones and fragments', () => {
  const save = hunter(100)
  save.tianShenQi.code = 'E014'
  // One round; four stones, each with the layer's chance and its own quality; the phrase; the golden nature.
  const draws = [0.5, 0.5, 0.49, 0, 0.5, 0, 0, 0.7, 0.9, 0.7, 0, 0.99]
  // A first draw below 0.5 raises a stone by one step. The pairs 0.49, 0 and 0.5, 0 turn 黄 into 玄
  // and leave it 黄; 0, 0.7 and 0.9, 0.7 turn 玄 into 地 and leave it 玄.
  assert.equal(
    firstLine(onDraws(draws, () => attack(save, 48))),
    '你仙光一照，劫余便烟消云散，镇杀雷劫余烬·四层！得道纹玉（玄、黄、地、玄）×4、仙宝碎片+12（炼妖壶·必胜，奖励翻倍）',
  )
  // The winning kill uses up the E014, unlike the kill of a demon above.
  assert.deepEqual(
    [save.xianBaoFrag, sum(save.daoWen.stones), save.tianShenQi.code, state(save).kills[48]],
    [12, 4, '', 1],
  )
})

test('a kill can bring a disciple, and says so', () => {
  const save = hunter(110, record => Object.assign(record, { left: 200 }))
  let result = attack(save, 0)
  // The loop stops at the first kill that brings a disciple or, failing that, when the tries run
  // out; in that case the check below fails.
  while (result.ok && !result.fired) result = attack(save, 0)
  assert.ok(result.msg.endsWith('\r\n有遗孤在阶下候你 —— 弟子信息见页面顶部'))
})
