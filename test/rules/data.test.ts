/*
 * Checks the save itself and the bookkeeping on it: the default record, text fields that hold
 * JSON, rebirth, the daily start, day keys, and the fortune with its ledger. Fortune is computed
 * from several fields of the save, while the ledger is a separate JSON text that gains an entry
 * with each booking. Tests that depend on the date stop the clock first, because settling, rebirth
 * and bookings read it. Damaged input is fed in throughout, and has to end in a default or a zero.
 */
import assert from 'node:assert/strict'
import { type TestContext, test } from 'node:test'
import { defaultSave, getJson, reset, setJson } from '../../game/core/data'
import { effDay, gainJiYuan, getJiYuan, getLedger, spendJiYuan, today } from '../../game/core/economy'
import { settleAll } from '../../game/core/event'
import { getSeed } from '../../game/core/random'
import { saveOf } from '../fixtures'

/** Save codes of all versions are compressed with this text: no code would open under another. */
const DICTIONARY = [
  '{"v":25,"seedDay":"","seedStamp":0,"noticeVer":"","noticeReward":"","tianShenQi":{"date":"",',
  '"code":"","slot":0},"jinXing":{"day":{"date":"","count":0},"owned":[],"lit":[]},"daoYun":0,',
  '"zhouTian":{"day":{"date":"","count":0},"owned":[]},"daDao":{"day":{"date":"","count":0},',
  '"can":{"date":"","xian":0,"hou":0},"owned":""},"xianYu":{"layer":1,"node":1,"seal":0,"lap":0,',
  '"cleared":false,"clearedLayer":0,"lapTotal":0,"daoYunBuff":0,"date":"","used":0,"jie":{"date":"",',
  '"count":0}},"tianShi":{"date":"","key":""},"xianDe":0,"xianBaoFrag":0,"xianZhi":{"lv":0,',
  '"cond":{"canying":0},"dai":{"date":"","count":0},"quan":[],"qrs":0},"xianBao":{"slots":[{"lv":0,',
  '"name":"","base":[],"renameDay":""},{"lv":0,"name":"","base":[],"renameDay":""}],"recastDay":""},',
  '"tianShiPick":{"day":"","forDay":"","key":""},"xiuWei":{"acLev":0,"xiuWei":0,"zhanLi":5},',
  '"usedTime":{"daoLin":0,"ganWu":0},"usedPoint":0,"usingEquip":["xxxx","xxxx","xxxx","xxxx"],',
  '"equipBag":"","danYaoBag":"","qiCaiBag":"","danCaiBag":"","menPai":"","pvp":"","jiaoYi":"",',
  '"jiaoYiJin":0,"qianDao":"","shenFen":"0","boss":"","bossJieShao":"","yuLu":"","nianTou":"",',
  '"pvpSaiJi":"","xianSheng":"","saiJiDiYi":"","lingGen":{"cur":[0,0,0,0,0],"max":[0,0,0,0,0]},',
  '"yiLingGen":{"vals":[0,0,0]},"xianLingGen":{"vals":[0,0]},"lianTi":{"tiZhi":[0,0,0,0,0],"zhanLi":[0,',
  '0,0,0,0]},"daLuanDou":"","daLuanDouDiYi":"","luanDouZhuiSui":"","zhanShu":"","xingBie":0,',
  '"lingChong":{"levels":[0,0,0,0],"skills":[0,0,0,0]},"buChang":"","userName":"岚道友","xiuZhenXing":"",',
  '"benMing":"","xingZhan":"","yiBao":"","peiYu":"","chouRen":"","chuanSong":"","jiaoYiXianZhi":"",',
  '"jiaoYiJiLu":"","weiYiDengLu":"","yiBaoUse":"","qrJiFen":0,"jingJieYaZhi":"","jinDi":"",',
  '"chuanCheng":"","faHongBao":"","qiangHongBao":"","hongBaoDiYi":"","yiJing":"","yiJingEquip":"",',
  '"yiJingPaiWei":"","yjXianUp":false,"shiZhuang":"","huoDongPaiMing":"","chouHen":"","xiaoXiTime":"",',
  '"jiYuanLiuShui":"","huoDongQueRen":"","zongMenHuoDong":"","guFen":"","tianShuShouJi":"",',
  '"guFenJiLu":"","npc":{},"realtime":{"lastLogin":0,"lastSeason":0,"lastDaily":""},',
  '"stats":{"xunbao":0,"craft":0,"buy":0,"sell":0,"dujie":0,"wudao":0,"bestQd":-1,"yjPz":[0,0,0,0,0],',
  '"qdSet":[0,0,0,0,0]},"achieves":{},"blessings":{},"lingQi":{"week":"","count":0,"bought":0,',
  '"days":[]},"daoYunJian":{"week":"","count":0,"bought":0,"days":[]},"lingQiXian":{"week":"",',
  '"count":0,"bought":0,"days":[]},"xingKong":{"pos":0,"date":"","rolls":0,"pending":0,',
  '"usedDaily":false,"palace":[0,0,0,0],"built":[false,false,false,false]},"dongTian":{"lv":[0,0,0,0,',
  '0]},"zongMen":{"name":"","lv":1,"exp":0,"task":null,"lastClaim":"","accrue":0,"build":{"lv":[0,0,',
  '0]},"xianInit":false},"shengMing":{"pian":[0,0,0,0,0,0,0],"buSiYao":[0,0,0,0,0,0,0],"tianXin":[0,0,',
  '0,0,0,0,0],"yinJi":false,"daily":{"date":"","count":0},"nvDi":{"date":"","count":0}},',
  '"daoWen":{"stones":[0,0,0,0,0,0],"benming":[],"fati":[],"yiJing":[]},"duJie":{"date":"","used":0},',
  '"zhuTian":{"date":"","rolls":0,"pity":0,"meritBonus":0,"list":[]},"xianTi":{"id":-1,"lv":0,"sac":[],',
  '"evoN":0,"ult":false,"cutDay":{"date":"","n":0},"evoDay":{"date":"","n":0}},',
  '"xiaoShiJie":{"on":false,"lv":1,"exp":0,"posts":[],"lastClaim":"","accrue":0,"day":{"date":"",',
  '"count":0}},"petXing":{"on":[false,false,false,false],"names":["","","",""],"day":[{"date":"",',
  '"n":0},{"date":"","n":0},{"date":"","n":0},{"date":"","n":0}]}}',
].join('')

