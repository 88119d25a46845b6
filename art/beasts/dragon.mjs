/** 青龙 in its ten ages: a snake that becomes the dragon of the east. Box 312, facing left. */
import { pts } from '../lib/brush.mjs'
import { at, C, form, glow, stroke, strokes } from '../lib/ink.mjs'
import { bolt, ground, halo, mistOf, sea, spark, star } from '../lib/motifs.mjs'
import { coil, serpent } from '../lib/serpent.mjs'
import { dragonHead, leg, pearl, snakeHead, tuft } from './parts/dragon.mjs'

const mist = mistOf(['#ffffff', '#d7e6ea'], '#5f7c86')

/** The looks of the ages, from reed green to the blue of the eastern sky. */
const LOOK = [
  { back: '#9aa37a', belly: '#ece5c9', ink: '#3a3d2c' },
  { back: '#66aa8c', belly: '#f0efd2', ink: '#24453b', eye: '#e0653f' },
  { back: '#5a9b98', belly: '#e9f0da', ink: '#223f45', mane: ['#d6ede0', '#76b3a5'] },
  {
    back: '#83a0a8',
    belly: '#eeebde',
    ink: '#2c3b43',
    mane: ['#e6eeee', '#9db8bf'],
    horn: ['#e9dfc8', '#a8987a'],
  },
  {
    back: '#5792a8',
    belly: '#f3edd8',
    ink: '#213745',
    mane: ['#ecf6f6', '#93c0ca'],
    horn: ['#f3e6c4', '#b59a64'],
  },
  { back: '#5fa596', belly: '#f9f1d8', ink: '#22423f', mane: ['#ffffff', '#c2dad5'] },
  { back: '#5f7aa3', belly: '#efeadb', ink: '#242f47', mane: ['#fdeab0', '#d9a748'] },
  { back: '#4c9679', belly: '#faeabf', ink: '#1d3d34', mane: ['#f0a27c', '#c04c38'] },
  { back: '#4d5f98', belly: '#d3e1f5', ink: '#1d2343', mane: ['#e6edff', '#92a9e0'] },
  { back: '#2e97a8', belly: '#fdf0c6', ink: '#163c4b', mane: ['#fff2c0', '#e0a73e'] },
]
const fins = (look, size = 0.9, every = 2) => ({ size, every, color: look.mane })

/** A grown dragon: far legs, body, tail, near legs, and the head where the body begins. */
function grown(look, { body, front, hind, size = 1, crest = 0.95, head = {}, ...more }) {
  const way = pts(body)
  const [x, y] = way[0]
  const [end, last] = way.slice(-2)
  const turn = (Math.atan2(last[1] - end[1], last[0] - end[0]) * 180) / Math.PI
  const far = [front, hind]
    .filter(Boolean)
    .map(([lx, ly, t, s]) => at(lx + 20, ly + 2, leg(look), s * 0.88, t - 34))
    .join('')
  return (
    far +
    (look.mane ? at(last[0], last[1], tuft(look.mane, look.ink), 0.72, turn) : '') +
    serpent(body, { ...look, side: -1, fin: fins(look, crest), ...more }) +
    (hind ? at(hind[0], hind[1], leg({ ...look, fringe: look.mane }), hind[3], hind[2]) : '') +
    at(front[0], front[1], leg({ ...look, fringe: look.mane }), front[3], front[2]) +
    at(x, y, dragonHead({ ...look, ...head }), size)
  )
}

