/** The last four ages of 朱雀: envoy, general, constellation, and the bird of the south. */
import { at, bloom, both, C, form, GOLD, GOLD_LINE, glow, room, stroke, strokes } from '../lib/ink.mjs'
import { constellation, halo, mistOf } from '../lib/motifs.mjs'
import { bird, crest, down, EYE, folded, INK, plumes, RED, wing, YOLK } from './parts/bird.mjs'

/**
 * The returned function is called as mist(x, y, size), with an optional fourth value of -1, and
 * both scenes that need clouds share these two tones and this ink.
 */
const mist = mistOf(['#fffaf3', '#f3d9c2'], '#8f6450')

/**
 * Each entry is a function, so nothing is drawn until its age is asked for. The order matters:
 * bird.mjs appends this list to its own six ages, so index 0 here is age 6 and index 3 is age 9.
 */
export const IMMORTAL = [
  // the golden envoy stands on a cloud, the message in its beak
  () => {
    const ink = '#4f3512'
    const gold = ['#fdf0bd', '#e8c05c', '#b3812a']
    // These are the three coats for the folded wing. The last is the same gold as the body, so
    // changing gold recolours both.
    const coats = [['#dfb04a', '#8f5f18'], ['#fbe6a4', '#d29c36'], gold]
    // One leg is a single line of even width, which is why it goes to strokes as a list of one.
    const leg = way => strokes([way], 5, ink, { head: 0, tail: 0 })
    // The pieces are joined in paint order, later ones over earlier ones. Tail and legs come
    // before the bird, so the body covers their upper ends. The two red ribbons share the start
    // 61,69 and part from there. The cloud comes last and lies over whatever it meets near the
    // feet, which end at y 268 and 270.
    return (
      bloom(160, 150, 130, 130, '#f0d488', 0.45) +
      plumes(
        [
          '202,172 232,190 246,226 232,268',
          '204,168 248,176 276,212 270,258',
          '206,164 256,150 294,182 298,232',
        ],
        { fill: ['#fbe6a4', '#c98f2c'], ink, eye: '#c2543e', thick: 0.8 },
      ) +
      leg('174,192 180,226 176,268') +
      leg('156,194 160,230 154,270') +
      stroke('61,69 49,92 61,114 47,140 55,164', 4.4, '#c2483a', { head: 0.1, tail: 0.5 }) +
      stroke('61,69 71,94 61,116 71,138', 3.4, '#c2483a', { head: 0.1, tail: 0.5 }) +
      bird(
        { coat: gold, breast: '#fffaf0', ink, crest: crest(3, 27, ['#fbe6a4', '#d0602f'], ink, -30, 14) },
        {
          spine: '92,62,14 110,78,9.5 114,102,9.5 116,126,13 130,150,21 158,168,27 190,174,20 210,168,10',
          beak: [-8, 1],
          belly: '104,124 118,150 140,186 180,200 130,198 106,164',
        },
      ) +
      at(148, 156, folded(coats, ink), 0.88, 8) +
      mist(164, 282, 1.15)
    )
  },
  // the general stoops, talons first
  () => {
    const coats = [['#c93f2e', '#ab2a1c'], ['#f0c25c', '#a9701d'], ['#f2a06c', '#b93a2a'], GOLD]
    // The four toes all start at 0,0, so the turn t swings the claw around the ankle. The x and y
    // given must therefore be the end of a leg stroke: the calls below use 98,238 and 122,266,
    // where the two legs stop. Move a leg and its claw has to move too.
    const claw = (x, y, t) =>
      at(
        x,
        y,
        strokes(
          ['0,0 -18,4 -26,18', '0,0 -12,14 -12,28', '0,0 4,16 2,28', '0,0 -14,-10 -28,-6'],
          8,
          '#c98f2c',
          { head: 0, tail: 0.7, tip: 0.1 },
        ),
        1,
        t,
      )
    // The whole scene is one long string handed to room as its second argument, so the figures
    // after it, 152 and 164, belong to room and not to the last wing. One wing is painted before
    // the bird and the other after the breastplate, which puts the body between them.
    return room(
      0.82,
      bloom(170, 140, 130, 120, '#e58a5a', 0.35) +
        plumes(['206,214 250,230 270,262 262,300', '202,220 232,244 240,276 220,306'], {
          fill: ['#f0a05c', '#a52b22'],
          ink: INK,
          eye: EYE,
          thick: 0.9,
        }) +
        wing({ arm: '146,132 122,84 128,40', inner: [-30, 50], outer: [-72, 66], n: 8, coats, ink: INK }) +
        stroke('160,214 126,222 98,238', 13, '#a9762a', { head: 0, tail: 0 }) +
        stroke('176,224 146,244 122,266', 13, '#a9762a', { head: 0, tail: 0 }) +
        claw(98, 238, 16) +
        claw(122, 266, 4) +
        bird(
          {
            coat: RED,
            breast: '#f6cf8a',
            ink: INK,
            crest: crest(4, 22, GOLD, GOLD_LINE, -100, -10),
            horn: GOLD,
          },
          {
            spine: '96,132,20 122,146,21 150,172,32 182,206,28 204,222,13',
            beak: [-14, 1, 4],
            marks: down(
              [
                [174, 190, 4, 12, 40],
                [184, 206, 4, 12, 40],
                [160, 206, 3, 12, 40],
              ],
              '#f7c866',
              2,
            ),
          },
        ) +
        form('112,156! 128,146 154,148 172,168! 168,192 150,204 132,196!', {
          fill: GOLD,
          w: 2.6,
          ink: GOLD_LINE,
          depth: 5,
          inside: strokes(
            ['116,164 136,160 166,170', '122,178 142,174 170,184', '130,192 148,188 164,196'],
            2.2,
            GOLD_LINE,
            { head: 0, tail: 0 },
          ),
        }) +
        wing({
          arm: '166,162 196,112 246,66',
          inner: [18, 70],
          outer: [-36, 92],
          n: 12,
          coats,
          ink: INK,
          wide: 10,
        }),
      152,
      164,
    )
  },
  // the mansions of the summer sky: the tail closes to a ring above the bird
  () => {
    const ink = '#2c2350'
    const coat = ['#c9b4ea', '#8468b8', '#523c86']
    const coats = [['#a98fd8', '#4a367c'], ['#d9c8f4', '#8a70c0'], ['#efe4ff', '#a88fd6'], coat]
    // This gives a point on a circle around 160,152, with the angle in degrees. As y grows
    // downwards, negative angles lie above the centre: spot(118, 20) is about 270.9,192.4, low on
    // the right, while -76 is near the top.
    const spot = (r, deg) => [
      160 + Math.cos((deg * Math.PI) / 180) * r,
      152 + Math.sin((deg * Math.PI) / 180) * r,
    ]
    // A tail feather starts at 206,212, close to the end of the spine, and follows the circle
    // anticlockwise to the angle to. The filter drops the steps at or past that angle, so the line
    // does not double back or repeat its last point. For ring(126, -168) the steps 34 to -140
    // stay, -170 falls out, and the way runs from 264,222 to 37,126. A rounded pair turns into
    // "x,y" when it is put into the text.
    const ring = (r, to) =>
      `206,212 ${[34, 8, -20, -50, -80, -110, -140, -170]
        .filter(a => a > to)
        .map(a => spot(r, a).map(Math.round))
        .join(' ')} ${spot(r, to).map(Math.round)}`
    // Seven stars: three set by hand along the body and four on the tail ring. The radius
    // alternates, 118 at 20 and -76 degrees and 104 at -28 and -124, so these stars zigzag among
    // the feathers of radius 126, 106 and 86. A change to the ring or the spine needs a matching
    // change here.
    const nodes = [
      [96, 198],
      [130, 222],
      [178, 214],
      ...[20, -28, -76, -124].map((a, i) => spot(i % 2 ? 104 : 118, a)),
    ]
    // The stars are painted last so that neither the wing nor the feathers cover them.
    return (
      glow(160, 156, 152, '#a48fdc', 0.45) +
      plumes([ring(126, -168), ring(106, -152), ring(86, -128)], {
        fill: ['#d9c8f4', '#7458ac'],
        ink,
        eye: C.gold,
        thick: 0.95,
      }) +
      bird(
        { coat, breast: '#f2e6ff', ink, crest: crest(3, 20, YOLK, ink) },
        {
          spine: '66,172,17 84,194,14 112,220,26 152,236,29 192,226,19 212,210,10',
          beak: [-4, 0.95],
          marks: down(
            [
              [96, 196, 3, 11, 40],
              [112, 214, 4, 12, 30],
              [134, 232, 5, 12, 12],
              [152, 244, 5, 12],
              [174, 236, 4, 12, -10],
            ],
            '#efe4ff',
            2,
          ),
        },
      ) +
      wing({
        arm: '138,216 150,180 176,154',
        inner: [10, 54],
        outer: [-64, 72],
        n: 10,
        coats,
        ink,
        wide: 8,
      }) +
      constellation(nodes)
    )
  },
  // the vermilion bird of the south, before the sun
  () => {
    const coats = [['#e4583f', '#b82f1e'], ['#f7c866', '#d9822f'], ['#fdeeb8', '#eab04a'], RED]
    // Only the right wing is described. It is mirrored across x 156 below, so its points must stay
    // on the right of that line.
    const half = wing({
      arm: '170,146 206,116 250,112',
      inner: [96, 60],
      outer: [-52, 104],
      n: 15,
      coats,
      ink: INK,
      wide: 10,
      bulge: 0.2,
    })
    // Halo and clouds stand outside room, so its scale of 0.8 does not touch them and their
    // figures are plain box coordinates; the clouds at 48 and 264 lie equally far from the middle.
    // The tail is two mirrored pairs, such as 66 and 246, each 90 from x 156, and one middle
    // feather. The bird itself is not mirrored, as its head looks to the left.
    return (
      halo(156, 96, 80, 6) +
      room(
        0.8,
        plumes(
          [
            '148,214 110,240 78,276 66,306',
            '164,214 202,240 234,276 246,306',
            '152,216 130,250 116,280 114,306',
            '160,216 182,250 196,280 198,306',
            '156,216 158,252 156,284 156,310',
          ],
          { fill: ['#f7b45c', '#c23f2c'], ink: INK, eye: EYE, thick: 1.05 },
        ) +
          both(half, 156) +
          bird(
            {
              coat: RED,
              breast: '#f8cf8c',
              ink: INK,
              crest: crest(5, 22, GOLD, GOLD_LINE, -130, -10),
              horn: GOLD,
            },
            {
              spine: '134,66,18 152,88,14 158,116,17 156,150,30 156,186,26 156,216,12',
              beak: [0, 0.95],
              marks: down(
                [
                  [156, 128, 3, 12],
                  [156, 140, 4, 12],
                  [156, 152, 5, 12],
                  [156, 164, 4, 12],
                  [156, 176, 5, 11],
                  [156, 188, 4, 11],
                  [156, 200, 3, 10],
                ],
                '#f7c866',
                2.4,
              ),
            },
          ),
        156,
        148,
      ) +
      mist(48, 290, 0.64) +
      mist(264, 290, 0.64, -1)
    )
  },
]