/**
 * Months count from 0, so 2 is March. Noon in local time keeps clear of the change of day.
 */
const noon = (day: number) => new Date(2026, 2, day, 12).getTime()

/** Stops the clock at noon of a day in March 2026; the answer moves it to another. */
function stopClock(t: TestContext, day: number): (day: number) => void {
  // Just Date is replaced, so real timers still run. The mock belongs to the test's context and
  // ends with it.
  t.mock.timers.enable({ apis: ['Date'], now: noon(day) })
  return next => t.mock.timers.setTime(noon(next))
}

test('but for its version a new save is the dictionary of the save codes, to the letter', () => {
  // Setting v after the spread changes its value but not its place as the first key.
  // JSON.stringify keeps the order of the keys, so a field that is added, renamed or moved breaks
  // the match.
  const text = () => JSON.stringify({ ...defaultSave(), v: 25 })
  assert.equal(text(), DICTIONARY)
  // The length is in UTF-8 bytes, where each Chinese character of the default name takes three.
  assert.equal(Buffer.byteLength(DICTIONARY), 3306)

  // Changes inside nested records and arrays would show up in the next default save if these were
  // shared, so text() is taken again afterwards.
  const played = defaultSave()
  played.petXing.day[0].n = 1
  played.xianBao.slots[0].base.push('atk')
  played.usingEquip[0] = 'A1A0'
  assert.equal(text(), DICTIONARY, 'two saves share a record')
})

test('a text field gives a copy of its content, or the default', () => {
  const save = defaultSave()
  const none = { w: 0 }
  // Valid JSON that is falsy, such as 0 or false, is returned as it is, whereas null gives the
  // default. A value that is not text gives the default too, even if it is an object of the right
  // shape.
  const cases: [stored: unknown, read: unknown][] = [
    [undefined, none],
    ['', none],
    ['null', none],
    ['{"w":', none],
    [{ w: 1 }, none],
    ['[]', []],
    ['0', 0],
    ['false', false],
  ]
  for (const [stored, read] of cases) {
    Object.assign(save, { pvp: stored })
    assert.deepEqual(getJson<unknown>(save, 'pvp', none), read, String(stored))
    // Reading does not repair the field: even broken text stays as stored.
    assert.equal(save.pvp, stored)
  }

  setJson(save, 'pvp', { w: 3, name: '云' })
  assert.equal(save.pvp, '{"w":3,"name":"云"}')
  // Each read parses the text anew, so changing the answer does not reach the save until setJson
  // writes it.
  getJson(save, 'pvp', none).w = 9
  assert.deepEqual(getJson(save, 'pvp', none), { w: 3, name: '云' })
})

