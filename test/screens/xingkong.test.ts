// 域外星空 and 三界四洲: the roll, the meditation after it, and the shrines.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { build } from '../../game/core/probnote'
import type { Save, XingKong } from '../../game/core/save'
import { encode } from '../../game/core/savecode'
import { nameOf } from '../../game/core/xingKong'
import { DAY, type Game, type Part, saveWith, startOn } from '../host'
import { middle } from '../host/canvas'

/**
 * Opens the screen for a player whose acLev picks the world: 50 gives 域外星空 in these tests and 100
 * gives 三界四洲. Fields of the sky go into `xingKong`, anything else of the save into `more`, which
 * is spread last and so wins over the other two.
 */
function inSky(acLev: number, xingKong: Part<XingKong> = {}, more: Part<Save> = {}): Game {
  return startOn('xingkong', { save: { xiuWei: { acLev }, xingKong, ...more }, display: { height: 1400 } })
}

// The steps build on one another: the roll fills `pending`, the meditation empties it, and the day
// must pass before the second roll.
test('a day on the ring: the roll leaves a bonus, and the meditation spends it', () => {
  const game = inSky(50)
  game.sees('当前位于起点', '蓝星不可建设道场', '打坐加成 50%', '青龙 未建')
  game.sees('尚无待用加成（掷骰后获得）')
  game.tap('掷骰环游（今日剩余 1/1）')
  const { pos, pending } = game.saved().xingKong
  // The roll starts from cell 0, so the cell reached is also the number thrown, which is why `pos`
  // serves for both in the texts below. A throw of 3 leaves 25 + 75 = 100%.
  assert.equal(pending, 25 + 25 * pos)
  game.sees(
    `掷出 ${pos} 点，前进至「${nameOf(pos)}」`,
    `待用加成 ${pending}%（下次打坐结算）`,
    '东方青龙道场 未建设',
  )

  game.tap('打坐 1/1') // no message lies in the way
  game.told(`星空道韵加成 ${pending}%`)
  game.sees('尚无待用加成')
  assert.equal(game.saved().xingKong.pending, 0)
  game.play('打坐 0/1', '今日打坐已达 1 次上限')
  // The refused second roll still has to write the save, and so does entering the screen again
  // below.
  assert.ok(game.writes(() => game.tap('今日已掷骰 · 明日再来')))
  game.told('今日已掷过 1 次骰子')

  game.back()
  assert.ok(game.writes(() => game.open('xingkong')))
  game.sees(`掷出 ${pos} 点`)

  game.wait(24 * 60 * 60 * 1000)
  game.tap('掷骰环游（今日剩余 1/1）')
  // Two throws move 12 cells at most, which is less than a lap, so the position cannot have
  // wrapped round to a smaller number.
  assert.ok(game.saved().xingKong.pos > pos)
})

test('a result stays from visit to visit, until the world or the save is another', () => {
  // Raises the running save straight to 100, which turns the ring into the four continents without
  // going through any screen.
  const ascend = (game: Game) => (game.runtime.save.xiuWei.acLev = 100)
  // The imported save has the same acLev as the one in play, so the world stays as it was, and
  // what takes the old result away can be nothing but the change of save.
  const bringOther = (game: Game) => {
    game.open('settings')
    game.tap('导入存档 ')
    game.answer(encode(saveWith({ xiuWei: { acLev: 50 } })))
    game.play('确定导入', '导入成功')
    game.back()
  }
  for (const change of [ascend, bringOther]) {
    const game = inSky(50)
    game.tap('掷骰环游')
    game.back()
    game.open('xingkong')
    // Leaving and coming back alone must keep the result. Without this check the last one would
    // also pass if every visit wiped it.
    game.sees(/^掷出 \d 点/)
    game.back()
    change(game)
    game.open('xingkong')
    game.seesNot(/^掷出 \d 点/)
  }
})

test('the ring runs clockwise from the top, and the cell of the player is bold', () => {
  const game = inSky(50, { pos: 3 })
  // Names are compared whole, because a single character such as 井 might also turn up inside a
  // longer text.
  const cell = (name: string) => game.seen().find(({ text }) => text === name)!
  // One name from each quarter of the circle, in the order in which a player walks: start, then
  // right, bottom and left.
  const [top, right, bottom, left] = ['蓝星', '箕', '壁', '井'].map(name => middle(cell(name)))
  assert.ok(left.x < top.x && top.x < right.x && top.y < right.y && right.y < bottom.y)
  // 氐 is cell 3, where the player stands, and 亢 is the cell before it.
  assert.deepEqual([cell('亢').bold, cell('氐').bold], [false, true])
})

test('a shrine rises by one level in a lap', () => {
  // Cell 21 is the seventh and last of the western seven, which belong to the third number of
  // `palace`. A negative `usedPoint` adds to the balance, here enough for the price of 5000.
  const game = inSky(50, { pos: 21, palace: [0, 0, 1, 0] }, { usedPoint: -9000 })
  const before = getJiYuan(game.saved())
  // By the rule of the first test cell 21 gives 25 + 25 × 21 only if the count ran on; it starts
  // again in each quarter, so the seventh cell gives 200%. The shrine adds 50% at level 1 and 100%
  // at level 2.
  game.sees('打坐加成 250%')
  game.tap('打造西方白虎道场 5000')
  game.sees(
    '西方白虎道场升至 2 级',
    '白虎 Lv2',
    '西方白虎道场 Lv2/3',
    '打坐加成 300%',
    `机缘：${before - 5000}`,
  )
  // The player has not moved since building, so the lap is the same and the level must stay at 2.
  game.play('本轮已经打造过', '本轮已经打造过...')
  assert.deepEqual(game.saved().xingKong.palace, [0, 0, 2, 0])
})

