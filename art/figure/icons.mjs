/** The worn things as icons: robe, boots, crown and sword, each alone. Box 160. */
import {
  at,
  both,
  C,
  dark,
  ellipse,
  folds,
  form,
  GOLD,
  GOLD_LINE,
  glow,
  stroke,
  strokes,
} from '../lib/ink.mjs'
import { cloud, flame, spark } from '../lib/motifs.mjs'
import { crown } from './crown.mjs'
import { curl, lotus, sprig, thread } from './finery.mjs'
import { ROBES } from './robe.mjs'
import { sword } from './sword.mjs'

const LIGHT = [null, null, null, '#a9d9f5', '#cf9df0', '#ffd160']

/** A robe laid out flat, sleeves spread: each of the cut that the figure wears. */
export function robeIcon(tier) {
  const r = ROBES[tier - 1]
  const gold = r.gold ?? 0
  const ink = dark(r.cloth[2], 0.66)
  const fold = dark(r.cloth[2], 0.3)
  const edge = gold ? 7 : tier > 1 ? 5 : 2.5
  const wide = tier > 2
  const shape =
    tier === 1
      ? '62,21! 46,28 26,44 6,66! 18,88! 36,74 50,68 58,66!'
      : wide
        ? '62,21! 44,28 18,40 1,48! 3,118! 22,126 40,114! 50,86 58,66!'
        : '62,21! 44,29 18,44 3,54! 8,106! 36,100! 48,80 58,66!'
  const cuff = tier === 1 ? '4,64 10,76 20,90' : wide ? '0,47 2,84 2,120' : '0,52 3,80 8,110'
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
  const hem =
    tier === 1
      ? '112,118! 104,112! 96,121! 88,113! 80,122! 72,113! 64,121! 56,112! 48,118!'
      : '122,146! 80,154 38,146!'
  const coat = form(`61,22! 80,36 99,22! 108,46 108,84 ${hem} 52,84 52,46`, {
    fill: r.cloth,
    w: 3,
    ink,
    depth: 7,
    inside:
      folds(
        tier === 1
          ? ['66,92 62,108 60,118', '96,92 98,108 100,118']
          : ['66,98 60,124 56,146', '94,98 99,122 104,146', '80,100 80,150'],
        2,
        fold,
      ) +
      (tier > 1 ? stroke('36,144 80,152 124,144', edge * 2, r.trim[0], { head: 0, tail: 0 }) : '') +
      (gold
        ? thread('40,137 80,144 120,137', 2.4) + at(80, 120, lotus(C.gold, C.goldLight), 0.8)
        : tier === 3
          ? both(at(62, 118, sprig(r.trim[0]), 0.55, 10), 80)
          : ''),
  })
  const trousers =
    tier === 1
      ? both(
          form('80,108! 50,108! 44,152! 70,154! 80,128!', { fill: r.legs, w: 2.8, ink, depth: 5 }) +
            strokes(['46,134 58,138 72,136', '46,142 58,146 71,144'], 2.6, '#eae0c6', { head: 0, tail: 0 }),
          80,
        )
      : ''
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
  const collar =
    form('60,20! 54,26 68,58 74,70! 84,60! 72,40 66,22!', { fill: r.trim, w: 2.4, ink }) +
    form('100,20! 106,26 94,58 76,90! 62,90! 80,56 94,22!', { fill: r.trim, w: 2.4, ink })
  const sash =
    form('52,84 80,89 108,84 109,97 80,102 51,97', {
      fill: tier === 1 ? ['#dcc698', '#ab9364'] : r.sash,
      w: 2.6,
      ink,
    }) + (gold ? form(ellipse(80, 95, 6.5), { fill: ['#eafaf0', '#6fb89c'], w: 2, ink: C.goldDeep }) : '')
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
  return (
    (LIGHT[tier - 1] ? glow(80, 84, 80, LIGHT[tier - 1], 0.8) : '') +
    trousers +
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

function boot(tier) {
  const { upper, trim, sole, ink } = BOOTS[tier - 1]
  const fine = tier > 3
  if (tier === 1) {
    // a shoe of plaited straw
    const plait = [20, 34, 48, 62, 76, 90, 104].map(
      x => `${x},${90 + (x > 60 ? -8 : 4)} ${x + 5},106 ${x - 3},122`,
    )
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
  }
  const high = tier > 2 ? 30 : 56
  return (
    form(
      `78,${high}! 124,${high}! 124,70 126,96 128,118! 70,122 26,120 8,110 ${tier > 2 ? '0,92 2,74! 10,88 24,96' : '6,98 24,98'} 50,92 72,78 79,58`,
      {
        fill: upper,
        w: 3,
        ink,
        depth: 7,
        inside:
          strokes(['84,84 98,90 112,88', '80,70 94,78 108,76'], 2.4, dark(upper[1], 0.3), { opacity: 0.7 }) +
          form('-6,70! 16,84 44,94 48,126 -6,126!', { fill: trim, w: 0 }) +
          (fine
            ? thread('30,97 45,95 49,122', 2.4) + at(100, 58, curl(tier === 6 ? C.goldLight : C.gold), 0.85)
            : ''),
      },
    ) +
    form(`74,${high - 4}! 128,${high - 4}! 127,${high + 12}! 76,${high + 12}!`, {
      fill: fine ? GOLD : trim,
      w: 2.8,
      ink: fine ? GOLD_LINE : ink,
    }) +
    form('8,110! 30,119 70,121 130,117! 130,128 70,132 22,130 8,122', { fill: sole, w: 2.8, ink })
  )
}

/** A pair, the far one a little behind. */
export function bootIcon(tier) {
  const wing = s =>
    at(
      122,
      62,
      form('0,8! 14,-12 34,-20! 28,-8 38,-6! 28,4 34,10! 16,16 2,18!', {
        fill: ['#ffffff', '#f0d9fa'],
        w: 2.4,
        ink: '#2a1640',
      }),
      s,
    )
  return (
    (LIGHT[tier - 1] ? glow(80, 86, 80, LIGHT[tier - 1], 0.8) : '') +
    at(26, -4, boot(tier), 0.92) +
    at(4, 14, boot(tier), 0.98) +
    (tier === 5 ? wing(0.8) : '') +
    (tier === 6
      ? at(128, 96, flame(), 0.62, 30) +
        at(134, 122, flame(), 0.5, 44) +
        at(40, 141, cloud(['#ffffff', '#ffe9bd'], C.goldDeep, 2.8), 0.56) +
        at(110, 141, cloud(['#ffffff', '#ffe9bd'], C.goldDeep, 2.8), 0.5)
      : '') +
    (tier === 4 ? at(46, 141, cloud(['#ffffff', '#d8ebf6'], '#4d7fa3', 2.8), 0.48) : '') +
    (tier > 3 ? spark(34, 40, 9, '#fff6cf') : '')
  )
}

/** Crown and sword keep their drawing; only their place changes. */
const CROWN_FIT = [
  [1.28, 132],
  [1.22, 128],
  [1.12, 118],
  [1, 106],
  [0.94, 96],
  [0.92, 92],
]
export const crownIcon = tier =>
  at(80, 84, at(-84, -CROWN_FIT[tier - 1][1], crown(tier)), CROWN_FIT[tier - 1][0] * 0.98)
/** The tassel needs room above the hilt; the wooden sword has none. */
export const swordIcon = tier =>
  tier === 1 ? at(79, 81, sword(tier), 0.66, 45) : at(77, 86, sword(tier), 0.585, 45)
