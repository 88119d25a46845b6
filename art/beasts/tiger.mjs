/** 白虎 in its nine ages: a house cat that becomes the white tiger of the west. Box 312, facing left. */

import { thread } from '../figure/finery.mjs'
import { on } from '../lib/body.mjs'
import {
  at,
  bloom,
  bristles,
  ellipse,
  folds,
  form,
  GOLD,
  GOLD_LINE,
  glow,
  hull,
  room,
  stroke,
  strokes,
} from '../lib/ink.mjs'
import { constellation, halo, mistOf, rock, shade, spark } from '../lib/motifs.mjs'
import { cat } from './parts/cat.mjs'

/**
 * Draws each picture of the tiger as one string of SVG markup. `tiger` picks a function from AGES
 * by its index and runs it, so a scene is put together just when it is asked for. Each scene hands
 * a look from LOOK and a pose to `cat` and adds its scenery with `+`; as SVG paints in document
 * order, what stands earlier in the sum lies further back. The general also needs `armour`, which
 * lays steel along the same spine that his body is built on.
 */
const mist = mistOf(['#ffffff', '#e2ddcf'], '#7d7468')

/**
 * Each look serves one age. Its three fur colours run from light to dark, an order that a new look
 * has to keep. Keys such as white, inner, nose and claw stand just where a look sets them, and
 * `shadow` alone has no mark.
 */
const LOOK = {
  plain: { fur: ['#e6e0d3', '#bdb4a5', '#8f8678'], ink: '#4a443e', mark: '#756b60', eye: '#a9bd6a' },
  shadow: {
    fur: ['#8d849c', '#544d66', '#332e42'],
    ink: '#1f1c29',
    white: '#a79fb8',
    eye: '#f0c04c',
    inner: ['#8f7ea6', '#4c4260'],
  },
  wind: { fur: ['#e9d9bd', '#c2a47c', '#94754f'], ink: '#4b3a29', mark: '#5a4534', eye: '#d3a23a' },
  young: { fur: ['#edc78e', '#d19a57', '#a66f38'], ink: '#4a3324', mark: '#2c2624', eye: '#ffc93c' },
  king: { fur: ['#eeb973', '#cf8540', '#a05a28'], ink: '#43291a', mark: '#231f1f', eye: '#f0b93a' },
  war: {
    fur: ['#a9a4a2', '#6d676b', '#443f46'],
    ink: '#211e24',
    mark: '#1d1a1f',
    white: '#e9e2d8',
    eye: '#ff9a3c',
  },
  general: { fur: ['#fffdf6', '#f1eadb', '#cdbfa8'], ink: '#4a423b', mark: '#2b2727', eye: '#e0a93a' },
  stars: {
    fur: ['#dfe6f4', '#9aabd3', '#5f70a8'],
    ink: '#2a3157',
    mark: '#2c3566',
    white: '#f4f7ff',
    eye: '#ffe28a',
    nose: '#7c7fb0',
  },
  west: {
    fur: ['#ffffff', '#f8f4ea', '#dccfb6'],
    ink: '#493f36',
    mark: '#262223',
    eye: '#f2b52e',
    claw: ['#fdeaa6', '#c98f2c'],
  },
}

