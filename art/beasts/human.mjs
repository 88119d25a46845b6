/** The four beasts in human form: half-length portraits, each with a sign of its nature. Box 312. */

import { head } from '../figure/head.mjs'
import {
  at,
  both,
  C,
  dark,
  ellipse,
  form,
  GOLD,
  GOLD_LINE,
  glow,
  limb,
  pale,
  stroke,
  strokes,
} from '../lib/ink.mjs'
import { fading, flame, mistOf, sea, spark } from '../lib/motifs.mjs'
import { serpent } from '../lib/serpent.mjs'
import { snakeHead } from './parts/dragon.mjs'

/**
 * The axis 156 is the middle of the 312 box. It fits parts drawn in box coordinates; parts handed
 * to the head use both with 120 instead, the middle of the head's own space.
 */
const mirror = content => both(content, 156)

/** Shoulders and breast of a robe that crosses to the right, down to the lower edge of the picture. */
function bust({ cloth, trim, under, ink }) {
  // The outline spans both shoulders and is not mirrored; only the folds inside it are. Their
  // colour is taken from the last tone of the cloth and darkened, so cloth must be a list with its
  // darkest tone at the end.
  const body = form(
    '130,196! 108,210 72,222 50,248 40,300! 272,300! 262,248 240,222 204,210 182,196! 156,236',
    {
      fill: cloth,
      w: 3.2,
      ink,
      depth: 10,
      inside: mirror(
        strokes(
          ['84,236 80,262 84,296', '66,250 60,274 62,300', '104,226 106,256 116,290'],
          2.6,
          dark(cloth.at(-1), 0.25),
          { opacity: 0.7 },
        ),
      ),
    },
  )
  const band = (shape, fill) => form(shape, { fill, w: 2.4, ink })
  // The order makes the robe cross: first the inner collar, then the band from the left, then the
  // one from the right over it. The gold lines follow the bands and need the same changes. Body
  // and bands end at y 300 to 302, and the fade from 264 to 298 takes them out before that hard
  // edge.
  return fading(
    body +
      band('134,190! 124,204 156,240 188,204 178,190! 172,202 156,220 140,202', under) +
      band('128,190! 114,204 134,238 152,266! 168,250! 156,242 144,222 134,204', trim) +
      band('184,190! 198,204 180,240 160,276 152,302! 128,302! 138,268 160,234 176,206', trim) +
      stroke('118,205 137,238 152,259', 2.4, C.goldLight) +
      stroke('194,206 176,240 152,278 146,300', 2.4, C.goldLight),
    264,
    298,
  )
}

/** Long hair over back and shoulders. */
const mane = (hair, ink, wide = 70) =>
  mirror(
    form(
      `156,70! ${156 - wide * 0.7},84 ${156 - wide},140 ${150 - wide},200 ${140 - wide},250 ${152 - wide},290! ${180 - wide},270 ${200 - wide},230 156,220!`,
      {
        fill: hair,
        w: 3.2,
        ink,
        depth: 6,
        inside: strokes(
          [
            `${170 - wide},110 ${160 - wide},180 ${156 - wide},260`,
            `${184 - wide},120 ${174 - wide},200 ${172 - wide},270`,
          ],
          2.2,
          pale(hair[0], 0.3),
          { opacity: 0.6 },
        ),
      },
    ),
  )

/**
 * The head is drawn in its own space and set down at 66,32 at three quarters of its size. Its
 * middle, x 120, thus lands on 66 + 120 * 0.75 = 156, the axis of the robe. Crowns, ears and marks
 * passed in look are scaled along with it.
 */
const face = (female, look) => at(66, 32, head(female, { free: true, ...look }), 0.75)
const mist = mistOf(['#ffffff', '#d9e6ea'], '#5f7c86')
const warmMist = mistOf(['#fff6ea', '#f6cfae'], '#94553c')

/**
 * The keys are the kinds that human accepts. Each scene paints glow, mane, face and bust in that
 * order, so the hair falls behind the head and the collar covers the neck.
 */
