/** The hands in the lap: one rests in the other, palms up, and the thumbs touch. Around 0, 0; some 54 wide. */
import { both, form, stroke, strokes } from '../lib/ink.mjs'

const SKIN = ['#fef4e8', '#fbe8d6', '#efcdb2']
const LINE = '#8b6450'

/** sleeve: the dark inside of the sleeves, out of which the wrists come. */
export function hands(sleeve) {
  const mouth = form('-15,-17! -27,-12 -32,-2 -29,6! -20,2 -14,-6', { fill: sleeve, w: 0 })
  // the lower hand's fingers look out under the upper hand's
  const lower = form('-27,-5! -23,4 -13,11 2,13.5 15,12 21,8.5 20,4 27,-5! 14,-4 0,-2 -14,-3', {
    fill: SKIN,
    w: 1.3,
    ink: LINE,
  })
  const upper = form('27,-8! 25,0 15,6.5 2,9 -10,8.4 -17,5.4 -19.5,1.6 -15,-2.4 0,-4.4 14,-8', {
    fill: SKIN,
    w: 1.1,
    ink: LINE,
    step: 1,
  })
  const fingers = strokes(
    ['-17,4.6 -5,5.2 9,2.6', '-19,1.4 -6,1.6 8,-1', '-15,-1.8 -4,-1.8 8,-4.2'],
    0.9,
    '#c59a82',
    {
      head: 0.2,
      tail: 0.7,
      opacity: 0.8,
    },
  )
  const thumb = form('-27,-5! -25,-11.5 -15,-13 -7,-15 0,-15.4! 0,-12! -8,-10.2 -15,-6.5 -20,-2', {
    fill: SKIN,
    w: 1.2,
    ink: LINE,
    step: 1,
  })
  const meet = stroke('0,-15.6 0.3,-12', 1, LINE, { head: 0, tail: 0 })
  return both(mouth) + lower + upper + fingers + both(thumb) + meet
}
