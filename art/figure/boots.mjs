/** Six pairs of footwear as icons, from plaited straw to boots of flame. Box 160. */
import { at, C, dark, ellipse, form, GOLD, GOLD_LINE, glow, stroke, strokes } from '../lib/ink.mjs'
import { cloud, flame, spark } from '../lib/motifs.mjs'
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

/** How the shaft ends: a band, a cloud, a greave, a crown of flames. */
function cuff(tier, trim, ink, high) {
  const gold = { fill: GOLD, w: 2.8, ink: GOLD_LINE, depth: 3 }
  if (tier === 4)
    return (
      form('72,24! 130,24! 131,40 124,50 114,44 108,56 98,48 90,57 82,46 74,50 70,38', gold) +
      strokes(
        ['80,40 78,34 84,32 87,37', '100,42 98,36 104,34 107,39', '118,38 117,33 122,32'],
        2.2,
        GOLD_LINE,
      )
    )
  if (tier === 5)
    return (
      form('72,18! 102,24 130,18! 130,38 118,52 108,82 100,94! 90,80 84,54 72,40', {
        ...gold,
        inside: strokes(['78,34 102,42 126,34', '90,54 101,84 111,54'], 2.4, GOLD_LINE),
      }) + form(ellipse(101, 50, 7, 9), { fill: ['#f7e6ff', '#9a62c6'], w: 2.2, ink: GOLD_LINE })
    )
  if (tier === 6)
    return (
      form('68,20! 84,26 101,16! 118,26 134,20! 130,44 101,52 72,44!', gold) +
      form('101,24 107,34 101,45 95,34', { fill: ['#ffc3a0', '#cf3f2a'], w: 2, ink: GOLD_LINE, step: 1 }) +
      strokes(['90,40 80,38 78,31 84,30', '112,40 122,38 124,31 118,30'], 2.4, GOLD_LINE)
    )
  return form(`74,${high - 4}! 128,${high - 4}! 127,${high + 12}! 76,${high + 12}!`, {
    fill: trim,
    w: 2.8,
    ink,
  })
}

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
            ? thread('30,97 45,95 49,122', 2.4) +
              (tier === 5 ? '' : at(100, 66, curl(tier === 6 ? C.goldLight : C.gold), 0.8))
            : tier === 3
              ? at(100, 64, sprig(trim[0]), 0.72, 12)
              : ''),
      },
    ) +
    cuff(tier, trim, ink, high) +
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
    at(29, 0, boot(tier), 0.87) +
    at(9, 17, boot(tier), 0.94) +
    (tier === 5 ? wing(0.8) : '') +
    (tier === 6
      ? at(128, 96, flame(), 0.62, 30) +
        at(131, 122, flame(), 0.46, 40) +
        at(40, 141, cloud(['#ffffff', '#ffe9bd'], C.goldDeep, 2.8), 0.56) +
        at(110, 141, cloud(['#ffffff', '#ffe9bd'], C.goldDeep, 2.8), 0.5)
      : '') +
    (tier === 4 ? at(46, 141, cloud(['#ffffff', '#d8ebf6'], '#4d7fa3', 2.8), 0.48) : '') +
    (tier > 3 ? spark(34, 40, 9, '#fff6cf') : '')
  )
}
