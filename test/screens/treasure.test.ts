// 觅仙缘, the treasure hunt: its rules on plain saves, and the screen on the simulated phone.
import assert from 'node:assert/strict'
import { afterEach, test } from 'node:test'
import { getJiYuan, getLedger } from '../../game/core/economy'
import { getGoods } from '../../game/core/items'
import { next, setSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { type Pull, pull } from '../../game/core/xunBao'
import { KEY } from '../../game/utils/storage'
import { climbed } from '../climbed'
import { type Game, type Part, saveWith, startGame } from '../host'

const CAP_MSG = '抽卡虽好 可不要贪杯哦'
const POOR_MSG = '机缘不足，寻宝失败...'

// The seed belongs to a stream shared by the whole module, and one test below sets it to 5.
// Setting it back keeps that from reaching the next test.
afterEach(() => {
  setSeed(0)
})

/** A player at a major realm who owns that much fortune. */
function hunter(djj: number, jiaoYiJin: number, more: Part<Save> = {}): Save {
  return saveWith({ xiuWei: { acLev: djj * 10 }, jiaoYiJin, ...more })
}

/** Every piece in the four bags. */
function owned({ equipBag, danYaoBag, qiCaiBag, danCaiBag }: Save): string[] {
  // A bag is one string of pieces split by `;`, each a code and a count split by a comma.
  // `A1A0,2;B1B1,1` becomes A1A0, A1A0, B1B1. An empty bag splits into one empty piece, which the
  // filter drops. Sorting makes lists comparable whatever the order in the bags.
  const pieces = [equipBag, danYaoBag, qiCaiBag, danCaiBag].flatMap(bag => bag.split(';')).filter(Boolean)
  return pieces.flatMap(piece => Array(Number(piece.split(',')[1])).fill(piece.split(',')[0])).sort()
}

/**
 * A refusal fails the test with the game's own message. After the assertion the result is known to
 * be a success, so callers can read its lines and colour.
 */
function pulled(save: Save, tier: number, ten: boolean): Pull & { msg: string } {
  const result = pull(save, tier, ten)
  assert.ok(result.ok, result.msg)
  return result
}

test('a pull costs what its realm asks, and a balance of just that is enough', () => {
  // The price at index i belongs to tier i + 1. The player stands at realm 14, so all tiers are
  // open and the balance alone decides.
  const prices = [5, 30, 100, 300, 700, 1200, 1800, 2400, 3000, 5000, 10000, 20000, 40000, 80000]
  prices.forEach((price, i) => {
    for (const [ten, cost, note] of [
      [false, price, '寻宝'],
      [true, 10 * price, '寻宝十连'],
    ] as const) {
      const save = hunter(14, cost)
      pulled(save, i + 1, ten)
      assert.equal(getJiYuan(save), 0)
      const { list, count } = getLedger(save)
      // A ten-pull makes one ledger entry for the whole cost, not ten.
      assert.deepEqual([count, list[0].n, list[0].note], [1, -cost, note])
      // The first run of digits in a code is its tier: `A14C3` gives 14, and the last digit, the
      // quality, is not reached.
      assert.ok(owned(save).every(code => /\d+/.exec(code)?.[0] === String(i + 1)))
      assert.equal(pull(hunter(14, cost - 1), i + 1, ten).msg, POOR_MSG)
    }
  })
})

test('a refused pull leaves the save as it was, but for the day of the count', () => {
  const day = '99990101' // a clock turned back keeps the day and its count
  // The cases also fix the order of the checks. The mortal has a full count and no money, yet
  // hears about the realm; the next two have no money, yet hear about the cap. 2991 + 10 passes
  // 3000, while 2999 + 1 and 2990 + 10 just fit, so there the balance decides, one short of 5 and
  // of 50.
  const cases: [tier: number, n: number, ten: boolean, jiYuan: number, msg: string][] = [
    [0, 3000, false, 0, '达到炼气期后开启...'],
    [1, 3000, false, 0, CAP_MSG],
    [1, 2991, true, 0, CAP_MSG],
    [1, 2999, false, 4, POOR_MSG],
    [1, 2990, true, 49, POOR_MSG],
  ]
  for (const [tier, n, ten, jiYuan, msg] of cases) {
    const save = hunter(tier, jiYuan, { xunBaoDay: { date: day, n } })
    const before = structuredClone(save)
    assert.deepEqual(pull(save, tier, ten), { ok: false, msg })
    assert.deepEqual(save, before)
  }
})

test('a day allows 3000 pulls for each cycle, and a ten-pull counts ten', () => {
  const at = (n: number, cycle: number) =>
    hunter(1, 1000, { xunBaoDay: { date: '99990101', n }, transcend: { cycle } })
  for (const cycle of [1, 2, 3]) {
    // For cycle 2 the count runs 5989, 5999 after the ten-pull, then 6000 after a single one. At
    // 5999 another ten is refused whole while a single pull still goes through. The balance of
    // 1000 covers all this, so the refusals come from the cap.
    const save = at(3000 * cycle - 11, cycle)
    pulled(save, 1, true)
    assert.equal(save.xunBaoDay?.n, 3000 * cycle - 1)
    assert.equal(pull(save, 1, true).msg, CAP_MSG)
    pulled(save, 1, false)
    assert.equal(pull(save, 1, false).msg, CAP_MSG)
  }
})

// What a pull must bring, worked out apart from the game from the published FNV-1a and mulberry32.

function hash(text: string): number {
  let h = 0x811c9dc5
  // `Math.imul` keeps the product to 32 bits as the hash demands, and `>>> 0` makes it unsigned
  // again. The keys used here are plain ASCII, so a character code equals its byte.
  for (const char of text) h = Math.imul(h ^ char.charCodeAt(0), 0x01000193) >>> 0
  return h
}

function generator(seed: number): () => number {
  let a = seed
  return () => {
    a = (a + 0x6d2b79f5) >>> 0
    let t = Math.imul(a ^ (a >>> 15), a | 1)
    t = ((t + Math.imul(t ^ (t >>> 7), t | 61)) >>> 0) ^ t
    // Without `>>> 0` the value could be negative. Dividing by 2 ** 32 brings it into the range
    // from 0 up to but not including 1.
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
  }
}

interface Gifts {
  /** Level of 青龙. */
  luck: number
  /** 昆仑镜 is held. */
  mirror: boolean
  /** Chance of 气运 in percent, 0 = not held. */
  providence: number
  /** The highest quality that 气运 reaches, by category. */
  reach: Record<string, number>
}

interface Expected {
  code: string
  text: string
}

/**
 * Replays a pull from its key alone. The order of the draws is the rule under test: first the base
 * rolls of all items, then the bonus rolls item by item. One draw more or less shifts everything
 * after it.
 */
function expected(key: string, tier: number, items: number, gifts: Gifts): Expected[] {
  const draw = generator(hash(key))
  const roll = () => draw() * 100
  // The limits are cumulative, and the first one above the roll wins. With 70, 90, 98, 100 a roll
  // of 93 gives index 2, and a roll of exactly 70 gives 1.
  const among = (limits: number[]) => {
    const r = roll()
    return limits.findIndex(limit => r < limit)
  }
  const base = Array.from({ length: items }, () => {
    const qd = among([70, 90, 98, 100])
    const cat = 'ABCD'[among([40, 70, 85, 100])]
    // Category D has a single slot and takes no draw for it, so such an item uses two draws where
    // the others use three.
    const slots = { A: [25, 50, 75, 100], B: [70, 100], C: [25, 50, 75, 100], D: null }[cat]
    return { cat, slot: slots ? 'ABCD'[among(slots)] : 'A', qd }
  })
  return base.map(({ cat, slot, qd }, i) => {
    // The luck roll is drawn for each item as soon as luck is held, before the quality is looked
    // at.
    const lucky = gifts.luck > 0 && roll() < gifts.luck && qd < 4
    if (lucky) qd++
    // The artifact lifts the first item alone and takes no draw. If luck has already brought that
    // item to 4, it adds nothing.
    const shown = gifts.mirror && i === 0 && qd < 4
    if (shown) qd++
    // Here the ceiling is tested before the roll, so an item already at its reach takes no draw.
    // With a reach of 5, a base of 2 can climb to 3 by luck, 4 by the artifact and 5 here.
    if (gifts.providence > 0 && qd < gifts.reach[cat] && roll() < gifts.providence) qd++
    const code = `${cat}${tier}${slot}${qd}`
    // Luck and artifact may both be named in one line. Providence leaves no trace in the text, so
    // an item raised by it alone keeps the ordinary wording.
    const source = `${lucky ? '青龙·好运显灵,' : ''}${shown ? '神器显灵,' : ''}` || '你的气运不错,'
    const measure = { A: '件', B: '颗', C: '块', D: '株' }[cat]
    return { code, text: `${source}寻到了一${measure}${getGoods(code).name}!` }
  })
}

test('a pull brings what its own stream says: base rolls, luck, artifact, Providence', () => {
  const none: Gifts = { luck: 0, mirror: false, providence: 0, reach: {} }
  const mortal = { A: 4, B: 4, C: 4, D: 4 }
  const scenes: [tier: number, gifts: Gifts, save: Part<Save>][] = [
    [1, none, {}],
    [5, { ...none, luck: 35, mirror: true }, {}],
    [9, { luck: 46, mirror: true, providence: 33, reach: mortal }, { xianZhi: { lv: 13, quan: [4] } }],
    [
      14,
      { luck: 70, mirror: true, providence: 65, reach: { ...mortal, A: 5, C: 5 } },
      { transcend: { cycle: 2, quan: [4], qTier: [0, 0, 0, 3] } },
    ],
  ]
  const colors = ['#008000', '#0070DD', '#A335EE', '#FF8000', '#FF0000', '#99CCFF']
  // Counts how often the rare cases came up. The test ends by asking that each was met, since the
  // comparisons would otherwise pass without touching them.
  const seen = { spent: 0, shared: 0, divine: 0 }
  for (const [tier, gifts, more] of scenes) {
    // The salt is the number of earlier finds and part of the key, so each round has its own
    // stream. Every third round is a ten-pull, which makes 100 of them and 200 single pulls per
    // scene.
    for (let salt = 0; salt < 300; salt++) {
      const ten = salt % 3 === 0
      const save = hunter(tier, 10 ** 6, {
        seedDay: '20260304',
        seedStamp: 1772586000,
        lingChong: { levels: [gifts.luck, 70, 70, 70] },
        tianShenQi: { code: gifts.mirror ? 'E009' : 'E008' },
        ...more,
      })
      save.stats.xunbao = salt
      const finds = expected(`20260304#${salt}|1772586000`, tier, ten ? 11 : 1, gifts)
      const qualities = finds.map(({ code }) => Number(code.slice(-1)))
      const top = Math.max(...qualities)
      // `indexOf` takes the first find of the top quality, so on a tie the earlier one is named as
      // the best.
      const best = getGoods(finds[qualities.indexOf(top)].code).name

      setSeed(5)
      const { msg, lines, color } = pulled(save, tier, ten)
      // The pull has to leave the shared stream untouched: the next number must be the very first
      // one of a fresh generator with seed 5.
      assert.equal(next(), generator(5)(), 'the shared stream stands where it stood')
      assert.deepEqual(
        lines.map(line => [line.text, line.color]),
        finds.map(({ text }, i) => [text, colors[qualities[i]]]),
      )
      assert.deepEqual(owned(save), finds.map(({ code }) => code).sort())
      assert.equal(msg, ten ? `十连寻宝得 11 件，最佳 ${best}` : `寻到 ${best}`)
      assert.equal(color, colors[top])
      assert.deepEqual([save.stats.xunbao, save.stats.bestQd], [salt + finds.length, top])
      // The set has marks for qualities 0 to 4, and a pull marks its best one alone. A find of
      // quality 5 therefore leaves all five at 0.
      assert.deepEqual(
        save.stats.qdSet,
        [0, 1, 2, 3, 4].map(qd => Number(qd === top)),
      )
      // The mirror is used up by the pull even when it could not raise the first find, while
      // another artifact stays in place.
      assert.equal(save.tianShenQi.code, gifts.mirror ? '' : 'E008')

      if (gifts.mirror && !finds[0].text.includes('神器')) seen.spent++
      if (ten && qualities.indexOf(top) !== qualities.lastIndexOf(top)) seen.shared++
      if (top === 5) seen.divine++
    }
  }
  const met = Object.values(seen).every(times => times > 0)
  assert.ok(met, `an artifact spent in vain, a shared best quality, a divine find: ${JSON.stringify(seen)}`)
})

/**
 * The anchor matters: the ten-pull label contains this one, and without `^` a search could hit the
 * wrong button.
 */
const HUNT = /^寻宝（/
const HUNT_10 = /^十连寻宝（/

/** The lines of the log that are in sight. */
const logOf = (game: Game) => game.texts().filter(text => text.includes('寻到了一'))

/** Pulls, and waits until the message has gone. */
function hunt(game: Game, button: RegExp): void {
  game.tap(button)
  game.wait(2600)
}

for (const host of ['mini', 'shell'] as const) {
  test(`a player hunts, reads the log, leaves and comes back (${host})`, () => {
    const save = { xiuWei: { acLev: 35 }, jiaoYiJin: 2500 }
    const game = startGame({ host, save })
    game.enter('觅仙缘')
    game.sees('机缘 2500', '尚无寻宝记录...', '寻宝（耗 100 机缘）', '十连寻宝（耗 1000 机缘）')
    // The screen opens at the player's own realm, with a price of 100. The lower realm costs 30,
    // so the balance runs 2500, 2200 after the ten-pull and 2170 after the single one.
    game.tap('筑基期')
    game.sees('寻宝（耗 30 机缘）', '十连寻宝（耗 300 机缘）')

    game.tap(HUNT_10)
    game.sees('机缘 2200', /^十连寻宝得 11 件，最佳 /)
    const first = logOf(game)
    assert.equal(first.length, 11)
    assert.equal(owned(game.saved()).length, 11)
    game.tap(HUNT)
    game.sees('机缘 2200')
    game.seesNot('十连寻宝得') // the tap only took the message away
    hunt(game, HUNT)
    game.sees('机缘 2170')
    assert.deepEqual(logOf(game).slice(1), first)

    game.back()
    game.sees('机缘: 2170')
    game.enter('觅仙缘')
    // The price of 100 is back because the chosen realm is not kept between visits.
    game.sees('寻宝（耗 100 机缘）')
    assert.deepEqual(logOf(game).slice(1), first, 'the log outlives the visit')

    const again = game.restart()
    again.enter('觅仙缘')
    again.sees('机缘 2170', '尚无寻宝记录...')
    // The log is gone with the restart, but the 11 + 1 finds are in the bags.
    assert.equal(owned(again.saved()).length, 12)
  })
}

test('a restart gives no second try, and no pull twice', () => {
  const game = startGame({ save: { xiuWei: { acLev: 10 }, jiaoYiJin: 10000 } })
  // The stored text is kept as it was before any pull, so that it can be put back below.
  const untouched = String(game.phone.storage.get(KEY))
  const tryAt = (ms: number) => {
    const later = game.restart({ ms })
    later.enter('觅仙缘')
    hunt(later, HUNT_10)
    return logOf(later)
  }
  const first = tryAt(1000)
  const second = tryAt(1000)
  assert.notDeepEqual(second, first)
  game.phone.storage.set(KEY, untouched)
  // From the old save the two tries bring the same finds in the same order, although the clock
  // stands elsewhere. The result follows the save and its count, not the moment of the tap.
  assert.deepEqual([tryAt(60_000), tryAt(7_000)], [first, second])
})

test('the day of the count ends with the day, and not with a clock turned back', () => {
  const save = { xiuWei: { acLev: 10 }, jiaoYiJin: 10000, xunBaoDay: { date: '20260304', n: 2991 } }
  const today = startGame({ save, now: '2026-03-04T22:00' })
  const allows = (game: Game, button: RegExp) => {
    const before = game.saved().stats.xunbao
    game.enter('觅仙缘')
    game.tap(button)
    // The message and the counter must agree: a refusal shows the cap and leaves the count alone,
    // a pull does neither.
    assert.equal(game.shows(CAP_MSG), game.saved().stats.xunbao === before)
    return !game.shows(CAP_MSG)
  }
  assert.equal(allows(today, HUNT_10), false)
  today.wait(1900)
  today.sees(CAP_MSG)
  today.wait(100)
  today.seesNot(CAP_MSG)
  const yesterday = today.restart({ days: -1 })
  assert.equal(allows(yesterday, HUNT_10), false)
  assert.equal(allows(today.restart(), HUNT), true)
  assert.deepEqual(today.saved().xunBaoDay, { date: '20260304', n: 2992 })
  // 2991 + 10 is over the cap today and also with the clock a day back. The single pull makes
  // 2992, and the next day starts from nothing, so its ten-pull leaves 10.
  const tomorrow = today.restart({ days: 1 })
  assert.equal(allows(tomorrow, HUNT_10), true)
  assert.deepEqual(tomorrow.saved().xunBaoDay, { date: '20260305', n: 10 })
})

test('every realm up to the own one can be searched', () => {
  const realms = (acLev: number) => {
    const game = startGame({ save: { ...climbed(), xiuWei: { acLev }, jiaoYiJin: 12345678 } })
    game.enter('觅仙缘')
    return { game, names: game.texts().filter(text => /^..[期境]$/.test(text)) }
  }
  assert.deepEqual(realms(10).names, ['炼气期'])
  const { game, names } = realms(140)
  const all =
    '道祖境 大罗境 太乙境 金仙境 真仙境 渡劫期 大乘期 合体期 炼虚期 化神期 元婴期 金丹期 筑基期 炼气期'
  assert.deepEqual(names, all.split(' '))
  // This unit is a thousandth of the stored balance: 12345678 reads 12345.678, and a price of 5
  // reads 0.005. The cheapest pull therefore still shows in the third decimal.
  game.sees('仙缘 12345.678', '寻宝（耗 80 仙缘）', '十连寻宝（耗 800 仙缘）')
  game.tap('炼气期')
  game.sees('寻宝（耗 0.005 仙缘）', '十连寻宝（耗 0.05 仙缘）')
  hunt(game, HUNT)
  game.sees('仙缘 12345.673', '寻宝（耗 0.005 仙缘）')
})

test('a mortal finds the screen closed, and nothing to search behind it', () => {
  const game = startGame({ host: 'shell', save: { jiaoYiJin: 100 } })
  game.enter('觅仙缘')
  game.sees('需要晋升炼气期...')
  // The entry on the main screen turns a mortal away, so the router is called directly to prove
  // that the screen itself offers nothing to search.
  const router = game.run.realm.__wxRequire('ui/router') as { push(name: string): boolean }
  router.push('treasure')
  game.wait(2300)
  game.sees('寻宝境界', '达到炼气期后开启寻宝...', '尚无寻宝记录...')
  game.seesNot(HUNT, HUNT_10, /^炼气期$/)
})

test('the log keeps thirty finds, the newest on top, and scrolls to the last', () => {
  const game = startGame({ save: { xiuWei: { acLev: 10 }, jiaoYiJin: 10000 } })
  game.enter('觅仙缘')
  hunt(game, HUNT_10)
  const first = logOf(game)
  hunt(game, HUNT_10)
  hunt(game, HUNT_10)
  const newest = logOf(game)
  assert.notDeepEqual(newest.slice(0, 11), first)
  game.scroll(3000)
  // Three ten-pulls bring 33 finds and 30 are kept, so of the oldest eleven the first 8 remain at
  // the bottom.
  assert.deepEqual(logOf(game).slice(-8), first.slice(0, 8), 'the last three of the first ten-pull fell out')
  game.scroll(-3000)
  assert.deepEqual(logOf(game), newest)
})

test('a find appears in a light that lasts 1.9 seconds and is made once', () => {
  const game = startGame({ save: { xiuWei: { acLev: 10 }, jiaoYiJin: 100 } })
  const { pen, pictures } = game.run.screen
  const scroll = () => game.run.screen.pictures.find(({ path }) => path.endsWith('jy_scroll.png'))
  game.enter('觅仙缘')
  // With no pictures at all the expression would be `false`, not `undefined`. So this also proves
  // that the screen had drawn something before the scroll was looked for.
  assert.equal(pictures.length > 0 && scroll(), undefined)
  let made = 0
  for (const kind of ['createRadialGradient', 'createLinearGradient'] as const) {
    const create = pen[kind].bind(pen)
    // The pen's own methods are wrapped to count calls while they still do their work.
    pen[kind] = (...at: number[]) => {
      made++
      return create(...at)
    }
  }
  game.tap(HUNT)
  game.wait(100)
  const { width, height } = game.phone.display
  // The size is 170 units on a screen of 750 units, so a width of 375 gives 85. After 100 ms the
  // picture is below half of that, after 400 ms it is whole.
  const size = (170 * width) / 750
  const small = scroll()
  game.wait(300)
  const whole = scroll()
  assert.ok(small && whole && small.right - small.left < size / 2)
  assert.ok(Math.abs(whole.right - whole.left - size) < 0.01)
  assert.deepEqual([(whole.left + whole.right) / 2, (whole.top + whole.bottom) / 2], [width / 2, height / 2])
  const once = made
  game.frames(20)
  assert.equal(made, once, 'no frame makes a gradient anew')
  // The waits alone add up to 1500 ms here, and the twenty frames come on top. The light is still
  // there, and 200 ms more take it past its 1.9 seconds.
  game.wait(1100)
  assert.ok(scroll())
  game.wait(200)
  assert.equal(scroll(), undefined)
})

test('the odds are open to everybody, and nothing behind them moves', () => {
  const game = startGame({ host: 'shell', save: { xiuWei: { acLev: 10 }, jiaoYiJin: 10000 } })
  game.enter('觅仙缘')
  for (let i = 0; i < 3; i++) hunt(game, HUNT_10)
  const log = logOf(game)
  game.tap('概率公示')
  const texts = game.seen()
  const from = texts.findIndex(({ text }) => text === '寻宝概率公示')
  const tables = `寻宝概率公示
    品质概率（固定，与境界无关）|黄|玄|地|天|所有境界|70%|20%|8%|2%
    物品类别|类别|概率|装备|40%|丹药|30%|器材|15%|丹材|15%
    槽位|类别|槽位分布|装备 / 器材|剑/衣/冠/履 各 25%|丹药·修为丹|70%|丹药·其他丹药|30%|丹材|恒为丹材槽
    关闭`
  // The panel is drawn last, so all texts from its title onward are its own. The expected string
  // is split at each bar and at each line break with its indentation.
  assert.deepEqual(
    texts.slice(from).map(({ text }) => text),
    tables.split(/\n {4}|\|/),
  )
  const colors = ['#008000', '#0070DD', '#A335EE', '#FF8000']
  // After the title and the table's heading come nine cells: four names in their quality's colour,
  // the row label in the title's colour, and four chances coloured like the names.
  assert.deepEqual(
    texts.slice(from + 2, from + 11).map(({ color }) => color),
    [...colors, texts[from].color, ...colors],
  )

  game.scroll(1000)
  game.seesNot('物品类别')
  game.sees(
    '· 品质固定，与所选寻宝境界无关；仅单次消耗随所选境界变化',
    '· 寻宝十连：消耗 = 单抽 × 10，一次产出 11 件（品质概率与单抽完全一致）',
    '· 十连的闪光动画只播一次，取这 11 件中品质最高的一件展示',
    '· 灵宠「青龙·好运」触发时，品质额外 +1 档（天品可升为仙品）',
    '· 持仙职「气运」时，随机排定的品质另有 33 / 50 / 65% 机会再高一档（按档位递增；道纹玉与先天灵宝可升至神品，装备与器材自次世起、丹药与丹材自三周目起可升至神品（意境仍封仙品）；在其它品质加成之后最后判定）',
  )
  game.tapAt(30, 70) // the way back lies under the panel's mask
  game.sees('关闭')
  game.tap('关闭')
  game.seesNot('关闭')
  // The scrolling and the tap went to the panel, so the log behind it shows the same lines as
  // before.
  assert.deepEqual(logOf(game), log)

  game.tap('概率公示')
  // Leaving with the panel open must not bring it back on the next visit.
  game.back()
  game.enter('觅仙缘')
  game.seesNot('关闭')
})
