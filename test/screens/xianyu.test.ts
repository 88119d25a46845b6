// 仙域探索: journeys, the fair, the heavenly timing, and the notice.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { range } from '../../game/core/numbers'
import { build } from '../../game/core/probnote'
import type { Save } from '../../game/core/save'
import type * as XianYu from '../../game/core/xianYu'
import { type Game, type Part, saveWith, startOn, TODAY } from '../host'

const NEXT_DAY = 24 * 60 * 60 * 1000

/**
 * The heavenly timing is fixed for today, so results do not depend on the date. A `part` replaces
 * whole top-level entries of this save.
 */
function exploring(part: Part<Save> = {}, height = 1200): Game {
  const save: Part<Save> = {
    xiuWei: { acLev: 110 },
    jinXing: { owned: range(28) },
    tianShi: { date: TODAY, key: 'xingyi' },
    ...part,
  }
  return startOn('xianyu', { save, display: { height } })
}

/** Puts the player on the first node that offers the destination today. */
function offered(out: XianYu.Destination, part: Part<Save>): Game {
  const game = exploring(part)
  const { save } = game.runtime
  // The rules come from the game's own run, so they work on the very state that the screen uses;
  // the import above supplies types only.
  const rules = game.run.module<typeof XianYu>('core/xianYu')
  const record = rules.state(save)
  // Moves the live record on, node by node, and stops at 7 even if no node offers the destination.
  // The caller's first tap then fails for want of a card.
  while (record.node < 7 && !rules.choicesOf(save).includes(out)) record.node++
  game.back()
  // Leaving and entering again makes the screen show the node that was just set.
  game.open('xianyu')
  return game
}

test('a journey pays, moves on, and leaves its account until the next visit', () => {
  const game = exploring({ xianZhi: { lv: 8 } })
  game.sees(
    '第 1 层天 · 青华天（7 节点）',
    '四选一 · 当前「落霞津」（今日剩余游历 4/4）',
    '今日天时 · 星移日：星空步数 +2',
  )
  game.tap('仙脉', 2, 250) // the second tap sets out on no journey that nobody has read
  game.sees('【落霞津·仙脉】', '仙脉探秘：道韵 +40 · 仙宝碎片 +5', '当前「云梦泽」（今日剩余游历 3/4）')
  // One journey moves the player from node 1 to node 2.
  assert.deepEqual([game.saved().daoYun, game.saved().xianYu.node], [40, 2])

  game.tap('仙脉')
  // This is the second visit of the day and the limit is 2. The refusal costs no journey and
  // leaves the last account on the page.
  assert.ok(!game.writes(() => game.tap('（今日仙脉已满）')))
  game.told('今日仙脉已探满（每日 2 次），换一个去向...')
  game.sees('【云梦泽·仙脉】')
  game.back()
  // Entering the screen clears the account, and this goes to the save, hence the write.
  assert.ok(game.writes(() => game.open('xianyu')))
  game.seesNot('【云梦泽·仙脉】')
})

test('with no journey left a card says so, unless its own limit is reached', () => {
  // All four journeys are used and the limit of this layer is reached as well. The card's own
  // limit is the reason given; a card without one speaks of the journeys.
  const game = offered('bei', { xianZhi: { lv: 8 }, xianYu: { date: TODAY, used: 4, daoYunBuff: 3 } })
  game.play('（本层仙碑已满）', '本层仙碑已参悟至上限（换层保留 1 次），换一个去向...')
  game.play('仙脉', '今日游历次数已用尽，明日再来...')
  game.wait(NEXT_DAY)
  // The timing in the save was that of the day before, so none is shown for the new day.
  game.sees('今日剩余游历 4/4', '今日天时 · 未显')
})

