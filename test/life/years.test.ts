// A life that lasts for years, with as many disciples as can be had: the record stays small enough for the mini-game
// host.
//
//   YEARS=10 npm test -- years
import assert from 'node:assert/strict'
import { test } from 'node:test'
import { gainJiYuan } from '../../game/core/economy'
import { range } from '../../game/core/numbers'
import { withSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { decode, encode, importSave } from '../../game/core/savecode'
import { pack } from '../../game/core/saveguard'
import { wake } from '../../game/core/wake'
import * as zhutian from '../../game/core/zhutian'
import { disciple } from '../disciples'
import { DAY, startGame } from '../host'
import { NOW } from '../host/clock'
import { LIMIT } from '../host/storage'
import { at } from './life'
import { lifeSave } from './saves'

const DAYS = Number(process.env.YEARS ?? 1) * 365

/** At 道祖境 of a second life, with all of 有教无类 and no end of fortune. */
function teacher(): Save {
  const save = lifeSave('圆满')
  Object.assign(save.transcend!, { cycle: 2, fruits: ['youJiao', 'youJiao2', 'youJiao3'] })
  gainJiYuan(save, 1e12, '')
  return save
}

/** Fills every place with the finest who come, and raises everybody. */
function teach(save: Save): void {
  const sought = zhutian.seek(save)
  if (sought.ok) {
    const finest = range(sought.pool.length).sort((a, b) => sought.pool[b].gen - sought.pool[a].gen)
    zhutian.recruit(save, finest.slice(0, zhutian.freePlaces(save).registered))
  }
  zhutian.autoRaiseAll(save)
}

const sizeOf = (save: Save) => pack(JSON.stringify(save)).length

test('however long a player teaches, the record fits the host', t => {
  const save = teacher()
  const sizes: number[] = []
  withSeed(1, () => {
    for (const day of range(DAYS, 1)) {
      at(Date.parse(NOW) + day * DAY, () => {
        wake(save)
        teach(save)
      })
      if (day % 30 === 0) sizes.push(sizeOf(save))
    }
  })
  t.diagnostic(`after ${DAYS} days ${sizeOf(save)} characters, at most ${Math.max(...sizes)}`)
  // The first months fill the roll of immortals, and later years add nothing.
  assert.ok(zhutian.immortalCount(save) >= zhutian.IMMORTALS_MAX)
  assert.ok(Math.max(...sizes) < LIMIT / 2)
})

test('a save that has outgrown the host fits again after a start, and after an import', () => {
  const save = teacher()
  const fates = [{ ti: zhutian.TI.dead }, { ti: zhutian.TI.immortal, acLev: 130 }]
  save.zhuTian.list = range(3600).map(i => ({ ...disciple(fates[i % 2]), id: `d${i}` }))
  const record = pack(JSON.stringify(save))
  assert.ok(record.length > LIMIT)
  const game = startGame({ save: record })
  game.seesNot('进度未能保存')
  assert.equal(game.saved().zhuTian.list.length, zhutian.GONE_MAX + zhutian.IMMORTALS_MAX)

  const code = decode(encode(save))
  const other = lifeSave('筑基期')
  assert.ok(code.ok && importSave(other, code.save).ok)
  assert.ok(sizeOf(other) < LIMIT)
})
