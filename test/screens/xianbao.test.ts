// 仙宝: obtaining, raising, tempering, recasting and reforging a treasure; its name and its picture.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { BaseKey, Save, XianBaoSlot } from '../../game/core/save'
import { type Game, type Part, startOn } from '../host'

/**
 * A treasure of level 1 has no foundation and each further level has one, hence the level is
 * always one more than the list. `more` comes last and can override any field.
 */
const treasure = (base: BaseKey[], more: Partial<XianBaoSlot> = {}): XianBaoSlot => ({
  lv: base.length + 1,
  name: '',
  base,
  renameDay: '',
  ...more,
})

/** All that 真仙境 allows. */
const FOUR: BaseKey[] = ['atk', 'atk', 'atk', 'atk']

/** At 真仙境, with a post that opens two slots. */
function holding(slots: XianBaoSlot[], xianBaoFrag: number, more: Part<Save> = {}): Game {
  // `more` replaces whole top-level entries: a test that passes its own `xianBao` loses the
  // `slots` and `rb` given here.
  const save = { xiuWei: { acLev: 100 }, xianZhi: { lv: 6 }, xianBao: { slots, rb: 0 }, xianBaoFrag, ...more }
  return startOn('xianbao', { save, display: { height: 1500 } })
}

/**
 * Reads the save as it was stored, not what the screen shows.
 */
const first = (game: Game) => game.saved().xianBao.slots[0]

/**
 * A refusal has three marks: nothing is written, no question opens, and the reason is told.
 */
function refuses(game: Game, label: string, reason: string): void {
  const wrote = game.writes(() => game.tap(label))
  assert.ok(!wrote, `${label} wrote the save`)
  game.seesNot('取消')
  game.told(reason)
}

test('a treasure is obtained for nothing, and raised with the chosen foundation while fragments last', () => {
  const game = holding([], 10)
  game.sees('未获得', '（尚无道基）')
  // The first level costs nothing: the 10 fragments are still there in the next line.
  game.play('获得仙宝', '太乙玄戈 已获得（1 阶）')
  game.sees('★☆☆☆☆  1 阶', '升阶消耗：碎片 8（现有 10）')
  game.seesNot('已获得', '重铸已选道基')

  game.tap('总战力 +1.5%')
  game.tap('升阶')
  game.sees('升阶至 2 阶（神威）', '2 阶：神威', '战力 +1.5%')
  // Raising took 8 of the 10 fragments and stored the chosen foundation.
  assert.deepEqual([first(game).base, game.saved().xianBaoFrag], [['zl'], 2])
  refuses(game, '碎片不足', '仙宝碎片不足，先于仙域「洞府」采集碎片...')

  // The last message stays when the tab changes and goes when the screen is entered again.
  game.tap('槽②')
  game.sees('获得仙宝', '升阶至 2 阶（神威）')
  game.back()
  game.open('xianbao')
  game.seesNot('升阶至')
})

test('the screen opens on the slot that was tapped, and a locked one says what opens it', () => {
  const game = holding([treasure([])], 0)
  game.back()
  // Slots are counted from 0, so 2 opens the tab 槽③, which this post does not unlock yet.
  game.open('xianbao', { slot: 2 })
  game.sees('槽③·未开启', '☆☆☆☆☆  0 阶', '该仙宝槽需仙职 9 级解锁')
  game.seesNot('更换图标 ›')
  refuses(game, '改名 ›', '该仙宝尚未获得...')
  game.back()
  // There is no slot 3, and the screen shows the first treasure instead.
  game.open('xianbao', { slot: 3 })
  game.sees('太乙玄戈')
})

