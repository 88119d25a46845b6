// 做减求空: karma, dao fruits, and the step into the next life.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save, Transcend } from '../../game/core/save'
import { climbed } from '../climbed'
import { type Game, type Part, startGame } from '../host'

/**
 * The default display of `beyond`. It is so tall that the tests below tap cards far down the page
 * without scrolling to them.
 */
const WHOLE_PAGE = { height: 3600 }

/** The record is put in behind the main screen, whose check would take back karma that was never earned. */
function beyond(record: Partial<Transcend> = {}, more: Part<Save> = {}, display: object = WHOLE_PAGE): Game {
  const game = startGame({ save: { ...climbed(), xiuWei: { acLev: 140 } }, display })
  const { save } = game.runtime
  // The spread comes after the default, so a `tipCycle` in the record wins. Otherwise it equals
  // the cycle, which keeps the essentials from opening over the page: `{ cycle: 3 }` gives 3, `{
  // tipCycle: 0 }` stays 0. The merge is shallow: a key in `more` replaces that whole part of the
  // save. It has to happen before the screen is opened below.
  Object.assign(save, { ...more, transcend: { tipCycle: record.cycle ?? 1, ...record } })
  game.open('transcend')
  return game
}

const recordOf = (game: Game) => game.saved().transcend!

test('the essentials come on the second frame, once in a cycle even when they were not closed', () => {
  const game = beyond({ tipCycle: 0 })
  game.seesNot('超脱之要')
  game.frames()
  game.sees('超脱之要')
  // The panel is left open on purpose. That it stays away after the restart shows that the cycle
  // is noted when the panel appears, not when it is closed.
  const again = game.restart()
  again.open('transcend')
  again.frames(3)
  again.seesNot('超脱之要')
})

test('three duels a day pay their best tier once; a new day shows with the next entry', () => {
  const game = beyond()
  game.seesNot('此世定论')
  game.play('引动超脱之劫', '第 10 档 · 天地因果 +50')
  game.sees('第 1 引', '此世定论 · 三引取最高 —— 第 10 档 50 因果（占标尺 0%）')
  // The second and third duels reach no better tier than the first, so they add 0 and the balance
  // stays at the 50 of tier 10.
  game.play('重新挑战（剩 2）', '天地因果 +0')
  game.play('重新挑战（剩 1）', '天地因果 +0')
  game.play('今日三引已毕', '今日三引已毕，请明日再来...')
  assert.equal(recordOf(game).tp, 50)
  game.wait(24 * 3600_000)
  game.back()
  game.open('transcend')
  game.sees('重新挑战（剩 3）')
})

test('fruits are bought after a question, raised, and given back once', () => {
  // The balance runs 400, then 200 after the first tier of 造化, then 0 after the second. That is
  // why the fruit at 250 is out of reach, and why the refund is 200 + 200 = 400. 天缘加身 costs
  // nothing, but its question is declined here.
  const game = beyond({ tp: 400 })
  game.tap('天缘加身')
  game.sees(
    '兑换 · 天缘加身',
    '1 万仙缘（按凡界单位计）。',
    '不耗因果（现有 400），得第 1 档、跨周目保留。是否兑换？',
  )
  game.tap('再想想')
  assert.deepEqual(recordOf(game).fruits, [])
  game.tap('造化')
  game.play('承继', '已承继「造化」（第 1 档）')
  game.tap('造化 第 1 / 2 档')
  game.sees('升到第 2 档需 200 因果（现有 200），升后跨周目保留。是否升档？')
  game.play('升档', '「造化」升至第 2 档')
  game.sees('已满档', '造化（1 / 4）', '因果不足 · 250')
  // A fruit that is too dear opens no question, so the button to decline is not there either.
  game.tap('因果不足 · 250')
  game.seesNot('再想想')

  game.tap('退换全部道果 · 返还 400 因果')
  game.play('退换', '返还天地因果 400')
  game.sees('本周目已退换过一次')
  assert.deepEqual([recordOf(game).tp, recordOf(game).fruits], [400, []])
})

test('the last fruit earns its achievement at once', () => {
  // Six codes here and four more below leave one fruit to take, the free one. The achievement is
  // checked before the purchase too, so that it cannot have come from the seeded record.
  const groups = ['youJiao', 'daoBody', 'lingTian', 'petBorn', 'xbBorn1', 'tianYuan1']
  const game = beyond({ fruits: [...groups, 'quan1', 'quan2', 'quan3', 'quan4'] })
  assert.ok(!game.saved().achieves.ctFruit)
  game.tap('可兑 · 免费')
  game.tap('兑换')
  assert.ok(game.saved().achieves.ctFruit)
})

