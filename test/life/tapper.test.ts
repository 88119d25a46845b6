// A player who taps whatever there is, day after day, on a phone that ends the game when it likes. After every
// step the save is sound.
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { getJiYuan } from '../../game/core/economy'
import { hashStr, mulberry32 } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import type * as Runtime from '../../game/ui/runtime'
import { type Game, startGame } from '../host'
import { middle } from '../host/canvas'
import { lifeSave } from './saves'
import { checkNoCheat, checkSound } from './sound'

const DAYS = 14
const STEPS = 25

const sceneOf = (game: Game) => game.run.module<typeof Runtime>('ui/runtime').get()!.scene

/** A tap on any text in sight, or a drag. Tells which. */
function fiddle(game: Game, chance: () => number): string {
  const seen = game.seen()
  const target = chance() < 0.8 && seen[Math.floor(chance() * seen.length)]
  const what = `${sceneOf(game)}, ${target ? target.text : 'a drag'}`
  if (target) game.tapAt(middle(target).x, middle(target).y)
  else game.scroll((chance() - 0.5) * 900)
  if (chance() < 0.3) game.wait(chance() * 3000)
  return what
}

function holdingsOf(save: Save) {
  const { xiuWei, usedTime, daoYun, equipBag, danYaoBag, qiCaiBag, danCaiBag } = save
  const bags = [equipBag, danYaoBag, qiCaiBag, danCaiBag]
  return { level: xiuWei.acLev, age: usedTime.daoLin, fortune: getJiYuan(save), daoYun, bags }
}

/** The first start may begin what the day's taps have opened; the one after it finds nothing left to do. */
function restartTwice(game: Game, what: string): Game {
  const held = holdingsOf(game.saved())
  const first = game.restart({ ms: 60_000 })
  const before = first.saved()
  assert.deepEqual(holdingsOf(before), held, `${what}: a restart gives or takes`)
  const second = first.restart()
  const after = second.saved()
  assert.deepEqual(after, { ...before, realtime: after.realtime }, `${what}: a restart changes the save`)
  return second
}

for (const name of ['', '筑基期', '合体期', '太乙境', '圆满', '三周目']) {
  test(`${name ? `the player of ${name}` : 'a new player'} taps through two weeks`, () => {
    const chance = mulberry32(hashStr(name))
    let game = startGame({ save: name ? lifeSave(name) : undefined })
    if (!name) game.passGreetings()
    const visited = new Set<string>()
    for (let day = 1; day <= DAYS; day++) {
      // Most days a player goes on to the entries, past the choice of an artifact.
      if (game.shows('暂不选择') && chance() < 0.8) game.tap('暂不选择')
      game.scroll(chance() * 900)
      for (let step = 0; step < STEPS; step++) {
        const what = `day ${day}, ${fiddle(game, chance)}`
        checkSound(game.saved(), what)
        visited.add(sceneOf(game))
      }
      checkNoCheat(game.saved(), `day ${day}`)
      const age = game.saved().usedTime.daoLin
      game = restartTwice(game, `day ${day}`).restart({ days: 1 })
      assert.ok(game.saved().usedTime.daoLin >= age + 16, `day ${day}: the login`)
    }
    assert.deepEqual([...game.phone.missing], [], 'missing pictures')
    assert.ok(visited.size > 3, `the player only saw ${[...visited]}`)
  })
}