/** Steel plates on red silk, from the shoulders to the flank; they follow the spine and end above the belly. */
function armour(spine) {
  // The plates and trims are all measured along this line, so a new pose carries the armour with
  // it and no coordinate here has to change.
  const { line } = hull(spine)
  // t runs along the line and f across it: 1.3 lies on the side of the back, `low` towards the
  // belly. The points are cut from a curve, so their corner flag is cleared and the outline can
  // bend through them.
  const p = (t, f) => Object.assign(on(line, t, f), { corner: false })
  const [from, to, low] = [0.06, 0.74, -0.8]
  // 13 values make 12 gaps of 0.68 / 12, about 0.057: 0.06, 0.117 and so on up to 0.74.
  const steps = Array.from({ length: 13 }, (_, i) => from + ((to - from) * i) / 12)
  // Goes round the armour once: along the back to the flank, out to 0.76, home along the lower
  // edge and past the shoulder to 0.01. reverse() turns the new array that map made, so `steps`
  // keeps its order for the plates.
  const edge = [
    ...steps.map(t => p(t, 1.3)),
    p(to + 0.02, 0.2),
    ...steps.map(t => p(t, low)).reverse(),
    p(from - 0.05, 0),
  ]
  const plates = Array.from({ length: 8 }, (_, r) => {
    // Eight rows, from 0.98 down to -0.7. A plate dips by 0.26, a little more than the 0.24
    // between two rows, so its tip reaches just past the line where the next row starts.
    const f = 0.98 - r * 0.24
    // A plate starts at its step and reaches 0.048 forward, so the last step starts none: 12
    // plates to a row.
    return steps
      .slice(0, -1)
      .map(t => {
        // Odd rows move on by 0.024, a bit less than half a gap, which staggers the plates like
        // roof tiles. Their last plate ends near 0.683 + 0.024 + 0.048 = 0.755, slightly beyond
        // `to`.
        const a = t + (r % 2 ? 0.024 : 0)
        return stroke(
          [p(a, f), p(a + 0.008, f - 0.2), p(a + 0.024, f - 0.26), p(a + 0.04, f - 0.2), p(a + 0.048, f)],
          2,
          '#232a33',
          {
            head: 0.1,
            tail: 0.1,
          },
        )
      })
      .join('')
  }).join('')
  // The hem and the back edge meet at the flank, at t 0.74 and f -0.8. Together they border three
  // sides; the ridge of the back gets no trim.
  const hem = [...steps.map(t => p(t, low)).reverse(), p(from - 0.05, 0), p(from, 1.2)]
  const back = [p(to, low), p(to + 0.02, 0.2), p(to, 1.2)]
  const trim = way => stroke(way, 13, '#b5402e', { head: 0, tail: 0 }) + thread(way, 3)
  // The steel has no line of its own (w 0), as the trims border it, and the mirror comes last so
  // that no plate runs across it. Spreading p into `ellipse` counts on exactly two numbers: a
  // third would push the radii one place along. The corner flag is a property, which a spread of
  // an array leaves out.
  return (
    form(edge, { fill: ['#c3ccd4', '#8491a0', '#525e6d'], w: 0, depth: 6, inside: plates }) +
    trim(hem) +
    trim(back) +
    // the mirror over the heart that turns blades
    form(ellipse(...p(0.2, -0.18), 17, 17), { fill: GOLD, w: 2.6, ink: GOLD_LINE, depth: 4 }) +
    form(ellipse(...p(0.2, -0.18), 9, 9), { fill: ['#fdf6dc', '#d9b45c'], w: 1.8, ink: GOLD_LINE })
  )
}

/**
 * The position in this list is the age. The null holds place 6, so the general stays at 7, the
 * stars at 8 and the west at 9; taking it out would move all three.
 */