test('transcending waits for the picks, asks three times, and leaves a card and a grey page', () => {
  const game = beyond(
    { fruits: ['daoBody', 'petBorn', 'lingTian', 'xbBorn1'] },
    { lingChong: { levels: [7, 0, 0, 0] }, lingGen: { cur: [0, 75, 0, 0, 0], max: [0, 0, 0, 0, 0] } },
  )
  // Half of 75 is 37.5 and is shown as 38, while the pet further down goes from 7 to 3, so its
  // half of 3.5 is rounded down.
  game.sees('继承主灵根 50%：木灵根 75 → 新世 38', '本世尚无已获得的仙宝')
  game.play('未择继承体质', '请先在「道体天成」卡片择一继承体质...')
  game.tap('点击选择体质 ›')
  game.play(/ · 仙$/, '新世满 9 重随身')
  game.play('未择继承灵宠', '请先在「灵宠伴生」卡片择一继承灵宠...')
  game.play('青龙  Lv7 → 3', '已选「青龙」：新世继承 Lv3')
  assert.deepEqual([recordOf(game).bodyId, recordOf(game).petId], [13, 0])

  // Declining at the third question has to leave the cycle at 1. The same path is then walked
  // again and confirmed.
  for (const label of ['正式超脱', '继续', '继续', '取消']) game.tap(label)
  assert.equal(recordOf(game).cycle, 1)
  for (const label of ['正式超脱', '继续', '继续']) game.tap(label)
  game.play('确认超脱', '已做减求空，第 2 周目启程')
  assert.deepEqual([game.saved().xiuWei.acLev, game.saved().lingChong.levels[0]], [0, 3])
  assert.ok(game.saved().achieves.ct1)
  game.seesNot('择一继承', '超脱之要', '按凡界单位计')
  // The new life starts at level 0, so the buttons that worked a moment ago now answer with the
  // realm they ask for.
  game.play('需晋道祖境', '需晋升道祖境，方可正式超脱...')
  game.play('退换全部道果 · 需晋道祖境', '需晋升道祖境，方可退换全部道果...')
  game.tap('第 1 世 · 岚道友')
  game.sees('空、空、空、空', '木灵根 75%', '在门 0 名 / 成仙 1 名', '2026-03-04')
})

test('as many treasures are ticked as the fruit allows, and the last question tells of a place left free', () => {
  const slots = [{ lv: 2, name: '青锋' }, { lv: 3, name: '玄钟' }, {}]
  const game = beyond({ fruits: ['xbBorn1'] }, { xianBao: { slots }, xianZhi: { lv: 9 } } as Part<Save>)
  game.play('第 2 槽 · 玄钟  Lv3', '已选继承「玄钟」')
  game.play('第 1 槽 · 青锋', '最多继承 1 件')
  // The pick holds slot indexes from 0, so 第 2 槽 is stored as 1. The refused second tick has not
  // pushed it out.
  assert.deepEqual(recordOf(game).xbPick, [1])
  for (const label of ['正式超脱', '继续', '继续']) game.tap(label)
  game.seesNot('尚可带走')
  game.tap('取消')
  game.play('第 2 槽', '已取消继承「玄钟」')
  game.sees('已选 0 / 1')
  for (const label of ['正式超脱', '继续', '继续']) game.tap(label)
  game.sees('最后确认', '「仙宝伴生」尚可带走 1 件仙宝，未勾选的将随此世化尽！')
})

test('damaged cards of past lives are shown as far as they go, and stay as they were sealed', () => {
  const cards = [
    null,
    { no: 2, name: '残卷', equip: ['?', 7], lingGen: 5, xianZhi: { lv: 13, quan: [3, 9] } },
  ]
  const game = beyond({ cycle: 3, cards: cards as never })
  game.tap('第 2 世 · 残卷')
  // Each damaged part falls back by itself: unreadable equipment shows as empty, a root that is no
  // record as 0%, and an unknown power as its bare number, here 9 beside the named 九转.
  game.sees('空、空', '金灵根 0%', '13 品（权柄 九转、9）')
  game.tap('关闭')
  game.tap('第 0 世')
  game.sees('归于前尘')
  assert.deepEqual(recordOf(game).cards, cards)
})

test('the overview caps a pool by the cycle, and names only the groups that the player has', () => {
  const overview = (record: Partial<Transcend>, atk: number) => {
    const benming = [{ t: 4, v: atk, q: 9 }]
    const game = beyond(record, { daoWen: { benming } })
    game.tap('战斗加成总览 ›')
    return game
  }
  // The golden natures of 金 bring 15%.
  const full = overview({}, 85)
  // 85 + 15 meets the cap of 100 exactly, which does not yet count as overfull. With 86 the sum is
  // 101, so the wording changes while the total stays at 100.
  full.sees('◆攻击加成池（同池 · 封顶 +100%）', '+85.0%', '+100.0%')
  full.seesNot('已顶满', '◆神炼', '九转 · 装备战力', '◆仙德独立产出')
  overview({}, 86).sees('合计（已顶满，超出不生效）', '+100.0%')
  // 九转 makes 103 of the pattern's 86.
  const later = overview({ cycle: 2, fruits: ['quan3', 'quan4'] }, 86)
  // In the second cycle the cap is 150, so 103 + 15 = 118 is shown uncut.
  later.sees(
    '合计（封顶 +150%）',
    '+118.0%',
    '×1.2',
    '玄功九转 · 第 0 转 / 上限 14',
    '承继道果权柄 2 项',
    '+50.0%',
  )
})

test('a row of the overview grows with its wrapped name', () => {
  const game = beyond({ cycle: 4 }, { shenLian: { body: 42, destiny: 42 } })
  game.tap('战斗加成总览 ›')
  const seen = game.seen()
  const at = seen.indexOf(game.find('玄功九转'))
  // The wrapped name is drawn as two texts in a row. Joined without spaces they must give the
  // whole name, and the next row has to begin below the second of them.
  const [first, rest] = seen.slice(at)
  assert.equal(`${first.text}${rest.text}`.replace(/ /g, ''), '玄功九转·第42转/上限42')
  assert.ok(rest.top > first.top && game.find('神兵百炼').top >= rest.top + rest.size)
})
