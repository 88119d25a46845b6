// The save code is the player's only backup: here it carries a late save from one real page to another.
import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { after, test } from 'node:test'
import type { Save } from '../../game/core/save'
import { decode } from '../../game/core/savecode'
import { type BrowserGame, closeBrowser, type OpenOptions, openGame, skip } from '../browser'
import { lifeSave } from '../life/saves'

// Registered for the whole file, so the browser stays open from test to test and is closed only
// after the last one.
after(closeBrowser)

/**
 * The options are spread last and not merged: a caller who passes a save or a display replaces
 * that default as a whole.
 */
async function settings(options: OpenOptions = {}): Promise<BrowserGame> {
  const game = await openGame({ save: {}, display: { ratio: 1 }, ...options })
  await game.tap('设置')
  return game
}

/** The browser's clipboard and its prompt answer in their own time. */
async function told(game: BrowserGame, words: string): Promise<void> {
  // Looks before it waits, so words already on the page cost no frame. After 100 frames the loop
  // ends without complaint, and the find below turns missing words into a failure.
  for (let i = 0; i < 100 && !(await game.seen()).some(({ text }) => text.includes(words)); i++)
    await game.frame()
  await game.find(words)
}

/** What the player gets who pastes into another page. */
async function pasted({ page }: BrowserGame): Promise<string> {
  // A second page of the same context pastes with the real key stroke, which needs no permission
  // to read the clipboard. The player's page is left as it was, and the clipboard keeps the code
  // for later steps.
  const notes = await page.context().newPage()
  await notes.setContent('<textarea></textarea>')
  await notes.press('textarea', 'ControlOrMeta+V')
  const words = await notes.inputValue('textarea')
  await notes.close()
  return words
}

/** Answers the browser's own prompt. That cuts a text which it is to show, but none that is pasted into it. */
async function enter(game: BrowserGame, code: string, answer: string): Promise<void> {
  // The answer has to be in place before the tap, because the prompt opens during it and blocks
  // the page. It serves one dialog only, so a later prompt never gets this code.
  game.page.once('dialog', dialog => dialog.accept(code))
  // The label expects all three imports to be left. A second call on the same page therefore also
  // shows that a refused code used none up.
  await game.tap('导入存档 3/3')
  await told(game, answer)
}

/** Runs ahead of the game. */
function refuseCopyCommand(): void {
  // False is how the command reports a refusal, so the page has to act on the result: nothing is
  // thrown.
  document.execCommand = () => false
}

function refuseClipboard(): void {
  document.execCommand = () => false
  // The clipboard object exists only on a securely served page. Elsewhere this assignment would
  // throw, so whoever uses the function must also pass secure.
  navigator.clipboard.writeText = () => Promise.reject(new Error('not allowed'))
}

/** The day's counts and random numbers belong to a phone, not to the save that moves. */
const carried = ({ saveKeyDay, seedDay, seedStamp, ...rest }: Save) => rest

test('a late save moves to another phone whole, and is there after a restart', { skip }, async () => {
  const old = await settings({ save: lifeSave('圆满') })
  await old.tap('导出存档 3/3')
  await told(old, '存档密钥已复制')
  await old.find('导出存档 2/3')
  const code = await pasted(old)
  // Guards the test itself: with a short code, the cuts and line breaks below would prove little
  // about a late save.
  assert.ok(code.length > 20_000)
  const exported = await old.saved()

  const fresh = await settings()
  // The last 30 characters are missing, as after an incomplete copy. The message that follows is
  // tapped away, so that it does not stand in the way of the next attempt.
  await enter(fresh, code.slice(0, -30), '不是本游戏的存档密钥')
  await fresh.tap('不是本游戏的存档密钥')
  // A chat app breaks the long line.
  await enter(fresh, code.replace(/.{70}/g, '$& '), '确认导入存档')
  await fresh.tap('确定导入')
  await fresh.find('导入成功')
  assert.deepEqual(carried(await fresh.saved()), carried(exported))

  // Only what the import wrote to the browser's storage survives this, so a save replaced merely
  // in memory would fail here.
  await fresh.page.reload()
  await fresh.find('道祖境')
  const { xiuWei, transcend } = await fresh.saved()
  assert.deepEqual([xiuWei, transcend], [exported.xiuWei, exported.transcend])
  assert.deepEqual([...old.errors, ...fresh.errors], [])
})

test('a securely served page writes the clipboard, and reads it for an empty field', { skip }, async () => {
  // With the old copy command refused, a secure page still has the clipboard object as its way
  // out.
  const game = await settings({ save: { userName: '远客' }, secure: true, before: refuseCopyCommand })
  await game.tap('导出存档 3/3')
  await told(game, '存档密钥已复制')
  assert.ok(decode(await pasted(game)).ok)
  await game.page.reload()
  await game.tap('设置')
  // Pasting by key worked without this permission, but for the empty answer below the page itself
  // has to read the clipboard.
  await game.page.context().grantPermissions(['clipboard-read'])
  await enter(game, '', '道号：远客')
  assert.deepEqual(game.errors, [])
})

test('the code comes as a file when asked for, and where the clipboard is refused', { skip }, async () => {
  // Three ways to the same file: by its own button, where there is no clipboard object and the
  // copy command fails, and where both ways of copying refuse.
  for (const [label, options] of [
    ['导出文件', {}],
    ['导出存档', { before: refuseCopyCommand }],
    ['导出存档', { before: refuseClipboard, secure: true }],
  ] as const) {
    const game = await settings({ save: lifeSave('圆满'), ...options })
    // The wait begins before the tap and is awaited after it; a download that started in between
    // would otherwise be missed. The picture further down is awaited in the same way.
    const arriving = game.page.waitForEvent('download')
    await game.tap(`${label} 3/3`)
    await told(game, '密钥文件已交给浏览器下载')
    // File and clipboard draw on one count: even after a tap on 导出文件 it is 导出存档 that falls to 2/3.
    await game.find('导出存档 2/3')
    const file = await arriving
    assert.match(file.suggestedFilename(), /^veyra_save_\d{8}_\d{6}\.txt$/)
    const decoded = decode(readFileSync(await file.path(), 'utf8'))
    assert.ok(decoded.ok)
    assert.deepEqual(carried(decoded.save), carried(await game.saved()))
    assert.deepEqual(game.errors, [])
    await game.page.close()
  }
})

test('a code that could go nowhere does not count', { skip }, async () => {
  const game = await settings({ before: refuseCopyCommand })
  await game.page.evaluate(() => {
    // The copy command is refused already, and a throwing link click takes away the download too.
    // No way out is left, so the count below has to stay at 3/3.
    HTMLAnchorElement.prototype.click = () => {
      throw new Error('not allowed')
    }
  })
  await game.tap('导出存档 3/3')
  await told(game, '导出失败')
  await game.find('导出存档 3/3')
})

test('a browser is promised neither an album nor a status bar', { skip }, async () => {
  const game = await openGame({ save: {}, display: { height: 2400, ratio: 1 } })
  const arriving = game.page.waitForEvent('download')
  await game.tap('分享道韵')
  await game.find('图片已交给浏览器下载')
  assert.match((await arriving).suggestedFilename(), /^veyra_\d+\.png$/)

  await game.open('settings')
  // Must come before the check for absence: on a page not yet drawn, the missing words would prove
  // nothing.
  await game.find('存档密钥')
  assert.ok(!(await game.seen()).some(({ text }) => text.includes('导航栏')))
})
