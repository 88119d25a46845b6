/** The last four ages of 玄武: envoy, general, constellation, and the guardian of the north. */
import { at, bloom, bristles, C, form, GOLD, GOLD_LINE, glow, stroke, strokes } from '../lib/ink.mjs'
import { constellation, halo, mistOf, sea, shade } from '../lib/motifs.mjs'
import { serpent } from '../lib/serpent.mjs'
import { snakeHead } from './parts/dragon.mjs'
import { limbs, look, shell, turtleHead } from './parts/tortoise.mjs'

/**
 * Holds the scenes of the four oldest tortoises as functions that return SVG markup. Each one asks
 * `shell` for a shell in the colours of a look, then adds limbs, head and scenery around it with
 * `+`. The place in that sum is the depth: what is meant to lie behind the shell comes before it,
 * what stands nearer comes after. Two of the scenes wind a serpent into the same order.
 * tortoise.mjs appends the list to its own, so the order of the functions counts there too.
 */
const mist = mistOf(['#ffffff', '#d9e2ea'], '#5d6c7c')

/**
 * `look` takes six arguments by position, and two swapped lists of colours would raise no error.
 * It also derives `far` for the legs on the far side: the skin without its lightest shade, plus
 * the ink, here '#9cbccd', '#5f879c', '#24404f'.
 */
const FROST = look(
  ['#dbe9f1', '#9cbccd', '#5f879c'],
  '#f8fcfd',
  '#24404f',
  ['#a3c8da', '#628fa7', '#3a6177'],
  ['#e0f2f9', '#86b6cc'],
  ['#ffffff', '#c0e6f4'],
)
const EARTH = look(
  ['#c6bca4', '#8f8468', '#5f573f'],
  '#ece5cd',
  '#2e2a1f',
  ['#8a7f64', '#5c543f', '#3b3628'],
  ['#b3a684', '#74694c'],
  ['#f3dc97', '#c0923a'],
)
const NIGHT = look(
  ['#b5bfe2', '#6c78b0', '#3f4a80'],
  '#e0e6f8',
  '#1f2548',
  ['#58649e', '#36417a', '#212a56'],
  ['#8f9bd0', '#4a568f'],
  ['#eef2ff', '#a3b0e6'],
)
const NORTH = look(
  ['#a9b9c0', '#5f7480', '#34454f'],
  '#efe6c8',
  '#18242b',
  ['#4f626e', '#2f3f4a', '#1b272f'],
  ['#7d939e', '#3d505c'],
  ['#fdeaa6', '#d39c33'],
)

/**
 * Stands on 0,0 with its foot at 8 below and its point h above. The shoulders differ in height, at
 * 60 and 52 for h 100, so it doesn't look turned on a lathe. The ridge inside stops 4 short of the
 * point. t leans it, in degrees.
 */
const crystal = (x, y, h, t, ink) =>
  at(
    x,
    y,
    form(`-11,8! -12,${-h * 0.6}! 0,${-h}! 12,${-h * 0.52}! 11,8!`, {
      fill: ['#ffffff', '#c4e6f4', '#78aecb'],
      w: 2.2,
      ink,
    }) +
      strokes([`-2,4 -3,${-h * 0.5} 0,${-h + 4}`, `-3,${-h * 0.5} 10,${-h * 0.46}`], 1.7, ink, {
        opacity: 0.5,
      }),
    1,
    t,
  )

/**
 * After the six scenes of tortoise.mjs these become ages 6 to 9. A scene put in anywhere but at
 * the end shifts the ages behind it.
 */
