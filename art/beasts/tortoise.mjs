/** 玄武 in its ten ages: a pond turtle that becomes the dark warrior of the north. Box 312, facing left. */
import { at, C, form, GOLD, glow, limb, stroke, strokes } from '../lib/ink.mjs'
import { ground, halo, mistOf, sea, spark, star } from '../lib/motifs.mjs'
import { serpent } from '../lib/serpent.mjs'
import { dragonHead, snakeHead } from './parts/dragon.mjs'
import { tortoise, turtleHead } from './parts/tortoise.mjs'

const mist = mistOf(['#ffffff', '#d9e2ea'], '#5d6c7c')
const weed = (fill, ink) =>
  [
    '262,206 282,212 304,206!',
    '262,212 286,224 308,226!',
    '260,216 280,236 300,248!',
    '256,218 270,244 284,262!',
  ]
    .map((t, _i) =>
      limb(
        t
          .replace('!', '')
          .split(' ')
          .map((p, k) => `${p},${[7, 6, 1][k]}`)
          .join(' '),
        { fill, w: 2.2, ink, depth: 0 },
      ),
    )
    .join('')

/** The snake that lives on the tortoise's back: one stretch behind the shell, one before it. */
const companion = (look, gold) => ({
  behind: serpent('268,186,14,0 296,160,13,0 292,122,11,0 264,98,8,0 246,76,5,0 258,52,1.5,0', {
    ...look,
    side: -1,
    gold,
  }),
  before:
    serpent(
      '120,62,13,5 146,70,14,5 158,94,15,5 138,118,16,5 116,146,16,5 130,178,16,5 178,188,16,5 228,184,15,5 262,190,14.5,5 276,178,14,5',
      { ...look, side: -1, gold },
    ) + at(116, 60, snakeHead(look), 0.92),
})

