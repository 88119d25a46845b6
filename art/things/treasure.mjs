/** The natal treasure in its growth: an empty place, a plain jade, and on to a blazing ring. Box 300. */
import { feather } from '../beasts/parts/bird.mjs'
import {
  at,
  bloom,
  both,
  bristles,
  ellipse,
  form,
  GOLD,
  GOLD_LINE,
  glow,
  hull,
  id,
  ringD,
  soft,
  stroke,
  strokes,
  wash,
} from '../lib/ink.mjs'
import { cloud, flame, sea, spark, star } from '../lib/motifs.mjs'

/** A flat ring with its hole, washed and lined on both edges. */
function disc(cx, cy, outer, inner, fill, ink, w = 4) {
  const a = ellipse(cx, cy, outer, outer, 100)
  const b = ellipse(cx, cy, inner, inner, 80)
  // A fresh name for every disc: the golden sphere holds two, and each must find its own hole.
  const name = id()
  // White keeps and black cuts. The tiny inner ellipse of radius 0.1 turns the hole into a ring
  // that can be filled, all but a speck. The white covers only 0 to 300, so a disc's fill beyond
  // the box would vanish.
  const hole = `<mask id="${name}"><rect width="300" height="300" fill="#fff"/><path d="${ringD(b, ellipse(cx, cy, 0.1, 0.1, 8))}" fill="#000"/></mask>`
  // A sheen between two circles, the outer one shifted up and to the left. With `outer` 84 it is
  // about 9.5 wide at the upper left and 2.3 at the lower right. Below an `outer` of about 52 the
  // circles would cross.
  const light = `<path d="${ringD(ellipse(cx - 2, cy - 3, outer * 0.93, outer * 0.93, 90), ellipse(cx, cy, outer * 0.86, outer * 0.86, 90))}" fill="#fff" opacity=".55"/>`
  // The mask covers fill and sheen only. Both edges are lined outside it, since it would cut away
  // the half of the inner line that lies over the hole.
  return (
    `${hole}<g mask="url(#${name})">${form(a, { fill, w: 0, depth: 12 })}${light}</g>` +
    form(a, { fill: 'none', w, ink }) +
    form(b, { fill: 'none', w: w * 0.8, ink })
  )
}

/** Small curls cut into the jade, `n` around the ring at radius r. */
const carving = (n, r, size, ink, w = 3.4) =>
  around(n, () => at(0, -r, stroke('-10,4 -4,-6 6,-6 9,2 3,6 -1,1', w, ink, { head: 0.3, tail: 0.3 }), size))

/** The same thing n times around the middle, which is its 0, 0. */
function around(n, draw, from = 0, x = 150, y = 150) {
  // Copies stand 360/n degrees apart, beginning at `from`; `draw` gets the index, so that copies
  // can alternate. `carving` leaves x and y at 150, so a disc centred elsewhere has to shift its
  // curls too: centre 150,136 needs `at(0, -14, …)`.
  return Array.from({ length: n }, (_, i) => at(x, y, draw(i), 1, from + (i / n) * 360)).join('')
}

const GREEN = ['#eaf3e2', '#b0cdb2', '#75987f']
const DEEP = '#2c4a3c'
const RED = '#b8503f'

/**
 * The cord bows 3 units to the left at half its length, so that it seems to hang rather than stand
 * as a ruled line.
 */
const cord = (x, y0, y1) =>
  stroke(`${x},${y0} ${x - 3},${(y0 + y1) / 2} ${x},${y1}`, 4.6, RED, { head: 0, tail: 0, dry: false })
/**
 * 0, 0 lies in the cap, and the threads reach 52 below it. At 150,246 with scale 0.9 they end near
 * y 293, just inside the box of 300.
 */