test("at the realm's cap a treasure is tempered, after a question", () => {
  // Four foundations make level 5, the cap of this realm, so the button offers tempering in place
  // of raising.
  const game = holding([treasure(FOUR, { refine: 3 })], 200)
  game.sees('仙宝已至本境界上限（5 阶）', '一品共鸣 · 4条', '攻 +15.4%')
  game.tap('淬炼 4/4')
  game.sees('淬炼「太清道印」至 4 层？消耗仙宝碎片 169（现有 200）')
  // Backing out of the question must not write anything.
  assert.ok(!game.writes(() => game.tap('取消')))
  game.tap('淬炼 4/4')
  game.tap('确定')
  game.sees('淬炼至 4 层', '下一层碎片 —', '攻 +17.3%')
  // 200 − 169 = 31 fragments are left.
  assert.deepEqual([first(game).refine, game.saved().xianBaoFrag], [4, 31])
  refuses(game, '淬炼已满', '淬炼不可用')
})

test('a treasure of an earlier life shows its true level above the cap, and the caps of this life', () => {
  // Eight foundations make level 9, although this realm allows 5. The stars stop at five, while
  // the number shows the true level. The totals are those of three slots: 3 × 90% and 3 × 45%.
  const game = holding([treasure([...FOUR, ...FOUR])], 0, { transcend: { cycle: 2 } })
  game.sees(
    '★★★★★  9 阶',
    '仙宝已至本境界上限（5 阶）',
    /90%、3 ?槽最高合计 ?270%/,
    /45%、3 ?槽最高合计 ?135%/,
  )
  refuses(game, '碎片不足', '淬炼不可用')
})

test('a recast needs a row, another foundation and its fragments', () => {
  const game = holding([treasure(['atk', 'hp'])], 15)
  // No row is chosen yet, and that reason comes before any question of cost.
  refuses(game, '重铸（不可用）', '请先点选要重铸的阶...')
  game.tap('2 阶：攻伐')
  // The row already has this foundation; the refusal saves the player from paying for nothing.
  refuses(game, '重铸', '道基未改变...')
  game.tap('仙德产出 +3%')
  game.tap('重铸')
  game.sees('将「2 阶 · 攻伐」重铸为「仙德」？')
  game.tap('确定')
  game.sees('已重铸为「仙德」（今日剩余 8 次）')
  // Level 1 has no foundation, so the row of level 2 is the first entry of the list. The other
  // entry is untouched.
  assert.deepEqual(first(game).base, ['de', 'hp'])
  // Eight recasts are left today, so it is the fragments that are lacking now.
  refuses(game, '重铸（不可用）', '今日重铸次数已用尽或碎片不足...')
  // Tapping a tab drops the chosen row, even the tab already open, and the reason is the missing
  // row again.
  game.tap('槽①')
  refuses(game, '重铸（不可用）', '请先点选要重铸的阶...')
})

test('one reforging a day serves all treasures, and leaves no row chosen', () => {
  const game = holding([treasure(['atk', 'hp']), treasure(['zl'])], 0)
  // This row will no longer exist after the reforging, which returns the treasure to level 1.
  game.tap('3 阶：御守')
  game.tap('回炉重造')
  game.sees('将「混元天罡」（3 阶）退回 1 阶？返还仙宝碎片 24')
  game.play('确认回炉', '回炉重造：退回 1 阶')
  game.sees('回炉重造：退回 1 阶')
  // The fragments start at 0, so the 24 are exactly the refund announced in the question.
  assert.deepEqual([first(game).lv, game.saved().xianBaoFrag], [1, 24])
  game.tap('升阶')
  // A new row has appeared by raising, but the earlier choice must not carry over to it.
  refuses(game, '重铸（不可用）', '请先点选要重铸的阶...')

  game.tap('槽②')
  // The limit belongs to the day and not to the treasure: the second one was never reforged.
  refuses(game, '今日已回炉', '今日已回炉重造，请明日再试...')
  // The screen stays open over midnight and has to offer the button again by itself.
  game.wait(24 * 60 * 60 * 1000)
  game.tap('回炉重造')
  game.sees('确认回炉')
})

