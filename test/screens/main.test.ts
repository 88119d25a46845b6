// The main screen, read from saves of every kind.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { JY_MAX } from '../../game/core/config'
import type { Save } from '../../game/core/save'
import type * as Router from '../../game/ui/router'
import type { Scene } from '../../game/ui/scene'
import { climbed } from '../climbed'
import { type Game, type Part, startGame } from '../host'
import { middle } from '../host/canvas'

/** Starts on a phone that shows the whole page, and waits for the pictures. */
function open(save: Part<Save>): Game {
  // Levels above 102 get the conditions of the climb as well, and `save` still wins over them.
  // Without a level the comparison is false, and spreading `false` adds nothing.
  const game = startGame({
    save: { ...(Number(save.xiuWei?.acLev) > 102 && climbed()), ...save },
    display: { height: 1500 },
  })
  game.wait(50)
  return game
}

/** The pictures in sight from back to front, without folder and ending. */
function pictures(game: Game): string[] {
  // `images/jian_a1.png`, for example, becomes `jian_a1`.
  return game.run.screen.pictures.map(({ path }) => path.replace(/^images\/|\.\w+$/g, ''))
}

test('who the player is stands at the top', () => {
  // Level 35 shows how a title is read: the tens give the realm, and the units count its layers
  // from 0, so 5 is the sixth. At 9 the title becomes 大圆满.
  const cases: [save: Part<Save>, text: string, color?: string][] = [
    [{ userName: '太清' }, '太清'],
    [{ userName: '太清', xianZhi: { lv: 10 } }, '太清仙君'],
    [{}, '蜕凡期', '#008000'],
    [{ xiuWei: { acLev: 35 } }, '金丹期六层', '#0070DD'],
    [{ xiuWei: { acLev: 99 } }, '渡劫期大圆满', '#FF0000'],
    [{ xiuWei: { acLev: 100 } }, '真仙境一层', '#0E7490'],
    [{ xiuWei: { acLev: 140 } }, '道祖境', '#B03060'],
    [{ usedTime: { daoLin: 1216 } }, '道龄: 1216岁'],
  ]
  for (const [save, text, color] of cases) {
    const game = open(save)
    const seen = game.find(text)
    assert.equal(seen.text, text)
    if (color) assert.equal(seen.color, color)
    assert.ok(Math.abs(middle(seen).x - game.phone.display.width / 2) < 0.01)
  }
})

test('combat power is summed afresh, and never shown in thousands', () => {
  // The stored 9999 is ignored: a player without anything shows 5.
  open({ xiuWei: { zhanLi: 9999 } }).sees(/^战力: 5$/)
  open({ xiuWei: { acLev: 100 } }).sees('战力: 3333.3亿')
})

test('the leading root is an immortal one, else a variant one, else the strongest element', () => {
  // Two elements share the highest value of 96, and the earlier one is named. The variant root
  // leads with only 60, so kind goes before strength.
  const roots = { lingGen: { cur: [30, 96, 96, 0, 0] } }
  const variant = { yiLingGen: { vals: [50, 60, 0] } }
  const immortal = { xianLingGen: { vals: [0, 250] } }
  const shown = (save: Part<Save>) => {
    const { text, color } = open(save).find(/灵根 /)
    return { text, color }
  }
  const metal = shown({})
  const wood = shown(roots)
  const thunder = shown({ ...roots, ...variant })
  assert.deepEqual([metal.text, wood.text, thunder.text], ['金灵根 0%', '木灵根 96%', '雷灵根 60%'])
  assert.equal(new Set([metal.color, wood.color, thunder.color]).size, 3)
  assert.deepEqual(shown({ ...roots, ...variant, ...immortal }), { text: '宙光灵根 250%', color: 'gradient' })
})