const tassel = (x, y, s = 1) =>
  at(
    x,
    y,
    form('-7,-5! 7,-5! 8,6! -8,6!', { fill: ['#e9b566', '#b07a2c'], w: 2.2, ink: '#4e2a12' }) +
      bristles('0,6 -1,26 1,52', 19, RED, { opacity: 1, ragged: 0.25, n: 8 }) +
      strokes(['-5,8 -6,40', '3,8 3,44'], 1.6, '#5d1f1a', { opacity: 0.6 }),
    s,
  )
const pearl = (x, y, r, fill = ['#ffffff', '#f3efe2', '#c9c3b2']) =>
  form(ellipse(x, y, r, r, 30), { fill, w: 2.6, ink: '#4b4a4a', depth: 3 })

/** Half of a golden hoop seen from the side: `near` the half before what it holds. */
function hoop(rx, ry, turn, near, w = 9) {
  // 25 points of half an ellipse with half the band's width as third value. Since y grows
  // downward, the near half is the lower one, from 0° to 180°. The far half is drawn at 0.72 of
  // the width, which sets it back.
  const line = Array.from({ length: 25 }, (_, i) => {
    const a = ((near ? 0 : 180) + (i / 24) * 180) * (Math.PI / 180)
    return [Math.cos(a) * rx, Math.sin(a) * ry, (w / 2) * (near ? 1 : 0.72)]
  })
  // Ten short ticks, at the odd points 3 to 21. Near the ends the hoop itself runs upright, and
  // upright ticks would lie along it.
  const marks = line
    .filter((_, i) => i % 2 && i > 1 && i < 23)
    .map(([x, y]) => `${x},${y - w * 0.36} ${x},${y + w * 0.36}`)
  // The middle 150,138 is that of the sphere the hoops surround. Both halves of a hoop need the
  // same radii and turn to join, with the far half painted before the sphere and the near half
  // after it.
  return at(
    150,
    138,
    form(hull(soft(line)).outline, { fill: GOLD, w: 2.6, ink: GOLD_LINE }) +
      strokes(marks, 1.8, GOLD_LINE, { head: 0, tail: 0 }),
    1,
    turn,
  )
}

/**
 * The place in this list is the step of growth and also the number in the picture's file name, so
 * inserting or moving an entry changes which picture each file shows. They are functions, so a
 * step is drawn only when asked for.
 */
