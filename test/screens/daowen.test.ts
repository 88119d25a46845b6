// 道纹铭刻: inscribing, replacing an entry, and fusing stones.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { entryText } from '../../game/core/daowen'
import { build } from '../../game/core/probnote'
import type { DaoWen } from '../../game/core/save'
import { type Game, type Part, saveWith, startOn } from '../host'
import { middle } from '../host/canvas'

const POWER = { t: 1, v: 2, q: 0 }
const RESISTANCE = { t: 0, v: 4, q: 1 }

/** From level 100 on the natal treasure and the body are ready; at 70 nothing is. */
function withStones(acLev: number, daoWen: Part<DaoWen>, height = 1000): Game {
  // The low height that some tests pass makes the page longer than the screen, so that scrolling
  // matters.
  return startOn('daowen', { save: { xiuWei: { acLev }, daoWen }, display: { height } })
}

test('a stone of the chosen quality is inscribed on the list of the tab', () => {
  // The index in stones is the quality, counted from 黄 at 0, so the one stone here is of 地. The
  // page starts with 黄 chosen and therefore refuses until 地 is tapped.
  const game = withStones(100, { stones: [0, 0, 1] })
  game.tap('铭刻法体')
  game.sees('前置：圣体满级 ✓（上限 9 条）')
  assert.ok(!game.writes(() => game.tap('淬炼法体')))
  game.told('没有「黄」品道纹玉')
  game.tap('地')
  game.tap('淬炼法体')
  const { fati, benming, stones } = game.saved().daoWen
  assert.deepEqual([fati.map(({ q }) => q), benming, stones[2]], [[2], [], 0])
  game.told(`铭刻成功：${entryText(fati[0])}`)
  game.sees(entryText(fati[0]))
})

test('the chosen entry is replaced with the quality chosen last, and is then chosen no more', () => {
  const game = withStones(100, { stones: [0, 0, 0, 0, 0, 2], benming: [POWER, RESISTANCE] })
  game.sees('劫抗合计 +4%', '道纹战力 +2%')
  game.tap('劫抗 +4%')
  // The refusal keeps the entry chosen, so switching to 神 is enough to try again. The replacement
  // keeps its place in the list: the first entry still has quality 0 and the second now has 5.
  game.play('重刻·替换第 2 条', '没有「黄」品道纹玉')
  game.tap('神')
  game.play('重刻·替换第 2 条', '重刻成功：')
  game.seesNot('重刻·替换')
  game.sees('劫抗合计 +0%')
  assert.deepEqual(
    game.saved().daoWen.benming.map(({ q }) => q),
    [0, 5],
  )
})

test('a second tap, another tab and a new visit each drop the chosen entry', () => {
  // Both lists hold the same entry because the second drop leaves the page on 铭刻法体, where the
  // third round must find it too. The new visit then starts on the natal treasure again.
  const game = withStones(100, { benming: [POWER], fati: [POWER] })
  const revisit = () => {
    game.back()
    game.open('daowen')
  }
  for (const drop of [() => game.tap('战力 +2%'), () => game.tap('铭刻法体'), revisit]) {
    game.tap('战力 +2%')
    game.sees('重刻·替换第 1 条')
    drop()
    game.seesNot('重刻·替换')
  }
  game.sees('前置：该境界本命五行齐聚九重 ✓')
})

test('a list that is not ready refuses also to replace, and one without a cap shows no entry', () => {
  // The save holds an entry for 意境, but without a slot there the tab leaves it out.
  const game = withStones(70, { stones: [1], benming: [POWER], yiJing: [RESISTANCE] })
  // Beside the one entry, two slots of the natal treasure stand empty.
  assert.equal(game.texts().filter(text => text === '空').length, 2)
  game.tap('战力 +2%')
  game.play('重刻·替换第 1 条', '铭刻本命前置未达成（需该境界本命五行齐聚九重）')
  game.tap('铭刻意境')
  game.sees('前置：需装配「仙品或神意」意境（等级=超脱）', '前置未达成，暂无可获词条格。')
  game.seesNot('劫抗 +4%')
})

test('stones are fused one step or all the way; a quick second tap only takes the message away', () => {
  const game = withStones(70, { stones: [12, 0, 0, 0, 3] })
  // The position is taken before the first tap, since the message hides the button and the second
  // tap could no longer find it by its label.
  const { x, y } = middle(game.find('黄→玄'))
  game.tapAt(x, y)
  assert.deepEqual(game.texts(), ['‹ 返回', '道纹铭刻', '合成成功：3 块「黄」→ 1 块「玄」'])
  game.tapAt(x, y)
  game.sees('×9')
  // Nine 黄 make three 玄, which join the one made before. Three of those four make one 地, so four
  // fusions leave one 玄 and one 地. The three 仙 stay, as 神品 needs 真仙境.
  game.play('一键合成', '一键合成 4 次 → 得 玄品 ×3 / 地品 ×1')
  for (const [button, reason] of [
    ['玄→地', '需 3 块「玄」品道纹玉方可合成'],
    ['仙→神', '需晋升真仙境方可合成「神品」道纹玉'],
    ['一键合成', '暂无可合成的道纹玉'],
  ]) {
    game.play(button, reason)
  }
  assert.deepEqual(game.saved().daoWen.stones, [0, 1, 1, 0, 3, 0])
})

test('a fusion leaves the page where it is, and an inscription returns to the top', () => {
  // Four stones cover both steps: the fusion takes three and the inscription the last one.
  const game = withStones(100, { stones: [4] }, 568)
  game.scroll(250)
  game.play('黄→玄', '合成成功')
  game.seesNot('劫抗合计')
  game.play('铭刻本命', '铭刻成功')
  game.sees('劫抗合计')
})

test('an entry that lies under the strip of the corner button takes no tap', () => {
  const game = withStones(100, { benming: [POWER] }, 568)
  game.scrollTo(/^战力 \+2%/)
  const { x, y } = middle(game.find('战力 +2%'))
  const strip = middle(game.find('概率公示')).y
  // Scrolling by the difference of the two heights brings the entry exactly to the level of the
  // strip, where the tap then lands on both.
  game.scroll(y - strip)
  game.tapAt(x, strip)
  // The entry is brought back into view before looking, so that a choice made by the tap would
  // show.
  game.scrollTo(/^战力 \+2%/)
  game.seesNot('重刻·替换')
})

test('the notice tells the values of the entries and the sources of the stones', () => {
  const { sections, notes } = build('daowen', saveWith())!
  assert.deepEqual(
    sections.map(({ rows }) => rows[1].cells.map(({ text }) => text).join(' ')),
    ['战力 25%', '攻击 33.33%', '玄 +4% +4% +8 +8%', '攻击 +30%', '玄 23%'],
  )
  assert.match(notes[2], /1~5 层得 1 \/ 1 \/ 1 \/ 2 \/ 3 块、品质 \+1 档概率 0% \/ 25% \/ 25% \/ 50% \/ 50%/)
  assert.match(notes[4], /真仙 1 \/ 金仙 3 \/ 太乙 5 \/ 大罗 7 \/ 道祖 9（.*×2 \/ ×3）$/)
  assert.match(notes[7], /^持仙职「气运」.*可升至神品/)

  // The notice also opens at level 70, where no list is ready.
  const game = withStones(70, {})
  game.tap('概率公示')
  game.sees('道纹铭刻概率公示')
})
