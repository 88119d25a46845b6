/** The backgrounds, 414 wide. All stay pale: dark text has to read on them. */
import { fur } from '../lib/body.mjs'
import { rnd } from '../lib/brush.mjs'
import { at, both, ellipse, form, glow, stroke, strokes } from '../lib/ink.mjs'
import { fading, flame } from '../lib/motifs.mjs'

/**
 * Numbers the gradients, because each range refers to its own wash by id. Two ranges sharing an id
 * would take the same colour and fade.
 */
let layers = 0
/** A range of steep peaks [x, height, width] that sinks into mist. */
function range(base, peaks, color, opacity, { lines = 0, fade = 230 } = {}) {
  // Gives the crest's y at any x; smaller is higher. A peak adds its full height at its own x and
  // about 37% of it one width away. The powers 2.4 and 1/2.4 let the tallest peak win while
  // overlaps still swell: two shares of 100 make about 133, not 200.
  const y = x => {
    // peaks melt into each other, so that no valley ends in a point
    const top =
      peaks.reduce(
        (sum, [px, h, w]) => sum + (h * Math.exp(-(Math.abs(x - px) ** 1.8) / w ** 1.8)) ** 2.4,
        0,
      ) **
      (1 / 2.4)
    // Two sine waves roughen the crest by at most 8 units. Adding `base` to the phase keeps ranges
    // at different heights from rippling in step.
    return base - top - 5 * Math.sin(x / 13 + base) - 3 * Math.sin(x / 5.1)
  }
  // Points of the crest, taken every 4 units from beyond the left edge to beyond the right, so
  // that the ends of the line stay out of the 414 wide picture. The ridge built from them adds a
  // width factor: 0.12 for heights up to 30, 0.62 at 95, and no more than 1.2 from about 170 up.
  const crest = []
  for (let x = -12; x <= 426; x += 4) crest.push([x, y(x)])
  // the brush presses on the heights and barely touches the paper in the valleys
  const ridge = crest.map(([x, top]) => [x, top, Math.min(1.2, 0.12 + Math.max(0, base - top - 30) / 130)])
  const name = `range${++layers}`
  // The smallest y is the highest point. The wash starts there and is fully clear `fade` units
  // below, exactly where the shape is closed, so its straight lower edge can't be seen. `fade` has
  // to exceed the drop from the highest peak to the lowest valley, or that closing line would cut
  // through the crest.
  const high = Math.min(...crest.map(p => p[1]))
  const wash =
    `<linearGradient id="${name}" gradientUnits="userSpaceOnUse" x1="0" y1="${high}" x2="0" y2="${high + fade}">` +
    `<stop offset="0" stop-color="${color}"/><stop offset=".45" stop-color="${color}" stop-opacity=".55"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></linearGradient>`
  const d = `M${crest.map(p => `${p[0]} ${p[1].toFixed(1)}`).join('L')}L426 ${high + fade}L-12 ${high + fade}Z`
  let marks = ''
  // Texture strokes for the slopes, `lines` to a peak. Each starts 4 below the crest at a random x
  // near the peak, found with the same `y`, and runs down for 14 to 34% of the peak's height. With
  // `lines` 0 there are none.
  for (const [px, h, w] of peaks) {
    for (let i = 0; i < lines; i++) {
      const x = px + rnd(-0.5, 0.6) * w
      const top = y(x) + 4
      const long = rnd(0.14, 0.34) * h
      marks += stroke(
        `${x},${top} ${x + rnd(-4, 8)},${top + long * 0.5} ${x + rnd(-6, 14)},${top + long}`,
        rnd(2, 4.5),
        color,
        { opacity: 0.5, tail: 0.8 },
      )
    }
  }
  // The opacity sits on the group, so wash, ridge and marks are blended first and then thinned
  // together as one sheet.
  return `${wash}<g opacity="${opacity}"><path d="${d}" fill="url(#${name})"/>${stroke(ridge, 4.6, color, { head: 0, tail: 0, opacity: 0.75, dry: false })}${marks}</g>`
}

