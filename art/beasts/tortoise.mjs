/** 玄武 in its ten ages: a pond turtle that becomes the dark warrior of the north. Box 312, facing left. */
import { skin } from '../lib/body.mjs'
import { at, bloom, bristles, dots, ellipse, form, glow, stroke, strokes } from '../lib/ink.mjs'
import { fading, rock, shade, spark } from '../lib/motifs.mjs'
import { serpent } from '../lib/serpent.mjs'
import { dragonHead } from './parts/dragon.mjs'
import { limbs, look, shell, turtleHead } from './parts/tortoise.mjs'
import { IMMORTAL } from './tortoise-immortal.mjs'

/**
 * Draws the tortoise at any of its ages as a string of SVG markup. `turtle` joins the six scenes
 * here with the four from tortoise-immortal.mjs and runs the one that the age points to. A scene
 * takes its colours from a look, gets its shell from `shell`, and sets limbs, tail and head around
 * it. Most of the care lies in the order of the sum, because later markup covers earlier: it
 * decides which legs are far, which are near, and where a neck vanishes under the rim.
 */
const POND = look(
  ['#c9c69a', '#989a66', '#6b6d44'],
  '#efe8c8',
  '#38361f',
  ['#a08558', '#6f5736', '#4a3824'],
  ['#c4a678', '#8a6d45'],
)
/**
 * Like the other looks, it has a core, so `shell` fills the middle of each plate with that and
 * leaves out the small dark patch it would otherwise add.
 */
const JADE = look(
  ['#c3d3b6', '#8aa585', '#5a7759'],
  '#f0f1d8',
  '#26382c',
  ['#7d9f8c', '#4b7161', '#2d4c41'],
  ['#a6c9b0', '#5b8673'],
  ['#f6ffe8', '#a9dcbc'],
)
const WATER = look(
  ['#a9c3cd', '#6a8d9e', '#3f5f70'],
  '#e3eded',
  '#1d303b',
  ['#5b7d90', '#36536a', '#213648'],
  ['#8fb0c0', '#466a82'],
  ['#d9eef4', '#82b4c6'],
)
const AMBER = look(
  ['#dccba4', '#b09468', '#7c6342'],
  '#f6ecd4',
  '#3d2c1b',
  ['#b97f43', '#7f4f28', '#4f3019'],
  ['#efc27c', '#a6682f'],
  ['#ffefb8', '#dd9a48'],
)
const MOSS = look(
  ['#b3c4a6', '#74906f', '#4a644c'],
  '#eeecce',
  '#22322a',
  ['#6a846a', '#425e48', '#283d30'],
  ['#a9ba8a', '#5f7a54'],
  ['#f6e9b0', '#c29c48'],
)
const GLOOM = look(
  ['#b0adcb', '#726f9a', '#464470'],
  '#e4e2ee',
  '#23223c',
  ['#5c5a88', '#3b3962', '#262441'],
  ['#928fbe', '#514e80'],
  ['#ded8ff', '#9486d6'],
)

