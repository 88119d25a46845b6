// 本命法宝, as a player uses it.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { startOn } from '../host'
import { reborn, visit } from './growth'

test('a material stays chosen, also from visit to visit, until it is used up', () => {
  const game = visit('destiny', 20, { qiCaiBag: 'C1A4,2;C2A0,1' })
  game.sees('本命法宝(未祭炼)', '战力 0 / 0', '尚未祭炼', '最高炼气期')
  game.play('祭炼', '请先选择祭炼材料')
  game.tap('选择材料')
  // Before the first refining the treasure accepts 炼气期 at most, so the other material is not
  // listed. Once that is done, the limit rises to 筑基期.
  game.seesNot('筑基期剑材')
  game.tap('炼气期剑材(仙)')
  game.play('祭炼', '增长16重五行属性')
  game.back()
  game.open('destiny')
  game.sees('可随机增加炼气期16重五行属性', '最高筑基期')
  // This burns the second and last piece, and only now does the choice fall back to none.
  game.play('祭炼', '祭炼成功')
  game.sees('祭炼材料(无)')
  assert.equal(game.saved().qiCaiBag, 'C2A0,1')
})

test('a transfer pill is chosen anew for every use', () => {
  const game = visit('destiny', 20, { benMing: '1000,03,13,03,03,03', danYaoBag: 'B1B0,2;B2B0,1' })
  game.sees('本命法宝(炼气期+3)', '战力比例 10.00%', '金 三重', '金 —')
  game.tap('选择转灵丹')
  game.seesNot('转灵丹(筑基)')
  game.tap('转灵丹(炼气)')
  game.play('转灵', '成功提升炼气期本命法宝战力比例')
  // One pill of this kind is still in the bag, yet the choice is gone, unlike that of a material
  // for 祭炼.
  game.sees('转灵丹(无)')
  assert.equal(game.saved().danYaoBag, 'B1B0,1;B2B0,1')
})

test('神兵百炼 also burns pill materials, and raises the total but not the rows', () => {
  const game = visit('destiny', 10, { ...reborn(2), benMing: '10000,9,9,9,9,9', danCaiBag: 'D1A5,1' })
  game.tap('神兵百炼')
  game.tap('选择薪材')
  game.sees('第 1 炼须炼气期及以上')
  game.play('炼气期丹材(神)', '已选薪材')
  game.tap('修炼')
  game.sees('神兵百炼 · 第 1 炼', '该件丹材销毁')
  game.play('修炼', '本命战力+108')
  game.tap('祭炼')
  // The gain of 108 is added to the total, 2160 + 108 = 2268, while the second figure stays at
  // 2160.
  game.sees('战力 2268 / 2268', '战力 2160 / 2160')
})

test('a visit begins where the last one ended, and a material that has gone meanwhile is refused', () => {
  const save = { xiuWei: { acLev: 50 }, benMing: '10000,9999,9999,9999,9999,9999', qiCaiBag: 'C5A0,1' }
  const game = startOn('destiny', { save, display: { width: 320, height: 568 } })
  game.sees('祭炼按境界依次推进')
  game.scroll(9999)
  game.tap('选择材料')
  game.tap('化神期剑材(黄)')
  game.back()
  // The bag is emptied behind the page's back while it is closed. The stale choice is still shown
  // on return, so the refusal has to come from 祭炼 itself, and it must leave the treasure
  // unchanged.
  game.runtime.save.qiCaiBag = ''
  game.open('destiny')
  game.seesNot('神兵百炼')
  game.sees('化神期剑材(黄)')
  game.play('祭炼', '祭炼材料不足，请重新选择...')
  assert.deepEqual([game.saved().qiCaiBag, game.saved().benMing], ['', save.benMing])
})
