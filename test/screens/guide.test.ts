// 大道启示: what the guide says, in either world.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { HEAD_MARK, TABS } from '../../game/core/guide'
import { saveWith, startGame } from '../host'

const mortal = saveWith()
/**
 * A name that no tab bears makes this throw, so a renamed tab fails loudly instead of yielding no
 * lines.
 */
const linesOf = (name: string, save = mortal) => TABS.find(tab => tab.name === name)!.items(save)
const lineOf = (name: string, opening: string, save = mortal) =>
  linesOf(name, save).find(line => line.startsWith(opening))

test('every tab has its lines and groups, and no number is missing from them', () => {
  const sizes = TABS.map(({ items }) => {
    const lines = items(mortal)
    // Catches values that were missing when a line was put together, and numbers left unrounded
    // with four or more decimals.
    assert.doesNotMatch(lines.join('\n'), /undefined|NaN|false|\[object|\.\d{4}/)
    // Lines, then the headings among them: `25/4` is 25 lines of which 4 are headings.
    return `${lines.length}/${lines.filter(line => line.startsWith(HEAD_MARK)).length}`
  })
  assert.deepEqual(sizes, ['5/0', '10/0', '25/4', '55/5', '30/6', '18/4', '25/5', '51/8'])
})

test('gates are told for the realm that is left, and fortune in the unit of the reader', () => {
  assert.equal(
    lineOf('突破条件', '金丹期 →'),
    '金丹期 → 元婴期：道龄 100 年，灵根 30%，王体 3 重，战力 18.3万，耗 1000 机缘。',
  )
  assert.equal(
    lineOf('突破条件', '太乙境 →'),
    '太乙境 → 大罗境：四宠皆 60 级，仙职至「仙帝」，星辰 365 颗，先天大道 49 条，门下有成仙的弟子。',
  )
  // Immortals read fortune in thousands, so 0.1 in this line stands for 100 as stored.
  const immortal = saveWith({ xiuWei: { acLev: 100 } })
  assert.match(lineOf('玩法简述', '元神意境', immortal)!, /每次花 0\.1 机缘/)
})

test('a feature opens on the main screen at the realm that the guide names', () => {
  const game = startGame({ save: {}, display: { height: 2000 } })
  const promises = linesOf('玩法简述')
    .map(line => /^(.+?)：(..期)开启/.exec(line))
    .filter(found => found !== null)
  // Guards against a change of wording that the pattern no longer matches, which would leave the
  // loop below with little or nothing to check.
  assert.ok(promises.length > 15)
  for (const [, entry, realm] of promises) {
    game.tap(entry)
    game.sees(`需要晋升${realm}...`)
    game.wait(3000)
  }
})

test('on the smallest phone a tab is read to its end; another begins at its top, and only the button closes', () => {
  const game = startGame({ save: { xiuWei: { acLev: 100 } }, display: { width: 320, height: 568 } })
  game.open('settings')
  game.scrollTo('查看指引')
  game.tap('查看指引')
  game.sees('每日两件事', '涨道行')
  game.tap('玩法简述')
  game.scrollTo('灵物：')
  // Tapping the open tab again and tapping beside the panel must both leave the place in the text
  // as it is.
  game.tap('玩法简述')
  game.tapAt(3, 300)
  game.sees('灵物：')
  game.tap('超脱')
  game.sees('何为超脱')
  game.tap('我知道了')
  // Opened again, the guide starts from its first tab and not from 超脱, the last one read.
  game.tap('查看指引')
  game.sees('每日两件事')
})
