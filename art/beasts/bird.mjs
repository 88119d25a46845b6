/** 朱雀 in its ten ages: a sparrow that becomes the vermilion bird of the south. Box 312, facing left. */
import { at, bloom, bristles, form, GOLD, glow, room, strokes } from '../lib/ink.mjs'
import { flame } from '../lib/motifs.mjs'
import { IMMORTAL } from './bird-immortal.mjs'
import {
  bird,
  crest,
  down,
  EYE,
  FIRE,
  feather,
  folded,
  foot,
  INK,
  plume,
  plumes,
  RED,
  twig,
  wing,
  YOLK,
} from './parts/bird.mjs'

/** Tail feathers in a narrow bundle from x, y. */
const rudder = (x, y, turn, fill, ink, long = 62) =>
  [-9, 0, 9].map(a => at(x, y, feather(long, 8, fill, ink), 1, turn + a)).join('')

/**
 * The place in this list is the age, 0 to 5. Adding or removing an entry here also shifts the ages
 * of the immortal birds that phoenix puts behind it.
 */
const MORTAL = [
  // a sparrow on a bare twig
  () => {
    const coat = ['#cbb08c', '#9a7752', '#6d5038']
    const ink = '#3b2a20'
    // The twig comes first, so that body and feet stand over it. The rudder fans its three
    // feathers at 5, 14 and 23 degrees from 198,190, and the bird painted after it covers their
    // roots, since the spine ends at 198,192. The cap is drawn in small figures around the head's
    // own zero point, while spine and belly use box coordinates, so moving the bird means changing
    // the spine but not the cap.
    return (
      twig(
        '30,226 96,216 168,222 236,206 292,212',
        ['84,216 66,196 60,178', '226,208 250,190 270,186'],
        [[60, 174, 0.8]],
      ) +
      rudder(198, 190, 14, ['#a98661', '#5d4431'], ink) +
      bird(
        {
          coat,
          breast: '#f3ead8',
          ink,
          bead: true,
          horn: ['#7c6a58', '#4a3d34'],
          cap:
            form('-20,-6! -10,-8 8,-4 22,6! 24,-20 0,-24 -18,-18!', { fill: '#8a4b30', w: 0 }) +
            form('-20,6! -10,8 -6,20 -16,26!', { fill: '#3b2a20', w: 0 }),
        },
        {
          spine: '126,142,19 144,162,28 172,180,27 198,192,14',
          beak: [4, 0.72],
          belly: '112,152 132,168 150,196 190,208 150,214 116,190',
        },
      ) +
      at(
        146,
        164,
        folded(
          [
            ['#a98661', '#5d4431'],
            ['#c9a880', '#7c5b40'],
            ['#b08a62', '#79573c'],
          ],
          ink,
        ),
        0.72,
        18,
      ) +
      foot(160, 208, ink, 0.7) +
      foot(178, 210, ink, 0.7)
    )
  },
  // the beak turned to gold, and it sings
  () => {
    const coat = ['#dba88a', '#a9624a', '#6f3a30']
    // The same build as the sparrow, but upright: the folded wing is turned by 58 instead of 18,
    // and the rudder hangs at 53, 62 and 71 degrees with feathers of 84 instead of the usual 62.
    // When the spine is tilted, these turns must follow it by hand, for nothing links them.
    return (
      bloom(150, 130, 104, 100, '#e9b78e', 0.4) +
      twig(
        '96,300 112,250 152,222 214,216 280,180',
        ['120,246 92,228 74,226', '220,214 250,222 276,218'],
        [
          [72, 224, 1],
          [282, 216, 0.8],
          [284, 176, 1],
        ],
      ) +
      rudder(188, 190, 62, ['#b9705a', '#5e2f28'], INK, 84) +
      bird(
        {
          coat,
          breast: '#fbeedb',
          ink: INK,
          bead: true,
          horn: GOLD,
        },
        {
          spine: '120,100,18 126,122,21 144,154,29 168,184,22 184,200,11',
          beak: [20, 0.82, 1.5],
          belly: '100,112 118,126 130,162 160,200 124,190 100,150',
        },
      ) +
      at(
        150,
        138,
        folded(
          [
            ['#b9705a', '#5e2f28'],
            ['#d8997c', '#93503e'],
            ['#c07a60', '#84463a'],
          ],
          INK,
        ),
        0.78,
        58,
      ) +
      foot(152, 214, INK, 0.85) +
      foot(172, 212, INK, 0.85)
    )
  },
  // feathers of every colour, let down from a high branch
  () => {
    const ink = '#1f3a3a'
    const coat = ['#9fd0bf', '#3f9188', '#22605f']
    // The tones pair with the ways below by index, so both lists need the same length; a way
    // without a tone would get no fill. Some tones are used again, the first two in the folded
    // wing and the last in the crest, so a change here shows in several places.
    const tones = [
      ['#8fc3d6', '#2f7494'],
      ['#f4cf86', '#d08a35'],
      ['#9ccfae', '#3f8d6c'],
      ['#f0a98a', '#c2543e'],
    ]
    // The four feathers start close together, around 185,129, beside the end of the spine at
    // 190,130, and spread as they fall.
    const ways = [
      '186,128 232,166 246,222 220,292',
      '184,130 218,172 222,226 186,284',
      '182,132 200,176 194,224 152,266',
      '188,126 248,154 276,204 266,262',
    ]
    // The feathers are painted before the branch, so they hang behind it, and the bird and its
    // feet follow on top. The feet at y 146 match the branch, which passes through 150,148. The
    // eyes of the feathers alternate between blue and red by the index.
    return (
      bloom(160, 150, 120, 120, '#a8d5c4', 0.45) +
      room(
        0.94,
        ways
          .map((w, i) => plume(w, { fill: tones[i], ink, eye: i % 2 ? '#2f7494' : '#c2543e', thick: 0.85 }))
          .join('') +
          twig(
            '22,178 78,152 150,148 226,118 300,122',
            ['74,152 50,128 44,108', '230,118 252,96 276,88'],
            [
              [42, 104, 1],
              [280, 84, 1.1],
              [24, 176, 0.9],
            ],
          ) +
          bird(
            { coat, breast: '#f6dca0', ink, bead: true, crest: crest(3, 20, tones[3], ink, -62, -8) },
            {
              spine: '104,60,19 116,84,21 140,110,28 172,124,23 190,130,12',
              beak: [-6, 0.85],
              belly: '88,74 108,92 122,122 160,146 124,140 96,110',
            },
          ) +
          at(136, 100, folded([tones[0], tones[1], ['#6fb7a4', '#2c7a74']], ink), 0.76, 26) +
          foot(136, 146, ink, 0.9) +
          foot(158, 146, ink, 0.9),
        156,
        120,
      )
    )
  },
  // a swallow of fire, wings laid back
  () => {
    // An open wing takes four coats in this file, where a folded one takes three. Both wings of
    // the swallow share this list, so they cannot drift apart in colour.
    const coats = [['#f07450', '#b5301f'], FIRE, YOLK, RED]
    // The streak of fire, the lower wing and the tail are painted first, then the body, then the
    // upper wing, which hides the place where it joins the back. Both wings are described apart,
    // since the bird is seen from the side and a mirrored wing would not fit.
    return room(
      0.88,
      bristles('320,92 250,118 190,150', 50, '#e58a4a', { opacity: 0.6, ragged: 0.8 }) +
        wing({
          arm: '140,178 172,206 206,214',
          inner: [2, 60],
          outer: [34, 92],
          n: 8,
          coats,
          ink: INK,
          wide: 8,
        }) +
        plumes(['166,160 214,130 262,130 306,104', '168,166 220,150 262,160 308,148'], {
          fill: FIRE,
          ink: INK,
          thick: 0.7,
        }) +
        bird(
          { coat: RED, breast: '#fbe0a8', ink: INK, crest: crest(2, 16, YOLK, INK, -40, -8) },
          {
            spine: '66,206,17 92,194,20 130,174,25 162,160,17 178,154,9',
            beak: [-26, 1],
            belly: '54,218 90,208 130,196 160,172 130,206 84,222',
          },
        ) +
        wing({
          arm: '124,168 138,120 166,84',
          inner: [-12, 66],
          outer: [-50, 112],
          n: 10,
          coats,
          ink: INK,
          wide: 9,
        }),
      160,
      166,
    )
  },
  // the king spreads his wheel; a heart burns in his breast
  () => {
    // Eleven feathers stand 16.4 degrees apart. The first points to -172 and the last to -8, so
    // number 5 is at -90, straight up, and the wheel is even on both sides. Changing the count or
    // the step moves that middle, and the sort below relies on 5 being it.
    const fan = Array.from({ length: 11 }, (_, i) => {
      const a = ((-172 + i * 16.4) * Math.PI) / 180
      // A point at the distance r from 168,196, the hub of the wheel; s adds a small angle in
      // radians.
      const p = (r, s = 0) =>
        `${(168 + Math.cos(a + s) * r).toFixed(1)},${(196 + Math.sin(a + s) * r).toFixed(1)}`
      // The middle point is turned by 0.04, which gives the feather a slight bend: number 5 runs
      // 168.0,180.0 then 170.5,134.0 then 168.0,88.0. The index travels along with the way because
      // the sort reorders the list: the outermost feathers come first and the middle one last, 0,
      // 10, 1, 9 and so on to 5, so each overlaps its outer neighbour.
      return [i, `${p(16)} ${p(62, 0.04)} ${p(108)}`]
    }).sort((a, b) => Math.abs(b[0] - 5) - Math.abs(a[0] - 5))
    // The fill is chosen by the index kept in the pair, not by the place after sorting, so
    // neighbours in the wheel still alternate in colour. The legs are painted before the bird,
    // which covers their tops, and end where the feet stand. Glow and flame come after the bird,
    // or the breast would hide the burning heart.
    return (
      bloom(170, 160, 140, 130, '#efae7a', 0.35) +
      fan
        .map(([i, w]) =>
          plume(w, { fill: i % 2 ? FIRE : ['#ee8f66', '#b93a2a'], ink: INK, eye: EYE, thick: 0.9 }),
        )
        .join('') +
      foot(152, 270, INK, 1.1) +
      foot(184, 272, INK, 1.1) +
      strokes(['156,236 154,270', '182,238 186,272'], 6, INK, { head: 0, tail: 0 }) +
      bird(
        { coat: RED, breast: '#fbe2b0', ink: INK, crest: crest(3, 18, YOLK, INK, -110, -40) },
        {
          spine: '116,108,19 126,134,18 142,168,27 166,204,33 188,226,20',
          beak: [0, 0.9],
          marks: down(
            [
              [124, 140, 3, 10, 20],
              [130, 154, 4, 11, 20],
              [136, 220, 3, 12, 20],
              [152, 232, 4, 12, 20],
            ],
            '#f7c866',
            2,
          ),
        },
      ) +
      glow(142, 186, 30, '#ffe08a', 0.9) +
      at(142, 204, flame(), 0.62) +
      at(162, 184, folded([['#f07450', '#b5301f'], FIRE, RED], INK), 0.8, 48)
    )
  },
  // up out of the flames
  () => {
    const coats = [['#f07450', '#b5301f'], FIRE, YOLK, RED]
    // Bloom and flames are outside room, so they keep box coordinates and full size while bird,
    // wings and tail are scaled together. The flames are painted last, in front of the tail. Each
    // row is x, y and size, and where flames overlap, the later row is on top.
    return (
      bloom(156, 170, 110, 120, '#f0a873', 0.4) +
      room(
        0.8,
        plumes(
          [
            '164,206 190,244 160,276 112,306',
            '166,204 214,236 206,282 170,326',
            '168,202 240,216 262,262 248,312',
          ],
          {
            fill: ['#f5b25c', '#c8452f'],
            ink: INK,
            eye: EYE,
            thick: 1,
          },
        ) +
          wing({ arm: '132,142 100,104 66,84', inner: [-96, 58], outer: [-116, 96], n: 9, coats, ink: INK }) +
          bird(
            { coat: RED, breast: '#fbe2b0', ink: INK, crest: crest(3, 20, YOLK, INK, -50, 0) },
            {
              spine: '104,100,17 120,122,14 140,154,27 158,190,24 168,212,12',
              beak: [30, 0.95],
              belly: '92,120 112,138 122,170 150,206 118,190 100,156',
            },
          ) +
          wing({
            arm: '150,152 186,112 222,96',
            inner: [-78, 66],
            outer: [-56, 116],
            n: 11,
            coats,
            ink: INK,
          }),
        156,
        148,
      ) +
      [
        [30, 296, 0.6],
        [250, 300, 0.8],
        [84, 300, 0.85],
        [56, 306, 1.1],
        [276, 306, 1.15],
        [168, 306, 0.7],
      ]
        .map(([x, y, s]) => at(x, y, flame(), s))
        .join('')
    )
  },
]

/**
 * The two lists are joined into one row of ten, then only the chosen scene is built: phoenix(0) is
 * the sparrow, phoenix(5) rises from the flames and phoenix(6) is the golden envoy. The age must
 * be a whole number from 0 to 9; with anything else there is no function to call, and it throws a
 * TypeError.
 */
export const phoenix = age => [...MORTAL, ...IMMORTAL][age]()