/**
 * The foot of the trunk is at 0, 0, so x and y say where the tree stands and scaling leaves it
 * rooted. `pine(86, 664, 0.84)` reaches up to about y 615. Each bough is a soft stroke with
 * needles laid over it.
 */
const pine = (x, y, s, color) =>
  at(
    x,
    y,
    stroke('0,2 -3,-16 5,-36 -1,-58', 4.6, color, { head: 0, tail: 0.5 }) +
      ['-30,-20 -12,-27 14,-20', '-14,-35 8,-43 32,-34', '-22,-50 -2,-58 18,-50', '-9,-64 1,-69 11,-63']
        .map(
          t =>
            stroke(t, 9, color, { head: 0.4, tail: 0.4, opacity: 0.55, dry: false }) +
            fur(t, 8, color, { gap: 3, w: 1.6, out: 0.9 }),
        )
        .join(''),
    s,
  )

/**
 * Wings and body meet at 0, 0, the point that x and y place.
 */
const crane = (x, y, s) =>
  at(
    x,
    y,
    strokes(['-16,-7 -7,-4 0,0', '0,0 8,-6 18,-8', '-3,2 0,0 7,4'], 2.6, '#5f6f78', {
      head: 0.3,
      tail: 0.3,
    }),
    s,
  )

/** Where treasure is sought: mountains behind mountains, a pale sun, cranes. */
export function mountains() {
  // Starting the count again gives the gradients the same ids each time this picture is drawn. The
  // ids repeat between pictures, so two of them can't share one SVG document.
  layers = 0
  // The sheet runs 10 units past the 414 × 896 box on every side, so that its edge stays out of
  // sight.
  const sheet =
    '<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#f7f5ee"/><stop offset=".4" stop-color="#f3f3ec"/><stop offset="1" stop-color="#eef0ea"/></linearGradient>' +
    '<rect x="-10" y="-10" width="434" height="916" fill="url(#sky)"/>'
  // A bank of mist, wide enough to pass both edges. Each lies near the foot of the range painted
  // just before it: the range at 372 gets its band at 400, the one at 580 at 596.
  const band = (y, h, o) =>
    `<ellipse cx="207" cy="${y}" rx="330" ry="${h}" fill="#fbfaf4" opacity="${o}" filter="url(#blurWide)"/>`
  // Far to near: every next range stands lower and in a darker colour, and covers part of the mist
  // before it. Changing the order would put distant peaks in front of near ones.
  return (
    sheet +
    glow(300, 176, 96, '#f7d9a0', 0.75) +
    form(ellipse(300, 176, 27, 27, 50), { fill: ['#fbe3b4', '#f2c684'], w: 0, opacity: 0.85 }) +
    range(
      372,
      [
        [40, 190, 52],
        [118, 120, 46],
        [208, 54, 70],
        [330, 96, 50],
        [404, 150, 46],
      ],
      '#a9bcc2',
      0.5,
    ) +
    band(400, 30, 0.75) +
    range(
      580,
      [
        [4, 120, 60],
        [238, 70, 60],
        [318, 196, 42],
        [372, 268, 44],
        [430, 200, 40],
      ],
      '#8aa4aa',
      0.48,
      { lines: 4, fade: 300 },
    ) +
    band(596, 36, 0.8) +
    range(
      770,
      [
        [-10, 300, 56],
        [50, 196, 40],
        [106, 96, 44],
        [250, 34, 80],
        [420, 120, 60],
      ],
      '#6f8f92',
      0.46,
      { lines: 6, fade: 320 },
    ) +
    band(790, 36, 0.85) +
    range(
      900,
      [
        [-4, 100, 70],
        [150, 40, 70],
        [330, 92, 60],
        [414, 168, 50],
      ],
      '#57797c',
      0.46,
      { lines: 6, fade: 200 },
    ) +
    `<g opacity=".55">${pine(86, 664, 0.84, '#3f5f5c')}${pine(104, 682, 0.6, '#3f5f5c')}${pine(374, 770, 1, '#3f5f5c')}${pine(348, 806, 0.7, '#3f5f5c')}${pine(396, 752, 0.7, '#3f5f5c')}</g>` +
    band(880, 26, 0.75) +
    `<g opacity=".7">${crane(196, 236, 0.9)}${crane(226, 222, 0.65)}${crane(168, 214, 0.5)}</g>`
  )
}