test('a rebirth starts a new life in the same save and keeps what outlives one', t => {
  stopClock(t, 5)
  const transcend = { cycle: 3 }
  const save = saveOf({
    transcend,
    nameReset: 1,
    guideShown: 1,
    userName: '云栖子',
    blessings: { gift: { at: 1, jiYuan: 5 } },
    yjXianUp: true,
  })
  gainJiYuan(save, 500, '悟道')
  // The same object comes back, so references held elsewhere stay valid.
  assert.equal(reset(save), save)

  // The stamp is read from the result, as its value is not fixed by the test.
  const { seedStamp } = save
  const day = { seedDay: '20260305', seedStamp }
  // Of the fields set above, transcend and nameReset survive. The name, the gift and the booked
  // fortune return to their defaults, and guideShown, which a new save lacks, has to be gone
  // altogether.
  const born = { ...defaultSave(), ...day, transcend, nameReset: 1 }
  born.realtime.lastDaily = '20260305'
  assert.deepEqual(save, born)
  assert.equal(save.transcend, transcend)

  const seed = getSeed()
  // The clock stands still between the two lives, so the seed must differ by more than the time.
  reset(save)
  assert.notEqual(getSeed(), seed, 'a second life within the second')

  // A transcend that is not a plain record is dropped, an array included. The key itself must be
  // absent, not merely undefined.
  for (const damaged of [undefined, null, 'cycle', 3, [3]]) {
    Object.assign(save, { transcend: damaged, nameReset: undefined })
    reset(save)
    assert.ok(!('transcend' in save) && !('nameReset' in save), String(damaged))
  }
})

test('the dao age grows once for every later day with a start', t => {
  const setDay = stopClock(t, 5)
  const save = defaultSave()
  // The steps run on one save. Five days away pay a single 16, and after a clock turned back the
  // 11th pays nothing again, because the latest day reached is what counts. lastLogin does follow
  // the clock back.
  const steps: [day: number, daoLin: number, why: string][] = [
    [5, 0, 'the first start of all'],
    [5, 0, 'the same day'],
    [6, 16, 'the next day'],
    [11, 32, 'five days away'],
    [10, 32, 'the clock turned back'],
    [11, 32, 'and set right'],
    [12, 48, 'the day after'],
  ]
  for (const [day, daoLin, why] of steps) {
    setDay(day)
    settleAll(save)
    assert.equal(save.usedTime.daoLin, daoLin, why)
    assert.equal(save.realtime.lastLogin, noon(day), why)
  }

  // The pending bonus is a percentage on the 16: 25 gives 20, 62.5 gives 26, and 10 gives 17.6,
  // paid as 18.
  const bonuses: [pending: number, paid: number][] = [
    [25, 20],
    [10, 18],
    [62.5, 26],
  ]
  for (const [pending, paid] of bonuses) {
    setDay(13)
    const lucky = defaultSave()
    // The day before must be on record; otherwise this would be a first start, which pays nothing.
    lucky.realtime.lastDaily = '20260312'
    lucky.xingKong.pending = pending
    settleAll(lucky)
    assert.equal(lucky.usedTime.daoLin, paid)
    setDay(14)
    settleAll(lucky)
    assert.equal(lucky.usedTime.daoLin, paid + 16, 'the bonus counts for one login')
  }

  // The clock still stands at the 14th from the loop. Rebirth records that day as settled, so the
  // first 16 comes on the 15th.
  reset(save)
  settleAll(save)
  assert.equal(save.usedTime.daoLin, 0, 'the day of a rebirth')
  setDay(15)
  settleAll(save)
  assert.equal(save.usedTime.daoLin, 16)
})

test('a day key is the device’s date, and never earlier than what is recorded', t => {
  // One second before midnight local time, when a date taken in UTC could already be another.
  t.mock.timers.enable({ apis: ['Date'], now: new Date(2026, 0, 9, 23, 59, 59) })
  assert.equal(today(), '20260109')
  // The later of the two days wins, and an empty or missing one for now means today. Keys written
  // as YYYYMMDD sort as text in the order of time.
  const cases: [recorded: string | undefined, now: string | undefined, day: string][] = [
    [undefined, undefined, '20260109'],
    ['', '', '20260109'],
    ['20251231', undefined, '20260109'],
    ['20270109', undefined, '20270109'],
    ['20260305', '20260304', '20260305'],
    ['20260305', '20260306', '20260306'],
  ]
  for (const [recorded, now, day] of cases) assert.equal(effDay(recorded, now), day)
})

