/** Six pairs of footwear as icons, from plaited straw to boots of flame. Box 160. */

import { feather } from '../beasts/parts/bird.mjs'
import { at, C, dark, ellipse, form, GOLD, GOLD_LINE, glow, stroke, strokes } from '../lib/ink.mjs'
import { cloud, spark } from '../lib/motifs.mjs'
import { curl, LIGHT, sprig, thread } from './finery.mjs'

/** upper: the shaft; toe: trim of the toe cap; sole. */
const BOOTS = [
  {
    upper: ['#e3cf9c', '#bd9c60', '#8f6f3e'],
    trim: ['#a98349', '#7d5c30'],
    sole: ['#c9a868', '#94713f'],
    ink: '#4a341c',
  },
  {
    upper: ['#b9c8d1', '#80959f', '#566b78'],
    trim: ['#566e7e', '#3c5261'],
    sole: ['#fbf8ef', '#d2cdbf'],
    ink: '#283640',
  },
  {
    upper: ['#bfe2d2', '#74ae9a', '#438170'],
    trim: ['#2f6b61', '#1f4f49'],
    sole: ['#fdfaf0', '#d9d8c8'],
    ink: '#173c36',
  },
  {
    upper: ['#ffffff', '#e6eff4', '#a9c6d8'],
    trim: ['#3f86b8', '#22567f'],
    sole: ['#fdeaa6', '#c99332'],
    ink: '#22455e',
  },
  {
    upper: ['#cdaae2', '#8a5db2', '#573585'],
    trim: ['#3c2660', '#2a1a48'],
    sole: ['#fdeaa6', '#c99332'],
    ink: '#2a1640',
  },
  {
    upper: ['#ff9d78', '#dc4c34', '#9d2a22'],
    trim: ['#fff0b4', '#e0a63a'],
    sole: ['#ffffff', '#fbd98c'],
    ink: '#5a1711',
  },
]

/**
 * Style shared by the two gold plates of the war boot. Each plate spreads it into a new object and
 * adds its own `inside`, so neither alters what the other gets. A value changed here changes both
 * plates, while the oval stone between them keeps its own settings.
 */
const gold = { fill: GOLD, w: 2.6, ink: GOLD_LINE, depth: 3 }

/** Each pair has a cut of its own: uppers and soles, drawn from the side, the toe to the left. */
const CUTS = [
  // a shoe of plaited straw
  ({ upper, sole, ink }) => {
    // Builds one slanting strand for each x. Left of the ankle a strand starts at y 94; past x =
    // 60 it starts at 82, because the upper is taller there. So 48 gives '48,94 53,106 45,122' and
    // 62 gives '62,82 67,106 59,122'.
    const plait = [20, 34, 48, 62, 76, 90, 104].map(
      x => `${x},${90 + (x > 60 ? -8 : 4)} ${x + 5},106 ${x - 3},122`,
    )
    // Later markup paints over earlier, so the order runs from upper to opening to sole. The
    // opening is one path stroked twice, 8 wide in ink and then 4.6 in straw, which leaves about
    // 1.7 of ink on either side as an outline. Swapped, the ink would hide the straw. The sole
    // comes last and covers the lower edge of the upper.
    return (
      form('76,70! 122,66! 128,92 128,118! 70,122 26,120 10,110 12,96 30,90 54,88 70,80', {
        fill: upper,
        w: 3,
        ink,
        depth: 6,
        inside:
          strokes(plait, 2.4, ink, { head: 0, tail: 0, opacity: 0.55 }) +
          strokes(['10,104 60,104 130,98', '30,94 70,94 130,86'], 2.2, ink, {
            head: 0,
            tail: 0,
            opacity: 0.45,
          }),
      }) +
      stroke('74,72 98,78 124,68', 8, ink, { head: 0, tail: 0 }) +
      stroke('74,72 98,78 124,68', 4.6, upper[0], { head: 0, tail: 0 }) +
      form('8,110! 30,119 70,121 130,117! 130,127 70,131 22,129 8,121', { fill: sole, w: 2.8, ink })
    )
  },
  // a cloth boot that ends above the ankle
  ({ upper, trim, sole, ink }) =>
    form('78,56! 124,56! 124,70 126,96 128,118! 70,122 26,120 8,110 6,98 24,98 50,92 72,78 79,58', {
      fill: upper,
      w: 3,
      ink,
      depth: 7,
      inside: creases(upper) + form('-6,70! 16,84 44,94 48,126 -6,126!', { fill: trim, w: 0 }),
    }) +
    form('74,52! 128,52! 127,68! 76,68!', { fill: trim, w: 2.8, ink }) +
    plain(sole, ink),
  // a low shoe whose toe carries a cloud
  ({ upper, trim, sole, ink }) =>
    form('66,84! 96,68 130,74! 116,92 84,96!', { fill: dark(trim[1], 0.3), w: 2.4, ink }) +
    form(
      '64,82! 82,94 108,92 131,72! 134,96 130,118! 70,122 30,120 8,110 0,94 1,76 12,66 24,72 30,86 46,90',
      {
        fill: upper,
        w: 3,
        ink,
        depth: 7,
        inside:
          stroke('62,80 82,94 108,92 133,70', 13, trim[0], { head: 0, tail: 0 }) +
          at(92, 108, sprig(trim[0]), 0.5, 8),
      },
    ) +
    at(
      4,
      15,
      form('12,90! 2,88 -8,80 -6,68 4,66 6,54 18,52 26,60 24,68 34,70 36,82 26,89!', {
        fill: ['#f6fdf2', '#bfe0cb'],
        w: 2.6,
        ink,
      }) +
        strokes(['3,80 0,74 5,71', '26,82 30,77 25,73', '12,64 18,60 20,66 14,72 14,82'], 2.2, trim[0], {
          head: 0.2,
        }),
      0.8,
    ) +
    plain(sole, ink),
  // the tall straight boot of the court
  ({ upper, trim, sole, ink }) =>
    form('72,8! 130,8! 126,50 126,90 130,116! 70,120 24,119 6,108 4,92 16,88 40,86 62,74 72,54 74,34', {
      fill: upper,
      w: 3,
      ink,
      depth: 8,
      inside:
        creases(upper) +
        form('-6,70! 22,84 42,92 46,126 -6,126!', { fill: trim, w: 0 }) +
        thread('22,82 43,92 47,122', 2.4) +
        stroke('62,17 98,20 136,17', 16, trim[0], { head: 0, tail: 0 }) +
        thread('62,28 98,31 134,28', 2.8) +
        at(101, 54, curl(C.gold), 0.9),
    }) + form('6,106! 30,116 70,119 132,115! 132,130 70,134 20,132 6,122', { fill: sole, w: 2.8, ink }),
  // a war boot: gold over shin and instep, the toe a blade
  ({ upper, trim, sole, ink }) =>
    form('74,22! 100,28 132,16! 125,54 126,92 130,118! 70,122 26,120 4,108 -8,84! 14,92 40,88 62,74 72,54', {
      fill: upper,
      w: 3,
      ink,
      depth: 7,
      inside: form('-20,70! 24,80 44,92 48,126 -20,126!', { fill: trim, w: 0 }),
    }) +
    form('70,66! 54,82 28,91! 44,106 66,106! 84,96 94,78!', {
      ...gold,
      inside: thread('40,94 60,96 82,80', 2),
    }) +
    form('68,26! 74,15 86,6! 100,16 108,28! 108,48 98,68 84,82! 70,66 66,44', {
      ...gold,
      inside: strokes(['86,13 88,25', '86,50 85,76'], 2.2, GOLD_LINE, { opacity: 0.7 }),
    }) +
    form(ellipse(87, 36, 7, 9), { fill: ['#f7e6ff', '#9a62c6'], w: 2.2, ink: GOLD_LINE }) +
    plain(sole, ink),
  // shoes of the fire bird: feathers at the heel carry them
  ({ upper, trim, sole, ink }) =>
    [
      [48, -84, 100],
      [52, -66, 102],
      [48, -48, 104],
      [38, -28, 104],
    ]
      .map(([l, a, x]) => at(x, 84, feather(l, 8.5, trim, ink, 2.2), 1, a))
      .join('') +
    form('62,76! 92,88 124,74! 131,96 130,118! 70,122 28,120 6,108 -6,88 -2,66 12,46! 12,66 20,80 40,86', {
      fill: upper,
      w: 3,
      ink,
      depth: 7,
      inside:
        stroke('60,74 92,88 126,72', 13, C.gold, { head: 0, tail: 0 }) +
        stroke('60,82 92,96 128,80', 2.4, ink, { head: 0, tail: 0 }) +
        at(60, 104, curl(C.goldLight), 0.85),
    }) +
    plain(sole, ink),
]