/** Behind the figure, 398 high: a full moon between two shores of peaks. Above and below it runs out into the page. */
export function retreat() {
  layers = 0
  const moon =
    glow(207, 204, 170, '#f7dfae', 0.5) +
    form(ellipse(207, 204, 100, 100, 120), { fill: ['#fdf3da', '#f7e0b2'], w: 0, opacity: 0.9 }) +
    '<circle cx="207" cy="204" r="106" fill="none" stroke="#d9b25c" stroke-width=".7" opacity=".6"/>'
  // Tall peaks stand at the sides and low ones toward the middle, in this range and the nearer
  // one, which keeps the moon around x 207 open.
  const far = [
    [22, 196, 36],
    [84, 112, 36],
    [150, 50, 50],
    [300, 62, 46],
    [362, 96, 34],
    [416, 170, 30],
  ]
  const near = [
    [-6, 150, 40],
    [46, 84, 30],
    [110, 30, 44],
    [330, 34, 44],
    [412, 84, 40],
  ]
  const land =
    moon +
    range(306, far, '#a3b8c0', 0.5, { lines: 3, fade: 220 }) +
    range(368, near, '#6f8f92', 0.46, { lines: 5, fade: 190 }) +
    `<g opacity=".55">${pine(52, 336, 0.62, '#3f5f5c')}${pine(76, 350, 0.42, '#3f5f5c')}</g>`
  // Only moon and land go through the fade, which ends at 392, just short of the lower edge at
  // 398. The shadow and the cranes are added afterwards and keep their full strength.
  return (
    fading(land, 320, 392) +
    glow(207, 352, 110, '#5f6f78', 0.3, 15) +
    `<g opacity=".6">${crane(74, 84, 0.7)}${crane(98, 70, 0.5)}${crane(54, 66, 0.4)}</g>`
  )
}

/**
 * Where pills and tools are made: a vault of pale stone. The furnace stands in the upper third, its feet on the
 * round step; panels cover most of the floor below.
 */
