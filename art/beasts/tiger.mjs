/** 白虎 in its ages: a house cat that becomes the white tiger of the west. Box 312, facing left. */
import { at, ellipse, form, GOLD, glow, stroke, strokes } from '../lib/ink.mjs'
import { ground, halo, mistOf, spark, star } from '../lib/motifs.mjs'
import { catFace, prowling, seated, tigerFace } from './parts/tiger.mjs'

const mist = mistOf(['#ffffff', '#e2e6ea'], '#73777f')
/** A curl of wind. */
const gust = (x, y, s, color = '#8fb0b5') =>
  at(
    x,
    y,
    strokes(
      ['-44,8 -10,12 22,6 34,-8 22,-18 12,-8 20,-1', '-30,20 4,22 30,16', '-50,-4 -24,-2 -6,-8'],
      3.4,
      color,
      { head: 0.4, tail: 0.3 },
    ),
    s,
  )
/** Dark fire that licks upwards. */
const smoke = (x, y, s, fill, ink, t = 0) =>
  at(
    x,
    y,
    form('-10,0! -20,-18 -8,-34 -14,-56! 4,-44 6,-28 18,-42! 18,-20 10,0!', { fill, w: 2.2, ink }),
    s,
    t,
  )

const AGES = [
  // a house cat
  () => {
    const look = { fur: ['#fbf7ee', '#ece5d8', '#cfc6b6'], ink: '#403b3c', mark: '#96908e', eye: '#93b86f' }
    const patch = form('168,110! 214,130 240,180 246,230 206,212 190,170 168,150!', {
      fill: '#aaa49f',
      w: 0,
      opacity: 0.9,
    })
    const cap = form('4,-44 26,-44 52,-26 50,-8 30,-16 12,-20', { fill: '#aaa49f', w: 0, opacity: 0.9 })
    return (
      ground(168, 276, 92) +
      at(32, 44, seated({ ...look, coat: patch }) + at(134, 106, catFace({ ...look, patch: cap }), 1), 0.84)
    )
  },
  // a spirit cat with claws of shadow
  () => {
    const look = {
      fur: ['#8b8798', '#5f5c6e', '#403d4e'],
      white: '#8f8a9f',
      ink: '#1f1c29',
      mark: '#2a2735',
      eye: '#ecd95a',
      inner: '#a98fb5',
      nose: '#b59aae',
    }
    const wisps = [
      [250, 108, 1, 10],
      [232, 140, 0.7, -12],
      [270, 160, 0.7, 30],
    ]
      .map(([x, y, s, t]) => smoke(x, y, s, ['#cdbce6', '#7d6ba6'], '#4a3d6b', t))
      .join('')
    return (
      glow(168, 170, 140, '#a58fce', 0.5) +
      ground(172, 282, 110) +
      at(
        12,
        18,
        wisps +
          seated({ ...look, tails: 2, claw: ['#f0e6ff', '#9c80c8'] }) +
          at(134, 102, catFace(look), 1.06),
        0.94,
      )
    )
  },
  // the lynx that calls the wind
  () => {
    const look = { fur: ['#f1e7d6', '#d2c0a5', '#a79378'], ink: '#3f342c', mark: '#5b4a3d', eye: '#e8b544' }
    const spots = [
      [190, 150],
      [208, 176],
      [186, 184],
      [222, 206],
      [206, 230],
      [226, 238],
      [172, 150],
      [188, 214],
    ]
      .map(([x, y]) => form(ellipse(x, y, 5.5, 4, 12, 0.6), { fill: look.mark, w: 0, opacity: 0.75 }))
      .join('')
    return (
      glow(160, 170, 145, '#a9d2d4', 0.45) +
      ground(170, 284, 118) +
      gust(256, 92, 1) +
      gust(58, 236, 0.8) +
      at(
        4,
        14,
        seated({ ...look, coat: spots, tail: '#4a3b30' }) +
          at(134, 114, catFace({ ...look, tufts: true, ruff: true }), 1.1),
        0.98,
      )
    )
  },
  // a young tiger with golden eyes
  () => {
    const look = { fur: ['#f7e3c0', '#dcb780', '#b08656'], ink: '#3d2b20', mark: '#54402f', eye: '#ffc21f' }
    return (
      glow(160, 160, 140, '#f3d59a', 0.4) +
      ground(164, 272, 130) +
      at(20, 30, prowling(look) + at(80, 134, tigerFace(look), 0.9), 0.9)
    )
  },
  // the king with the white brow
  () => {
    const look = { fur: ['#f9dcae', '#dda260', '#a86c3a'], ink: '#38231a', mark: '#3a261c', eye: '#ffcf3a' }
    const rock =
      form('40,292! 52,262 92,250 140,256 196,248 252,256 282,274 292,296! 220,304 120,304', {
        fill: ['#d3d2cd', '#9a9a98', '#6b6c70'],
        w: 3.2,
        ink: '#3a3a40',
        depth: 8,
      }) +
      strokes(['78,264 96,272 92,290', '214,264 236,272 242,292', '140,280 160,284 176,278'], 3, '#4b4c52', {
        opacity: 0.7,
      })
    return (
      glow(160, 160, 152, '#f7c77a', 0.5) +
      rock +
      at(
        -10,
        -8,
        seated({ ...look, heavy: 1.35, claw: ['#fff7dc', '#d8b566'] }) +
          at(134, 104, tigerFace({ ...look, fur: ['#fffdf4', '#f6e4c6', '#dda260'] }), 0.92),
        1,
      )
    )
  },
  // a fierce sovereign in a cloud of dark fire
  () => {
    const look = {
      fur: ['#b9bcc6', '#7f8494', '#4f5466'],
      white: '#eef0f2',
      ink: '#20222c',
      mark: '#23252f',
      eye: '#ff7a3c',
      nose: '#9b6b6c',
    }
    const fire = [
      [176, 100, 1.1, 8],
      [212, 108, 1.3, 16],
      [248, 108, 1.1, 24],
      [140, 96, 0.9, -4],
      [50, 268, 0.7, -14],
      [212, 272, 0.7, 0],
    ]
    return (
      glow(166, 160, 152, '#d98a78', 0.5) +
      ground(160, 282, 140) +
      at(
        8,
        10,
        fire.map(([x, y, s, t]) => smoke(x, y, s, ['#f0a184', '#b5483a'], '#5e211f', t)).join('') +
          prowling(look) +
          at(86, 130, tigerFace({ ...look, roar: true }), 0.94),
        0.94,
      )
    )
  },
  // no sixth age stands in the records
  () => '',
  // the general in his plates of bronze
  () => {
    const look = { fur: ['#ffffff', '#eceef0', '#bcc4cc'], ink: '#2a2d36', mark: '#3b3f4b', eye: '#ffc12e' }
    const plate = shape => form(shape, { fill: GOLD, w: 3, ink: '#5f4013', depth: 4 })
    const rivets = list =>
      list.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="2.6" fill="#fff3c4"/>`).join('')
    const plates =
      plate('150,84! 188,104 228,100! 236,130 226,156! 190,164 156,158! 146,120!') +
      strokes(['152,108 190,122 232,116', '152,134 190,146 230,138'], 3, '#5f4013', { head: 0, tail: 0 }) +
      rivets([
        [166, 102],
        [192, 112],
        [216, 108],
        [166, 128],
        [192, 135],
        [218, 130],
        [168, 150],
        [192, 155],
        [214, 150],
      ]) +
      plate('112,128 136,112 162,128 168,154 142,172 114,160') +
      form('139,128! 150,142! 139,158! 128,142!', { fill: ['#f08a6a', '#b8382a'], w: 2.4, ink: '#5f1711' }) +
      plate('94,236 114,230 136,236! 134,252 114,254 96,252!')
    return (
      glow(166, 160, 152, '#f3d38a', 0.6) +
      ground(160, 282, 140) +
      at(
        8,
        10,
        prowling({ ...look, plates }) +
          at(
            86,
            130,
            tigerFace(look) +
              form('-18,-50! -12,-66 0,-80! 12,-66 18,-50! 0,-44', { fill: GOLD, w: 2.8, ink: '#5f4013' }) +
              form(ellipse(0, -58, 5), { fill: ['#f08a6a', '#b8382a'], w: 1.8, ink: '#5f1711' }),
            0.94,
          ),
        0.94,
      )
    )
  },
  // the seven mansions of the autumn sky
  () => {
    const look = {
      fur: ['#eef2ff', '#aab8e2', '#6478b8'],
      white: '#f6f8ff',
      ink: '#1f2850',
      mark: '#33428a',
      eye: '#ffe27a',
      nose: '#8a8fc0',
    }
    const nodes = [
      [176, 62],
      [200, 130],
      [226, 178],
      [238, 226],
      [190, 264],
      [152, 214],
      [118, 262],
    ]
    return (
      glow(160, 160, 156, '#7f93e0', 0.7, 150, 0.15) +
      at(
        -14,
        2,
        seated({ ...look, heavy: 1.35, claw: ['#ffffff', '#c8d4ff'] }) +
          at(134, 104, tigerFace(look), 0.92) +
          nodes
            .slice(1)
            .map((n, i) => stroke(`${nodes[i]} ${n}`, 2.2, '#fff0b4', { head: 0, tail: 0, opacity: 0.9 }))
            .join('') +
          nodes.map(([x, y], i) => star(x, y, i % 3 ? 5 : 7)).join(''),
        1.02,
      ) +
      [
        [36, 92],
        [60, 30],
        [250, 44],
        [284, 110],
        [24, 214],
        [270, 296],
      ]
        .map(([x, y]) => spark(x, y, 7, '#f0cf73'))
        .join('')
    )
  },
  // lord of the west, white metal and gold
  () => {
    const look = {
      fur: ['#ffffff', '#f8f1e0', '#d9c79d'],
      ink: '#33261a',
      mark: '#7d5213',
      eye: '#3f9fd6',
      claw: ['#fff3c4', '#dba53a'],
    }
    const blades = Array.from({ length: 11 }, (_, i) =>
      at(
        160,
        148,
        form('-6,-102! 0,-138! 6,-102! 0,-94!', {
          fill: ['#ffffff', '#ecd08a', '#b98a33'],
          w: 2,
          ink: '#6d4a18',
        }),
        1,
        -100 + i * 20,
      ),
    ).join('')
    return (
      glow(166, 150, 154, '#ffe29a', 0.8) +
      halo(160, 148, 110, 6) +
      blades +
      at(8, 12, prowling(look) + at(86, 130, tigerFace(look), 0.96), 0.94) +
      mist(62, 286, 0.85) +
      mist(164, 292, 0.75) +
      mist(252, 286, 0.85, -1)
    )
  },
]
export const tiger = age => AGES[age]()