test('the bar tells how far the next level is, and what a pact takes off', () => {
  const tianXing = { xianZhi: { lv: 10, quan: [1] } }
  const pact = { xianZhen: { breakCut: 1 } }
  // The two reductions multiply: 3600 × 0.8 is 2880, and 2880 × 0.8 is 2304. A requirement of 1
  // stays 1 even with the pact, and from the immortal world on both numbers are shown in
  // thousands.
  const cases: [acLev: number, xiuWei: number, held: Part<Save>, texts: string[]][] = [
    [0, 0, pact, ['修为: 0/1', '服用修为丹 ›']],
    [29, 1200, {}, ['修为: 1200/3600', '服用修为丹 ›']],
    [29, 1200, pact, ['修为: 1200/2880（−20%）', '服用修为丹 ›']],
    [29, 1200, tianXing, ['修为: 1200/2880', '服用修为丹 ›']],
    [29, 1200, { ...pact, ...tianXing }, ['修为: 1200/2304', '服用修为丹 ›']],
    [105, 1234567, {}, ['道行: 1234.567/4800', '服用道行丹 ›']],
    [140, 5, {}, ['道行: 已至极境', '服用道行丹 ›']],
  ]
  for (const [acLev, xiuWei, held, texts] of cases) {
    const game = open({ xiuWei: { acLev, xiuWei }, ...held })
    for (const text of texts) assert.equal(game.find(text).text, text)
  }
})

test('fortune counts in thousands from the immortal world on, and dao-yun joins it', () => {
  const owned = { jiaoYiJin: 1234500, daoYun: 77 }
  const mortal = open({ ...owned, xiuWei: { acLev: 99 } })
  mortal.sees('机缘: 1234500', '机缘流水')
  mortal.seesNot('道韵: ')
  const immortal = open({ ...owned, xiuWei: { acLev: 100 } })
  immortal.sees('仙缘: 1234.5', '道韵: 77', '仙缘流水')
  // Fortune just below its limit and a huge dao-yun make both texts as long as the test can get
  // them; even so they may not touch.
  const rich = open({ jiaoYiJin: JY_MAX - 1, daoYun: 10 ** 15, xiuWei: { acLev: 100 } })
  const [fortune, daoYun] = [rich.find('仙缘: '), rich.find('道韵: ')]
  assert.ok(fortune.right < daoYun.left)
})

test('the figure wears what the player wears, with beast and natal treasure beside it', () => {
  // With nothing chosen the second beast, at level 40, is shown. `petShow: 0` brings out the first
  // one instead, and a beast marked in `petXing` appears with another picture.
  const beast = { lingChong: { levels: [3, 40, 0, 0] } }
  // The icons come in the order of the equipment slots. The number follows the first one in the
  // item's code: `A2B0` gives 2 and `A5C4` gives 5, while `A14A5` stops at 6.
  const slots = (...icons: string[]) => icons.map((icon, i) => ['jian', 'yi', 'guan', 'xie'][i] + icon)
  const cases: [save: Part<Save>, pictures: string[]][] = [
    [{}, ['putuan', 'head0', 'yi_b1', ...slots('_a1', '_a1', '_a1', '_a1')]],
    [
      { xingBie: 1, usingEquip: ['A14A5', 'A2B0', 'A5C4', 'A3D1'] },
      ['putuan', 'jian_b6', 'head1', 'yi_b2', 'guan_b5', ...slots('_a6', '_a2', '_a5', '_a3')],
    ],
    [beast, ['putuan', 'head0', 'yi_b1', 'lc_b8', ...slots('_a1', '_a1', '_a1', '_a1')]],
    [
      { ...beast, petShow: 0, benMing: '1000,59,59,59,59,50' },
      ['putuan', 'head0', 'yi_b1', 'lc_a1', 'qkBMFB2', ...slots('_a1', '_a1', '_a1', '_a1')],
    ],
    [
      { ...beast, petXing: { on: [false, true, false, false] }, benMing: `1000${',999999999'.repeat(5)}` },
      ['putuan', 'head0', 'yi_b1', 'lcx_b', 'qkBMFB6', ...slots('_a1', '_a1', '_a1', '_a1')],
    ],
  ]
  for (const [save, seen] of cases) {
    const game = open(save)
    assert.deepEqual(pictures(game), ['shanshui', ...seen])
    // A name without a picture behind it would be listed here, so the expected names are proved to
    // exist as well.
    assert.deepEqual([...game.phone.missing], [])
  }
})