test('the fair asks what to buy, and uses a journey only for a purchase', () => {
  const game = offered('shi', { xianDe: 25, xianYu: { layer: 2, clearedLayer: 1 } })
  // Opening the fair and closing it again must not count as a journey.
  const wrote = game.writes(() => {
    game.tap('择一而市：仙德 / 碎片')
    game.sees('仙市 · 择一而市', '仙德 25 · 仙宝碎片 0 · 仙碑 0/3', '仙德 −20 → 道韵 +80')
    game.tap('暂不选择')
  })
  assert.ok(!wrote)
  game.tap('择一而市：仙德 / 碎片')
  // A choice that cannot be paid is refused and the count stays at 3/3.
  game.play('换·仙材', '仙宝碎片不足（需 5），无法换仙材...')
  game.sees('今日剩余游历 3/3')
  game.tap('择一而市：仙德 / 碎片')
  game.tap('兑·道韵')
  game.sees('仙市兑道韵：仙德 −20 → 道韵 +80', '今日剩余游历 2/3')
  // 25 − 20 = 5 is left, and this purchase is the one journey used.
  assert.deepEqual([game.saved().xianDe, game.saved().daoYun], [5, 80])
})

test('tomorrow’s timing is chosen once a day, from the fifth post on', () => {
  // Level 4 is the last that may not choose, level 5 the first that may.
  const low = exploring({ xianZhi: { lv: 4 } })
  low.play('需五品仙', '需仙职 5 级（五品仙）方可自选天时...')

  const game = exploring({ xianZhi: { lv: 5 } })
  game.tap('自选天时')
  game.play('劫云日', '已定明日天时「劫云日」')
  game.play('明日已定', '今日已自选天时（明日「劫云日」），请明日再试...')
  // The choice shows only on the next day, after a restart, when it has become the timing in
  // force.
  assert.equal(game.restart({ days: 1 }).saved().tianShi.key, 'jieyun')
})

test('the fair closes at midnight, and has cost nothing', () => {
  // Two journeys are already used, so the full 3/3 below proves that the new day was counted.
  const game = offered('shi', { xianDe: 25, xianYu: { layer: 2, clearedLayer: 1, date: TODAY, used: 2 } })
  game.tap('择一而市：仙德 / 碎片')
  game.wait(NEXT_DAY)
  // The open choice belongs to the old day and must not be buyable any more.
  game.seesNot('兑·道韵')
  game.sees('今日剩余游历 3/3', '今日天时 · 未显')
  assert.equal(game.saved().xianDe, 25)
})

test('a cleared layer tells whether the way leads on', () => {
  // The layer is cleared in both games; only the realm differs, and it decides whether the next
  // layer is open.
  const xianYu = { cleared: true, clearedLayer: 1, lap: 2, seal: 3 }
  exploring({ xianYu }).sees('巡游第 2 圈 · 已可进下一层', '（当前可进第 2 层）。')
  const early = exploring({ xianYu, xiuWei: { acLev: 100 } })
  early.sees('巡游第 2 圈')
  early.seesNot('已可进下一层', '当前可进')
})

test('on a small phone the account comes into view, and the rules can be read to their end', () => {
  const game = exploring({ xianZhi: { lv: 8 } }, 680)
  game.tap('仙脉')
  game.sees('仙脉探秘：道韵 +40')
  // Far more than the page is high, so it stops at its end.
  game.scroll(3000)
  // The closing words may wrap within 回访, so the pattern takes either form of the last line. That
  // line has to lie above the button and not behind it.
  assert.ok(game.find(/回访。$|^访。$/).top < game.find('概率公示').top)
  game.tap('概率公示')
  game.sees('仙域探索概率公示')
})

test('the notice gives the fair a column in its layer only, and ends with Providence', () => {
  const { sections, notes } = build('xianyu', saveWith())!
  // Joins one table row into a text, so that a whole row can be compared at once.
  const line = (section: number, row: number) =>
    sections[section].rows[row].cells.map(cell => cell.text).join(' ')
  // Only the second table has a sixth column. Its row 云锦市 shows the name and five shares, 20 + 15
  // + 10 + 15 + 40 = 100.
  assert.deepEqual(
    sections.map(({ head }) => head.length),
    [5, 6, 5, 5, 5, 4, 2, 3, 3, 3],
  )
  assert.deepEqual(
    [line(1, 1), line(5, 3), line(6, 3), line(8, 4)],
    [
      '云锦市 20% 15% 10% 15% 40%',
      '仙碑 道韵+5% 可叠 3 次 —',
      '4·大赤天 镜像 ×1.25',
      '5·混元天 7 枚 第 14 境',
    ],
  )
  assert.match(notes[3], /层 5 ×16/)
  assert.match(notes[14], /^持仙职「气运」.*神品/)
})
