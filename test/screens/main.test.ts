// The main screen, read from saves of every kind.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import type { Save } from '../../game/core/save'
import { type Game, type Part, startGame } from '../host'
import { middle } from '../host/canvas'

/** Starts on a save and waits for the pictures. */
function open(save: Part<Save>): Game {
  const game = startGame({ save })
  game.wait(50)
  return game
}

/** The pictures in sight from back to front, without folder and ending. */
function pictures(game: Game): string[] {
  return game.run.screen.pictures.map(({ path }) => path.replace(/^images\/|\.png$/g, ''))
}

test('who the player is stands at the top', () => {
  const cases: [save: Part<Save>, text: string, color?: string][] = [
    [{ userName: '太清' }, '太清'],
    [{ userName: '太清', xianZhi: { lv: 10 } }, '太清仙君'],
    [{}, '蜕凡期', '#008000'],
    [{ xiuWei: { acLev: 35 } }, '金丹期六层', '#0070DD'],
    [{ xiuWei: { acLev: 99 } }, '渡劫期大圆满', '#FF0000'],
    [{ xiuWei: { acLev: 100 } }, '真仙境一层', '#0E7490'],
    [{ xiuWei: { acLev: 140 } }, '道祖境', '#B03060'],
    [{ xiuWei: { zhanLi: 9999 } }, '战力: 9999'],
    [{ xiuWei: { zhanLi: 3.21e12, acLev: 120 } }, '战力: 3.21兆'], // never in thousands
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

test('the leading root is an immortal one, else a variant one, else the strongest element', () => {
  const roots = { lingGen: { cur: [30, 96, 96, 0, 0] } }
  const variant = { yiLingGen: { vals: [50, 60, 0] } }
  const immortal = { xianLingGen: { vals: [0, 250] } }
  const shown = (save: Part<Save>) => {
    const { text, color } = open(save).find(/灵根/)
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
  mortal.seesNot('道韵')
  const immortal = open({ ...owned, xiuWei: { acLev: 100 } })
  immortal.sees('仙缘: 1234.5', '道韵: 77', '仙缘流水')
  const rich = open({ jiaoYiJin: 8.123456789e15, daoYun: 10 ** 19, xiuWei: { acLev: 100 } })
  const [fortune, daoYun] = [rich.find('仙缘: '), rich.find('道韵: ')]
  assert.ok(fortune.text.endsWith('…') && fortune.right < daoYun.left)
})

test('the figure wears what the player wears, with beast and natal treasure beside it', () => {
  const beast = { lingChong: { levels: [3, 40, 0, 0] } }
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
    assert.deepEqual(pictures(game), seen)
    assert.deepEqual([...game.phone.missing], [])
  }
})

test('a tap on the figure leads on, and says so where nothing has been built yet', () => {
  const save = { usingEquip: ['A1A0'], lingChong: { levels: [1] }, benMing: '1000,1,1,1,1,1' }
  const toBag = '储物戒（场景待实现）'
  const locked = '需要晋升炼气期...'
  const cases: [picture: RegExp, mortal: string | null, cultivator: string | null][] = [
    [/jian_b/, toBag, toBag],
    [/xie_a/, toBag, toBag],
    [/lc_a/, locked, '灵宠培养（场景待实现）'],
    [/qkBMFB/, locked, '本命法宝（场景待实现）'],
    [/head/, null, null],
  ]
  for (const acLev of [0, 10]) {
    const game = open({ ...save, xiuWei: { acLev } })
    const texts = game.texts()
    for (const [name, ...answers] of cases) {
      const picture = game.run.screen.pictures.find(({ path }) => name.test(path))
      assert.ok(picture, String(name))
      const { x, y } = middle(picture)
      game.tapAt(x, y)
      const answer = answers[acLev / 10]
      assert.deepEqual(
        game.texts().filter(text => !texts.includes(text)),
        answer ? [answer] : [],
        `${name} at level ${acLev}`,
      )
      game.wait(2300)
    }
  }
})

test('on a small phone the column scrolls, and its entries are where they are seen', () => {
  const game = startGame({ save: { jiaoYiJin: 5 }, display: { width: 320, height: 480 } })
  game.seesNot('协议与声明')
  game.scrollTo('协议与声明')
  game.tap('机缘流水')
  game.sees('暂无流水记录')
  game.back()
  game.sees('协议与声明')
  game.scroll(-3000)
  game.sees('岚道友')
})
