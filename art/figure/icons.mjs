/** The worn things as icons: robe, crown and sword, each alone. Box 160. */
import { at, both, C, dark, ellipse, folds, form, glow, stroke } from '../lib/ink.mjs'
import { cloud, spark } from '../lib/motifs.mjs'
import { crown } from './crown.mjs'
import { LIGHT, lotus, sprig, thread } from './finery.mjs'
import { ROBES } from './robe.mjs'
import { sword } from './sword.mjs'

/** A robe laid out flat, sleeves spread: each of the cut that the figure wears. */
export function robeIcon(tier) {
  // Tiers count from 1, so tier 4 reads ROBES[3]. A tier outside 1 to 6 finds no robe, and reading
  // its gold on the next line throws.
  const r = ROBES[tier - 1]
  const gold = r.gold ?? 0
  // The shares 0.66 and 0.3 are the same as in robe(), so that icon and figure carry the same ink
  // and fold colours.
  const ink = dark(r.cloth[2], 0.66)
  const fold = dark(r.cloth[2], 0.3)
  // The cuff takes 2.6 times this width and the hem band twice: 18.2 and 14 on the gold robes, 13
  // and 10 on tiers 2 and 3. The first robe has a cuff of 6.5 and no hem band.
  const edge = gold ? 7 : tier > 1 ? 5 : 2.5
  const wide = tier > 2
  const shape =
    tier === 1
      ? '62,21! 46,28 24,44 3,68! 19,96! 36,82 50,72 58,66!'
      : wide
        ? '62,21! 44,28 18,40 1,48! 3,118! 22,126 40,114! 50,86 58,66!'
        : '62,21! 44,29 18,44 3,54! 8,106! 36,100! 48,80 58,66!'
  // This follows the outer end of the sleeve shape chosen above, so the two have to be changed
  // together.
  const cuff = tier === 1 ? '1,66 8,82 19,98' : wide ? '0,47 2,84 2,120' : '0,52 3,80 8,110'
  const sleeve = form(shape, {
    fill: r.cloth,
    w: 3,
    ink,
    depth: 5,
    inside:
      stroke(cuff, edge * 2.6, r.trim[0], { head: 0, tail: 0 }) +
      folds(tier === 1 ? ['52,34 36,52 26,70'] : ['54,34 40,56 34,92', '40,40 24,62 20,98'], 2, fold) +
      (gold ? thread('13,46 14,80 16,122', 2.4) : '') +
      (tier === 3 ? at(26, 92, sprig(r.trim[0]), 0.62, 20) : ''),
  })
  // The hem is spliced into the coat's outline, which comes down the right side and goes up the
  // left. It therefore has to run from right to left, or the outline would cross itself.
  const hem = tier === 1 ? '114,144! 80,150 46,144!' : '122,146! 80,154 38,146!'
  const coat = form(`61,22! 80,36 99,22! 108,46 108,84 ${hem} 52,84 52,46`, {
    fill: r.cloth,
    w: 3,
    ink,
    depth: 7,
    inside:
      folds(['66,98 60,124 56,146', '94,98 99,122 104,146', '80,100 80,150'], 2, fold) +
      (tier > 1 ? stroke('36,144 80,152 124,144', edge * 2, r.trim[0], { head: 0, tail: 0 }) : '') +
      (gold
        ? thread('40,137 80,144 120,137', 2.4) + at(80, 120, lotus(C.gold, C.goldLight), 0.8)
        : tier === 3
          ? both(at(62, 118, sprig(r.trim[0]), 0.55, 10), 80)
          : ''),
  })
  // what is worn over it: a vest, or a cape of leaves
  const over = r.over
    ? both(
        form(
          tier === 2
            ? '60,20! 46,28 36,38! 44,50 53,56! 52,90 42,150! 62,152! 68,90 68,56'
            : '60,20! 42,28 26,42 22,58! 34,56 38,66! 48,57 55,68! 64,56 68,40',
          { fill: r.over, w: 2.6, ink, depth: 4 },
        ),
        80,
      )
    : ''
  // The second band lies over the first, so the lapel from the upper right is on top, as in
  // robe().
  const collar =
    form('60,20! 54,26 68,58 74,70! 84,60! 72,40 66,22!', { fill: r.trim, w: 2.4, ink }) +
    form('100,20! 106,26 94,58 76,90! 62,90! 80,56 94,22!', { fill: r.trim, w: 2.4, ink })
  // The same way is drawn twice: the pale stroke of 3.6 over the ink of 7 leaves about 1.7 of ink
  // showing on either side.
  const rope = way =>
    stroke(way, 7, ink, { head: 0, tail: 0 }) + stroke(way, 3.6, '#e6d2a6', { head: 0, tail: 0 })
  const sash =
    (tier === 1
      ? ['52,86 80,91 108,86', '52,93 80,98 108,93', '76,96 73,112 74,126', '82,96 85,110 83,122']
          .map(rope)
          .join('')
      : form('52,84 80,89 108,84 109,97 80,102 51,97', { fill: r.sash, w: 2.6, ink })) +
    (gold ? form(ellipse(80, 95, 6.5), { fill: ['#eafaf0', '#6fb89c'], w: 2, ink: C.goldDeep }) : '')
  const cape =
    gold > 1
      ? both(
          form('62,20! 44,28 34,44 38,56 48,52 54,62 62,54 68,58 68,36', {
            fill: gold > 2 ? ['#ea6a4c', '#b2342a'] : ['#f4d173', '#b07c2c'],
            w: 2.6,
            ink,
          }) + thread('39,49 48,45 55,55 62,48', 2),
          80,
        )
      : ''
  // Later parts cover earlier ones. The coat hides the inner ends of the sleeves, and the collar
  // lies over the vest of tier 2 but under the leaf cape of tier 3.
  return (
    (LIGHT[tier - 1] ? glow(80, 84, 80, LIGHT[tier - 1], 0.8) : '') +
    both(sleeve, 80) +
    coat +
    (tier === 2 ? over : '') +
    collar +
    (tier === 3 ? over : '') +
    sash +
    cape +
    (gold > 2 ? both(at(26, 140, cloud(['#ffffff', '#ffe9bd'], C.goldDeep, 2.6), 0.42), 80) : '') +
    (gold ? spark(132, 20, 7 + gold * 2, '#fff6cf') : '')
  )
}

/** Crown and sword keep their drawing; only their place changes. */
const CROWN_FIT = [
  [1.2, 120],
  [1.22, 128],
  [1.12, 118],
  [1, 106],
  [0.94, 96],
  [0.92, 92],
]
/**
 * The inner shift brings the point 84, y of the crown to the origin, so that the outer call scales
 * around that point and sets it at 80, 84. For tier 2 the point is 84, 128 and the scale 1.22 *
 * 0.98, about 1.2.
 */
export const crownIcon = tier =>
  at(80, 84, at(-84, -CROWN_FIT[tier - 1][1], crown(tier)), CROWN_FIT[tier - 1][0] * 0.98)
/** The tassel needs room above the hilt; the wooden sword has none. */
export const swordIcon = tier =>
  tier === 1 ? at(79, 81, sword(tier), 0.66, 45) : at(77, 86, sword(tier), 0.585, 45)