test('the icon picker closes on a choice and on a tap beside it, not on a tap within', () => {
  const game = holding([treasure([], { icon: 3 })], 0)
  game.tap('更换图标 ›')
  // The title lies within the picker, so this tap must leave it open.
  game.tap('仙宝图标')
  game.sees('仙宝图标')
  // A point far outside closes the picker and keeps the icon as it was.
  assert.ok(!game.writes(() => game.tapAt(5, 5)))
  game.seesNot('仙宝图标')

  game.tap('更换图标 ›')
  const { left, top, size } = game.find('随阶')
  // Aims 95 pixels to the right of the 随阶 label, at the middle of its height, which hits the next
  // choice, icon 1.
  game.tapAt(left + 95, top + size / 2)
  game.told('图标已设为第 1 式')
  game.tap('更换图标 ›')
  game.play('随阶', '图标已设为「随阶位」')
  game.seesNot('仙宝图标')
  // -1 stands for an icon that follows the level; the numbered ones are fixed.
  assert.equal(first(game).icon, -1)
})

test('on a small phone the totals and the note of the picker are read to their end', () => {
  const save = { xiuWei: { acLev: 100 }, xianZhi: { lv: 1 }, xianBao: { slots: [treasure(['fr'])], rb: 0 } }
  const game = startOn('xianbao', { save, display: { width: 320, height: 568 } })
  // The last total has to be placed below the first one instead of running off the narrow screen.
  assert.ok(game.find('碎片 +3%').top > game.find('攻 +0.0%').top)
  game.tap('更换图标 ›')
  game.sees('选定后固定（免费、不限次）')
  // The note wraps here, so its last line is found by how it ends.
  assert.ok(game.find(/次）$/).top > game.find('「随阶」=').top)
})

test('the page moves under the icon picker, but not under a question', () => {
  const save = { xiuWei: { acLev: 100 }, xianZhi: { lv: 1 }, xianBao: { slots: [treasure(FOUR)], rb: 0 } }
  const game = startOn('xianbao', { save: { ...save, xianBaoFrag: 99 } })
  // Tells whether a drag of 20 pixels moved the given text, by comparing its top before and after.
  const dragMoves = (text: string) => {
    const { top } = game.find(text)
    game.scroll(20)
    return game.find(text).top !== top
  }
  game.tap('更换图标 ›')
  // The same drag moves the page behind, while the picker itself keeps its place.
  assert.deepEqual([dragMoves('仙宝共鸣'), dragMoves('仙宝图标')], [true, false])
  game.tap('关闭')
  game.tap('淬炼 1/4')
  // Tempering has opened its question by now, and the page must stay still behind it.
  assert.ok(!dragMoves('仙宝共鸣'))
})

test('the treasure on the open tab is renamed, once a day', () => {
  const game = holding([treasure([]), treasure(['hp'])], 0)
  game.tap('槽②')
  game.tap('改名 ›')
  // The treasure has no name of its own yet, so the dialog starts with the one the screen shows
  // for it.
  assert.equal(game.dialog.content, '紫微星璇')
  game.answer('照夜灯')
  game.told('仙宝已更名为「照夜灯」')
  game.sees('照夜灯')
  game.tap('改名 ›')
  game.answer('长明灯')
  // The dialog still opens a second time; the daily limit is applied to the answer.
  game.told('今日已改名，请明日再试...')
  // The second name was not stored, and the treasure on the other tab kept its empty one.
  assert.deepEqual([first(game).name, game.saved().xianBao.slots[1].name], ['', '照夜灯'])
})

test('the refund for the old prices is paid once, and told once a run', () => {
  // This save has no `rb`, unlike the one `holding` builds, and that is what brings the refund.
  const game = holding([], 0, { xianBao: { slots: [treasure(FOUR, { refine: 1 })] } })
  game.told('仙宝碎片返还 +50（旧档培养差额，一次性）')
  game.back()
  game.open('xianbao')
  game.seesNot('仙宝碎片返还')
  // A new run tells it again, but the balance of 50 at the end shows that it was not paid twice.
  const again = game.restart()
  again.open('xianbao')
  again.sees('仙宝碎片返还 +50')
  assert.equal(again.saved().xianBaoFrag, 50)
})