export const IMMORTAL = [
  // winter's envoy, face to face
  () => {
    // At yaw 90 the head end points at us: `wide` sets the breadth in the picture, and `long`
    // shows only through the tilt, as 104 * sin 10°, about 18 downwards.
    const { svg } = shell({ ...FROST, long: 104, wide: 104, high: 92, yaw: 90, tilt: 10, w: 3 })
    // The crystals come before the shell, which hides their feet: the middle one ends at y 114,
    // while the dome rises to about 105. `turtleHead` looks left, so this face is drawn on the
    // spot, mirrored around x 0.
    return (
      bloom(156, 150, 140, 130, '#a9d6e8', 0.55) +
      shade(156, 276, 120) +
      crystal(86, 132, 62, -38, FROST.ink) +
      crystal(226, 132, 62, 38, FROST.ink) +
      crystal(116, 108, 78, -18, FROST.ink) +
      crystal(196, 108, 78, 18, FROST.ink) +
      crystal(156, 106, 100, 0, FROST.ink) +
      at(156, 196, svg) +
      limbs(['88,206,22 76,236,19 72,256,18', '224,206,22 236,236,19 240,256,18'], FROST) +
      limbs(['156,202,28 156,214,25'], FROST, { nails: false }) +
      at(
        156,
        218,
        form('-26,-18 0,-27 26,-18 33,2 25,20 10,30 0,33 -10,30 -25,20 -33,2', {
          fill: FROST.skin,
          w: 2.8,
          ink: FROST.ink,
          depth: 5,
        }) +
          strokes(['-19,17 -8,15 0,18 8,15 19,17'], 2.8, FROST.ink, { head: 0.3, tail: 0.3 }) +
          strokes(['-26,-4 -17,2 -8,-1', '8,-1 17,2 26,-4'], 4.4, FROST.ink, { head: 0.3, tail: 0.3 }) +
          strokes(['-4,8 -3,10', '4,8 3,10'], 2.6, FROST.ink, { head: 0, tail: 0 }) +
          form('0,-20! 6,-11 0,-2! -6,-11', { fill: GOLD, w: 1.6, ink: GOLD_LINE }),
      )
    )
  },
  // the general carries the northern peak
  () => {
    // A low dome, as it has to carry the mountain: its top is near 222 - 58 * cos 12°, about 165,
    // and the peaks set their feet at 196 to 200, on its front.
    const { svg } = shell({ ...EARTH, long: 112, wide: 94, high: 58, yaw: 10, tilt: 12, rimTone: GOLD })
    const stone = ['#c6cfc9', '#7d8f8b', '#465a5a']
    // Shading for a slope, running 22 right and 58 down from its start. cuts(166, 28) begins just
    // under the summit at 168,22.
    const cuts = (x, y) =>
      bristles(`${x},${y} ${x + 10},${y + 26} ${x + 22},${y + 58}`, 15, '#2f4143', {
        opacity: 0.6,
        ragged: 0.6,
      })
    // Takes points of the picture itself, unlike `pine`, which is drawn around its own foot and
    // then placed.
    const peak = (points, more) =>
      form(points, { fill: stone, w: 3.4, ink: '#25383a', depth: 8, inside: more })
    const pine = (x, y, s) =>
      at(
        x,
        y,
        stroke('0,0 -2,-12 2,-24', 4, '#3b2f28', { head: 0, tail: 0.3 }) +
          strokes(['-14,-12 0,-17 13,-12', '-11,-20 1,-25 12,-20', '-7,-27 2,-31 9,-27'], 7, '#3f6b52', {
            head: 0.3,
            tail: 0.3,
          }),
        s,
      )
    // `skin` has to follow the spread, or EARTH.skin would overwrite the darker far shades. The
    // middle peak comes after the other two and stands before them; snow, pines and mist then lie
    // on the stone.
    return (
      bloom(166, 130, 120, 110, '#b6c4b4', 0.45) +
      shade(160, 284, 142) +
      limbs(['118,232,17 108,252,16 104,268,15', '226,232,17 236,252,16 238,268,15'], {
        ...EARTH,
        skin: EARTH.far,
      }) +
      limbs(['92,222,18 66,210,17 52,196,15'], EARTH, { nails: false }) +
      at(166, 222, svg) +
      peak('82,196! 96,150 112,118! 124,132 140,150 150,196!', cuts(112, 122) + cuts(98, 150)) +
      peak('196,196! 206,140 226,102! 240,132 254,156 262,192!', cuts(226, 106) + cuts(210, 136)) +
      peak(
        '112,200! 132,128 154,66 168,22! 182,58 196,96 214,150 232,200!',
        cuts(166, 28) + cuts(152, 72) + cuts(184, 70) + cuts(138, 120) + cuts(170, 110) + cuts(200, 116),
      ) +
      form('168,22! 152,66 160,60 166,74 174,58 184,66!', { fill: '#ffffff', w: 0 }) +
      pine(110, 124, 0.9) +
      pine(232, 110, 0.9) +
      mist(122, 178, 0.62) +
      mist(216, 186, 0.7, -1) +
      limbs(['110,240,21 92,258,18 86,272,17', '222,240,21 232,260,18 226,274,17'], EARTH) +
      at(
        46,
        190,
        turtleHead({
          ...EARTH,
          more:
            form('-22,-18! -8,-25 10,-24 20,-14! 12,-12 -6,-15!', { fill: GOLD, w: 2, ink: GOLD_LINE }) +
            strokes(['4,-24 18,-38 36,-36', '2,-24 14,-32 30,-26'], 6, '#b5402e', { head: 0.1, tail: 0.7 }),
        }),
        1.05,
      )
    )
  },
  // the soaring snake among the mansions of winter
  () => {
    const { svg } = shell({ ...NIGHT, long: 78, wide: 66, high: 56, yaw: 14, tilt: 16 })
    const snake = { back: '#8d84cc', belly: '#e6e4fb', ink: NIGHT.ink, eye: '#ffd873' }
    // These follow the bends of the snake below: 168,128 sits by its joint 166,124, and 252,226 by
    // 246,212. Change them together.
    const nodes = [
      [92, 62],
      [150, 46],
      [204, 84],
      [168, 128],
      [122, 160],
      [196, 190],
      [252, 226],
    ]
    // The snake's joints run from the neck to the tail tip, and its head is painted after the body
    // to cover the open neck.
    return (
      glow(160, 150, 152, '#7d8ad2', 0.5) +
      limbs(['122,244,13 114,262,12 110,274,11', '204,246,13 214,262,12 216,274,11'], {
        ...NIGHT,
        skin: NIGHT.far,
      }) +
      limbs(['112,240,13 88,236,12 72,222,11'], NIGHT, { nails: false }) +
      at(66, 216, turtleHead(NIGHT), 0.84) +
      at(160, 236, svg) +
      limbs(['120,250,14 104,268,12.5 98,280,12', '202,252,14 210,268,12.5 206,282,12'], NIGHT) +
      serpent(
        '106,66,13,5 134,48,14,5 172,46,15,5 202,68,16,5 200,102,17,5 166,124,17,5 128,142,17,5 118,172,17,5 150,196,16,5 200,200,15,5 246,212,13,5 274,190,10,5 268,156,7,5 286,132,2,5',
        { ...snake, side: -1, w: 2.6 },
      ) +
      at(102, 66, snakeHead(snake), 0.95, -8) +
      constellation(nodes)
    )
  },
  // tortoise and snake, eye to eye: the guardian of the north
  () => {
    const { svg } = shell({
      ...NORTH,
      long: 98,
      wide: 82,
      high: 78,
      yaw: 14,
      tilt: 16,
      rimTone: ['#f0d07c', '#b88a32', '#7a5a22'],
    })
    // Body and head share these colours so that they join without a seam. The eye is the same
    // '#ffc24a' that the tortoise gets.
    const snake = { back: '#3f9488', belly: '#fbeec2', ink: '#143430', eye: '#ffc24a' }
    // The snake passes behind the shell and in front of it, so it is drawn in two pieces with the
    // shell between them. They meet near 236,214 and 246,210, both 15 thick. Reversing the joints
    // makes both pieces run from head to tail, as in the scene before; the near legs then cover
    // the second one.
    return (
      halo(172, 140, 122, 7) +
      serpent(
        '236,214,15,0 270,196,15,0 282,150,15,0 262,98,15,0 214,60,14.5,0 156,46,14,0 106,58,13,0 84,86,12.5,0'
          .split(' ')
          .reverse()
          .join(' '),
        { ...snake, side: -1, w: 2.8, gold: C.gold },
      ) +
      limbs(['122,224,17 112,246,15 108,262,14', '226,224,17 238,246,15 240,262,14'], {
        ...NORTH,
        skin: NORTH.far,
      }) +
      limbs(['106,214,18 78,206,17 62,188,16'], NORTH, { nails: false }) +
      at(172, 212, svg) +
      serpent(
        '112,182,3,5 132,196,9,5 172,206,14,5 214,214,15,5 246,210,15,5'.split(' ').reverse().join(' '),
        { ...snake, side: -1, w: 2.8, gold: C.gold },
      ) +
      limbs(['112,230,21 92,250,18 84,266,17', '218,232,21 228,252,18 222,268,17'], NORTH) +
      at(56, 182, turtleHead({ ...NORTH, eye: '#ffc24a' }), 1.15, 14) +
      at(84, 92, snakeHead(snake), 1, -52) +
      sea(156, 300, 6, 28, ['#f2f8fa', '#93b4c0'], '#24404f', 2.4)
    )
  },
]
