// The saves that the scripted player leaves on the way: what screens are looked at, tested and measured on.
//
//   const game = startGame({ save: lifeSave('太乙境') })
//
// The first call after a change of the rules lives the three lives anew, which takes some seconds.
import assert from 'node:assert/strict'
import { readFileSync } from 'node:fs'
import { _levelStr, cycleOf, djjOf } from '../../game/core/config'
import { withSeed } from '../../game/core/random'
import type { Save } from '../../game/core/save'
import { encode } from '../../game/core/savecode'
import { SLOT_FULL } from '../../game/core/tianShenQi'
import { cached } from './cache'
import { type Course, type Evening, live } from './life'

/** Long before the day on which the simulated phone starts. */
export const FIRST_START = '2025-09-01T09:00'
/** A player who needs more days than these is stuck. */
const PATIENCE = 170

const inRealm = (cycle: number, djj: number) => (evening: Evening) =>
  cycleOf(evening.save) === cycle && djjOf(evening.save) === djj && !evening.last

/** The evenings that a name stands for; the save is that of the middle one. */
const STAGES = new Map<string, (evening: Evening) => boolean>([
  ..._levelStr.map((realm, djj) => [realm, inRealm(1, djj)] as const).slice(1),
  ['圆满', ({ save, last }) => last && cycleOf(save) === 1],
  ['二周目', inRealm(2, 11)],
  ['三周目', inRealm(3, 7)],
])

export const SAVE_NAMES = [...STAGES.keys()]

/** From the first day to the last named save. */
export function threeLives(course: Course): Evening[] {
  const evenings: Evening[] = []
  for (const evening of live(course)) {
    evenings.push(evening)
    if (STAGES.get('三周目')!(evening)) break
    assert.ok(evening.day < PATIENCE, `stuck at level ${evening.save.xiuWei.acLev}: ${evening.obstacle}`)
  }
  return evenings
}

function makeFiles(): Map<string, string> {
  // The caller's random stream goes on afterwards where it stood.
  const evenings = withSeed(1, () => threeLives({ from: FIRST_START }))
  const files = new Map<string, string>()
  for (const [name, fits] of STAGES) {
    const stay = evenings.filter(fits)
    const { save } = stay[Math.floor((stay.length - 1) / 2)]
    files.set(`${name}.json`, JSON.stringify(save)).set(`${name}.txt`, encode(save))
  }
  return files
}

function fileOf(name: string, type: string): string {
  assert.ok(STAGES.has(name), `No save is named ${name}. There are: ${SAVE_NAMES.join(' ')}`)
  return cached(`${name}.${type}`, makeFiles)
}

/** The path of the file that holds the save's code, as the settings screen imports it. */
export const saveCodeFile = (name: string): string => fileOf(name, 'txt')

/**
 * A copy of a named save. Its day lies in the past, so a start finds every allowance unspent. No artifact is held or
 * due, so that nothing lies over the main screen: the artifact's day is left to `startGame` and `openGame`, which put
 * in the day that they start on.
 */
export function lifeSave(name: string): Save {
  const save: Save = JSON.parse(readFileSync(fileOf(name, 'json'), 'utf8'))
  return Object.assign(save, { tianShenQi: { code: '', slot: save.tianShenQi.slot % SLOT_FULL } })
}
