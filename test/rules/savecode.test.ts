/*
 * Turns saves into text codes and back and imports them, holding the format, the refusals and the
 * daily counts fixed. Helpers build packed streams by hand with a fitting checksum and signature,
 * so that a test reaches the unpacking, the JSON or the save's shape without being stopped
 * earlier. A code is first decoded into a save of its own; importSave then puts that save in place
 * of the device's. The counts of exports and imports live in the save itself, under the day they
 * belong to.
 */
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { defaultSave, SCHEMA_VERSION } from '../../game/core/data'
import { rollInt } from '../../game/core/draws'
import { range } from '../../game/core/numbers'
import { mulberry32, next, setSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import type * as Codes from '../../game/core/savecode'
import { checksum, consume, decode, encode, importSave, leftOf } from '../../game/core/savecode'
import { bytesToB64Url, sign } from '../../game/core/saveguard'
import { setDay } from '../calendar'
import { freshWith, saveOf } from '../fixtures'

/**
 * The same text comes from decode for a broken stream and from importSave for a save that cannot
 * be started.
 */
const UNREADABLE = '密钥内容异常，无法解析'
const NEXT = SCHEMA_VERSION + 1

/** Exported by version 1.0.30, and never to be made anew: players keep such codes. */
const FIRST_CODE = `
  QKSAVE3-8M6fAdHOn86VMS4wLsEzkCHO_AF2z18B0DIwPzI2MDMwNBDCz98Az98TzwJgz99Otgpyz98EfwDP38_fAw7P38_fz99n
  0s_fAM_fz9_P38_fAOTP38_fz98AAgrP3wRgz9_P38_fSXEH3wDP38_fz9_NH8_fAr8Cv8_fQA7Uz98EI8_fz98HYDMzUADP78_v
  z-8CFM_vz-_P78_nP0ExQTMsMgGw0E8A0E_QT9BPALjQTzsR0E8XMwDQT9BPBvPQT9BPAOLQT2oIANBP0E96XQHvAcTQTwap0E8A
  0E8A59BP0E_QT9BP0E_QT_zQTzAy5LqR5qCWB-WtkAYy0E_QTxs00E8AAKDQT9BP0E_QT9BPKpLQTwDQTweW0E_QT9BP0E_QT9BP
  AtBHdH1w0D_QP9A_0D_QPwDQP9A_0D_QP9A_0D8Wc9A_ANA2emYEANC_0L_QvwCQ0L8A0L_Qvy1V0L_QvwlAyb_JvwDQvwN_A3_Q
  vwN_A3_QvwNRANC_0L9f49C_0L_Qv9C_0L8AFafQvwkA0L_QvwKT0L_QvwDQv9C_CTYNdtC_AZPQvwGVANC_m8_Qv5EP0L8Gywnh
  0L8A0L_Qv9C_AerQv9C_0L_QvwDQv9C_wI_QvwGlBtPQv9C_ANC_Ip_Qv9C_0L_Qv9C_0L_gDegBHwEf0L8JAGd1aeFkjFC8sLsz
  B1BSZXMGSkExfQ-129C8324-0A855F6F
`

/** A code around a stream that is written by hand. */
function codeOf(stream: number[], json = ''): string {
  // The checksum covers the packed body and the signature covers the JSON text, so one can be
  // right while the other is wrong.
  const body = bytesToB64Url(stream)
  return `QKSAVE3-${body}-${checksum(body)}-${sign(json)}`
}

/** A stream without any repetition. */
const literally = (text: string) =>
  [...Buffer.from(text)].flatMap((byte, i) => (i % 8 ? [byte] : [255, byte]))
/**
 * The flag byte 255 announces eight literals, so nine bytes of text become eleven: 255, eight
 * bytes, 255, one byte.
 */
const signed = (json: string) => codeOf(literally(json), json)

function opened(code: string): Save {
  const decoded = decode(code)
  return decoded.ok ? decoded.save : assert.fail(decoded.reason)
}

test('every save comes back to the letter, also from a chat app', () => {
  const random = mulberry32(15)
  // Spreading splits by code point, so the emoji stays one letter. The lone surrogate half at the
  // end would be lost if it were written as raw UTF-8.
  const letters = [...'ab,;01云😀é', '\ud83d']
  for (const length of [0, 1, 2, 3, 17, 18, 19, 500, 4096, 30000]) {
    const userName = range(length)
      .map(() => letters[rollInt(0, letters.length - 1, random)])
      .join('')
    const save = saveOf({ userName, equipBag: 'A'.repeat(length) })
    const code = encode(save)
    // The last 17 characters are two groups of eight hex digits and a hyphen, whose case may
    // change. The Base64 body before them is case-sensitive and gets only breaks and blanks.
    const pasted = ` ${code.slice(0, -17).replace(/.{40}/g, '$&\r\n\u200b\u3000')}${code.slice(-17).toLowerCase()}\n`
    assert.equal(JSON.stringify(opened(pasted)), JSON.stringify(save))
  }
  assert.ok(encode(defaultSave()).length < 1000, 'what the dictionary holds costs little')
})

test('the stream’s form is fixed: flags from the lowest bit, distance before length', () => {
  // Eight tokens twice, then five literals, one repetition of distance 1 and length 18, and the closing two.
  const [head, tail] = ['{"v":1,"xiuWei":', '"zyxa']
  // Read from the lowest bit, the flags are five literals, a zero for the repetition and two
  // literals. 0x00 means distance 1 and 0x0f means length 18.
  const stream = [...literally(head), 0b11011111, ...Buffer.from(tail), 0x00, 0x0f, ...Buffer.from('"}')]
  const json = `${head}${tail}${'a'.repeat(18)}"}`
  assert.deepEqual(opened(codeOf(stream, json)), JSON.parse(json))
})

test('a code of the first build opens in every later one, also under the next schema', () => {
  const { v, userName, xiuWei, equipBag } = opened(FIRST_CODE)
  assert.deepEqual([v, userName, xiuWei.acLev, equipBag], [25, '云栖子', 35, 'A1A3,2'])

  const raised = { SCHEMA_VERSION: NEXT, defaultSave: () => saveOf({ v: NEXT }) }
  const later: typeof Codes = freshWith('game/core/data', raised, 'game/core/savecode')
  assert.deepEqual(later.decode(FIRST_CODE), { ok: true, save: opened(FIRST_CODE) })
  assert.ok(later.decode(encode(saveOf({ v: NEXT }))).ok, 'the later build knows the next schema')
})

test('a code that is refused says why', () => {
  const good = encode(defaultSave())
  // Its checksum fits its own body, so once the last eight characters come from the good code,
  // only the signature is wrong.
  const edited = encode(saveOf({ usedPoint: -1 }))
  // The four hand-written streams point back from an empty output, stop inside a repetition,
  // announce a literal that does not come, and end in the middle of a UTF-8 character.
  const cases: [code: string | undefined, reason: string][] = [
    ['QKSAVE1-x', '旧版密钥已失效，请用新版本重新导出'],
    ['QKSAVE2-', '旧版密钥已失效，请用新版本重新导出'],
    [undefined, '不是本游戏的存档密钥'],
    [`密钥：${good}`, '不是本游戏的存档密钥'],
    [good.replace('QKSAVE', 'qksave'), '不是本游戏的存档密钥'],
    [good.slice(0, 20) + good.slice(21), '密钥损坏或复制不完整，请重新复制'],
    [codeOf([0, 0xff, 0xf0]), UNREADABLE],
    [codeOf([0, 0]), UNREADABLE],
    [codeOf([1]), UNREADABLE],
    [codeOf(literally('云').slice(0, -1)), UNREADABLE],
    [edited.slice(0, -8) + good.slice(-8), '密钥校验未通过，可能已被修改'],
    [signed('{"v":'), UNREADABLE],
    [signed('null'), '不是有效的存档密钥'],
    [signed('{"v":"25","xiuWei":{}}'), '不是有效的存档密钥'],
    [signed('{"v":25}'), '不是有效的存档密钥'],
    [encode(saveOf({ v: NEXT })), '该密钥来自更新版本，请升级游戏后再导入'],
  ]
  for (const [code, reason] of cases) assert.deepEqual(decode(code), { ok: false, reason }, code)
})

test('three exports a day, whatever the clock is set back to', () => {
  setDay('20260305')
  const save = defaultSave()
  assert.deepEqual(
    range(3).map(() => consume(save, 'out').left),
    [2, 1, 0],
  )
  // The record keeps the later date, so an earlier clock finds the same used-up count instead of a
  // new day.
  setDay('20260304')
  assert.deepEqual(consume(save, 'out'), {
    ok: false,
    left: 0,
    msg: '导出次数已用完（每日 3 次），请明日再试...',
  })
  assert.equal(save.saveKeyDay, '{"date":"20260305","out":3,"in":0}')
  setDay('20260306')
  assert.equal(leftOf(save, 'out'), 3)
})

test('an import upgrades the save, takes its place and keeps this device’s counts', () => {
  setDay('20260305')
  const old = { v: 24, userName: '云栖子', xiuWei: { acLev: 35, zhanLi: 1 }, yiLingGen: { idx: 1, val: 35 } }
  // The code brings counts of its own, with three imports used on a later date; taken over, they
  // would block this device.
  const json = JSON.stringify(saveOf({ ...old, saveKeyDay: '{"date":"20270101","out":0,"in":3}' }))
  // The key is put in as text because __proto__ in an object literal would set the prototype,
  // while JSON.parse makes it a plain property.
  const code = signed(json.replace('{', '{"__proto__":{"guideShown":1},'))
  const save = saveOf({ guideShown: 1 })
  consume(save, 'out')
  assert.deepEqual(importSave(save, opened(code)), { ok: true, msg: '导入成功，已覆盖当前存档' })
  assert.deepEqual(
    [save.v, save.userName, save.yiLingGen, save.seedDay],
    [SCHEMA_VERSION, '云栖子', { vals: [0, 35, 0] }, '20260305'],
  )
  assert.ok(save.xiuWei.zhanLi > 1)
  assert.equal(save.guideShown, undefined)
  assert.equal(save.realtime.lastDaily, '', 'the day is left to the next start')
  // The export made before the import and the import itself each took one of three.
  assert.deepEqual([leftOf(save, 'out'), leftOf(save, 'in')], [2, 2])
  assert.deepEqual(
    range(3).map(() => importSave(save, opened(code)).ok),
    [true, true, false],
  )
})

test('a save that cannot be started replaces nothing, draws nothing and is not counted', () => {
  const save = saveOf({ userName: '云栖子' })
  leftOf(save, 'in')
  const before = JSON.stringify(save)
  // This survives JSON, but turning it into text throws, since toString is no function and valueOf
  // returns the object.
  const noText = { toString: 1 }
  const damages = [
    { xiuWei: 7 },
    { usedTime: null },
    { realtime: { lastDaily: noText } },
    // These fail late, after the day's seed and its draws; the last one in the main screen's check.
    { xiuWei: { acLev: 35 }, zhuTian: { list: [{ id: noText }] } },
    { usedPoint: noText },
  ]
  // A twin of the game's generator from the same seed: if a failed import left draws behind, the
  // next values would differ.
  const stream = mulberry32(setSeed(16))
  for (const damage of damages) {
    assert.deepEqual(importSave(save, opened(encode(saveOf(damage)))), { ok: false, msg: UNREADABLE })
    assert.deepEqual([JSON.stringify(save), next()], [before, stream()])
  }
})
