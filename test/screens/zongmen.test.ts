// 宗门: founding, tasks and output, and the mansion of the immortal world.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import type { Save } from '../../game/core/save'
import { PEN_MSG } from '../../game/core/secCheck'
import { type Game, LONGEST_MESSAGE, type Part, startOn, TODAY } from '../host'

const HOUR = 60 * 60 * 1000

/**
 * The sect is given without a name unless a test sets one, and the screen then offers to found it.
 */
function inSect(acLev: number, zongMen: Part<Save['zongMen']> = {}, height = 844): Game {
  return startOn('zongmen', { save: { xiuWei: { acLev }, zongMen }, display: { height } })
}

test('a sect is founded from 金丹期 on, pays its first day at once and can be renamed', () => {
  const early = inSect(20)
  early.tap('开宗立派')
  early.sees('需要晋升金丹期...')

  const game = inSect(30)
  game.sees('立宗条件：金丹期及以上（当前：金丹期 ✓）')
  game.tap('开宗立派')
  // One character is below the 2~5 allowed, and the refusal must leave the save unwritten.
  assert.ok(!game.writes(() => game.answer('青')))
  game.told('宗门名需 2~5 字')
  game.tap('开宗立派')
  game.answer('青云门')
  game.told('「青云门」已立！')
  game.sees('可领取', '已积存 250 · 上限 2 天')
  game.play('领取宗门产出', '宗门产出 +250 机缘')
  assert.equal(getJiYuan(game.saved()), 250)
  game.play('领取宗门产出', '暂无可领取的宗门产出')

  game.tap('改名 ›')
  assert.equal(game.dialog.content, '青云门')
  game.answer('栖梧宗')
  assert.equal(game.saved().zongMen.name, '栖梧宗')
})

test('a name that is judged after the player has left is still answered', () => {
  const game = inSect(30)
  // The order matters: the refused name leaves the player without a sect, so the second round can
  // still open the dialog.
  for (const [name, answer] of [
    ['青', '宗门名需 2~5 字'],
    ['青云门', '「青云门」已立！'],
  ]) {
    game.tap('开宗立派')
    // The dialog is still open when the screen is left, so the answer arrives while another screen
    // is showing, and that one has to bring the message.
    game.back()
    game.answer(name)
    game.told(answer)
    game.open('zongmen')
  }
  game.sees('青云门', '可领取')
})

test('three refused names close the dialog for the day, also after a restart', () => {
  const game = inSect(30)
  for (let i = 0; i < 3; i++) {
    game.tap('开宗立派')
    game.answer('赌博')
    game.wait(3000)
  }
  const again = game.restart()
  again.open('zongmen')
  again.tap('开宗立派')
  again.sees(PEN_MSG)
  // The count of refusals survives the restart, and the tap brings the message in place of a
  // dialog.
  assert.deepEqual(again.phone.dialogs, [])
})

test('a task that ends while the screen is open is claimed with the grey button; another is abandoned', () => {
  const game = inSect(30, { name: '青云门' })
  game.play('修缮山门', '已派遣弟子办理')
  game.sees('剩余\u300001 : 00 : 00')
  game.play('领取（未完成）', '事务尚未完成')
  game.wait(HOUR)
  // The button still says that the task is unfinished, but the hour is over, and the claim must go
  // by the clock and not by the label.
  game.play('领取（未完成）', '弟子归来，宗门经验 +8')

  game.tap('扬名立威')
  game.wait(3000)
  game.tap('放弃任务')
  game.sees('已终止本次宗门事务', '派遣弟子')
  // The 8 are from the first task; the abandoned one adds nothing.
  assert.deepEqual([game.saved().zongMen.task, game.saved().zongMen.exp], [null, 8])
})

test('entering stores the days away; the page stands still under a message', () => {
  const game = inSect(30, { name: '青云门' }, 568)
  game.back()
  game.wait(24 * HOUR)
  game.open('zongmen')
  // 250 from the founding and 250 for the day away, which also reaches the limit of 2 days.
  assert.equal(game.saved().zongMen.accrue, 500)
  game.tap('修缮山门')
  const { top } = game.find('青云门')
  // The low display makes the page longer than the screen, so without the message this would move
  // it.
  game.scroll(40)
  assert.equal(game.find('青云门').top, top)
})

test('a mansion shows no more days than it pays', () => {
  // 41 days are stored, far over the limit of 11, and both the page and the payment must cut them
  // to 11.
  const game = inSect(100, { name: '青云府', lv: 60, xianInit: true, accrue: 41, lastClaim: TODAY })
  game.sees('积存 11 天 · 上限 11 天')
  game.play('领取仙府产出', '（11 天）')
  game.sees('积存 0 天')
})

test('a mansion shows the day that it pays, and a youth whom a task brings comes into view', () => {
  const game = inSect(100, { name: '青云府', lv: 60, xianInit: true }, 700)
  // The day's figure is read from the page, so the test holds it to the payment without knowing
  // the rule behind it.
  const [, daoYun] = /^道韵 \+(\d+) · 仙德 \+\d+ \/天$/.exec(game.find('/天').text)!
  game.play('领取仙府产出', `仙府产出：道韵 +${daoYun} ·`)

  // A youth comes by chance, so tasks are repeated until one does. The limit of 30 turns endless
  // bad luck into a failure.
  for (let tries = 0; !game.shows('府门献册'); tries++) {
    assert.ok(tries < 30, 'nobody came')
    game.tap('开坛论道')
    game.wait(16 * HOUR)
    // Moves the page away from where he will appear, so that the page itself has to bring him into
    // view after the claim.
    game.scroll(100)
    game.tap(/^领取(（未完成）)?$/)
    game.wait(LONGEST_MESSAGE)
  }
  game.play('收入门下', /已收【.+】为记名弟子/)
  assert.equal(game.saved().zhuTian.list.length, 1)
  game.seesNot('府门献册')
  game.scrollTo('招收候选 +20 人 · 资质升档 +20%')
})
