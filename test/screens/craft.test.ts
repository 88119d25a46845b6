// 丹器房, played on the simulated phone.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { countInBag } from '../../game/core/items'
import type { Save } from '../../game/core/save'
import { nameOf } from '../fixtures'
import { type Game, type Part, startOn } from '../host'
import { middle } from '../host/canvas'

function room(save: Part<Save>, tab = '炼丹'): Game {
  // The spread is shallow and comes last: a save that brings its own xiuWei replaces the level 35
  // altogether.
  const game = startOn('craft', { save: { xiuWei: { acLev: 35 }, ...save }, display: { height: 1400 } })
  game.tap(tab)
  return game
}

/** The button, which stands above the tab of the same name. */
function recast(game: Game, told: string): void {
  const { x, y } = middle(game.seen().find(({ text }) => text === '重铸')!)
  game.tapAt(x, y)
  game.told(told)
}

test('when a material is used up the choice moves down, then up, then to nothing', () => {
  const game = room({ danCaiBag: 'D3A0,1;D2A0,2;D1A0,1' })
  game.play('炼制', '请先选择材料...')
  game.play([nameOf('D2A0'), '炼制'], '炼丹获得 ')
  // The first 炼制 leaves one D2A0, so the choice stays. The next uses it up and moves down to D1A0,
  // then up to D3A0, then to nothing. That makes 1 + 2 + 1 = 4 crafts; the refused tap at the
  // start is not counted.
  for (const next of ['D2A0', 'D1A0', 'D3A0']) {
    game.sees(`材料：${nameOf(next)}`, '炼丹获得 ')
    game.play('炼制', '炼丹获得 ')
  }
  game.sees('材料：未选择材料', '没有可用材料，先去寻宝吧...')
  assert.deepEqual([game.saved().danCaiBag, game.saved().stats.craft], ['', 4])
  game.tap('炼丹')
  game.seesNot('炼丹获得')
})

test('a batch takes one material, or all of them', () => {
  const game = room({ qiCaiBag: 'C3A4,3;C2B4,2;C1C4,4000' }, '炼器')
  game.tap(nameOf('C3A4'))
  game.tap('批量炼制')
  game.sees('全部炼制：3 种材料共 4005 件，一次炼完')
  // The plain batch burns the three pieces of the chosen kind and moves on to C2B4. That leaves 2
  // + 4000 = 4002 pieces of two kinds for 全部炼制, and each C1C4 yields one A1C4.
  game.play('确定炼制', '批量炼制 3 件：仙品 3')
  game.sees('批量炼器 ×3：仙3', `材料：${nameOf('C2B4')}`)
  game.play(['批量炼制', '全部炼制'], '全部炼制 2 种 4002 件')
  game.sees('材料：未选择材料')
  assert.equal(countInBag(game.saved(), 'A1C4'), 4000)
})

test('a tab lists its own materials only: a growing plant is none', () => {
  // Every item lies in a bag that one of the tabs reads, but with the wrong kind of code: C3A0
  // among the pill materials, D3A0 among those for 炼器. Bag and code must both fit.
  const game = room({ danCaiBag: 'F3A9,1;C3A0,1', qiCaiBag: 'D3A0,1' })
  game.sees('没有可用材料')
  game.tap('炼器')
  game.sees('没有可用材料')
})

test('a transfer asks for item, pill and result, and a batch moves on to the next item', () => {
  const game = room({ equipBag: 'A3A1,3;A2A0,1', danYaoBag: 'B3B0,3' }, '重铸')
  game.sees('暂无可用丹药')
  recast(game, '请先选择需要重铸的宝物...')
  game.tap(nameOf('A3A1'))
  recast(game, '请先选择丹药...')
  game.tap(nameOf('B3B0'))
  recast(game, '请先选择转灵结果...')
  game.tap(nameOf('A3B1'))
  recast(game, `获得一件${nameOf('A3B1')}！`)
  // A finished transfer drops the chosen result but keeps item and pill, so the batch asks for the
  // result alone.
  game.play('批量转灵', '请先选择转灵结果...')
  game.play([nameOf('A3C1'), '批量转灵', '确定转灵'], `批量转灵 2 件，获得 ${nameOf('A3C1')}`)
  // One transfer and a batch of two use up the three A3A1 and the three pills. The next item is
  // then the A3B1 made above, ahead of A2A0.
  game.sees(`宝物：${nameOf('A3B1')}`, '丹：未选择丹药', `批量转灵 ×2：${nameOf('A3C1')}`)
  assert.deepEqual([countInBag(game.saved(), 'A3C1'), game.saved().danYaoBag], [2, ''])
})

test('a spirit raise is shown and asked about; one that cannot work is refused at once', () => {
  const game = room({ equipBag: 'A3A3,1;A1A1,1', danYaoBag: 'B3B3,1' }, '重铸')
  game.tap(nameOf('A3A3'))
  game.tap(nameOf('B3B3'))
  recast(game, '原宝物已是天品，无法再升灵...')
  game.tap(nameOf('A1A1'))
  // Choosing another item discards the pill, which is why B3B3 has to be tapped a second time.
  game.sees('丹：未选择丹药')
  game.tap(nameOf('B3B3'))
  // A raise has one outcome, shown without being chosen: the pill of rank 3 turns A1A1 into A3A1.
  game.sees('升灵结果', nameOf('A3A1'))
  recast(game, '确认升灵')
  game.play('确定升灵', '重铸成功！')
  game.sees('宝物：未选择宝物', '丹：未选择丹药')
  assert.equal(countInBag(game.saved(), 'A3A1'), 1)
})

test('the notice tells the chances of the furnace', () => {
  const game = room({})
  game.tap('概率公示')
  game.sees('炼制概率公示', '高一阶', '80%', '50%')
  game.scroll(2000)
  game.sees('灵宠「白虎·好运」炼器、「朱雀·好运」炼丹', '持仙职「气运」时')
})