const STEPS = [
  // a place kept free: one round of a nearly dry brush, and a stand of cloud
  () => {
    // 34 points at a radius of 84, from -70° on in steps of 10.2°. They cover about 337°, so the
    // round stays open by some 23° near the top.
    const way = Array.from({ length: 34 }, (_, i) => {
      const a = (-70 + i * 10.2) * (Math.PI / 180)
      return `${(150 + Math.cos(a) * 84).toFixed(1)},${(136 + Math.sin(a) * 84).toFixed(1)}`
    }).join(' ')
    return (
      bristles(way, 19, '#8f9297', { opacity: 0.62, ragged: 0.5, n: 9 }) +
      strokes(['150,108 150,164', '122,136 178,136'], 8, '#a5a8ac', { head: 0.2, tail: 0.3 }) +
      at(150, 264, cloud(['#fbfbfa', '#d5d8da'], '#8f9297', 3), 1.2)
    )
  },
  // found in a field: plain jade, chipped and cracked, on an old cord
  () =>
    cord(147, 14, 84) +
    cord(154, 12, 84) +
    disc(150, 156, 84, 26, GREEN, DEEP, 5) +
    form('193,84! 200,98 214,102! 222,112! 212,94 202,84!', {
      fill: ['#ffffff', '#d3e2cf'],
      w: 2.2,
      ink: DEEP,
    }) +
    strokes(['176,168 192,180 198,196 214,206', '192,180 206,178'], 2.8, DEEP, {
      opacity: 0.7,
      head: 0.1,
      tail: 0.7,
    }) +
    wash('92,196 112,190 124,210 110,226 96,216', '#b98a55', 0.4, 'blur') +
    strokes(['150,10 140,20 150,28 160,20 150,10'], 4.6, RED, { head: 0, tail: 0 }),
  // polished and carved, worn with honour
  () =>
    bloom(150, 150, 120, 120, '#a3cfb8', 0.5) +
    cord(150, 6, 50) +
    form('112,64! 104,48 118,36 134,42 138,24 162,24 166,42 182,36 196,48 188,64! 150,54', {
      fill: ['#e6f6e6', '#8cc7ab', '#4b8d74'],
      w: 4,
      ink: '#1f4f42',
      depth: 5,
    }) +
    strokes(
      ['120,52 114,46 124,42', '180,52 186,46 176,42', '150,46 142,38 150,30 158,38 150,46'],
      3,
      '#2f6f5c',
    ) +
    disc(150, 136, 82, 27, ['#e6f6e6', '#8cc7ab', '#4b8d74'], '#1f4f42', 5) +
    at(0, -14, carving(8, 55, 1.15, '#2f6f5c')) +
    cord(112, 206, 224) +
    cord(188, 206, 224) +
    cord(150, 218, 234) +
    pearl(150, 232, 8) +
    tassel(112, 228, 0.9) +
    tassel(188, 228, 0.9) +
    tassel(150, 246, 0.9),
  // the moon took it into her arms
  () => {
    // The crescent opens to the right. The points of its inner edge lie 72 to 90 from 182,134,
    // which leaves room for the disc of radius 62 placed there. Move the disc and its carving and
    // pearl must go along.
    const moon =
      '196,34! 120,30 56,76 40,150 66,224 130,266 204,256 252,206! 200,222 146,208 112,164 116,104 148,60'
    return (
      bloom(150, 150, 145, 140, '#93c2dc', 0.55) +
      form(moon, {
        fill: ['#ffffff', '#d6e1e8', '#8ea5b5'],
        w: 4.6,
        ink: '#2f4656',
        depth: 10,
        inside: strokes(
          ['74,110 66,150 80,196', '96,84 84,120 86,160', '112,226 150,240 196,236'],
          3,
          '#6f8b9e',
          { head: 0.3, tail: 0.6 },
        ),
      }) +
      disc(182, 134, 62, 21, ['#e4f5fb', '#86bfda', '#4482a6'], '#1f4a66', 4.6) +
      at(32, -16, carving(6, 42, 0.95, '#2a648a', 3.4)) +
      pearl(182, 134, 10) +
      sea(146, 288, 5, 26, ['#f3fafc', '#9cc4d6'], '#2f5a74', 2.6) +
      spark(236, 50, 13, '#ffffff') +
      star(258, 92, 4)
    )
  },
  // the heavens turn around it: a sphere of golden hoops
  () =>
    glow(150, 138, 146, '#b98fe0', 0.6) +
    both(
      stroke('150,276 112,270 92,284', 15, GOLD_LINE, { head: 0, tail: 0.2, dry: false }) +
        stroke('150,275 112,269 93,282', 10, '#e0b044', { head: 0, tail: 0.2, dry: false }),
      150,
    ) +
    form('134,254! 166,254! 172,282 150,288 128,282', { fill: GOLD, w: 3, ink: GOLD_LINE, depth: 4 }) +
    hoop(112, 34, -24, false) +
    hoop(34, 112, -24, false) +
    disc(150, 138, 56, 19, ['#f3e2ff', '#a878cc', '#633d94'], '#32184f', 4.6) +
    at(0, -12, carving(6, 38, 0.9, '#f6dc8c')) +
    pearl(150, 138, 10, ['#ffffff', '#f3dcff', '#c398e0']) +
    hoop(34, 112, -24, true) +
    hoop(112, 34, -24, true) +
    disc(150, 138, 128, 112, GOLD, GOLD_LINE, 4) +
    around(24, () => stroke('0,-114 0,-125', 2.2, GOLD_LINE, { head: 0, tail: 0 }), 0, 150, 138) +
    [0, 90, 180, 270]
      .map(a =>
        at(
          150,
          138,
          form(ellipse(0, -120, 10), { fill: ['#f3dcff', '#8a5db2'], w: 2.8, ink: GOLD_LINE }),
          1,
          a,
        ),
      )
      .join('') +
    spark(222, 60, 15, '#fff'),
  // it has grown wings and rises out of a golden lotus
  () => {
    // Five feathers as length, angle and size, all rooted at 176,150 and fanned from -64° to 16°.
    // Later ones overlap earlier ones, and the two colourings alternate. This is one wing; the
    // other is its mirror image about x 150.
    const wing = [
      [112, -64, 0.9],
      [124, -44, 1],
      [120, -24, 1],
      [104, -4, 0.95],
      [82, 16, 0.85],
    ]
      .map(([l, a, s], i) =>
        at(
          176,
          150,
          feather(l, 13 * s, i % 2 ? ['#fff0bd', '#dfa83e'] : ['#ffd9a8', '#d9673f'], GOLD_LINE, 3),
          1,
          a,
        ),
      )
      .join('')
    // A petal of length l, rooted at 150,262 and turned by t degrees about that root. Its half
    // width stays 24 whatever the length, so shorter petals look plumper.
    const petal = (t, l) =>
      at(
        150,
        262,
        form(`0,0! -24,${-l * 0.4} -15,${-l * 0.82} 0,${-l}! 15,${-l * 0.82} 24,${-l * 0.4}`, {
          fill: ['#fff3c4', '#eab44c', '#b0751f'],
          w: 3.2,
          ink: GOLD_LINE,
          depth: 4,
        }),
        1,
        t,
      )
    // The order makes the disc rise from the flower: wings and the four outer petals lie behind
    // it, the three inner ones in front. The middle petal's tip at y 188 covers the lowest 20
    // units of the disc, which ends at 208.
    return (
      glow(150, 140, 148, '#ff9f78', 0.75) +
      both(wing, 150) +
      both(petal(78, 96) + petal(54, 92), 150) +
      disc(150, 132, 76, 26, ['#ffd9c0', '#e4634a', '#a52b22'], '#5a1511', 5) +
      at(0, -18, carving(7, 52, 1.1, '#ffe7a0', 3.8)) +
      pearl(150, 132, 14, ['#ffffff', '#ffe9b0', '#f0b04c']) +
      both(petal(28, 84), 150) +
      petal(0, 74) +
      spark(150, 28, 16, '#fff2c0')
    )
  },
  // a ring of fire, a sun in its middle
  () => {
    // The flame is tilted by 40° before `around` turns it, so the tongues sweep sideways around
    // the ring instead of pointing straight out.
    const tongue = (fill, ink) => at(0, 0, flame(fill, ink, 2.4), 1, 40)
    // Both rounds have 14 tongues, about 25.7° apart; starting the second at 13° sets its tongues
    // into the gaps of the first. They stand 92 and 88 from the middle, so the disc, painted later
    // between 70 and 102, covers their feet. The rays reach 46 and 60, which keeps them within its
    // hole.
    return (
      glow(150, 150, 150, '#ffc44a', 1) +
      around(14, i => at(0, -92, tongue(['#ffc46a', '#e8643a', '#b92f22'], '#7e231a'), i % 2 ? 0.78 : 0.98)) +
      around(14, () => at(0, -88, tongue(['#fff0b0', '#ffc04a', '#f08a3c'], '#b0521f'), 0.56), 13) +
      disc(150, 150, 102, 70, ['#fff8d6', '#f7c650', '#bd781d'], '#6b3d10', 5.4) +
      carving(12, 86, 0.95, '#8a4c14', 4) +
      glow(150, 150, 74, '#ffffff', 1) +
      around(12, i =>
        form(`-6,-26! 0,${i % 2 ? -46 : -60}! 6,-26!`, {
          fill: ['#ffffff', '#ffd873'],
          w: 2.2,
          ink: '#b9741a',
        }),
      ) +
      form(ellipse(150, 150, 26), { fill: ['#ffffff', '#fff0b0', '#ffb84a'], w: 4, ink: '#a3540f' }) +
      spark(142, 142, 16, '#fff')
    )
  },
]
/**
 * Steps run from 0 to 6; any other value finds no function and throws.
 */
