// The save code is the player's only backup: here it carries a late save from one real page to another.
import assert from 'node:assert/strict'
import { after, test } from 'node:test'
import type { Save } from '../../game/core/save'
import { type BrowserGame, closeBrowser, openGame, skip } from '../browser'
import { lifeSave } from '../life/saves'

after(closeBrowser)

/** Without the shell the page asks through the browser's own prompt. Answers with what the prompt held. */
async function prompted(game: BrowserGame, label: string, reply?: string): Promise<string> {
  const shown = new Promise<string>(done =>
    game.page.once('dialog', dialog => {
      done(dialog.defaultValue())
      dialog.accept(reply)
    }),
  )
  await game.tap(label)
  await game.frame()
  return shown
}

/** The day's counts and random numbers belong to a phone, not to the save that moves. */
const carried = ({ saveKeyDay, seedDay, seedStamp, ...rest }: Save) => rest

test('a late save moves to another phone whole, and is there after a restart', { skip }, async () => {
  const old = await openGame({ save: lifeSave('圆满') })
  await old.tap('设置')
  const code = await prompted(old, '导出存档 3/3')
  await old.find('导出存档 2/3')
  const exported = await old.saved()

  const fresh = await openGame({ save: {} })
  await fresh.tap('设置')
  await prompted(fresh, '导入存档 3/3', code.slice(0, -30))
  await fresh.tap('不是本游戏的存档密钥')
  // A chat app breaks the long line.
  await prompted(fresh, '导入存档 3/3', code.replace(/.{70}/g, '$& '))
  await fresh.tap('确定导入')
  await fresh.find('导入成功')
  assert.deepEqual(carried(await fresh.saved()), carried(exported))

  await fresh.page.reload()
  await fresh.find('道祖境')
  const { xiuWei, transcend } = await fresh.saved()
  assert.deepEqual([xiuWei, transcend], [exported.xiuWei, exported.transcend])
  assert.deepEqual([...old.errors, ...fresh.errors], [])
})
