// 灵宠培养: feeding, awakening, the favourite, and human forms.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import { type Game, type Part, saveWith, startOn } from '../host'

/**
 * The levels stand in a fixed order of four beasts, 青龙 first and 玄武 last. Whatever is in more
 * replaces fields of the same name.
 */
function withBeasts(acLev: number, levels: number[], more: Part<Save> = {}): Game {
  const save = { xiuWei: { acLev }, lingChong: { levels }, ...more }
  return startOn('pet', { save, display: { height: 1200 } })
}

// Of equal buttons a tap goes to the last one, which is that of 玄武.

test('a beast is bonded with the item that the player picks, and becomes the favourite', () => {
  const game = withBeasts(10, [0, 0, 0, 0], { qiCaiBag: 'C1A0,2;C1B0,1' })
  game.sees('四象聚灵：未凝聚（四宠等级均为 0）')
  game.seesNot('四象化形')
  game.play('青睐', '玄武尚未缔结，无法青睐...')
  game.tap('缔结灵宠')
  // A tap on the sheet's own heading closes it and feeds nothing.
  game.tap('选择喂养物品（玄武）')
  game.seesNot('选择喂养物品')

  game.tap('缔结灵宠')
  // The count picks out C1B0, which comes second in the bag. C1A0 must keep its two, so a rule
  // that simply takes the first item would fail here.
  game.play('器材\u3000持有 1', '缔结成功！')
  game.sees('四象聚灵：1 档（聚灵等级 1 级）', '每日打坐修为 +20%')
  game.tap('青睐')
  game.sees('青睐中')
  const { lingChong, qiCaiBag, petShow } = game.saved()
  // petShow holds the index of the beast, and 3 is 玄武.
  assert.deepEqual([lingChong.levels, qiCaiBag, petShow], [[0, 0, 0, 1], 'C1A0,2', 3])
})

test('grey buttons answer with their reason', () => {
  // The two cases at 45 and 46 lie on either side of a border: at the first the beast's own level
  // is lacking, at the second only the money.
  const cases: [acLev: number, level: number, button: string, reason: string][] = [
    [10, 2, '晋级', '缺少炼气期玄品材料，请先备齐...'],
    [100, 70, '已满级', '玄武已达到最高等级...'],
    [100, 45, '需真仙', '玄武需达真仙境方可化形...'],
    [100, 46, '化形', '仙缘不足（需 500）...'],
  ]
  for (const [acLev, level, button, reason] of cases) {
    const game = withBeasts(acLev, [0, 0, 0, level])
    // The tap must neither store anything nor open a dialog; the reason is all it gives.
    assert.ok(!game.writes(() => game.tap(button)))
    game.sees(reason)
    game.seesNot('取消')
  }
})

test('a beast does not outgrow its owner: the picked item stays in the bag', () => {
  const game = withBeasts(10, [0, 0, 0, 6], { qiCaiBag: 'C2A0,1' })
  game.sees('需主人达到筑基期')
  game.tap('晋级')
  // This tap does write a save, so the absence of a write cannot be the test. What counts is that
  // the item is still in the bag.
  assert.ok(game.writes(() => game.tap('持有 1')))
  game.sees('灵宠修为不能超过主人境界')
  assert.equal(game.saved().qiCaiBag, 'C2A0,1')
})

test('from the second cycle on a power is awakened with one item', () => {
  const first = withBeasts(20, [0, 0, 0, 6], { qiCaiBag: 'C1A4,1' })
  first.tap('需二周目')
  first.seesNot('选择神通薪材')

  // The same beast and bag as above; only the cycle differs.
  const game = withBeasts(20, [0, 0, 0, 6], { qiCaiBag: 'C1A4,1', transcend: { cycle: 2 } })
  game.tap('觉醒')
  game.sees('选择神通薪材（玄武 · 第 1 阶）', '消耗 1 件炼气期仙品材料，选后即觉醒')
  game.play('器材\u3000仙品\u3000持有 1', '玄武 神通 0 → 1 阶，消耗炼气期剑材(仙) ×1')
  assert.deepEqual([game.saved().lingChong.st, game.saved().qiCaiBag], [[0, 0, 0, 1], ''])
  game.tap('觉醒')
  // The second step asks for material of the next realm, not for another of the same.
  game.sees('缺少筑基期仙品材料')
})

test('a beast takes human form and a name, which can change once a day', () => {
  // 500,000 in the save are the 500 仙缘 asked for, so nothing may be left.
  const game = withBeasts(100, [46, 0, 0, 0], { jiaoYiJin: 500_000 })
  game.tap('化形')
  game.sees('消耗 500 仙缘，将青龙化形为人（黄阶 · 真仙境大圆满）')
  game.play('化形', '青龙化形为人')
  assert.equal(getJiYuan(game.saved()), 0)

  game.tap('改名')
  // The dialog starts with the name now in use: the beast's own at first, the chosen one on the
  // next day.
  assert.deepEqual([game.dialog.title, game.dialog.content], ['化形改名', '青龙'])
  game.answer('敖清')
  game.told('已化名「敖清」')
  assert.equal(game.saved().petXing.names[0], '敖清')
  game.tap('已改名')
  game.sees('敖清今日已改名，明日再试...')
  game.wait(24 * 60 * 60 * 1000)
  game.tap(/^改名$/)
  assert.equal(game.dialog.content, '敖清')
})

test('the notice cuts the gathering levels into their tiers', () => {
  const game = withBeasts(10, [0, 0, 0, 0])
  game.tap('概率公示')
  game.sees('灵宠概率公示')
  const { sections, notes } = build('pet', saveWith())!
  const rows = sections[1].rows.map(({ cells }) => cells.map(({ text }) => text).join(' '))
  // The first tier has four levels, as level 0 has none, and the others five, up to the last with
  // level 70 alone. Each adds 20%, so tier 14 gives 280%. Taking everything from index 13 on also
  // proves that there are exactly 15 rows.
  assert.deepEqual(
    [...rows.slice(0, 2), ...rows.slice(13)],
    ['1 档 1~4 级 +20%', '2 档 5~9 级 +40%', '14 档 65~69 级 +280%', '15 档 70 级 +300%'],
  )
  assert.equal(notes.length, 5 + 4 + 5)
})
