// A player who taps whatever there is, day after day, on a phone that ends the game when it likes. After every
// step the save is sound.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../game/core/economy'
import { mulberry32 } from '../game/core/random'
import type { Save } from '../game/core/save'
import { startGame } from './host'
import { middle } from './host/canvas'

/** Fields whose null means "none at present". */
const MAY_BE_NULL = /\.(task|pool|sel|orphan|trial|reward|last|round)$/

/** Numbers that went wrong reach storage as null. */
function findNull(value: unknown, path: string): string | undefined {
  // The path starts with a dot, as in `.xiuWei.acLev`, which is the form that MAY_BE_NULL expects.
  if (value === null) return path
  if (typeof value !== 'object') return undefined
  for (const [key, inner] of Object.entries(value as object)) {
    const found = findNull(inner, `${path}.${key}`)
    // A permitted null doesn't end the search, and the loop goes on with the next field. Only the
    // end of the path is compared, so a null inside a permitted field, such as `.pool.0`, is still
    // reported.
    if (found && !MAY_BE_NULL.test(found)) return found
  }
  return undefined
}

function checkSound(save: Save, what: string): void {
  assert.equal(findNull(save, ''), undefined, what)
  assert.ok(getJiYuan(save) >= 0, `${what}: a negative balance`)
  for (const bag of [save.equipBag, save.danYaoBag, save.qiCaiBag, save.danCaiBag]) {
    // An empty bag passes, and so does `D2A0,2`. A negative, broken or NaN count fails, as does a
    // stray semicolon.
    assert.match(bag, /^(\w+,\d+(;\w+,\d+)*)?$/, what)
  }
}

for (const [name, save] of Object.entries({
  'a new player': undefined,
  'a young cultivator': { xiuWei: { acLev: 17 }, usedPoint: -3000 },
  'a golden core': { xiuWei: { acLev: 35 }, usedPoint: -250000, lingChong: { levels: [12, 3, 0, 0] } },
  'an immortal': {
    xiuWei: { acLev: 128 },
    usedPoint: -4e9,
    xianZhi: { lv: 13, quan: [4, 1] },
    tianShenQi: { code: 'E009' },
  },
})) {
  test(`${name} lives through sixty days`, () => {
    // A fixed seed makes the draws the same on every run, so a failure can be repeated.
    const chance = mulberry32(name.length)
    let game = startGame({ save })
    let years = game.saved().usedTime.daoLin
    for (let day = 1; day <= 60; day++) {
      for (let step = 0; step < 12; step++) {
        const seen = game.seen()
        // With nothing in sight the index is 0 and the text undefined, and the step then passes
        // without a tap.
        const text = seen[Math.floor(chance() * seen.length)]
        const at = `day ${day}, step ${step}, ${text?.text}`
        if (chance() < 0.2) game.scroll((chance() - 0.5) * 900)
        else if (text) game.tapAt(middle(text).x, middle(text).y)
        if (chance() < 0.3) game.wait(chance() * 3000)
        checkSound(game.saved(), at)
      }
      const before = game.saved()
      const later = game.restart({ ms: 60_000 })
      const { realtime } = later.saved()
      // Only `realtime` may differ after a minute away. Anything else would mean that progress was
      // lost or given twice.
      assert.deepEqual(later.saved(), { ...before, realtime }, `day ${day}: a restart changes nothing`)
      game = later.restart({ days: 1 })
      // The sum is carried through all sixty days, so a login that is missed or counted twice
      // shows on that very day.
      years += 16
      assert.equal(game.saved().usedTime.daoLin, years, `day ${day}: the login`)
    }
    assert.deepEqual([...game.phone.missing], [], 'missing pictures')
    // Whoever can search for treasure has done so.
    assert.equal(game.saved().stats.xunbao > 0, save !== undefined)
  })
}