const AGES = [
  // a pond turtle
  () => {
    const look = {
      skin: ['#c3c28f', '#97985f', '#70713f'],
      belly: '#ece5bf',
      ink: '#34331f',
      shell: ['#a88d62', '#7d6440', '#584429'],
      plate: ['#c2a678', '#8d7148'],
    }
    return ground(166, 272, 104) + at(30, 60, tortoise(look), 0.8)
  },
  // plates that glow from within
  () => {
    const look = {
      skin: ['#bfd0b0', '#88a27f', '#5e7a5b'],
      belly: '#eef0d2',
      ink: '#26382c',
      shell: ['#7fa08c', '#4f7463', '#304f43'],
      plate: ['#93b8a0', '#557d6b'],
      core: ['#f2ffe2', '#a8e6bd'],
    }
    return (
      glow(170, 160, 140, '#a5e6c0', 0.5) +
      ground(166, 272, 120) +
      at(18, 36, tortoise(look), 0.88) +
      spark(260, 90, 9, '#c9f2cf') +
      spark(108, 84, 7, '#c9f2cf')
    )
  },
  // at home in dark water
  () => {
    const look = {
      skin: ['#9db9c4', '#64879a', '#42606f'],
      belly: '#dfeaea',
      ink: '#1f313c',
      shell: ['#5f7f92', '#3b566b', '#243849'],
      plate: ['#7fa0b0', '#41617a'],
      core: ['#cfeaf2', '#7db6c8'],
    }
    return (
      glow(166, 170, 145, '#94c4d8', 0.5) +
      at(14, 8, tortoise(look), 0.92) +
      sea(156, 292, 6, 28, ['#f2fafb', '#8fbccb'], look.ink, 2.5)
    )
  },
  // a thousand years old, with weed for a tail
  () => {
    const look = {
      skin: ['#d9c49a', '#ad9164', '#7f6742'],
      belly: '#f5ead0',
      ink: '#3d2c1b',
      shell: ['#c98f4e', '#8f5a2c', '#5c3619'],
      plate: ['#edbb6e', '#a0622c'],
      core: ['#ffe9a9', '#e29a45'],
    }
    const brows =
      stroke('-22,-14 -32,-8 -42,6 -44,22', 6, '#fffdf6', { head: 0.1, tail: 0.7 }) +
      stroke('-22,-14 -32,-8 -42,6 -44,22', 2, look.ink, { opacity: 0.4 }) +
      form('-26,10! -30,26 -24,44! -14,28 -10,14!', { fill: ['#ffffff', '#ded8c8'], w: 2, ink: look.ink })
    return (
      glow(166, 160, 145, '#f5cf8c', 0.5) +
      ground(166, 274, 132) +
      at(
        6,
        16,
        tortoise({
          ...look,
          tail: weed(['#bcd3a0', '#6f9668'], '#2f4a30'),
          head: at(56, 150, turtleHead({ ...look, brows }), 1.15),
        }),
        0.95,
      )
    )
  },
  // the king sleeps, and dreams himself a dragon
  () => {
    const look = {
      skin: ['#a9bf9f', '#718d70', '#4c664f'],
      belly: '#eceac8',
      ink: '#22322a',
      shell: ['#6f8a6c', '#48634c', '#2c4233'],
      plate: ['#a3b583', '#5f7a54'],
      core: ['#f6e7a6', '#c9a24a'],
    }
    const head = at(
      62,
      146,
      dragonHead({
        back: '#718d70',
        belly: look.belly,
        ink: look.ink,
        mane: ['#e6ecd2', '#9db58e'],
        grown: 0.3,
        beard: true,
      }),
      0.72,
    )
    return (
      glow(166, 160, 148, '#cfdc9a', 0.5) +
      ground(166, 276, 138) +
      at(8, 12, tortoise({ ...look, head }), 0.96)
    )
  },
  // waves of the underworld follow him
  () => {
    const look = {
      skin: ['#a9a6c8', '#6d6a97', '#484670'],
      belly: '#e2e0ee',
      ink: '#23223c',
      shell: ['#62608f', '#403e68', '#292845'],
      plate: ['#8b88ba', '#4f4c80'],
      core: ['#d9d2ff', '#8f7fdc'],
    }
    const tall = (x, y, s, m = 1) =>
      `<g transform="translate(${x} ${y}) scale(${s * m} ${s})">${form('-30,40! -34,0 -18,-34 10,-44 32,-30 34,-10! 24,-22 8,-22 0,-8 6,10 26,40!', { fill: ['#eceaff', '#a29bd8', '#6a66a8'], w: 2.8, ink: look.ink, depth: 4 })}${strokes(['-18,36 -22,4 -8,-20 10,-32', '-6,36 -8,10 -2,-8'], 2.2, look.ink, { opacity: 0.6 })}</g>`
    return (
      glow(166, 160, 152, '#a396e6', 0.6) +
      tall(262, 232, 1.1, -1) +
      tall(38, 250, 0.75) +
      at(
        10,
        10,
        tortoise({ ...look, head: at(60, 148, turtleHead({ ...look, eye: '#5a2fb0' }), 1.15) }),
        0.94,
      ) +
      sea(156, 296, 6, 29, ['#f3f1ff', '#a7a2dc'], look.ink, 2.6)
    )
  },
  // frost on the shell, the envoy of midwinter
  () => {
    const look = {
      skin: ['#d4e6f0', '#93b5c9', '#64889f'],
      belly: '#f6fbfd',
      ink: '#24404f',
      shell: ['#9cc4d8', '#5f8fa9', '#3b6379'],
      plate: ['#d5eef8', '#7fb3cb'],
      core: ['#ffffff', '#b9e4f5'],
    }
    const ice = (x, y, h, t) =>
      at(
        x,
        y,
        form(`-9,6! -10,${-h * 0.6} 0,${-h}! 9,${-h * 0.55} 9,6!`, {
          fill: ['#ffffff', '#c4e8f6', '#7fb9d3'],
          w: 2.6,
          ink: look.ink,
        }) + stroke(`0,2 -2,${-h * 0.5} 0,${-h + 4}`, 1.8, look.ink, { opacity: 0.5 }),
        1,
        t,
      )
    const frost =
      ice(118, 118, 34, -32) +
      ice(208, 104, 38, 20) +
      ice(146, 106, 48, -14) +
      ice(238, 122, 28, 36) +
      ice(178, 104, 62, 4)
    const snow = [
      [60, 80],
      [270, 70],
      [36, 220],
      [100, 50],
      [290, 150],
    ]
      .map(([x, y]) =>
        strokes(
          [
            `${x - 8},${y} ${x + 8},${y}`,
            `${x - 4},${y - 7} ${x + 4},${y + 7}`,
            `${x + 4},${y - 7} ${x - 4},${y + 7}`,
          ],
          2.4,
          '#7fb4cd',
          { head: 0, tail: 0 },
        ),
      )
      .join('')
    return (
      glow(166, 160, 152, '#aee0f5', 0.65) +
      ground(166, 276, 138) +
      snow +
      at(
        8,
        20,
        frost + tortoise({ ...look, head: at(60, 148, turtleHead({ ...look, eye: '#2e7fa6' }), 1.15) }),
        0.95,
      )
    )
  },
  // the general carries the northern peak
  () => {
    const look = {
      skin: ['#cbb98f', '#94825b', '#66583b'],
      belly: '#f1e7c8',
      ink: '#33291a',
      shell: ['#8a7a5c', '#5d5140', '#3b342b'],
      plate: GOLD,
      core: ['#fff4c8', '#e8b64c'],
    }
    const rock = ['#dfe5e2', '#8fa39d', '#52685f']
    const peak = shape => form(shape, { fill: rock, w: 3, ink: '#2c3b36', depth: 8 })
    const pine = (x, y, s) =>
      at(
        x,
        y,
        stroke('0,0 0,-14', 3, '#4a382a', { head: 0, tail: 0 }) +
          form('-12,-8! 0,-34 12,-8! 0,-12', { fill: ['#7fae8a', '#3f6f55'], w: 2, ink: '#20382c' }),
        s,
      )
    const mountain =
      peak('196,150! 216,78 230,52! 246,88 256,130 262,168!') +
      peak('78,168! 92,124 110,84 122,70! 140,100 156,150!') +
      peak('112,140! 146,60 168,16! 184,44 206,82 230,140!') +
      strokes(
        ['168,22 160,58 166,90', '170,34 186,66 188,100', '124,76 120,96 126,112', '232,58 238,84 236,110'],
        2.6,
        '#2c3b36',
        { opacity: 0.6 },
      ) +
      form('168,16! 154,44 162,50 168,42 176,52 184,44!', { fill: '#ffffff', w: 0 }) +
      pine(112, 124, 0.9) +
      pine(206, 112, 0.9) +
      pine(246, 122, 0.8)
    return (
      glow(166, 150, 152, '#f0dba0', 0.6) +
      ground(166, 278, 138) +
      at(
        8,
        24,
        mountain + tortoise({ ...look, head: at(60, 148, turtleHead({ ...look, eye: '#8a4a1c' }), 1.15) }),
        0.94,
      ) +
      mist(66, 118, 0.42) +
      mist(262, 96, 0.46, -1)
    )
  },
  // the soaring snake among the stars of winter
  () => {
    const look = {
      skin: ['#a6b4de', '#6577b4', '#42518a'],
      belly: '#dfe6fa',
      ink: '#1b2248',
      shell: ['#5a68a8', '#36427c', '#222a58'],
      plate: ['#7f8fd0', '#424f92'],
      core: ['#dbe4ff', '#8497e6'],
    }
    const c = companion({ back: '#8f7fd0', belly: '#ece6ff', ink: '#241d4d', eye: '#ffe27a' })
    const nodes = [
      [116, 58],
      [158, 94],
      [118, 146],
      [178, 186],
      [228, 176],
      [274, 220],
    ]
    return (
      glow(160, 160, 156, '#7b88de', 0.75, 150, 0.15) +
      at(
        8,
        14,
        c.behind +
          tortoise(look) +
          c.before +
          nodes
            .slice(1)
            .map((n, i) => stroke(`${nodes[i]} ${n}`, 2.2, '#fff0b4', { head: 0, tail: 0, opacity: 0.9 }))
            .join('') +
          nodes.map(([x, y], i) => star(x, y, i % 2 ? 5 : 7)).join(''),
        0.94,
      ) +
      [
        [34, 96],
        [54, 40],
        [220, 36],
        [290, 90],
        [22, 200],
        [180, 298],
      ]
        .map(([x, y]) => spark(x, y, 7, '#f0cf73'))
        .join('')
    )
  },
  // lord of the north
  () => {
    const look = {
      skin: ['#8fa3ad', '#52697a', '#334654'],
      belly: '#f3e9c8',
      ink: '#14202a',
      shell: ['#4d6472', '#2c404e', '#182732'],
      plate: ['#6f8b99', '#2f4756'],
      core: ['#fdeaa6', '#d39d3c'],
      rim: GOLD,
    }
    const c = companion({ back: '#3f8f8a', belly: '#fbedc0', ink: '#12312f', eye: '#ffb23d' }, C.goldLight)
    const head = at(
      66,
      146,
      dragonHead({
        back: '#52697a',
        belly: look.belly,
        ink: look.ink,
        mane: ['#fdeaa6', '#d39d3c'],
        grown: 0.5,
      }),
      0.7,
    )
    return (
      glow(164, 150, 156, '#ffe29a', 0.7) +
      halo(164, 146, 122, 7) +
      at(14, 14, c.behind + tortoise({ ...look, head }) + c.before, 0.94) +
      sea(156, 298, 6, 28, ['#eef6f8', '#7fa6b8'], look.ink, 2.6) +
      spark(36, 44, 10) +
      spark(288, 60, 9)
    )
  },
]
export const turtle = age => AGES[age]()
