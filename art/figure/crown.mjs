/**
 * Six crowns. Box 168, axis at 84: a crown sits over the knot of hair, which fills 54..114 × 108..156,
 * and its pin covers the knot's own.
 */
import { at, both, C, ellipse, form, GOLD, GOLD_LINE, glow, limb, stroke, strokes } from '../lib/ink.mjs'
import { flame, spark } from '../lib/motifs.mjs'

/**
 * Everything but the outline scales with r. The stone is 15% taller than wide, and its highlight
 * sits up and to the left. With x 84, y 128 and r 10 the half height is 11.5 and the highlight is
 * a circle of radius 2.8 at 81,124. The outline stays 2 wide, so it weighs more on small stones.
 */
const gem = (x, y, r, fill) =>
  form(ellipse(x, y, r, r * 1.15, 24), { fill, w: 2, ink: GOLD_LINE }) +
  `<circle cx="${x - r * 0.3}" cy="${y - r * 0.4}" r="${r * 0.28}" fill="#fff" opacity=".9"/>`

/**
 * The shaft climbs from lower left to upper right, with a knob at either end; the left one has 0.7
 * of the radius `end`, so 4 gives 2.8. Crowns that use it add it before their body, which then
 * hides the middle and makes the pin seem to pass through.
 */
const pin = (fill, ink, end = 5) =>
  form('34,146! 84,134 136,122! 138,127! 84,141 36,152!', { fill, w: 2, ink }) +
  form(ellipse(138, 124, end), { fill, w: 2, ink }) +
  form(ellipse(33, 149, end * 0.7), { fill, w: 2, ink })

/**
 * A band that sags 8 units at the axis to look round. Its points mirror about x = 84 (50 and 118,
 * 48 and 120). Add it after the plates or petals, whose feet it covers, and before any stones set
 * on it.
 */
const rim = (fill, ink) =>
  form('50,146 84,154 118,146 120,157 84,166 48,157', { fill, w: 2.4, ink, depth: 3 })

/** Petals of a lotus crown from the outside in. */
const petals = (fill, ink, h, wide, vein) =>
  both(
    form(
      `54,150! ${50 - wide * 2.2},${124 - h * 0.3} ${40 - wide * 3},${104 - h * 0.45}! ${62 - wide},${112 - h * 0.3} 76,150!`,
      { fill, w: 2.4, ink, depth: 4 },
    ) + stroke(`62,148 ${53 - wide * 2},${118 - h * 0.38}`, 1.8, vein),
    84,
  ) +
  both(
    form(
      `58,152! ${56 - wide},${118 - h * 0.6} ${64 - wide},${98 - h * 0.85}! ${80},${116 - h * 0.5} 88,152!`,
      { fill, w: 2.4, ink, depth: 4 },
    ) + stroke(`71,150 ${66 - wide * 0.6},${110 - h * 0.7}`, 1.8, vein),
    84,
  ) +
  form(`66,153! 62,${122 - h * 0.6} 84,${94 - h}! 106,${122 - h * 0.6} 102,153!`, {
    fill,
    w: 2.4,
    ink,
    depth: 5,
  }) +
  stroke(`84,150 84,${106 - h}`, 1.8, vein)

/** A string of beads that hangs from the rim. */
const beads = (x, y, n, color) =>
  Array.from({ length: n }, (_, i) =>
    form(ellipse(x, y + i * 7.5, 3, 3.4, 14), { fill: ['#fffbe9', color], w: 1.2, ink: GOLD_LINE }),
  ).join('')

/**
 * One function per tier, in tier order, so only the crown asked for is built. Within each, parts
 * are joined from back to front, and paired parts are drawn on the left and mirrored about x = 84.
 */
