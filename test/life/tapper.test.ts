// A player who taps whatever there is, day after day, on a phone that ends the game when it likes. After every
// step the save is sound.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { mulberry32 } from '../../game/core/random'
import type * as Runtime from '../../game/ui/runtime'
import { climbed } from '../climbed'
import { startGame } from '../host'
import { middle } from '../host/canvas'
import { checkSound } from './sound'

for (const [name, save] of Object.entries({
  'a new player': undefined,
  'a young cultivator': { xiuWei: { acLev: 17 }, usedPoint: -3000 },
  'a golden core': { xiuWei: { acLev: 35 }, usedPoint: -250000, lingChong: { levels: [12, 3, 0, 0] } },
  'an immortal': {
    ...climbed(),
    xiuWei: { acLev: 128 },
    usedPoint: -4e9,
    xianZhi: { lv: 13, quan: [4, 1] },
    tianShenQi: { code: 'E009' },
  },
})) {
  test(`${name} lives through sixty days`, () => {
    const chance = mulberry32(name.length)
    let game = startGame({ save })
    if (!save) game.passGreetings()
    const visited = new Set<string>()
    for (let day = 1; day <= 60; day++) {
      // Most days a player goes on to the entries, past the choice of an artifact.
      if (game.shows('暂不选择') && chance() < 0.8) game.tap('暂不选择')
      game.scroll(chance() * 900)
      for (let step = 0; step < 12; step++) {
        const seen = game.seen()
        const text = seen[Math.floor(chance() * seen.length)]
        const at = `day ${day}, step ${step}, ${text?.text}`
        if (chance() < 0.2) game.scroll((chance() - 0.5) * 900)
        else if (text) game.tapAt(middle(text).x, middle(text).y)
        if (chance() < 0.3) game.wait(chance() * 3000)
        checkSound(game.saved(), at)
        visited.add(game.run.module<typeof Runtime>('ui/runtime').get()!.scene)
      }
      const before = game.saved()
      const later = game.restart({ ms: 60_000 })
      const { realtime } = later.saved()
      assert.deepEqual(later.saved(), { ...before, realtime }, `day ${day}: a restart changes nothing`)
      game = later.restart({ days: 1 })
      assert.equal(game.saved().usedTime.daoLin, before.usedTime.daoLin + 16, `day ${day}: the login`)
    }
    assert.deepEqual([...game.phone.missing], [], 'missing pictures')
    assert.ok(visited.size > 5, `the player only saw ${[...visited]}`)
  })
}
