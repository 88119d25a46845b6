/*
 * Exercises what a player can claim for free: a gift code, blessings picked by id, and the welfare
 * attached to a notice. Each test builds a save, acts on it and reads back the balance, the
 * message and the marks that stop a second payment. Scripted draws and a set day make the amounts
 * and dates exact. Amounts are stored in one unit throughout, while messages from level 100 on
 * show them divided by 1000.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave } from '../../game/core/data'
import { getJiYuan, getLedger } from '../../game/core/economy'
import type * as Gift from '../../game/core/gift'
import { blessLeft, blessList, claimBlessing } from '../../game/core/gift'
import * as notice from '../../game/core/notice'
import { setDay } from '../calendar'
import { onDraws } from '../draws'
import { freshWith } from '../fixtures'
import { saveWith } from '../host'

/** A code of the tests: this build may accept another, or none. */
const giftCode = 'QiWuWenDa-0815'
const accepting = (code: string): typeof Gift =>
  freshWith('game/core/config', { giftCode: code }, 'game/core/gift')
/**
 * These two come from the module made by accepting, the blessing functions from the plain import;
 * here they meet in the save passed to both.
 */
const { find, redeem } = accepting(giftCode)

test('the code is known however it is typed, but not in full-width letters', () => {
  // Adding 0xfee0 moves printable ASCII to its full-width form, for example Q from 0x51 to 0xff31.
  const wide = giftCode.replace(/./g, char => String.fromCharCode(char.charCodeAt(0) + 0xfee0))
  // Case, the separator and surrounding blanks or punctuation do not matter, but one extra digit
  // below does.
  for (const typed of [giftCode, ` ${giftCode.toLowerCase().replace('-', ' ')}！`])
    assert.equal(find(typed)?.name, '觉醒宿慧')
  for (const typed of [undefined, '', '--', wide, `${giftCode}0`]) assert.equal(find(typed), null)
  for (const typed of ['', '--', giftCode]) assert.equal(accepting('').find(typed), null)
})

test('the code gives a golden core under the player’s own name, in the first cycle only', () => {
  setDay('20260305')
  const later = saveWith({ transcend: { cycle: 2 } })
  assert.equal(redeem(later, giftCode).msg, '觉醒宿慧仅限一周目使用...')
  // A refusal must write nothing, so the save still equals a newly built one.
  assert.deepEqual(later, saveWith({ transcend: { cycle: 2 } }))

  const save = saveWith({ userName: '云栖子', nameReset: 1, xingBie: 1, transcend: { cycle: 1 } })
  // Claimed first to show that redeeming starts the save over: four blessings are open again
  // afterwards, and the balance is exactly 3000.
  claimBlessing(save, 'bless1')
  assert.equal(redeem(save, 'x').msg, '天道密文无效，请核对后重试...')
  assert.deepEqual(redeem(save, giftCode), {
    ok: true,
    gift: '觉醒宿慧',
    msg: '兑换成功！已获得礼包「觉醒宿慧」',
  })
  assert.deepEqual(
    [save.xiuWei.acLev, save.xiuWei.xiuWei, save.usedTime.daoLin, getJiYuan(save)],
    [30, 840, 50, 3000],
  )
  assert.deepEqual(
    [save.usingEquip, save.lingChong.skills],
    [
      ['A3A3', 'A3B3', 'A3C3', 'A3D3'],
      [5, 5, 5, 5],
    ],
  )
  assert.deepEqual([save.userName, save.nameReset, save.xingBie, save.transcend], ['云栖子', 1, 0, undefined])
  assert.deepEqual([save.seedDay, save.realtime.lastDaily, blessLeft(save)], ['20260305', '20260305', 4])
  // The sword gives 53280 and the other three pieces 44400 each, 186480 in all, which clears the
  // bound of 177600.
  assert.ok(save.xiuWei.zhanLi > 4 * 44400, 'the worn equipment counts')
})

test('each blessing pays once, by its own rule', () => {
  // The draws 0.199 and 0.2 sit on either side of a boundary: 0.2 itself already pays the second
  // amount.
  const cases: [id: string, acLev: number, draws: number[], paid: number, msg: string][] = [
    ['bless1', 100, [], 1000, '已领取「开天辟地」，获得机缘 1'],
    ['bless2', 0, [0.199], 1111, '已领取「中秋赐福」，获得机缘 1111'],
    ['bless2', 0, [0.2], 2222, '已领取「中秋赐福」，获得机缘 2222'],
    ['bless3', 0, [3 / 8], 5555, '已领取「国庆赐福」，获得机缘 5555'],
    ['bless4', 99, [], 10000, '已领取「发布赐福」，获得机缘 10000'],
    ['bless4', 100, [], 500000, '已领取「发布赐福」，获得机缘 500'],
  ]
  for (const [id, acLev, draws, paid, msg] of cases) {
    const save = saveWith({ xiuWei: { acLev }, blessings: undefined })
    assert.equal(onDraws(draws, () => claimBlessing(save, id)).msg, msg)
    // No draw is supplied, so the refusal has to come before any roll.
    assert.equal(onDraws([], () => claimBlessing(save, id)).msg, '该礼包已领取，每个礼包每账户仅可领取一次')
    assert.deepEqual([getJiYuan(save), save.blessings[id].jiYuan, blessLeft(save)], [paid, paid, 3])
    assert.equal(blessList(save).find(card => card.claimed)?.id, id)
  }
  assert.equal(claimBlessing(defaultSave(), 'bless5').msg, '未找到该天道赐福礼包...')
})

test('the notice’s welfare comes once, and the notice is due until it has been closed', () => {
  for (const [acLev, paid, shown] of [
    [99, 1000, 1000],
    [100, 20000, 20],
  ]) {
    const save = saveWith({ xiuWei: { acLev }, noticeVer: '9.0.0', noticeReward: '1.0.29' })
    assert.equal(notice.welfareLine(save), `本次更新公告随附 ${shown} 机缘（首次打开自动发放）。`)
    // The order matters: the first grant pays, the second returns 0, and the notice stays due
    // because payment and display are marked separately.
    assert.deepEqual([notice.grant(save), notice.grant(save), notice.shouldShow(save)], [paid, 0, true])
    assert.deepEqual(
      getLedger(save).list.map(({ n, note }) => [n, note]),
      [[paid, '更新公告福利']],
    )
    notice.markShown(save)
    assert.equal(notice.shouldShow(save), false)
  }
})

test('every line of the notice is a paragraph that fits the overlay', () => {
  // The last item is the welfare line, which is compared on its own and is exempt from the format.
  const news = notice.ITEMS.slice(0, -1)
  assert.equal(notice.ITEMS[news.length], notice.welfareLine())
  for (const line of [...news, ...notice.HISTORY.flatMap(release => release.items)]) {
    const form = '58 to 172 characters in one paragraph: a short topic, “：” and a sentence with its “。”'
    // The lookahead bounds the whole line; since a dot matches no line break, a second paragraph
    // fails too.
    assert.match(line, /^(?=.{58,172}$)[^：]+：.+。$/, `A line needs ${form}. Not so: ${line}`)
  }
})
