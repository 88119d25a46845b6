// Random walks through every screen, on the saves of a life, both hosts and a small and a large phone.
//
//   TAPS=250000 npm test -- tapper            a long run of so many steps
//   TAPS=250000 WALK=500 npm test -- tapper   other walks: from this one on
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { setTimeout } from 'node:timers/promises'
import { djjOf } from '../../game/core/config'
import { addToBag } from '../../game/core/items'
import { range } from '../../game/core/numbers'
import type { Save } from '../../game/core/save'
import { SCREENS } from '../entries'
import type { StartOptions } from '../host'
import { lifeSave, SAVE_NAMES } from './saves'
import { Tapper } from './tapper'

const TAPS = Number(process.env.TAPS ?? 0)
const FIRST_WALK = Number(process.env.WALK ?? 0)
const STEPS_A_SCREEN = TAPS ? 100 : 15
/** '' is a new player. */
const SAVES = TAPS ? ['', ...SAVE_NAMES] : ['', '筑基期', '合体期', '太乙境', '圆满', '三周目']
const WALKS = TAPS ? Math.ceil(TAPS / STEPS_A_SCREEN / SCREENS.length) : SAVES.length

const SMALL = { width: 320, height: 568, ratio: 2, safeTop: 20, safeBottom: 0 }
const LARGE = { width: 430, height: 932 }
/** Five, which shares no divisor with the number of saves: in a long run every save meets them all. */
const PHONES: (Required<Pick<StartOptions, 'host' | 'display'>> & { rich?: boolean })[] = [
  { host: 'mini', display: SMALL },
  { host: 'shell', display: LARGE },
  { host: 'mini', display: LARGE, rich: true },
  { host: 'shell', display: SMALL, rich: true },
  { host: 'mini', display: SMALL, rich: true },
]

/** The scripted player spends all it has. With money, and things of every kind, taps get past the refusals. */
function enriched(save: Save): Save {
  for (const key of ['jiaoYiJin', 'daoYun', 'xianDe', 'xianBaoFrag'] as const) save[key] += 5e6
  for (const tier of [djjOf(save) - 1 || 1, djjOf(save)]) {
    for (const kind of ['AA', 'AB', 'AC', 'AD', 'BA', 'BB', 'CA', 'DA']) {
      for (const quality of range(6)) addToBag(save, `${kind[0]}${tier}${kind[1]}${quality}`, 12)
    }
  }
  return save
}

const visited = new Set<string>()

for (let walk = FIRST_WALK; walk < FIRST_WALK + WALKS; walk++) {
  const name = SAVES[walk % SAVES.length]
  const { host, display, rich } = PHONES[walk % PHONES.length]
  test(`walk ${walk}: ${name || 'a new player'} on the ${host} host, ${display.width} wide`, async t => {
    await setTimeout(1) // lets the runner report the walk before
    const save = name ? lifeSave(name) : undefined
    const tapper = new Tapper(walk, { save: save && rich ? enriched(save) : save, host, display })
    t.after(() => t.diagnostic(`${tapper.steps} steps`))
    for (const screen of SCREENS) tapper.visit(screen, STEPS_A_SCREEN)
    tapper.restartTwice()
    for (const screen of tapper.visited) visited.add(screen)
    assert.deepEqual([...tapper.flaws], [])
    assert.deepEqual([...tapper.game.phone.missing], [], 'missing pictures')
  })
}

test('the walks have led to every screen', () => {
  assert.deepEqual([...visited].sort(), [...SCREENS].sort())
})