/** Puts empty screens in the place of these, and notes how each is entered. */
function doorsOf(game: Game, scenes: string[]): string[] {
  const router = game.run.module<typeof Router>('ui/router')
  const entered: string[] = []
  for (const name of scenes) {
    const onEnter: Scene['onEnter'] = params => {
      entered.push([name, ...Object.entries(params).flat()].join(' '))
      router.back()
    }
    router.register(name, { name, onEnter, onExit() {}, render() {}, onTouch() {}, onScroll() {} })
  }
  return entered
}

test('the figure and the cards lead to what they show', () => {
  const save = { usingEquip: ['A1A0', 'xxxx', 'A1C0'], lingChong: { levels: [1] }, benMing: '1000,1,1,1,1,1' }
  const tapPicture = (game: Game, name: RegExp) => {
    const { x, y } = middle(game.run.screen.pictures.find(({ path }) => name.test(path))!)
    game.tapAt(x, y)
  }
  const game = open({ ...save, xiuWei: { acLev: 100 } })
  const entered = doorsOf(game, ['bag', 'pet', 'destiny', 'xianbao'])
  for (const name of [/head/, /guan_b/, /yi_b/, /xie_a/, /lc_a/, /qkBMFB1/]) tapPicture(game, name)
  game.tap('服用道行丹')
  game.tap('需仙职6级')
  // Slots count from 0 in the order sword, robe, crown, shoes. There is one door fewer than there
  // are taps: head and crown together account for only `bag slot 2`.
  const doors = 'bag slot 2|bag slot 1|bag slot 3|pet|destiny|bag pill xiuwei|xianbao slot 1'
  assert.deepEqual(entered, doors.split('|'))

  const mortal = open(save)
  mortal.seesNot('需仙职')
  tapPicture(mortal, /lc_a/)
  mortal.sees('需要晋升炼气期...')
})

const MORTAL =
  '储物戒 觅仙缘 丹器房 万宝商会 开宗立派 灵根感悟 道体修炼 灵宠培养 本命法宝 元神意境 论剑斗法 讨伐妖魔 上古传承 太虚灵契 瓶中灵田 域外星空 生命禁区 道纹铭刻'
const IMMORTAL =
  '储物戒 觅仙缘 丹器房 万宝仙坊 开辟仙府 灵根感悟 道体觉醒 灵宠培养 本命法宝 道韵炼神 升仙道台 镇压劫余 上古传承 太虚灵契 瓶中灵田 三界四洲 生命禁区 道纹铭刻 仙域探索 洪荒仙庭 参悟金性 诸天传道 鸿蒙悟道 做减求空'
const secondLife = { transcend: { cycle: 2 } }

/** What stands between the actions and the services. */
function entriesOf(game: Game): string {
  // The entries are whatever is drawn after the insight button and before 成就一览. The first is
  // matched by its opening only, as a counter follows it.
  const texts = game.texts()
  return texts
    .slice(texts.findIndex(text => text.startsWith('每日悟道')) + 1, texts.indexOf('成就一览'))
    .join(' ')
}

test('the grid grows with the world, the cycle and the cave', () => {
  // 做减求空 is missing in a first mortal life, and appears with the second life or the immortal
  // world. Later stages rename entries in place and keep their order.
  const cases: [save: Part<Save>, entries: string][] = [
    [{}, MORTAL],
    [secondLife, `${MORTAL} 做减求空`],
    [{ xiuWei: { acLev: 100 } }, IMMORTAL],
    [
      { ...secondLife, xiuWei: { acLev: 110 }, xiaoShiJie: { on: true } },
      IMMORTAL.replace('参悟金性', '周天星炼').replace('瓶中灵田', '三十三天'),
    ],
  ]
  for (const [save, entries] of cases) assert.equal(entriesOf(open(save)), entries)
})