export const treasure = step => STEPS[step]()

/** What hangs in the air when a hunt succeeds: a scroll, half opened, light pouring out of it. Box 340. */
export function scroll() {
  // One roller around the upright line x, even about y 170. Red caps hide the ends of the rod and
  // gold knobs overlap the caps, so the parts have to stay in this order.
  const roller = x =>
    form(`${x - 15},70 ${x + 15},70 ${x + 16},170 ${x + 15},270 ${x - 15},270 ${x - 16},170`, {
      fill: ['#fffaf0', '#e9cf9d', '#b48a4c'],
      w: 4,
      ink: '#5b3d1c',
      dir: [1, 0],
    }) +
    strokes([`${x - 6},78 ${x - 6},262`], 3, '#b48a4c', { opacity: 0.6 }) +
    [64, 276]
      .map(y =>
        form(
          [
            [x - 10, y - 9],
            [x + 10, y - 9],
            [x + 12, y],
            [x + 10, y + 9],
            [x - 10, y + 9],
            [x - 12, y],
          ],
          { fill: ['#e58a6c', '#a93527'], w: 3.4, ink: '#4e1712' },
        ),
      )
      .join('') +
    [50, 290].map(y => form(ellipse(x, y, 8, 7), { fill: GOLD, w: 3, ink: GOLD_LINE })).join('')
  // The sheet's sides at 96 and 244 end under the rollers at 92 and 248, which are painted after
  // it. Move a roller and the raw edge shows.
  const sheet = form('96,84! 170,90 244,84! 244,256! 170,250 96,256!', {
    fill: ['#fffef8', '#fff3cf', '#f6d892'],
    w: 3.6,
    ink: '#5b3d1c',
    inside:
      `<path d="M90 96H250M90 244H250" stroke="#c2503e" stroke-width="9" opacity=".75"/>` +
      // far hills and a sun, nothing that could be read
      form('100,214 124,176 140,186 166,142 190,178 206,166 244,216 244,234 100,234', {
        fill: ['#8fb0a8', '#dfe8da'],
        w: 0,
        opacity: 0.85,
        dir: [0, 1],
      }) +
      stroke('102,212 124,176 140,186 166,142 190,178 206,166 242,214', 3.4, '#3f5f5a', {
        head: 0.2,
        tail: 0.3,
      }) +
      form(ellipse(208, 126, 13), { fill: ['#f7a27c', '#d9452f'], w: 0 }),
  })
  // Fourteen rays, each from 118 to 164 units off the middle, which keeps them within the 170 to
  // the edge of the box. The start at 13° is half a step, so no ray points straight up.
  const beams = Array.from({ length: 14 }, (_, i) =>
    at(
      170,
      170,
      form('-7,-118! 0,-164! 7,-118!', { fill: ['#fff3bd', '#f0b840'], w: 0 }),
      1,
      i * (360 / 14) + 13,
    ),
  ).join('')
  // Scaling by 1.15 works from the corner 0, 0, and the shift of -25 brings the middle back: 170 ×
  // 1.15 - 25 is 170.5. The beams stay outside this group and keep their own size.
  return (
    glow(170, 170, 168, '#ffd45e', 1, 168, 0.25) +
    `<g opacity=".85">${beams}</g>` +
    at(-25, -25, sheet + glow(170, 170, 90, '#fff7d2', 0.7) + roller(92) + roller(248), 1.15) +
    spark(34, 66, 13, '#f0b840') +
    spark(306, 92, 11, '#f0b840') +
    spark(40, 276, 10, '#f0b840')
  )
}