const AGES = [
  // a grass snake, curled up
  look => {
    const body = coil({
      cx: 170,
      cy: 236,
      rx: 88,
      ry: 32,
      turns: 2.3,
      thick: 16,
      rise: 15,
      start: Math.PI * 0.4,
      neck: '122,180,14 128,156,13 146,138,12 154,120,12 142,106,12 132,104,11',
    })
    return (
      ground(168, 264, 108) +
      serpent(body, { ...look, side: 1, scales: 0.3, spots: '#6d7a48' }) +
      at(134, 105, snakeHead(look), 0.92)
    )
  },
  // scales of jade, a spread hood
  look => {
    const body = coil({
      cx: 174,
      cy: 232,
      rx: 104,
      ry: 36,
      turns: 2.3,
      thick: 20,
      rise: 17,
      start: Math.PI * 0.4,
      neck: '118,170,18 122,140,18 144,116,17 150,94,16 136,82,15',
    })
    const hood =
      form('10,-14! 40,-10 52,16 44,52 22,76! 6,60 -8,34 -6,10!', {
        fill: ['#a8e2c0', '#4fae84', '#2b7a5d'],
        w: 3.4,
        ink: look.ink,
        depth: 5,
      }) + strokes(['14,0 28,18 28,52', '6,12 14,30 18,58'], 2.4, look.ink, { opacity: 0.6 })
    return (
      glow(166, 170, 140, '#8fdcb4', 0.35) +
      ground(172, 264, 122) +
      serpent(body, { ...look, side: 1, scales: 0.5, spots: '#d8f5c8' }) +
      at(136, 82, snakeHead({ ...look, hood }), 1.08) +
      spark(262, 120, 9, '#bff0d2') +
      spark(58, 168, 7, '#bff0d2')
    )
  },
  // the first crest and a nub of horn, upright in the reeds
  look => {
    const body =
      '124,92,16,5 146,108,18,5 156,140,20,5 134,176,21,5 108,210,21,5 130,246,21,5 186,252,20,5 238,236,18,5 250,200,16,4 214,180,14,4 180,196,12,3 186,226,11,2 226,262,9,2 270,264,6,2 292,240,2,2'
    return (
      glow(164, 170, 140, '#86d3c8', 0.4) +
      ground(176, 272, 120) +
      serpent(body, { ...look, side: -1, scales: 0.5, fin: fins(look, 0.9) }) +
      at(118, 88, snakeHead({ ...look, horn: ['#f4ead0', '#b9a06c'] }), 1.15) +
      sea(70, 276, 2, 18, ['#eefaf6', '#9fd5cb'], look.ink, 2.2)
    )
  },
  // a flood dragon: two legs, one horn, it runs with the river
  look => {
    const body =
      '112,112,17,5 148,122,20,5 194,108,21,5 238,120,21,5 256,160,20,5 226,196,19,5 172,202,18,5 122,212,16,5 110,240,14,5 148,256,12,5 206,252,9,5 248,250,6,5 270,226,2,5'
    return (
      glow(160, 180, 140, '#9cc7d2', 0.4) +
      grown(look, {
        body,
        front: [184, 122, 34, 0.9],
        crest: 0.7,
        size: 0.92,
        head: { grown: 0.3, beard: false },
      }) +
      sea(156, 290, 6, 26, ['#f6fbfb', '#a3c8d2'], look.ink, 2.4)
    )
  },
  // the river's king sings on the crest of the waves
  look => {
    const body =
      '122,108,18,5 162,96,21,5 208,104,22,5 230,138,22,5 206,172,22,5 156,184,21,5 124,208,20,5 140,242,19,5 196,246,17,5 240,220,14,5 258,176,11,5 274,140,7,5 272,108,2,5'
    return (
      glow(160, 160, 150, '#86cbe0', 0.5) +
      grown(look, { body, front: [196, 118, 26, 0.92], size: 0.98, head: { grown: 0.6 } }) +
      sea(156, 292, 6, 29, ['#f4fcfd', '#8fc6d4'], look.ink, 2.6)
    )
  },
  // a dragon at last: antlers, four legs, clouds to ride on
  look => {
    const body =
      '122,118,18,5 160,122,21,5 204,108,23,5 246,120,23,5 258,156,22,5 228,188,22,5 174,192,21,5 124,206,20,5 104,236,18,5 138,262,16,5 192,258,13,5 236,244,10,5 264,218,6,5 270,190,2,5'
    return (
      glow(160, 160, 152, '#a6e0d3', 0.55) +
      grown(look, { body, front: [212, 124, 30, 0.95], hind: [206, 200, 14, 0.85] }) +
      mist(76, 274, 0.95) +
      mist(222, 286, 0.85, -1) +
      mist(272, 88, 0.5)
    )
  },
  // thunder's envoy, its tail among the clouds
  look => {
    const body =
      '122,120,18,5 162,130,21,5 204,148,22,5 216,190,22,5 178,218,21,5 126,216,20,5 90,236,17,5 104,266,15,5 158,274,13,5 216,262,12,5 254,226,11,5 262,178,10,5 246,136,8,5 250,98,5,5 262,74,1.5,5'
    return (
      glow(160, 160, 152, '#8aa8e8', 0.6) +
      bolt('226,18 208,52 228,64 206,104', 6) +
      bolt('38,150 56,186 34,200 52,240', 6) +
      grown(look, { body, front: [196, 152, 34, 0.95], hind: [170, 226, 20, 0.72], gold: C.gold }) +
      bolt('298,236 280,254 294,270 276,300', 5) +
      mist(84, 286, 0.8) +
      mist(226, 292, 0.75, -1)
    )
  },
  // the general: gilded scales, a burning pearl
  look => {
    const body =
      '128,116,19,5 170,106,22,5 218,116,23,5 240,152,23,5 212,186,23,5 160,192,22,5 118,212,21,5 122,248,19,5 174,264,17,5 222,246,14,2 248,206,12,2 266,164,10,2 256,124,8,2 262,88,5,2 274,66,1.5,2'
    return (
      glow(160, 160, 154, '#ffd28a', 0.55) +
      at(
        4,
        12,
        grown(look, {
          body,
          front: [198, 124, 30, 1],
          hind: [196, 200, 10, 0.85],
          size: 1.04,
          crest: 1.1,
          gold: C.goldLight,
          spots: '#f0c65c',
        }),
        0.94,
      ) +
      pearl(44, 214, 17) +
      mist(82, 286, 0.85) +
      mist(228, 290, 0.85, -1)
    )
  },
  // the seven mansions of the spring sky
  look => {
    const body =
      '122,118,18,5 162,120,21,5 208,104,22,5 250,118,22,5 260,156,21,5 228,186,21,5 178,188,21,5 128,202,20,5 100,234,18,5 130,264,17,5 186,264,14,5 238,250,11,5 268,222,7,5 274,194,2,5'
    const nodes = [
      [66, 98],
      [126, 116],
      [208, 104],
      [258, 148],
      [180, 188],
      [104, 232],
      [186, 264],
      [268, 220],
    ]
    const lines = nodes
      .slice(1)
      .map((n, i) => stroke(`${nodes[i]} ${n}`, 2, '#ffeeb0', { head: 0, tail: 0, opacity: 0.85 }))
    return (
      glow(158, 160, 156, '#6f86dc', 0.75, 150, 0.2) +
      grown(look, {
        body,
        front: [214, 118, 30, 0.95],
        hind: [208, 196, 14, 0.85],
        gold: '#bcd0ff',
        scales: 0.35,
      }) +
      lines.join('') +
      nodes.map(([x, y], i) => star(x, y, i % 3 ? 5 : 7)).join('') +
      [
        [40, 200],
        [60, 260],
        [288, 60],
        [236, 44],
        [160, 300],
        [24, 140],
      ]
        .map(([x, y]) => spark(x, y, 7, '#f6dc8c'))
        .join('')
    )
  },
  // lord of the east
  look => {
    const body =
      '128,122,20,5 170,110,23,5 220,118,24,5 244,154,24,5 214,190,24,5 160,196,23,5 114,216,22,5 118,252,20,5 172,268,18,5 226,252,15,2 258,212,13,2 276,166,11,2 262,120,9,2 268,82,6,2 278,62,2,2'
    return (
      halo(164, 158, 134, 7) +
      glow(160, 160, 155, '#ffe08a', 0.5) +
      at(
        6,
        14,
        grown(look, {
          body,
          front: [200, 128, 30, 1.02],
          hind: [198, 206, 10, 0.88],
          size: 1.08,
          crest: 1.25,
          gold: C.goldLight,
          head: { eye: '#ff9a3c' },
        }),
        0.93,
      ) +
      pearl(40, 222, 18) +
      mist(74, 284, 0.95) +
      mist(232, 287, 0.92, -1) +
      spark(34, 40, 10)
    )
  },
]

export const dragon = age => AGES[age](LOOK[age])