/**
 * Two folds across the ankle, shared by the cloth boot and the tall boot, in a darkened middle
 * tone of the upper so that they follow its palette. Like `plain`, this is initialised after CUTS,
 * which works only because the cuts are functions that first run when `bootIcon` is called.
 * Calling a cut while the module loads would throw a ReferenceError.
 */
const creases = upper =>
  strokes(['84,84 98,90 112,88', '80,70 94,78 108,76'], 2.4, dark(upper[1], 0.3), { opacity: 0.7 })
/**
 * The sole that four of the six cuts share; the straw shoe and the tall boot draw their own. Its
 * top edge runs from y 110 at the toe through 121 to 117 at the heel, while the uppers reach down
 * to 122. It must therefore be added after the upper, or the upper's bottom line would show across
 * it.
 */
const plain = (sole, ink) =>
  form('8,110! 30,119 70,121 130,117! 130,128 70,132 22,130 8,122', { fill: sole, w: 2.8, ink })

/** A pair, the far one a little behind. */
export function bootIcon(tier) {
  // Tiers count from 1, and the same index picks the cut, the palette and the light, so the three
  // lists must keep the same order and length. A tier outside 1 to 6 finds no cut, and the call
  // throws. The boot is drawn once and its markup placed twice: first the smaller, higher copy,
  // then the larger one over it. The glow goes beneath both, clouds and spark on top. Tiers 1 to 3
  // have a null light and so no glow; tier 5 gets glow and spark but no cloud.
  const boot = CUTS[tier - 1](BOOTS[tier - 1])
  const mist = (x, y, s, fill, ink) => at(x, y, cloud(fill, ink, 2.8), s)
  const fire = [['#ffffff', '#ffe9bd'], C.goldDeep]
  return (
    (LIGHT[tier - 1] ? glow(80, 86, 80, LIGHT[tier - 1], 0.8) : '') +
    at(29, 0, boot, 0.87) +
    at(9, 17, boot, 0.94) +
    (tier === 6 ? mist(40, 141, 0.56, ...fire) + mist(110, 141, 0.5, ...fire) : '') +
    (tier === 4 ? mist(46, 143, 0.48, ['#ffffff', '#d8ebf6'], '#4d7fa3') : '') +
    (tier > 3 ? spark(34, 40, 9, '#fff6cf') : '')
  )
}