const CROWNS = [
  // a cap of bamboo, bent over the knot and bound with cord; a twig for its pin
  () => {
    const line = '#3f2d1e'
    const bamboo = ['#ecd8ab', '#c7a06a', '#8d6842']
    // The same line twice, 7 wide in dark and 4 wide in pale, which leaves a border of about 1.5
    // on either side. The dark one must come first.
    const cord = points =>
      stroke(points, 7, line, { head: 0.03, tail: 0.03, tip: 0.5, dry: false }) +
      stroke(points, 4, '#e4cfa4', { head: 0.03, tail: 0.03, tip: 0.5, dry: false })
    const leaf = (points, vein) =>
      form(points, {
        fill: bamboo,
        w: 2.4,
        ink: line,
        depth: 4,
        inside: strokes(vein, 1.7, line, { opacity: 0.45 }),
      })
    // The side leaves go first so that the middle one overlaps their inner edges, then the twig,
    // its bud and the two cords over all. The twig's lighter stroke lies 0.6 higher than the dark
    // one, so the dark edge shows wider below than above.
    return (
      both(
        leaf('62,154! 48,134 44,112 54,98! 70,104 80,122 82,152!', [
          '56,106 60,128 70,150',
          '50,112 52,130 62,148',
        ]),
        84,
      ) +
      leaf('58,156! 58,124 66,102 84,90! 102,102 110,124 110,156!', [
        '84,98 84,152',
        '74,106 71,128 72,152',
        '94,106 97,128 96,152',
      ]) +
      stroke('30,147 60,142 100,134 132,125', 8.4, line, { head: 0.06, tail: 0.2, tip: 0.3, dry: false }) +
      stroke('32,146.4 60,141.4 100,133.4 131,125', 5, '#a5643f', {
        head: 0.06,
        tail: 0.2,
        tip: 0.3,
        dry: false,
      }) +
      // the bud on the twig hides the pearl of a woman's own pin
      form(ellipse(131, 125, 7.5, 7), { fill: ['#c98a62', '#8f5433'], w: 2, ink: line }) +
      cord('52,147 84,154 116,147') +
      cord('53,153 84,160 115,153')
    )
  },
  // beaten iron with one leaf
  () => {
    const iron = ['#dfe6ea', '#9fb0ba', '#667985']
    const line = '#2f3c46'
    // The side plates span x 54 to 78 and the middle one starts near 60, so it has to follow them
    // to cover the overlap.
    return (
      pin(['#c5d0d6', '#74858f'], line, 4) +
      both(form('54,150! 46,124 50,102! 66,110 78,150!', { fill: iron, w: 2.4, ink: line, depth: 4 }), 84) +
      form('60,152! 58,118 84,84! 110,118 108,152!', { fill: iron, w: 2.8, ink: line, depth: 6 }) +
      strokes(['84,146 84,102', '84,132 72,118', '84,132 96,118'], 2, line, { opacity: 0.75 }) +
      rim(['#b7c4cc', '#5d707d'], line)
    )
  },
  // a jade lotus
  () => {
    const jade = ['#e3f7ea', '#8ccab0', '#4b937d']
    const line = '#1f4f45'
    // Height 6 and spread 1 give a low, closed lotus: the middle tip is at y 94 - 6 = 88. The last
    // crown calls `petals` with 34 and 5, which lifts that tip to 60 and leans the outer petals
    // further out.
    return (
      pin(['#d8f1e2', '#5aa189'], line, 5) +
      petals(jade, line, 6, 1, '#3f8570') +
      rim(['#7fc0a6', '#37796a'], line)
    )
  },
  // white silver and gold, a blue stone, wings at the sides
  () => {
    const wing = both(
      form('52,146! 30,130 12,98! 24,104 22,82! 36,96 40,78! 56,110 62,146!', {
        fill: ['#ffffff', '#cfe2ee', '#8fb3ca'],
        w: 2.2,
        ink: '#2d4d66',
        depth: 3,
      }) + strokes(['52,138 34,118 24,104', '54,130 42,108 36,96'], 1.8, '#4d7fa3'),
      84,
    )
    // The wings come before the gold plate, which hides their roots from about x 58 inwards. The
    // stone and rim lie on the plate, and the spark goes last, just above its tip at y 54.
    return (
      glow(84, 108, 78, '#a9d9f5', 0.55) +
      pin(GOLD, GOLD_LINE, 5) +
      wing +
      form('58,152! 54,116 70,92 84,54! 98,92 114,116 110,152!', {
        fill: GOLD,
        w: 2.8,
        ink: GOLD_LINE,
        depth: 6,
      }) +
      form('84,70 92,98 84,110 76,98', { fill: ['#ffffff', '#bcdcf0'], w: 1.8, ink: GOLD_LINE, step: 1 }) +
      gem(84, 128, 10, ['#c5ecff', '#3a86bd']) +
      rim(GOLD, GOLD_LINE) +
      spark(84, 46, 11, '#fff3c2')
    )
  },
  // gold clouds rising to a violet stone
  () => {
    // The third number of each point is a thickness, falling from 8 at the root to 1 at the tip.
    // The second list places a bead 2 units above each tip (10,84 gets 10,82), so a moved tip
    // needs its bead moved too.
    const plume = both(
      [
        '58,152,8 28,140,6.5 10,114,4.5 10,84,1',
        '62,150,8 36,124,7 24,88,5 34,54,1',
        '68,150,8 50,116,7 44,78,5 54,40,1',
      ]
        .map(way => limb(way, { fill: GOLD, w: 2.3, ink: GOLD_LINE, depth: 2 }))
        .join('') +
        [
          [10, 82],
          [34, 52],
          [54, 38],
        ]
          .map(([x, y]) => form(ellipse(x, y, 4.2), { fill: ['#fbe3ff', '#a648c9'], w: 1.8, ink: GOLD_LINE }))
          .join(''),
      84,
    )
    return (
      glow(84, 100, 84, '#cf9df0', 0.6) +
      pin(GOLD, GOLD_LINE, 6) +
      plume +
      form('60,152! 54,112 66,84 62,62 84,28! 106,62 102,84 114,112 108,152!', {
        fill: ['#b98ad8', '#7545a0', '#43246a'],
        w: 2.8,
        ink: '#2a1640',
        depth: 6,
      }) +
      stroke('67,148 63,112 74,84 71,64 84,42', 2.6, C.goldLight, { head: 0.05, tail: 0.05 }) +
      stroke('101,148 105,112 94,84 97,64 84,42', 2.6, C.gold, { head: 0.05, tail: 0.05 }) +
      gem(84, 116, 12, ['#fbe3ff', '#a648c9']) +
      gem(84, 82, 6, ['#fff6d5', '#e0a93a']) +
      rim(GOLD, GOLD_LINE) +
      both(beads(48, 160, 1, '#e0a93a'), 84) +
      spark(84, 22, 13, '#fff0b4')
    )
  },
  // a lotus of gold that burns
  () => {
    const sun = Array.from({ length: 13 }, (_, i) => {
      // Ray 6 points straight up, since y grows downwards; the others fan out by 0.27 radians
      // each. The outermost are 1.62 radians away, about 93 degrees, so they dip just below level.
      const a = -Math.PI / 2 + (i - 6) * 0.27
      // Even rays are long, so with 13 of them the middle and both outer ones are long and the fan
      // stays symmetric.
      const r = i % 2 ? 68 : 78
      // Turns a radius and an angle offset into an 'x,y' string around 84,98. For ray 6, p(78, 0)
      // gives '84.0,20.0'.
      const p = (rr, d) =>
        `${(84 + Math.cos(a + d) * rr).toFixed(1)},${(98 + Math.sin(a + d) * rr).toFixed(1)}`
      return form(`${p(50, -0.07)}! ${p(r, 0)}! ${p(50, 0.07)}!`, {
        fill: ['#fff3bd', '#e8ac3a'],
        w: 1.6,
        ink: C.goldDeep,
      })
    }).join('')
    return (
      glow(84, 92, 84, '#ffd160', 0.9) +
      sun +
      pin(GOLD, GOLD_LINE, 6) +
      petals(['#fff6cd', '#f3c04d', '#b97a1e'], GOLD_LINE, 34, 5, C.goldDeep) +
      at(84, 134, flame(['#ff8c5a', '#e2482e', '#a82a20'], '#7e2018', 2.4), 1.05) +
      rim(['#f0674a', '#a52b22'], '#5e1711') +
      gem(84, 156, 7, ['#fff7d9', '#f0b440']) +
      both(gem(61, 153, 4.5, ['#dff7ff', '#4aa0c4']), 84) +
      spark(84, 26, 16, '#fffbe0')
    )
  },
]

/**
 * Tiers run from 1 to 6; any other finds no function and throws a TypeError.
 */
export const crown = tier => CROWNS[tier - 1]()