test('fortune is what came in less what went out', () => {
  const save = defaultSave()
  // These points count at 1.2: 2500 make 3000, and 7 make 8.4, of which 8 count.
  save.qrJiFen = 2500
  assert.equal(getJiYuan(save), 3000)
  save.qrJiFen = 7 // 8.4
  save.jiaoYiJin = 100
  assert.equal(getJiYuan(save), 108)

  // The balance is 108: one more is refused, exactly 108 is paid and leaves 0.
  assert.equal(spendJiYuan(save, 109, '寻宝'), false)
  assert.deepEqual([save.usedPoint, save.jiYuanLiuShui], [0, ''], 'a refusal leaves no trace')
  assert.equal(spendJiYuan(save, 108, '寻宝'), true)
  assert.equal(getJiYuan(save), 0)
  // Gains keep their fractions, and a negative gain is not checked against the balance as spending
  // is: 50.5 - 300 = -249.5.
  gainJiYuan(save, 50.5, '悟道')
  gainJiYuan(save, -300, '天道抹除')
  assert.equal(getJiYuan(save), -249.5)

  // Null, text and undefined count as 0, so they do not turn the sum into NaN.
  const damaged = saveOf({ usedPoint: null, qrJiFen: 'x', jiaoYiJin: undefined })
  gainJiYuan(damaged, 5, '悟道')
  assert.equal(getJiYuan(damaged), 5)
})

test('the ledger keeps the last 200 bookings under the device’s own date', t => {
  const setDay = stopClock(t, 5)
  const save = defaultSave()
  assert.deepEqual(getLedger(save), { list: [], income: 0, expense: 0, count: 0, balance: 0 })
  gainJiYuan(save, 1000, '悟道')
  // The clock goes back a day, and the bookings take that earlier date. Unlike a day key, they are
  // not held at the latest day on record.
  setDay(4)
  gainJiYuan(save, 0, '悟道')
  gainJiYuan(save, -300, '天道抹除')
  // The newest booking comes first, whatever its date. A booking of 0 counts as income, and
  // expense is given as a positive sum.
  assert.deepEqual(getLedger(save), {
    list: [
      { t: '20260304', n: -300, note: '天道抹除', income: false },
      { t: '20260304', n: 0, note: '悟道', income: true },
      { t: '20260305', n: 1000, note: '悟道', income: true },
    ],
    income: 1000,
    expense: 300,
    count: 3,
    balance: 700,
  })

  // 3 + 198 = 201 bookings, one more than are kept, so the 1000 drops out. The sums cover the
  // remaining entries, 396 - 300 = 96, and therefore are not the player's fortune.
  for (let i = 0; i < 198; i++) gainJiYuan(save, 2, '寻宝退回')
  const { list, ...sums } = getLedger(save)
  assert.deepEqual(sums, { income: 396, expense: 300, count: 200, balance: 96 }, 'the first entry fell out')
  // The last place holds the oldest entry kept, which is now the booking of 0.
  assert.equal(list[199].n, 0)
})

test('an unreadable ledger is empty and starts anew; a damaged entry counts nothing', () => {
  const save = defaultSave()
  // Broken text, a lone object, null and a number are no list. The next booking replaces them with
  // a list of one entry.
  for (const text of ['[{"t":', '{"n":5}', 'null', '5']) {
    save.jiYuanLiuShui = text
    assert.equal(getLedger(save).count, 0, text)
    gainJiYuan(save, 7, '悟道')
    assert.deepEqual([getLedger(save).count, getLedger(save).balance], [1, 7], text)
  }
  // The entry without a number stays in the list as 0, the null is left out, and the rest is
  // listed newest first.
  save.jiYuanLiuShui = '[{"t":"20260305","n":null,"note":"悟道"},null,{"t":"20260305","n":-5,"note":"寻宝"}]'
  const { list, balance } = getLedger(save)
  assert.deepEqual(
    list.map(({ n, income }) => [n, income]),
    [
      [-5, false],
      [0, true],
    ],
  )
  assert.equal(balance, -5)
})