const MORTAL = [
  // a pond turtle on its way
  () => {
    // yaw and tilt stay at their defaults, 14 and 16, which turn the head end a little towards us:
    // it lies about 72 left of the shell's middle and 5 lower.
    const { svg } = shell({ ...POND, long: 74, wide: 62, high: 50 })
    // Far legs, tail, neck and head come before the shell, which covers their roots; the near legs
    // come after and overlap its rim. The far legs swap in POND.far, set after the spread so that
    // it wins.
    return (
      shade(160, 262, 92) +
      limbs(['122,226,11 112,240,10 108,250,10', '200,226,11 214,240,10 218,250,9'], {
        ...POND,
        skin: POND.far,
      }) +
      limbs(['206,222,7 234,230,5 252,240,1.5'], POND, { nails: false }) +
      limbs(['118,224,12 96,214,11 82,198,10.5'], POND, { nails: false }) +
      at(76, 190, turtleHead({ ...POND }), 0.8) +
      at(162, 216, svg) +
      limbs(['124,228,13 104,242,11.5 94,252,11', '196,230,13 204,244,11.5 200,254,11'], POND)
    )
  },
  // it climbs after a light
  () => {
    const { svg } = shell({ ...JADE, long: 84, wide: 70, high: 60, yaw: 10, tilt: 20 })
    // Gathers the whole animal into one group, so a single turn of 34 degrees tips it up the rock.
    // Parts inside are placed from the shell's middle: the head at -114,-18 ends up near 84,93 in
    // the picture, just below the light.
    const climb = content => at(168, 172, content, 1, 34)
    // The nails turn back by 30 inside a group that is turned by 34, so they stand almost level on
    // the rock.
    return (
      glow(54, 56, 44, '#bfe8c4', 0.9) +
      spark(54, 56, 15, '#fffbe0') +
      rock('40,300! 52,252 92,246 128,262 180,258 232,272 272,284 290,300!') +
      climb(
        limbs(
          ['-44,14,13 -60,34,11 -74,46,10', '48,14,13 56,34,11.5 50,52,11'],
          { ...JADE, skin: JADE.far },
          { turn: -30 },
        ) +
          limbs(['66,10,8 92,20,5 110,34,1.5'], JADE, { nails: false }) +
          limbs(['-56,6,14 -86,0,12 -108,-14,11.5'], JADE, { nails: false }) +
          at(-114, -18, turtleHead(JADE), 0.9, 12) +
          svg +
          limbs(['-48,18,15 -78,22,12.5 -98,34,11.5', '50,20,16 70,40,13 72,60,12'], JADE, { turn: -30 }),
      )
    )
  },
  // at home in the water, seen from above
  () => {
    // A tilt of 66 looks down on the back: across, the rim keeps 66 * sin 66°, about 60 to each
    // side, while the height of the dome shrinks to about 16.
    const { svg } = shell({ ...WATER, long: 80, wide: 66, high: 40, yaw: 0, tilt: 66, w: 2.8 })
    // A flipper is a limb whose last joint has a radius of 1 or 2, so it ends in a tip; there is
    // no foot to put nails on.
    const fin = t => limbs([t], WATER, { nails: false })
    // An open arc below the turtle, around x 156. For r 146 it starts at x 10 and sinks to y 297,
    // still inside the box. The wider ring gets the lower opacity, so the water calms outwards.
    const ripple = (r, o) =>
      stroke(
        `${156 - r},${170 + r * 0.2} ${156 - r * 0.7},${170 + r * 0.72} 156,${166 + r * 0.9} ${156 + r * 0.75},${170 + r * 0.66}`,
        5,
        '#5b93a6',
        { head: 0.4, tail: 0.5, opacity: o },
      )
    // Seen from above, all limbs come out from under the rim, so the shell is last in its group.
    // The turn of 18 applies to the group as a whole and keeps the joints together.
    return (
      bloom(156, 150, 140, 120, '#8fc0d0', 0.65) +
      ripple(146, 0.45) +
      ripple(122, 0.6) +
      stroke('40,70 90,38 160,26 220,40', 5, '#5b93a6', { head: 0.5, tail: 0.5, opacity: 0.5 }) +
      at(
        164,
        160,
        fin('-40,-36,13 -64,-78,14 -44,-112,9 -30,-122,2') +
          fin('-40,36,15 -72,76,16 -62,114,10 -50,126,2') +
          fin('58,-30,11 88,-56,11 108,-60,2') +
          fin('58,30,11 86,58,12 104,70,2') +
          fin('74,0,7 100,6,4 116,0,1') +
          limbs(['-64,0,14 -90,-2,13 -106,-4,12'], WATER, { nails: false }) +
          at(-108, -4, turtleHead(WATER), 0.9) +
          svg,
        1,
        18,
      )
    )
  },
  // so old that a meadow grows on it
  () => {
    const { svg } = shell({ ...AMBER, long: 88, wide: 74, high: 80, yaw: 20 })
    // Three greens for four strands: i % 3 gives the fourth the first colour again. The strands
    // have fixed places in the picture, from the top of the dome to beyond its right end, so they
    // must be moved by hand if the shell is.
    const weed = ['#9db583', '#6f9063', '#456544']
    // it follows the dome down and trails behind
    const hang = [
      ['170,124 222,134 262,190 296,262', 30],
      ['200,128 246,152 270,210 288,272', 34],
      ['226,146 256,184 264,232 262,276', 28],
      ['140,122 200,126 250,170 290,240', 22],
    ]
      .map(([way, wide], i) => bristles(way, wide, weed[i % 3], { opacity: 0.9, ragged: 0.5, n: 11 }))
      .join('')
    // Brow and beard in the head's own coordinates; passed as `more`, they grow with it by 1.12.
    // Both are laid down pale and then gone over with darker, half transparent lines, which keeps
    // them from looking flat.
    const hoary =
      stroke('-6,-13 -22,-16 -38,-4 -46,24', 7, '#fffdf6', { head: 0.1, tail: 0.8 }) +
      stroke('-6,-13 -22,-16 -38,-4 -46,24', 1.6, AMBER.ink, { opacity: 0.4 }) +
      bristles('-20,14 -22,34 -16,62', 17, '#f4efe2', { opacity: 1, ragged: 0.4, n: 7 }) +
      bristles('-20,14 -22,34 -16,62', 17, '#8d8474', { opacity: 0.5, ragged: 0.5, n: 4 })
    // The weed lies on the shell but under the near legs and the head, which stay clear of it.
    return (
      shade(160, 274, 128) +
      limbs(['128,212,14 118,238,13 114,256,13', '216,214,14 228,238,13 230,256,12'], {
        ...AMBER,
        skin: AMBER.far,
      }) +
      limbs(['112,206,16 88,190,15 74,166,14'], AMBER, { nails: false }) +
      at(164, 204, svg) +
      hang +
      limbs(['122,220,17 100,242,15 92,260,14.5', '204,222,17 212,244,15 206,262,14.5'], AMBER) +
      at(68, 158, turtleHead({ ...AMBER, more: hoary }), 1.12)
    )
  },
  // the king sleeps, and dreams himself a dragon
  () => {
    const { svg } = shell({ ...MOSS, long: 100, wide: 86, high: 86, yaw: 8, tilt: 18 })
    // Shared by the tail and the dragon's head, so that both read as one beast; the ink is that of
    // the tortoise they belong to.
    const tone = { back: '#7d987a', belly: '#efe9c8', ink: MOSS.ink, mane: ['#eef0da', '#a3b58e'] }
    // The tail starts on the right end of the shell and curls forward beneath it, so it has to
    // follow the shell. The leg and then the head are laid over it.
    return (
      strokes(['20,176 8,160 22,144 12,124', '34,160 26,146 38,132 30,116'], 5, '#a3b2a0', {
        head: 0.4,
        tail: 0.6,
        opacity: 0.7,
      }) +
      shade(160, 276, 140) +
      at(176, 218, svg) +
      serpent('258,222,17,1 280,244,16,1 266,268,14,1 216,276,12,1 160,274,10,1 116,280,6,1 96,274,2,1', {
        ...tone,
        side: -1,
        w: 2.6,
        fin: { size: 0.8, every: 2, color: tone.mane },
      }) +
      limbs(['122,232,18 92,250,15 58,262,13'], MOSS) +
      at(106, 226, dragonHead({ ...tone, calm: true, grown: 0.75 }), 0.9, -4)
    )
  },
  // it comes in on the wave
  () => {
    const { svg } = shell({ ...GLOOM, long: 74, wide: 62, high: 58, yaw: 18, tilt: 14 })
    const water = ['#f7f5ff', '#b9b2e2', '#6b66a8']
    // Starts at the foot on the left, climbs the hollow face to the sharp lip at 166,70, and
    // returns over the crest to the right. The turtle rides in that hollow. The markup is kept in
    // a const because `fading` takes it whole.
    const wave = form(
      '10,304! 22,258 60,228 120,230 180,218 222,186 240,146 232,106 204,78 166,70! 196,34 246,26 284,58 302,120 304,200 296,304!',
      {
        fill: water,
        w: 3.6,
        ink: GLOOM.ink,
        depth: 10,
        dir: [0.3, 0.95],
        inside: strokes(
          [
            '40,290 90,254 160,252 226,224 258,176 258,112 230,74 198,56',
            '80,300 150,278 226,256 278,196 280,118 250,66 214,44',
            '170,304 236,284 290,230 298,160',
          ],
          6,
          '#54509a',
          { head: 0.4, tail: 0.5, opacity: 0.7 },
        ),
      },
    )
    // the crest breaks into froth, small over large
    const froth = skin(
      [
        [148, 72, 7],
        [160, 64, 10],
        [176, 66, 13],
        [194, 74, 14],
        [210, 86, 14],
        [223, 100, 13],
        [231, 117, 12],
        [234, 134, 10],
        [232, 149, 8],
        [227, 163, 6],
        [158, 82, 8],
        [172, 86, 10],
        [188, 94, 11],
        [203, 106, 10],
        [214, 121, 8],
        [146, 88, 4],
      ].map(([x, y, r]) => ellipse(x, y, r, r * 0.92, 20)),
      { fill: ['#ffffff', '#fbfaff', '#cfc8ee'], w: 2, ink: GLOOM.ink, depth: 0.5 },
    )
    // The group turns by -14, against the climb of the second age, so the head dips: without the
    // turn it would sit at y 148, with it near 171. The white strand at the end runs over the
    // animal and sets it into the water.
    return (
      bloom(170, 150, 130, 120, '#a89fdc', 0.4) +
      fading(wave, 250, 306) +
      froth +
      dots(
        [
          [142, 82],
          [136, 62],
          [150, 48],
          [150, 102],
          [124, 74],
        ],
        2.6,
        '#8f88cc',
      ) +
      at(
        136,
        176,
        limbs(['50,8,12 78,18,9 92,34,3'], GLOOM, { nails: false }) +
          limbs(['-44,4,14 -70,-8,13 -86,-22,12.5'], GLOOM, { nails: false }) +
          at(-92, -28, turtleHead({ ...GLOOM, eye: '#e0a93a' }), 0.96, 8) +
          svg +
          limbs(['-42,12,15 -74,26,13 -98,24,8 -108,18,2', '34,16,14 44,36,12 34,54,5'], GLOOM, {
            nails: false,
          }),
        1,
        -14,
      ) +
      bristles('30,236 90,226 150,232 214,210', 18, '#ffffff', { opacity: 0.9, ragged: 0.6, n: 6 })
    )
  },
]

/**
 * Ages 0 to 5 come from MORTAL and 6 to 9 from IMMORTAL, so 6 is the envoy of winter. Only the
 * chosen scene is drawn. An age outside 0 to 9 finds undefined, and calling that throws a
 * TypeError.
 */
export const turtle = age => [...MORTAL, ...IMMORTAL][age]()
