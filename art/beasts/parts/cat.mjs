/** What cats and tigers are made of: heads that turn half towards us, paws that stand, tails with rings. */
import { skin, stripes } from '../../lib/body.mjs'
import { at, C, dark, form, hull, limb, pale, stroke, strokes } from '../../lib/ink.mjs'

/** A paw on the ground, heel at 0, 0, toes to the left. */
export const paw = (x, y, { fur, ink, white }, s = 1, turn = 0, claw) =>
  at(
    x,
    y,
    (claw
      ? strokes(['-15,4 -22,7 -24,13', '-8,6 -13,10 -14,16', '1,7 -2,11 -2,16'], 4.4, claw, { head: 0, tail: 0.8 })
      : '') +
      form('11,5 13,-5 6,-12 -6,-10 -16,-6 -20,1 -16,7 -4,8', { fill: [white ?? fur[0], fur[1]], w: 3, ink }) +
      strokes(['-13,-1 -14,6', '-5,-1 -6,7'], 2, ink, { head: 0.1, tail: 0.4 }),
    s,
    turn,
  )

/** A ringed tail from its root to its tip. */
export const tail = (text, { fur, ink, mark }, rings = 6, tip = 0.84) =>
  skin([text], {
    fill: fur,
    w: 2.8,
    ink,
    inside: mark
      ? stripes(text, { n: rings, from: 0.12, to: tip, reach: 2.1, lean: 0.02, w: 6, color: mark }) +
        limb(hull(text).line.slice(Math.round(hull(text).line.length * tip)), { fill: mark, w: 0 })
      : '',
  })

/** The tiger's head, half turned to the left, some 100 wide around 0, 0. */
export function tigerHead({ fur, ink, mark, white = '#fffaf0', eye = '#e6ae38', nose = '#b9655c', roar = false }) {
  const stripe = (list, w = 5) => strokes(list, w, mark, { head: 0.08, tail: 0.7, tip: 0.05 })
  const ear = (shape, inner, spot) =>
    form(shape, { fill: fur, w: 3.4, ink }) +
    form(inner, { fill: ['#6a5650', '#3d3234'], w: 0 }) +
    stroke(spot, 4, white, { head: 0, tail: 0.6 })
  const far = ear('-40,-28! -46,-46 -37,-57 -24,-53 -14,-40!', '-36,-34! -39,-46 -33,-51 -25,-47 -21,-38!', '-32,-38 -35,-46')
  const near = ear('8,-38! 9,-57 21,-67 36,-60 40,-42 36,-26!', '17,-40! 18,-54 25,-59 33,-52 33,-36!', '22,-38 26,-50')
  const jaw = roar
    ? form('-44,26! -44,44 -36,58 -20,62 -6,54 4,36!', { fill: [white, dark(white, 0.2)], w: 3.2, ink }) +
      form('-42,26! -39,42 -32,51 -20,53 -10,46 -4,28!', { fill: ['#6d2320', '#a84338'], w: 0 }) +
      form('-36,47! -33,37 -20,34 -11,42 -20,52 -30,52', { fill: ['#e59a86', '#c96a5a'], w: 0 })
    : ''
  const skull = form(
    '-42,-22 -28,-41 -6,-46 17,-42 34,-28 44,-8 54,12! 42,15 50,34! 33,33 33,48! 16,42 4,50! -8,44 -24,47 -38,43 -48,33 -51,20 -46,8 -49,-6',
    {
      fill: fur,
      w: 4,
      ink,
      depth: 7,
      inside:
        // the pale parts: muzzle, cheeks, brows
        form('-56,8! -40,4 -26,10 -12,14 2,6 16,0 30,-4 60,4! 60,60! -60,60!', { fill: white, w: 0, opacity: 0.95 }) +
        form('-24,-14! -18,-25 -6,-26 4,-14! -8,-16', { fill: white, w: 0, opacity: 0.95 }) +
        form('-46,-14! -44,-24 -36,-24 -32,-14! -38,-17', { fill: white, w: 0, opacity: 0.95 }) +
        stripe(['-26,-44 -27,-34 -25,-26', '-34,-36 -27,-33 -17,-36', '-36,-30 -26,-27 -14,-31'], 5) +
        stripe(['-6,-46 0,-36 0,-28', '12,-44 13,-33 9,-24'], 5) +
        stripe(['46,-6 32,-10 22,-6', '54,12 38,6 24,10', '50,34 36,24 24,22', '34,48 28,38 16,34'], 7) +
        stripe(['36,-26 24,-22 18,-16'], 5),
    },
  )
  const look = (shape, x, y, r) =>
    form(shape, { fill: [pale(eye, 0.3), eye], w: 2.6, ink, step: 1 }) +
    `<circle cx="${x}" cy="${y}" r="${r}" fill="#1f1b1f"/><circle cx="${x - 1.2}" cy="${y - 1.6}" r="1.2" fill="#fff"/>`
  const eyes =
    look('-25,-2! -18,-10 -8,-11 1,-8! -7,-2 -16,0', -14, -6, 3.4) +
    look('-46,-4! -43,-10 -37,-10 -33,-4! -39,-1', -40.5, -6, 2.8) +
    stroke('-29,2 -19,-11 -7,-13 7,-10', 4.6, ink, { head: 0.3, tail: 0.5 }) +
    stroke('-48,-7 -43,-12 -36,-11 -31,-2', 4, ink, { head: 0.3, tail: 0.4 })
  const muzzle =
    stroke('-29,2 -32,8 -33,13', 2.2, ink, { opacity: 0.55 }) +
    form('-52,13! -43,9 -32,12! -36,19 -43,23 -49,19', { fill: [pale(nose, 0.25), nose], w: 2.6, ink, step: 1 }) +
    (roar
      ? stroke('-50,26 -42,24 -30,27 -14,26 2,32 8,40', 3.6, ink, { head: 0.2, tail: 0.5 }) +
        ['-45,25! -42,38! -38,26!', '-24,27! -20,39! -16,27!', '-38,52! -36,43! -33,52!', '-18,53! -15,43! -12,50!']
          .map(t => form(t, { fill: '#fffdf2', w: 1.6, ink }))
          .join('')
      : stroke('-43,22 -42,28 -34,33 -22,32 -12,25', 3.2, ink, { head: 0.1, tail: 0.5 }) +
        stroke('-42,28 -46,31 -50,29', 2.4, ink)) +
    strokes(['-29,20 -27,20.5', '-24,24 -22,24.5', '-19,19 -17,19.5'], 2.4, ink, { head: 0, tail: 0 }) +
    strokes(['-24,22 -2,24 16,34', '-22,26 -4,32 8,44'], 1.5, dark(white, 0.35), { head: 0.05, tail: 0.9 })
  return far + jaw + near + skull + eyes + muzzle
}

export { C }