const FORMS = {
  // the dragon: antlers, scales at the temples, the river's colours
  a: () => {
    const hair = ['#4f8f9c', '#2a5d70', '#18394a']
    // A main beam and two branches, each starting on or close to the beam. The third figure of a
    // point is the thickness, which runs down to about 1 at the tips.
    const antler =
      limb('96,62,7 84,30,6 62,4,5 44,-22,3.6 38,-44,1', { fill: GOLD, w: 3.2, ink: GOLD_LINE }) +
      limb('70,14,4.6 50,10,3.6 30,-4,1', { fill: GOLD, w: 2.8, ink: GOLD_LINE }) +
      limb('54,-8,4 66,-28,3 68,-46,0.8', { fill: GOLD, w: 2.6, ink: GOLD_LINE })
    // Four scales for one temple; both adds the other side, across the head's middle.
    const scales = both(
      [
        [80, 150],
        [86, 157],
        [78, 160],
        [85, 167],
      ]
        .map(([x, y]) =>
          form(ellipse(x, y, 4, 3.4, 14), { fill: ['#c9f0ea', '#5db0ad'], w: 1.2, ink: '#2a6d74' }),
        )
        .join(''),
      120,
    )
    const ear = both(
      form('58,128! 34,118 14,98! 20,128 36,148 58,154!', {
        fill: ['#a9dcd8', '#4f9fa0'],
        w: 3,
        ink: '#1d4450',
      }) + strokes(['54,136 36,126 24,112', '54,144 40,138 28,126'], 2, '#1d4450', { opacity: 0.7 }),
      120,
    )
    // The inner at moves the antler's root, 96,62, to zero and the outer one puts it back, so the
    // factor 0.8 shrinks the antler without shifting the root. The tip at 38,-44 becomes
    // 49.6,-22.8, which is about y 15 in the picture; at full size it would be at -1, above the
    // edge.
    return (
      glow(156, 150, 152, '#9fdcdc', 0.6) +
      mane(hair, '#102a38') +
      face(false, {
        hair,
        sheen: '#8fc7cf',
        ink: '#102a38',
        browInk: '#2a5d70',
        behind: both(at(96, 62, at(-96, -62, antler), 0.8), 120) + ear,
        over: scales,
        mark: at(
          120,
          104,
          form('0,-9 5,0 0,9 -5,0', { fill: ['#fff3c4', '#e0b044'], w: 1.6, ink: GOLD_LINE, step: 1 }),
        ),
      }) +
      bust({
        cloth: ['#d5f0ec', '#7fc0bd', '#3f8a90'],
        trim: ['#2c6b7d', '#17414f'],
        under: ['#ffffff', '#dceaea'],
        ink: '#173d49',
      }) +
      mist(66, 282, 0.85) +
      mist(248, 283, 0.85, -1) +
      mist(156, 283, 0.7)
    )
  },
  // the tiger: white hair, round ears, a striped pelt over the armour
  b: () => {
    const hair = ['#ffffff', '#e2e5ea', '#a9b0bd']
    const ink = '#343843'
    // Three layers from back to front: white fur, the pink inside, then the dark bars. All three
    // go through both together, so the ears stay alike.
    const ear = both(
      form('66,64! 54,34 66,12 92,16 104,44!', { fill: ['#ffffff', '#e6e8ec'], w: 3.4, ink }) +
        form('73,54! 66,36 74,24 87,28 93,44!', { fill: '#e3b5ab', w: 0 }) +
        strokes(['58,32 68,36', '62,20 72,26'], 4.4, ink, { head: 0 }),
      120,
    )
    // Half a pelt in box coordinates. It reaches no further in than x 134, so after mirroring an
    // opening remains in the middle where the crossed collar shows. It is painted after the bust
    // to lie over the armour.
    const pelt = mirror(
      form(
        '120,204! 96,200 66,210 40,232 28,256! 40,256 38,272! 54,264 58,282! 74,266 88,276! 98,256 118,262! 124,236 134,224!',
        { fill: ['#ffffff', '#f0ede6', '#c4bfb8'], w: 3.2, ink, depth: 6 },
      ) +
        strokes(
          ['104,206 100,226 108,244', '82,208 76,230 82,250', '60,222 54,242 60,258', '44,236 42,248 46,258'],
          7,
          '#3b3f4b',
          { head: 0.2, tail: 0.7 },
        ),
    )
    // The upright stroke on the brow stands on the axis, x 120, and is therefore left out of both,
    // which would lay a second one over it. The short strokes beside it and on the cheeks are
    // given for one side.
    const marks =
      stroke('120,92 120,112', 3.6, '#3b3f4b') +
      both(
        strokes(['116,97 108,95 102,98', '116,105 110,104 105,106'], 3.2, '#3b3f4b') +
          strokes(['84,152 92,155 98,155', '84,160 91,163 96,162'], 3, '#3b3f4b', { head: 0.2, tail: 0.7 }),
        120,
      )
    return (
      glow(156, 150, 152, '#d9dde6', 0.9) +
      mane(hair, ink, 74) +
      face(false, {
        hair,
        sheen: '#aab2c0',
        ink,
        browInk: '#6d7380',
        behind: ear,
        mark: marks,
      }) +
      bust({
        cloth: ['#b9c2cf', '#77839a', '#454f66'],
        trim: ['#e0b044', '#8f651d'],
        under: ['#ffffff', '#dfe3ea'],
        ink: '#262b38',
      }) +
      pelt +
      mist(62, 283, 0.8) +
      mist(252, 283, 0.8, -1) +
      mist(156, 283, 0.75) +
      spark(284, 70, 10, '#e0b044') +
      spark(34, 120, 8, '#e0b044')
    )
  },
  // the vermilion bird: feathers for a crown and a collar
  c: () => {
    const hair = ['#b5523c', '#7c2a24', '#4a1717']
    const ink = '#3a100f'
    // A feather lies along the x axis with its root at zero, so at can swing it around that root
    // by its turn. The upper edge bulges by the full w and the lower one by less, and the shaft
    // stops at nine tenths. With l 82 and w 12 the edges reach -12 and 9.6, and the shaft ends at
    // 73.8.
    const quill = (l, w, fill) =>
      form(
        `0,0! ${l * 0.3},${-w} ${l * 0.78},${-w * 0.95} ${l},0! ${l * 0.82},${w * 0.8} ${l * 0.35},${w * 0.7}`,
        { fill, w: 2.6, ink, dir: [1, 0.2] },
      ) + stroke(`4,0 ${l * 0.9},0`, 1.7, ink, { opacity: 0.6 })
    const red = ['#ffc978', '#dc4a32']
    const yellow = ['#fff0b8', '#eda63e']
    // Four feathers a side lengthen towards the middle, 54, 62, 70 and 78, in turn red and yellow.
    // The longest, 82, points straight up on the axis and is added outside both, so that it is
    // drawn once: nine in all.
    const crest =
      both(
        [-166, -148, -130, -112]
          .map((a, i) => at(92, 56, quill(54 + i * 8, 10, i % 2 ? yellow : red), 1, a))
          .join(''),
        120,
      ) + at(120, 48, quill(82, 12, red), 1, -90)
    // The diadem is passed as over, the crest as behind, so the two go to the head as separate
    // layers.
    const gemmed =
      form('96,52 120,44 144,52 142,64 120,60 98,64', { fill: GOLD, w: 2.6, ink: GOLD_LINE }) +
      form(ellipse(120, 53, 6.4), { fill: ['#ffd9c4', '#d83f2b'], w: 2, ink: GOLD_LINE })
    // These feathers are in box coordinates and use mirror, unlike the crest. They fan around 180
    // degrees, outwards to the left, and shorten from 86 to 68.
    const collar = mirror(
      [-196, -182, -168, -154]
        .map((a, i) => at(112, 226, quill(86 - i * 6, 13, i % 2 ? yellow : red), 1, a))
        .join(''),
    )
    // The collar is painted before the bust, so the robe hides the roots at 112,226 and only the
    // outer parts show. The flames come after the robe, and the mist in turn lies over them.
    return (
      glow(156, 150, 152, '#ffbf86', 0.7) +
      mane(hair, ink, 66) +
      face(true, {
        hair,
        sheen: '#e08a64',
        ink,
        browInk: '#7c2a24',
        behind: crest,
        over: gemmed,
      }) +
      collar +
      bust({
        cloth: ['#f6a07a', '#d2503a', '#94291f'],
        trim: ['#8f231b', '#5e1512'],
        under: ['#fff4d4', '#f2cf8a'],
        ink,
      }) +
      [
        [52, 1.1],
        [262, 1.1],
        [92, 0.8],
        [222, 0.8],
      ]
        .map(([x, s]) => at(x, 294, flame(), s))
        .join('') +
      [
        [60, 0.8, 1],
        [252, 0.8, -1],
        [156, 0.8, 1],
      ]
        .map(([x, s, m]) => warmMist(x, 285, s, m))
        .join('')
    )
  },
  // the dark warrior: plates of shell on the shoulders, the snake for company
  d: () => {
    const hair = ['#5a6b84', '#2f3c52', '#1a2233']
    const ink = '#141b29'
    const plate = shape => form(shape, { fill: ['#7fa3a8', '#3d6470', '#25424e'], w: 3, ink, depth: 3 })
    // The shell and its two gold plates are drawn for one shoulder and mirrored as a whole.
    const shoulder = mirror(
      plate('116,206! 88,202 58,214 38,240! 46,262! 74,262! 104,246! 122,226!') +
        form('92,212! 110,212! 112,228! 98,238! 84,228!', { fill: GOLD, w: 2, ink: GOLD_LINE }) +
        form('62,222! 78,216! 86,230! 76,246! 58,242!', { fill: GOLD, w: 2, ink: GOLD_LINE }),
    )
    // The snake has its own look, of the same shape as those in dragon.mjs. It has no mane, and no
    // fins are asked for.
    const look = { back: '#5f9f8f', belly: '#f3ecc8', ink: '#173832', eye: '#ffb23d' }
    // The body is written head first and begins at 240,150, where the head is set. It is drawn
    // once and not mirrored, and being painted after the shoulders it lies across the right one.
    const snake =
      serpent(
        '240,150,9,5 262,158,10,5 266,180,11,5 244,200,11,5 214,214,11,5 222,238,11,5 256,246,10,5 280,232,7,5 288,210,2,5',
        { ...look, side: -1 },
      ) + at(238, 148, snakeHead(look), 0.62)
    // The crown is drawn whole around x 120, in the space of the head, and goes to it as over.
    const crown =
      form('88,58 104,44 120,26! 136,44 152,58 146,68 120,62 94,68', {
        fill: ['#7fa3a8', '#3d6470', '#25424e'],
        w: 3,
        ink,
      }) + form('120,36! 128,48! 120,58! 112,48!', { fill: GOLD, w: 2, ink: GOLD_LINE })
    return (
      glow(156, 150, 152, '#9db9cf', 0.7) +
      mane(hair, ink, 72) +
      face(true, {
        hair,
        sheen: '#8a9dba',
        ink,
        browInk: '#2f3c52',
        over: crown,
        mark: at(
          120,
          106,
          form('0,-8! 7,-4! 7,4! 0,8! -7,4! -7,-4!', {
            fill: ['#a9dcd8', '#3f8f88'],
            w: 1.6,
            ink: '#1d4450',
            step: 1,
          }),
        ),
      }) +
      bust({
        cloth: ['#9fb4c4', '#52697f', '#2b3c50'],
        trim: ['#22303f', '#141d29'],
        under: ['#ffffff', '#d9e2ea'],
        ink,
      }) +
      shoulder +
      snake +
      sea(156, 299, 6, 28, ['#f2f8fa', '#8fb0c0'], '#24404f', 2.5)
    )
  },
}

/**
 * The kind must be one of the letters a to d. For another letter there is no function, and the
 * call throws a TypeError.
 */
export const human = kind => FORMS[kind]()