const AGES = [
  // a house cat, waiting
  () =>
    at(
      22,
      34,
      shade(168, 268, 84) +
        cat(LOOK.plain, {
          spine: '128,156,19 140,182,26 162,212,34 178,236,33',
          fn: '134,184,15 129,216,9.5 128,250,8',
          ff: '146,192,14 145,220,9 147,248,7.5',
          hn: '184,232,32 170,246,18 156,253,9',
          tail: '206,250,9 222,262,9 198,272,8 160,272,7 132,268,5.5',
          head: [122, 128, 0.72],
          face: { kind: 'cat' },
          stripes: 7,
          paws: 0.8,
        }),
      0.88,
    ),
  // claws of shadow, a back like a bow
  () =>
    bloom(170, 150, 120, 96, '#9a86bd', 0.5) +
    shade(160, 268, 104) +
    cat(LOOK.shadow, {
      spine: '98,170,20 118,146,26 152,124,28 188,136,28 212,164,26',
      fn: '108,170,18 103,206,11 100,244,8.5',
      ff: '104,180,14 74,196,10 52,184,8',
      hn: '208,168,25 194,206,14 214,226,8.5 206,246,8',
      hf: '196,166,19 176,206,12 190,226,8 182,244,7.5',
      air: { ff: 30 },
      tail: '218,152,9 246,128,8.5 238,90,8 256,56,7 246,36,5',
      head: [88, 138, 0.72, -6],
      face: { kind: 'cat' },
      belly: 0.2,
      paws: 0.85,
    }) +
    strokes(['36,176 20,180 12,196', '40,186 26,194 22,210', '48,192 38,204 38,218'], 6, '#8a6cc0', {
      head: 0.1,
      tail: 0.8,
    }),
  // a lynx that calls the wind
  () =>
    bristles('20,120 90,84 180,92 250,60 300,70', 40, '#9fb5ae', { opacity: 0.5, ragged: 0.8 }) +
    bristles('190,170 240,150 280,160 304,148', 24, '#9fb5ae', { opacity: 0.5, ragged: 0.8 }) +
    rock('60,296! 66,262 96,240 150,234 214,240 250,262 262,296!') +
    cat(LOOK.wind, {
      spine: '138,126,23 150,154,31 174,186,37 192,212,35',
      fn: '142,160,19 134,200,11.5 131,234,9.5',
      ff: '158,168,17 156,204,11 158,232,9',
      hn: '198,208,34 180,226,20 164,235,10',
      tail: '222,222,10 240,212,9 248,196,8',
      rings: 2,
      head: [120, 98, 0.82, 12],
      face: { tufts: true, roar: true },
      stripes: 6,
    }),
  // eyes of gold, low in the grass
  () =>
    shade(160, 258, 134) +
    cat(LOOK.young, {
      spine: '92,172,24 120,152,33 156,166,28 194,162,28 224,152,31 242,160,23',
      fn: '110,174,21 84,206,14 62,224,10 44,238,9',
      ff: '128,180,16 144,208,12 130,228,9.5 120,240,8.5',
      hn: '226,166,28 204,204,19 238,222,10 224,240,9',
      hf: '212,168,20 184,206,14 208,224,8.5 194,240,8',
      tail: '242,158,9 266,172,8.5 280,198,7.5 294,204,6',
      head: [68, 166, 0.74, -8],
    }) +
    strokes(
      [
        '270,262 276,232 290,214',
        '276,262 286,240 304,230',
        '264,262 262,240 254,226',
        '20,262 18,240 8,226',
        '26,262 30,244 40,234',
      ],
      5,
      '#8b9a62',
      { head: 0.05, tail: 0.9 },
    ),
  // the king on his rock
  () =>
    rock('14,300! 22,246 56,226 140,220 226,222 272,236 296,262 302,300!') +
    cat(LOOK.king, {
      spine: '108,134,34 130,156,42 170,174,35 208,172,34 238,182,27',
      fn: '120,186,21 96,210,14 62,214,11',
      ff: '112,190,16 90,222,12 78,244,10',
      hn: '228,182,32 200,206,20 226,220,11 194,222,10',
      air: { ff: -66 },
      tail: '256,190,9.5 284,206,9 290,240,8 272,262,7',
      head: [96, 106, 0.88],
    }),
  // war made flesh: it leaps
  () =>
    room(
      0.92,
      bloom(180, 130, 130, 90, '#cf6a50', 0.4) +
        bristles('92,130 150,96 214,56 308,44', 46, '#c4402b', { opacity: 0.8, ragged: 0.45, n: 15 }) +
        bristles('150,236 204,206 256,196 306,214', 40, '#c4402b', { opacity: 0.8, ragged: 0.55, n: 13 }) +
        cat(LOOK.war, {
          spine: '98,176,27 124,154,37 158,134,32 194,114,30 222,100,30 238,94,23',
          fn: '110,184,22 78,212,14 50,232,10.5',
          ff: '128,190,16 110,226,12 92,256,9.5',
          hn: '226,110,28 248,144,18 272,138,10 288,156,9',
          hf: '210,126,20 226,164,14 250,166,9 264,184,8.5',
          air: { fn: -30, ff: -48, hn: -130, hf: -130 },
          tail: '242,86,9.5 268,68,8.5 266,38,8 288,22,6.5',
          head: [76, 158, 0.88, -8],
          face: { roar: true },
        }),
      110,
      170,
    ),
  null,
  // the general: steel on his shoulders, one paw on the rock, the pennants of command behind him
  () => {
    // Kept in a const because the body and the armour must get the same joints. If one of them
    // changed alone, the steel would slide off the back.
    const spine = '106,122,35 130,138,43 166,150,37 204,152,34 234,156,32 248,164,24'
    // Drawn around the foot of the pole, with the cloth flying right, away from the head. Pole,
    // cloth and tip are painted in that order, so the cloth covers the wood. Mind the arguments:
    // the turn comes before the size here.
    const pennant = (x, y, t, s = 1) =>
      at(
        x,
        y,
        stroke('0,10 0,-112', 4.2, '#6b4a2a', { head: 0, tail: 0 }) +
          form('2,-104! 26,-106 48,-92 74,-96 104,-84! 84,-78 96,-66! 70,-72 46,-66 24,-74 2,-64!', {
            fill: ['#e07a5c', '#c4472f', '#93291f'],
            w: 2.3,
            ink: '#4e1712',
            depth: 4,
            inside: folds(['30,-104 26,-88 30,-74', '58,-94 54,-82 58,-70'], 1.8, '#7c2018'),
          }) +
          form('-5,-108! 0,-128! 5,-108! 0,-103', { fill: GOLD, w: 1.8, ink: GOLD_LINE }),
        s,
        t,
      )
    // The pennants and the armour go into `cat` as options, because a sum of strings could put
    // them only under or over the whole animal. The upright pennant is second in `behind` and
    // covers the leaning one where they cross.
    return room(
      0.9,
      bloom(170, 150, 140, 110, '#e3b98a', 0.4) +
        rock('8,300! 14,252 34,232 66,230 92,240 104,262 150,268 220,268 276,272 304,300!') +
        cat(LOOK.general, {
          spine,
          fn: '120,154,29 118,196,18 114,228,14 112,252,13',
          ff: '104,146,23 78,174,17 62,196,13.5 58,212,12.5',
          hn: '232,170,34 222,206,23 246,230,13 238,254,12.5',
          hf: '212,168,26 192,204,18 208,228,11.5 196,252,11',
          tail: '246,156,10.5 276,168,10 294,148,9.5 288,112,8.5',
          head: [84, 94, 0.92],
          behind: pennant(190, 124, 31, 0.9) + pennant(164, 116, 0, 1),
          marks: armour(spine),
          paws: 1.15,
        }),
      120,
      300,
    )
  },
  // the mansions of the autumn sky: it prowls along the river of stars
  () => {
    // Placed by hand on the pose below: the last node, 206,58, is the very end of the tail. A
    // change of the pose means moving these as well.
    const nodes = [
      [86, 116],
      [128, 112],
      [170, 138],
      [206, 156],
      [240, 186],
      [288, 150],
      [262, 82],
      [206, 58],
    ]
    // The constellation follows the cat, so its stars shine on the fur. join('') matters for the
    // loose sparks: adding the bare array to a string would put commas into the markup.
    return (
      glow(160, 160, 155, '#7d8fd0', 0.5, 150) +
      bristles('10,226 70,240 150,262 230,282 304,286', 42, '#8f9fd6', { opacity: 0.5, ragged: 0.7 }) +
      cat(LOOK.stars, {
        spine: '102,148,30 130,130,39 166,140,33 204,160,32 230,178,33 246,192,25',
        fn: '114,158,25 94,188,16 70,202,12.5 50,212,11.5',
        ff: '134,160,21 142,196,15 132,222,11.5 120,240,11',
        hn: '234,194,31 212,224,21 240,248,12 228,268,11.5',
        hf: '218,188,24 186,214,17 198,240,11 182,256,10.5',
        tail: '250,190,10 284,190,10 296,150,9.5 276,100,9 240,70,8 206,58,6',
        head: [74, 140, 0.86, -6],
      }) +
      constellation(nodes) +
      [
        [96, 40],
        [24, 96],
        [150, 84],
        [26, 262],
        [284, 250],
      ]
        .map(([x, y]) => spark(x, y, 7))
        .join('')
    )
  },
  // the white tiger of the west, enthroned
  () =>
    halo(166, 128, 112, 7) +
    cat(LOOK.west, {
      spine: '144,118,40 154,164,47 180,204,48 200,232,44',
      fn: '136,172,27 126,216,16 122,258,13',
      ff: '164,184,25 166,222,15.5 168,256,12.5',
      hn: '212,228,42 192,252,26 170,264,13',
      tail: '244,246,11 282,232,10.5 288,190,10 266,160,9 282,126,7.5',
      head: [134, 92, 0.98],
      paws: 1.3,
      stripes: 9,
    }) +
    mist(60, 284, 0.95) +
    mist(250, 283, 0.95, -1) +
    spark(40, 50, 11),
]

/**
 * `age` must be 0 to 5 or 7 to 9. Any other value finds no function in the list, and the call
 * throws a TypeError.
 */
export const tiger = age => AGES[age]()
