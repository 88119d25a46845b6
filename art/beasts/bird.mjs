/** 朱雀 in its ten ages: a sparrow that becomes the vermilion bird of the south. Box 312, facing left. */
import { at, ellipse, form, GOLD, glow, stroke } from '../lib/ink.mjs'
import { flame, halo, mistOf, spark, star } from '../lib/motifs.mjs'
import { birdHead, branch, crestOf, flying, perched, plume, wing } from './parts/bird.mjs'

const mist = mistOf(['#ffffff', '#f6dcc8'], '#94644c')
const embers = list => list.map(([x, y, r]) => spark(x, y, r, '#f3a64a')).join('')

/** Ways of the tail plumes, the longest first. */
const SWEEP = [
  '204,186 238,206 250,240 224,268 176,276 130,268 96,278',
  '204,190 226,222 210,252 160,258 112,248 66,254',
  '206,184 254,192 284,222 278,262 246,288',
  '202,192 212,226 188,244 142,238',
  '208,182 262,176 296,196',
]

const AGES = [
  // a sparrow
  () => {
    const look = {
      coat: ['#c9a37c', '#a07752', '#7a583c'],
      breast: '#f3e8d5',
      ink: '#3b2a20',
      first: ['#a67c56', '#6f4f37'],
      second: ['#d6b48d', '#9c7450'],
    }
    const cap =
      form('-22,-12! -8,-10 10,-8 24,2 26,-26 -20,-30!', { fill: '#8a5636', w: 0 }) +
      form(ellipse(2, 8, 5.4, 4.6, 16), { fill: '#4b362b', w: 0 })
    return (
      branch(1) +
      at(34, 52, perched({ ...look, head: birdHead({ ...look, beak: ['#8d8078', '#57504b'], cap }) }), 0.8)
    )
  },
  // the sparrow with the spirit's beak
  () => {
    const look = {
      coat: ['#e0a184', '#b96c52', '#8a4636'],
      breast: '#fbeada',
      ink: '#44231d',
      first: ['#b76a52', '#77392f'],
      second: ['#eec09e', '#c17a5a'],
    }
    return (
      glow(160, 160, 130, '#f6cf9a', 0.45) +
      branch(2) +
      at(
        16,
        24,
        perched({
          ...look,
          head: birdHead({ ...look, beak: GOLD, long: 1.35, crest: crestOf(2, 20, look.second, look.ink) }),
        }),
        0.9,
      ) +
      spark(48, 116, 10) +
      spark(40, 140, 6)
    )
  },
  // plumes in every colour
  () => {
    const look = {
      coat: ['#8fcbb9', '#4f9c91', '#2f6c6b'],
      breast: '#fbeccb',
      ink: '#1f3d40',
      first: ['#f0a06c', '#c2523c'],
      second: ['#f6d98c', '#d39d3c'],
    }
    const tail = [
      ['216,200 246,222 262,256 268,288', ['#f6d98c', '#d39d3c']],
      ['210,206 232,236 236,270 228,294', ['#f0a06c', '#c2523c']],
      ['206,208 212,240 204,268 188,290', ['#a6d6ee', '#4b88b4']],
    ]
      .map(([t, fill]) => plume(t, { fill, ink: look.ink, eye: '#2f6c6b', thick: 0.72 }))
      .join('')
    return (
      glow(160, 160, 145, '#f7d5a0', 0.45) +
      branch(4) +
      at(
        14,
        4,
        perched({
          ...look,
          tail,
          head: birdHead({ ...look, beak: GOLD, crest: crestOf(3, 26, look.first, look.ink) }),
        }),
        0.94,
      )
    )
  },
  // a bird of fire takes wing
  () => {
    const look = {
      coat: ['#f3a27a', '#d9644a', '#a63d31'],
      breast: '#ffe6b8',
      ink: '#4e1a17',
      first: ['#f7bd78', '#d05a3e'],
      second: ['#ffdc9a', '#ec9556'],
    }
    return (
      glow(160, 160, 145, '#ffb27a', 0.5) +
      at(
        16,
        20,
        flying({
          ...look,
          reach: 128,
          thick: 0.66,
          tails: SWEEP.slice(0, 2),
          head: birdHead({ ...look, crest: crestOf(2, 20, look.second, look.ink) }),
        }),
        0.88,
      ) +
      embers([
        [50, 214, 8],
        [30, 170, 6],
        [282, 214, 8],
      ])
    )
  },
  // the king whose heart burns, at rest
  () => {
    const look = {
      coat: ['#ec8a68', '#c14a38', '#862a25'],
      breast: '#ffd994',
      ink: '#42140f',
      first: ['#f4a95e', '#b93a2b'],
      second: ['#ffd98e', '#d98a36'],
    }
    const tail = [
      '214,198 250,214 274,246 270,292',
      '210,204 236,232 246,262 232,300',
      '206,208 214,240 208,272 186,300',
      '216,192 264,194 292,216 300,254',
    ]
      .map(t => plume(t, { fill: look.first, ink: look.ink, eye: '#8f2a24', thick: 0.8 }))
      .join('')
    const heart = at(114, 196, flame(['#fff0b0', '#ffb04a', '#e4532e'], '#8e2a20', 2.4), 0.92)
    return (
      glow(150, 160, 150, '#ffa873', 0.6) +
      branch(2) +
      at(
        10,
        0,
        perched({
          ...look,
          tail,
          marks: false,
          head: birdHead({ ...look, beak: GOLD, crest: crestOf(5, 32, look.second, look.ink) }),
        }) + heart,
        0.95,
      )
    )
  },
  // flame that has left the ground
  () => {
    const look = {
      coat: ['#f7a46c', '#dd5338', '#9f2c25'],
      breast: '#ffe7a6',
      ink: '#4a1612',
      first: ['#ffc164', '#d5442e'],
      second: ['#ffe08f', '#f0913e'],
    }
    const fires = [
      [60, 270, 0.8],
      [110, 292, 0.6],
      [250, 292, 0.7],
    ]
      .map(([x, y, s]) => at(x, y, flame(), s))
      .join('')
    return (
      glow(160, 160, 152, '#ffab66', 0.65) +
      fires +
      at(
        12,
        12,
        flying({
          ...look,
          reach: 142,
          thick: 0.74,
          eye: '#a32a20',
          tails: SWEEP.slice(0, 3),
          head: birdHead({ ...look, beak: GOLD, crest: crestOf(3, 28, look.first, look.ink) }),
        }),
        0.92,
      )
    )
  },
  // the envoy in feathers of light
  () => {
    const look = {
      coat: ['#ffe9ac', '#efb648', '#b87a24'],
      breast: '#fffaea',
      ink: '#573511',
      first: ['#fff2c0', '#e9a83a'],
      second: ['#ffffff', '#f7d27a'],
    }
    const way = [
      '214,198 252,204 282,232 284,280',
      '210,204 240,222 256,256 250,296',
      '206,208 222,238 220,272 204,300',
      '216,192 262,178 296,194 306,236',
      '214,188 254,156 290,154 308,176',
    ]
    const tail = way
      .map(t => plume(t, { fill: look.first, ink: look.ink, eye: '#d3552f', thick: 0.8 }))
      .join('')
    const open = at(
      150,
      138,
      wing({
        from: -72,
        to: 8,
        long: 124,
        first: look.first,
        second: look.second,
        arm: look.coat,
        ink: look.ink,
      }),
    )
    const crest = crestOf(4, 28, ['#f7a27c', '#cf4a31'], look.ink)
    return (
      glow(160, 160, 156, '#ffe08a', 0.85) +
      at(
        10,
        14,
        perched({
          ...look,
          tail,
          marks: true,
          head: birdHead({ ...look, beak: ['#f0a06c', '#b5482f'], crest }),
        }) + open,
        0.92,
      ) +
      mist(92, 270, 0.8) +
      mist(186, 280, 0.8, -1) +
      embers([
        [36, 60, 10],
        [44, 196, 7],
      ])
    )
  },
  // the general of the summer sun
  () => {
    const look = {
      coat: ['#e67a5c', '#b93a2e', '#7a211e'],
      breast: '#f6cf84',
      ink: '#36100e',
      first: ['#f08a58', '#a82a24'],
      second: ['#fbe3a0', '#cf9432'],
    }
    const plate =
      form('88,138! 108,128 138,144 154,174 138,196! 108,178!', {
        fill: GOLD,
        w: 2.8,
        ink: '#5f4013',
        depth: 4,
      }) + form(ellipse(120, 160, 8, 9), { fill: ['#bfe8e0', '#3f8f88'], w: 2.2, ink: '#5f4013' })
    return (
      glow(160, 160, 154, '#ff9b6e', 0.7) +
      at(
        12,
        12,
        flying({
          ...look,
          reach: 146,
          thick: 0.8,
          eye: '#f0b840',
          plate,
          tails: SWEEP.slice(0, 4),
          head: birdHead({
            ...look,
            beak: GOLD,
            crest:
              crestOf(4, 32, GOLD, look.ink) +
              form('-16,-14! -8,-34 6,-42! 10,-26 18,-14!', { fill: GOLD, w: 2.6, ink: '#5f4013' }),
          }),
        }),
        0.92,
      )
    )
  },
  // the seven mansions of the summer sky
  () => {
    const look = {
      coat: ['#cdb6ee', '#7f62b8', '#4a367f'],
      breast: '#efe2fb',
      ink: '#261a4a',
      first: ['#e3c8f4', '#8a5fc0'],
      second: ['#f8ecff', '#b99ae0'],
    }
    const nodes = [
      [82, 74],
      [100, 128],
      [166, 160],
      [236, 66],
      [216, 190],
      [244, 240],
      [176, 276],
      [100, 272],
    ]
    const pairs = [
      [0, 1],
      [1, 2],
      [2, 3],
      [2, 4],
      [4, 5],
      [5, 6],
      [6, 7],
    ]
    return (
      glow(160, 160, 156, '#a487e0', 0.75, 150, 0.15) +
      at(
        12,
        12,
        flying({
          ...look,
          reach: 144,
          thick: 0.76,
          eye: '#f6dc8c',
          tails: SWEEP.slice(0, 4),
          head: birdHead({ ...look, crest: crestOf(4, 28, look.second, look.ink) }),
        }) +
          pairs
            .map(([a, b]) =>
              stroke(`${nodes[a]} ${nodes[b]}`, 2.2, '#fff0b4', { head: 0, tail: 0, opacity: 0.9 }),
            )
            .join('') +
          nodes.map(([x, y], i) => star(x, y, i % 3 ? 5 : 7)).join(''),
        0.92,
      ) +
      [
        [34, 190],
        [50, 36],
        [290, 120],
        [290, 286],
      ]
        .map(([x, y]) => spark(x, y, 7, '#f0cf73'))
        .join('')
    )
  },
  // lord of the south
  () => {
    const look = {
      coat: ['#ffb27c', '#e2452f', '#a11f1c'],
      breast: '#fff0b4',
      ink: '#4a120e',
      first: ['#ffd36e', '#dc3d28'],
      second: ['#fff3bc', '#f2a338'],
    }
    return (
      glow(160, 156, 156, '#ffcf6a', 0.8) +
      halo(152, 142, 112, 7) +
      at(
        10,
        10,
        flying({
          ...look,
          reach: 156,
          thick: 0.88,
          eye: '#2f8f8a',
          tails: SWEEP,
          head: birdHead({ ...look, beak: GOLD, crest: crestOf(5, 34, GOLD, look.ink) }),
        }),
        0.92,
      ) +
      mist(56, 292, 0.7) +
      mist(262, 296, 0.6, -1) +
      embers([
        [24, 70, 10],
        [290, 268, 8],
      ])
    )
  },
]
export const bird = age => AGES[age]()