export function chamber() {
  const line = '#8b8174'
  const seam = { head: 0, tail: 0, opacity: 0.34 }
  // Where wall meets floor. Wall and niche run slightly below it, and the floor, painted after
  // them, cuts them off cleanly.
  const horizon = 236
  let wall = ''
  // Seven courses of stone, 34 high. The last one starts at 204 and ends at 238, two units under
  // the floor.
  for (let row = 0; row * 34 < horizon; row++) {
    const y = row * 34
    // Odd courses begin 34 further right, nearly half a stone, so that the upright joints of
    // neighbouring courses don't line up.
    for (let x = -40 + (row % 2 ? 34 : 0); x < 430; x += 70) {
      const tone = ['#e4ddcf', '#ece6da', '#dcd4c5', '#e9e2d4'][Math.floor(rnd(0, 4))]
      wall += `<rect x="${x}" y="${y}" width="70" height="34" fill="${tone}" opacity=".6"/>${stroke(`${x},${y + 2} ${x + 1},${y + 32}`, 1.7, line, seam)}`
    }
    wall += stroke(`-10,${y} 120,${y + 1.2} 290,${y - 0.8} 424,${y}`, 1.9, line, seam)
  }
  const niche =
    form('88,240! 88,128 112,76 158,48 207,40 256,48 302,76 326,128 326,240!', {
      fill: ['#f7eddc', '#f0dcbe', '#e2c39a'],
      w: 2.6,
      ink: '#8b7a66',
      dir: [0, 1],
      inside: glow(207, 190, 150, '#ffbf7c', 0.8, 130),
    }) +
    stroke('77,240 77,126 104,68 154,38 207,29 260,38 310,68 337,126 337,240', 2.2, '#8b7a66', {
      head: 0,
      tail: 0,
      opacity: 0.6,
    })
  let floor =
    '<linearGradient id="floor" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#d6cbb9"/><stop offset=".25" stop-color="#ddd3c3"/>' +
    `<stop offset="1" stop-color="#e6decf"/></linearGradient><rect x="-10" y="${horizon}" width="434" height="680" fill="url(#floor)"/>`
  // Joints running away from the viewer. Each is 0.5k from the middle at the horizon and 1.5k at y
  // 906, so they spread as if from one point above the picture. For k = 130 the line goes from x
  // 272 to 402.
  for (const k of [-420, -250, -130, -42, 42, 130, 250, 420])
    floor += stroke(`${207 + k * 0.5},${horizon} ${207 + k * 1.5},906`, 2, line, seam)
  // The gaps widen from 26 to 188 toward the viewer, which makes the floor look level instead of
  // upright.
  for (const y of [252, 278, 318, 380, 474, 612, 800])
    floor += stroke(`-10,${y} 207,${y + 1} 424,${y}`, 2, line, seam)
  // Two equal ellipses 12 units apart: the darker lower one shows as the thickness of the step.
  // The warm light is inside the upper face.
  const step =
    glow(207, 300, 176, '#6d5d4b', 0.3, 50) +
    form(ellipse(207, 288, 146, 34, 90), { fill: ['#d2c5b1', '#a89984'], w: 2.6, ink: '#6f6457' }) +
    form(ellipse(207, 276, 146, 34, 90), {
      fill: ['#f1e8d9', '#dccfba'],
      w: 2.6,
      ink: '#6f6457',
      inside: glow(207, 272, 110, '#ffb874', 0.7, 26),
    }) +
    form(ellipse(207, 275, 122, 27, 90), { fill: 'none', w: 1.8, ink: '#9b8d7b' })
  // Drawn at the left edge only and mirrored about x 207 below. Capital and base follow the shaft
  // because they hide its ends.
  const pillar =
    form('-14,44! 40,44! 37,252! -14,252!', {
      fill: ['#f1eadd', '#d9cebc', '#b8ab97'],
      w: 2.4,
      ink: '#7b7064',
      dir: [1, 0],
    }) +
    form('-14,30! 50,30! 46,50! -14,50!', { fill: ['#f1eadd', '#cbbfab'], w: 2.4, ink: '#7b7064' }) +
    form('-14,244! 47,244! 52,268! -14,268!', { fill: ['#e6ddcc', '#b9ac98'], w: 2.4, ink: '#7b7064' }) +
    strokes(['14,56 13,150 14,236', '27,60 25,150 27,236'], 2, line, { opacity: 0.4 })
  const coals = (x, y) =>
    at(
      x,
      y,
      glow(0, 0, 52, '#ff9f55', 0.6, 30) +
        form('-26,6! -20,22 -8,28 8,28 20,22 26,6! 0,12', {
          fill: ['#8d7767', '#57473d'],
          w: 2.4,
          ink: '#4a3d35',
        }) +
        strokes(['-12,26 -16,42', '12,26 16,42'], 4, '#57473d', { head: 0, tail: 0 }) +
        at(-10, 8, flame(), 0.36) +
        at(4, 9, flame(), 0.52) +
        at(15, 8, flame(), 0.32),
    )
  // Forty sparks at random places, each a glow four times as wide as its radius r. Numbers are cut
  // to one decimal to keep the markup short.
  let embers = ''
  for (let i = 0; i < 40; i++) {
    const [x, y, r] = [rnd(16, 398), rnd(120, 880), rnd(0.9, 2.3)]
    embers += glow(x.toFixed(1), y.toFixed(1), (r * 4).toFixed(1), '#f0883e', 0.55)
  }
  // Painted over everything to pale it where text may lie. It is strongest at the top, nearly
  // clear from about y 173, where the furnace stands, and thickens again slowly toward the bottom.
  const veil =
    '<linearGradient id="veil" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#faf6ee" stop-opacity=".85"/><stop offset=".1" stop-color="#faf6ee" stop-opacity=".45"/>' +
    '<stop offset=".2" stop-color="#faf6ee" stop-opacity=".1"/><stop offset="1" stop-color="#faf6ee" stop-opacity=".3"/></linearGradient><rect x="-10" y="-10" width="434" height="916" fill="url(#veil)"/>'
  return wall + niche + floor + both(pillar, 207) + step + coals(52, 300) + coals(362, 300) + embers + veil
}
