import assert from 'node:assert/strict'
import { withSeed } from '../game/core/random'

/** Runs a rule on these random numbers, and sees that it draws them all and not one more. */
export function onDraws<T>(numbers: number[], rule: () => T): T {
  const { random } = Math
  let drawn = 0
  Math.random = () => numbers[drawn++]
  try {
    const result = withSeed(0, rule) // without a seed the numbers come from Math
    assert.equal(drawn, numbers.length, 'random numbers drawn')
    return result
  } finally {
    Math.random = random
  }
}