test('where no shrine can be built, the button says why', () => {
  // Three separate reasons: the start has no shrine, level 3 is the top, and the step from 2 to 3
  // costs more than this player has.
  const cases: [sky: Part<XingKong>, button: string, reason: string][] = [
    [{ pos: 0 }, '蓝星不可建道场', '蓝星为环游起点'],
    [{ pos: 1, palace: [3], built: [true] }, '东方青龙道场 已满级', '东方青龙道场已至三级'],
    [{ pos: 8, palace: [0, 2] }, '打造北方玄武道场 10000', '机缘不足（需 10000）'],
  ]
  for (const [sky, button, reason] of cases) {
    const game = inSky(50, sky)
    game.play(button, reason)
    game.seesNot(reason)
  }
})

test('the four continents lie in a snake, and tell the bonus of the cell apart from the one that waits', () => {
  // The two bonuses are made to differ, 500% for the cell and 1000% waiting, so that neither can
  // be shown in the place of the other.
  const game = inSky(100, { pos: 0, pending: 1000 })
  game.sees('仙缘：', '当前位于 · 渡口', '打坐加成 500%（起点 · 500~800%）', '打坐 1/1（结算 1000% 加成）')
  game.seesNot('打造', '道场等级')
  const rowOf = (place: string) => game.find(place).top
  // The second row runs back the other way, so places far apart on the route stand side by side.
  assert.deepEqual([rowOf('花果山'), rowOf('车迟')], [rowOf('忘川'), rowOf('大唐')])

  // Cell 14 is 2 × 7, the last of the second continent, and so has the top of the range 500~800%.
  inSky(100, { pos: 14 }).sees(
    '当前所在 · 西牛贺洲',
    '打坐加成 800%（洲内第 7 地',
    '尚无待用加成（掷骰后获得）',
  )
})

test('the card of a fight stands until a roll that meets none', () => {
  const game = inSky(100)
  const fought: boolean[] = []
  for (let day = 0; day < 20; day++) {
    game.tap('掷骰游历')
    const [, event] = /【(.+)】/.exec(game.find('· 游历【').text)!
    const fight = ['三界妖魔', '地府', '天界'].includes(event)
    // The whole text 血量 belongs to the card of a fight, so its presence must agree with the event
    // on each day. The event is the message if it does not.
    assert.equal(game.texts().includes('血量'), fight, event)
    if (fight) game.sees(new RegExp(`^${event} · `), /^(战胜|未克敌（伤害 \d+%）)$/)
    fought.push(fight)
    game.wait(24 * 60 * 60 * 1000)
  }
  // Somewhere in the twenty days a fight must be followed by a day without one. Otherwise the loop
  // would not have tried whether an old card goes away.
  assert.match(fought.join(), /true,false/)
})

test('on a small phone a roll brings its result into view, with the card of its fight', () => {
  for (const display of [
    { width: 390, height: 664 },
    { width: 320, height: 568 },
  ]) {
    const game = startOn('xingkong', { save: { xiuWei: { acLev: 100 } }, display })
    for (let day = 0; day < 10; day++) {
      // The button may lie below the edge of such a display. After the tap the test does not
      // scroll again, so the page itself has to bring the result into view.
      game.scrollTo('今日剩余')
      game.tap('今日剩余')
      game.sees('掷出', '· 游历【')
      if (game.shows(/【(三界妖魔|地府|天界)】/)) game.sees(/^(战胜|未克敌（伤害 \d+%）)$/)
      game.back()
      game.wait(DAY)
      game.open('xingkong')
    }
  }
})

test('the scroll to a result never brings the meditation under the rolling finger', () => {
  const game = startOn('xingkong', { save: { xiuWei: { acLev: 100 } }, display: { width: 414, height: 736 } })
  for (let day = 0; day < 10; day++) {
    game.scrollTo('今日剩余')
    // The point is taken before the first tap and used for both. If the page moved 打坐 to that
    // place, the second tap would meditate and leave a `cultDate`.
    const { x, y } = middle(game.find('今日剩余'))
    game.tapAt(x, y)
    game.tapAt(x, y)
    assert.equal(game.saved().realtime.cultDate, undefined)
    game.back()
    game.wait(DAY)
    game.open('xingkong')
  }
})

test('each world has its notice', () => {
  // Takes the last row of each section as one line of text, so a changed table shows up without
  // listing all its rows.
  const rowsOf = (acLev: number) => {
    const { sections, notes } = build('xingkong', saveWith({ xiuWei: { acLev } }))!
    const rows = sections.map(({ rows }) => rows[rows.length - 1].cells.map(({ text }) => text).join(' '))
    return { rows, notes: notes.join('\n') }
  }
  // 99 is the last level of the mortal world and 100 the first of the immortal one.
  const [mortal, immortal] = [99, 100].map(rowsOf)
  assert.deepEqual(mortal.rows, ['1 ~ 6 点 各 16.67%', '同境界丹药 25%', '第 7 宿 200%', 'Lv3 +200% 10000'])
  assert.deepEqual(immortal.rows.slice(1), ['第 7 地 800%', '天界 5% 道纹玉+材料', '<40% 玄×1 地×1 天×1'])
  // A dot does not match a line break, so both sums must stand in one note, while the part about
  // 神品 may come in a later one.
  assert.match(mortal.notes, /机缘 \+5000；.*机缘 \+10000[\s\S]*可升至神品/)
  // Sums are shown in thousands in the immortal world: the 5000 of the mortal notice is 5 here.
  assert.match(immortal.notes, /机缘 \+5；/)

  const game = inSky(100)
  game.tap('概率公示')
  game.sees('三界四洲概率公示')
})