test('every entry opens its screen', () => {
  const scenes =
    'bag treasure craft market zongmen spiritroot body pet destiny yijing pvp boss legacy lingqi star xingkong shengming daowen xianyu xianzhi jinxing zhutian dadao transcend achieve ledger settings about'
  const game = open({ xiuWei: { acLev: 140 } })
  const router = game.run.module<typeof Router>('ui/router')
  // The screens are compared in the order of the grid, with the four services at its end. Level
  // 140 is high enough for all of them to open.
  const entered = `${entriesOf(game)} 成就一览 仙缘流水 设置 协议与声明`.split(' ').map(entry => {
    game.tap(entry)
    const name = router.current()?.name
    router.back()
    game.wait(5000) // a screen's first message outlasts it
    return name
  })
  assert.equal(entered.join(' '), scenes)
})

test('a locked entry names the realm that opens it', () => {
  const cases: [entry: string, scene: string, djj: number, realm: string][] = [
    ['储物戒', 'bag', 1, '炼气期'],
    ['元神意境', 'yijing', 3, '金丹期'],
    ['开宗立派', 'zongmen', 3, '金丹期'],
    ['域外星空', 'xingkong', 5, '化神期'],
    ['生命禁区', 'shengming', 6, '炼虚期'],
    ['道纹铭刻', 'daowen', 7, '合体期'],
    ['鸿蒙悟道', 'dadao', 11, '金仙境'],
    ['做减求空', 'transcend', 14, '道祖境'],
  ]
  const tapped = (save: Part<Save>, entry: string, scene: string) => {
    const game = open(save)
    const entered = doorsOf(game, [scene])
    game.tap(entry)
    // A locked entry enters nothing, so the message is returned in place of the screen's name.
    return entered[0] ?? game.find('需要晋升').text
  }
  for (const [entry, scene, djj, realm] of cases) {
    // The first level of the realm before is still refused, and the first of the realm itself
    // opens: for a `djj` of 3 these are 20 and 30.
    assert.equal(tapped({ xiuWei: { acLev: (djj - 1) * 10 } }, entry, scene), `需要晋升${realm}...`)
    assert.equal(tapped({ xiuWei: { acLev: djj * 10 } }, entry, scene), scene)
  }
  // A second life opens this entry at once, without the realm that the table asks for.
  assert.equal(tapped(secondLife, '做减求空', 'transcend'), 'transcend')
})

test('in tabs the entries stand by group, and a tab counts what waits in it', () => {
  const sect = { zongMen: { name: '青云宗' } }
  const game = open({ ...sect, navTabsOn: true, xiuWei: { acLev: 100 } })
  const heads = '修行 坊市 争斗 秘境 1 仙界'
  assert.equal(entriesOf(game), `${heads} 灵根感悟 道体觉醒 灵宠培养 本命法宝 道韵炼神 道纹铭刻`)
  game.tap('秘境')
  // The 1 on the tab is the 1 of 开辟仙府, carried up so that it can be seen while another tab is
  // open.
  assert.equal(entriesOf(game), `${heads} 太虚灵契 瓶中灵田 三界四洲 开辟仙府 1 诸天传道`)
  game.tap('仙界')
  game.tap('协议与声明')
  // The chosen tab outlasts a visit to another screen.
  game.back()
  assert.equal(entriesOf(game), `${heads} 仙域探索 洪荒仙庭 参悟金性 诸天传道 鸿蒙悟道 做减求空`)

  game.tap('协议与声明')
  // At level 10 there is no 仙界 tab any more. The screen has to fall back to the first tab instead
  // of showing an empty one.
  game.runtime.save.xiuWei.acLev = 10
  game.back()
  assert.match(entriesOf(game), /秘境 (1 )?灵根感悟/, 'the chosen tab is gone')
})

test('on a small phone the column scrolls, and its entries are where they are seen', () => {
  const game = startGame({ save: { jiaoYiJin: 5 }, display: { width: 320, height: 480 } })
  game.seesNot('协议与声明')
  game.scrollTo('协议与声明')
  game.tap('机缘流水')
  game.sees('暂无流水记录')
  game.back()
  // The column is still at its end after the visit to the ledger, so the scroll position is kept
  // as well.
  game.sees('协议与声明')
  game.scroll(-3000)
  game.sees('岚道友')
})
