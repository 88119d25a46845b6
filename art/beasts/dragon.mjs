/** 青龙 in its ten ages: a snake that becomes the dragon of the east. Box 312, facing left. */
import { pts } from '../lib/brush.mjs'
import { at, bloom, bristles, C, form, GOLD, GOLD_LINE, glow, room, stroke, strokes } from '../lib/ink.mjs'
import { bolt, constellation, fading, halo, mistOf, sea, shade, spark } from '../lib/motifs.mjs'
import { coil, serpent } from '../lib/serpent.mjs'
import { dragonHead, leg, pearl, snakeHead, tuft } from './parts/dragon.mjs'

/**
 * One set of cloud tones serves the ages from the climbing dragon on, except the constellation,
 * which has stars instead.
 */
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
/**
 * The fins take their colour from the mane. The first two looks have no mane, so their ages, still
 * plain snakes, leave fins out.
 */
const fins = (look, size = 0.9, every = 2) => ({ size, every, color: look.mane })

/** A grown dragon: far legs, body, tail, near legs, and the head where the body begins. */
function grown(look, { body, end = true, front, hind, size = 1, nod = 0, crest = 0.95, head = {}, ...more }) {
  // The body is text, read here into points. It must be written from head to tail, because the
  // first point carries the head and the last two give the tail its direction. Values after x and
  // y are ignored here.
  const way = pts(body)
  const [x, y] = way[0]
  const [before, last] = way.slice(-2)
  // The angle of the last stretch, in degrees, turns the tuft so that it continues the tail. For
  // the climbing dragon the body ends 170,280 then 142,290, which gives about 160 degrees, to the
  // left and a little down. At least two points are needed, or last is undefined.
  const turn = (Math.atan2(last[1] - before[1], last[0] - before[0]) * 180) / Math.PI
  // The far legs are copies of the near ones, moved by 20,2, shrunk to 88 percent and turned back
  // by 34 degrees: a front leg at 202,100 with turn -12 and size 0.95 gets a partner at 222,102
  // with turn -46 and size 0.836. The filter lets a dragon do without hind legs. A front leg is
  // required, as it is read without a check below.
  const far = [front, hind]
    .filter(Boolean)
    .map(([lx, ly, t, s]) => at(lx + 20, ly + 2, leg(look), s * 0.88, t - 34))
    .join('')
  // The order is the depth: far legs and tuft go under the body, near legs and head over it.
  // Whatever else the caller passes, such as gold or scales, ends in more and goes to the body
  // alone; as it is spread last, it can also replace side or fin. Changes for the head go through
  // head, which overrides the look.
  return (
    far +
    (end && look.mane ? at(last[0], last[1], tuft(look.mane, look.ink), 0.72, turn) : '') +
    serpent(body, { ...look, side: -1, fin: fins(look, crest), ...more }) +
    (hind ? at(hind[0], hind[1], leg({ ...look, fringe: look.mane }), hind[3], hind[2]) : '') +
    at(front[0], front[1], leg({ ...look, fringe: look.mane }), front[3], front[2]) +
    at(x, y, dragonHead({ ...look, ...head }), size, nod)
  )
}

/** A way that winds around an upright pole, from the bottom to the top; what the pole hides has the depth 0. */
function winding({ x, pole, from, to, turns, wide, thick, start = Math.PI * 0.9 }) {
  // There are 32 steps to a turn, so three turns give 97 points, both ends included. With so few
  // turns that n rounds to 0, the division below would give NaN.
  const n = Math.round(turns * 32)
  return Array.from({ length: n + 1 }, (_, i) => {
    const t = i / n
    // The start of 0.9 pi, or 162 degrees, puts the first point on the left of the pole and
    // slightly in front.
    const a = start + t * turns * Math.PI * 2
    // The body tapers at the bottom, where the tail is: it begins at a tenth of thick and is full
    // from about t 0.41. With thick 15 the tip is 1.5.
    const fat = thick * Math.min(1, 0.1 + t * 2.2)
    // The sine tells front from back. It also shifts y by up to 7, so the front of a loop hangs
    // lower than the back and the winding looks round. Above -0.1 the point is in front, depth 5.
    // Behind, it counts as hidden while its distance from the axis is less than pole, else it is
    // 3, behind but visible beside the pole. With wide 42 and pole 12, straight behind gives 0,
    // and 45 degrees to the side gives 29.7, hence 3.
    return [
      x + Math.cos(a) * wide,
      from + (to - from) * t + Math.sin(a) * 7,
      fat,
      Math.sin(a) > -0.1 ? 5 : Math.abs(Math.cos(a)) * wide < pole ? 0 : 3,
    ]
  })
}
/**
 * This turns points back into the text that serpent takes, commas within a point and spaces
 * between them, rounded to one decimal. The depths are whole numbers and pass unchanged, which
 * matters because they are later matched by value.
 */
const written = list => list.map(p => p.map(v => Math.round(v * 10) / 10).join(',')).join(' ')

/**
 * The index is the age and must match the order of LOOK, because dragon picks both with the same
 * number.
 */
const AGES = [
  // a grass snake, curled up
  look => {
    // The neck is listed upwards and ends at 136,122, where the head is put below, at 138,123; the
    // two have to move together. The other bodies in this list are written head first and use side
    // -1, while this one uses 1.
    const body = coil({
      cx: 170,
      cy: 240,
      rx: 80,
      ry: 28,
      turns: 2.3,
      thick: 14,
      rise: 13,
      start: Math.PI * 0.4,
      neck: '128,190,12 132,168,11 148,152,11 156,136,11 146,124,11 136,122,10',
    })
    return (
      shade(168, 272, 98) +
      serpent(body, { ...look, side: 1, scales: 0.3, spots: '#6d7a48' }) +
      at(138, 123, snakeHead(look), 0.82)
    )
  },
  // scales of jade, wound around the bamboo
  look => {
    const way = winding({ x: 176, pole: 12, from: 276, to: 112, turns: 3, wide: 42, thick: 15 })
    // The winding climbs from tail to neck. Three points are added at its upper end to lead away
    // from the cane, then the whole is reversed, so that the body starts at 118,62, next to the
    // head.
    const body = written([...way, [120, 96, 15, 5], [126, 76, 14.5, 5], [118, 62, 12, 5]].reverse())
    // The cane is four pieces, 74 apart, each from 3 to 72 below its start, which leaves a gap of
    // 5 at the joints. From y0 12 the first spans 15 to 84, the second begins at 89 and the last
    // ends at 306. The waist narrows to 0.86: a half width of 15 becomes 12.9. The pole of 12
    // given to winding is a little less, so the body counts as hidden only once its middle line is
    // behind the cane.
    const cane = (x, wide, y0 = 12, fill = ['#d3dfae', '#93ab6b', '#647d48']) =>
      [0, 1, 2, 3]
        .map(i =>
          form(
            `${x - wide},${y0 + i * 74 + 3}! ${x + wide},${y0 + i * 74 + 3}! ${x + wide * 0.86},${y0 + i * 74 + 38} ${x + wide},${y0 + i * 74 + 72}! ${x - wide},${y0 + i * 74 + 72}! ${x - wide * 0.86},${y0 + i * 74 + 38}`,
            { fill, w: 2.2, ink: '#37452a', dir: [1, 0.1] },
          ),
        )
        .join('')
    const leaf = (x, y, t, l = 52) =>
      at(
        x,
        y,
        form(`0,0! ${l * 0.3},-7 ${l},1! ${l * 0.4},6`, {
          fill: ['#8fab6c', '#4c6d45'],
          w: 1.4,
          ink: '#2c3f28',
        }),
        1,
        t,
      )
    // Both passes of the body share these options; if they differed, the snake would change its
    // look where it goes behind the cane.
    const snake = { ...look, side: -1, scales: 0.5, spots: '#d8f5c8', under: 0.97 }
    // The body is drawn in two passes with the cane between them: first depth 0, then 3 and 5.
    // Those are the depths that occur in this body. A point with another depth would belong to
    // neither pass.
    return (
      bloom(170, 150, 110, 120, '#a5d6b4', 0.45) +
      fading(cane(232, 8, 22, ['#dfe6c8', '#b3c29a']), 220, 300) +
      serpent(body, { ...snake, only: [0] }) +
      fading(cane(176, 15), 260, 306) +
      leaf(190, 82, -24) +
      leaf(190, 84, 14, 62) +
      leaf(238, 54, -40) +
      leaf(238, 56, 22, 58) +
      leaf(162, 18, 160, 46) +
      serpent(body, { ...snake, only: [3, 5] }) +
      at(120, 62, snakeHead(look), 0.98, -6)
    )
  },
  // the first crest: it swims, now above and now below the water
  look => {
    // A wave is centred on x and reaches w to both sides: wave(102, 244, 52) runs from 50,244 over
    // 81.2,249 and 117.6,241 to 154,246.
    const wave = (x, y, w, o = 0.75) =>
      stroke(
        `${x - w},${y} ${x - w * 0.4},${y + 5} ${x + w * 0.3},${y - 3} ${x + w},${y + 2}`,
        5.4,
        '#4b8f98',
        { head: 0.3, tail: 0.6, opacity: o },
      )
    // The swimmer is not one body but three separate loops, all made here so that their scales and
    // fins agree.
    const part = text => serpent(text, { ...look, side: -1, scales: 0.5, fin: fins(look, 1) })
    // Each loop runs on down to y 262 or more, past the lower height given to fading, so its cut
    // ends stay out of sight. The loops are painted from the thin tail to the thick neck, then the
    // head, then the waves that cover the waterline.
    return room(
      0.93,
      bloom(160, 220, 150, 60, '#8ccac6', 0.6) +
        fading(part('226,262,13,5 236,222,13,5 258,204,12,5 280,222,10,5 288,262,9,5'), 226, 246) +
        fading(part('142,268,19,5 150,216,19,5 178,184,19,5 208,212,18,5 216,268,17,5'), 226, 250) +
        fading(
          part('92,112,17,5 122,122,19,5 136,156,21,5 118,196,22,5 106,230,22,5 106,276,22,5'),
          226,
          254,
        ) +
        at(90, 110, snakeHead({ ...look, horn: ['#f4ead0', '#b9a06c'] }), 1.2) +
        wave(102, 244, 52) +
        wave(180, 250, 62) +
        wave(262, 246, 46) +
        wave(130, 268, 90, 0.5) +
        wave(230, 272, 60, 0.4) +
        strokes(['66,232 58,218 62,208', '150,232 146,222 150,214'], 4, '#4b8f98', { head: 0, tail: 0.8 }),
      190,
      210,
    )
  },
  // a flood dragon: it has legs, and comes down with its river, half in the water
  look => {
    const body =
      '92,134,17,5 118,156,21,5 152,158,24,5 186,174,24,5 214,194,21,5 242,194,17,5 264,174,12,5 270,148,8,5 262,126,2,5'
    // Unlike the wave of the age before, this one takes its points as they are.
    const wave = (points, w, color = '#4f8592', o = 0.8) =>
      stroke(points, w, color, { head: 0.25, tail: 0.65, opacity: o })
    // Only the dragon is wrapped in fading, between 196 and 226. The body stays above y 194 while
    // the legs reach into that band and dissolve. One stretch of water lies behind it and the rest
    // is painted over it.
    return room(
      0.91,
      bloom(150, 190, 150, 60, '#a3c5cd', 0.6) +
        bristles('60,196 130,184 210,198 304,188', 30, '#8fb4bd', { opacity: 0.6, ragged: 0.7 }) +
        fading(
          grown(look, {
            body,
            front: [144, 172, 46, 0.84],
            crest: 0.8,
            size: 0.94,
            nod: -4,
            head: { grown: 0.3, beard: false },
          }),
          196,
          226,
        ) +
        bristles('4,232 70,214 150,222 230,212 308,224', 34, '#6f9aa6', {
          opacity: 0.8,
          ragged: 0.6,
          n: 13,
        }) +
        bristles('30,256 120,240 210,250 300,240', 22, '#3f6c7a', { opacity: 0.65, ragged: 0.8, n: 8 }) +
        wave('92,216 120,200 150,206 176,218 206,212', 6) +
        wave('190,222 222,208 250,212 282,204', 5) +
        wave('20,222 44,208 70,212 96,224', 6),
      60,
      230,
    )
  },
  // the river's king rises and sings
  look => {
    // This body stops at 150,286 at nearly full thickness, without a tail. The tail is a second
    // serpent that rises from 228,286, and the sea painted last covers the gap between them. That
    // is why grown gets end false: its tuft would sit on the cut end. The real one is placed by
    // hand at 286,196.
    const body = '150,104,18,5 176,122,21,5 184,158,23,5 160,190,24,5 136,220,24,5 138,256,23,5 150,286,22,5'
    return room(
      0.88,
      bloom(160, 150, 120, 130, '#8fc6d6', 0.5) +
        strokes(['64,34 52,24 50,10', '84,22 78,12 82,2', '46,52 32,48 22,38'], 4.4, C.gold, {
          head: 0.1,
          tail: 0.7,
        }) +
        serpent('228,286,13,5 232,256,12,5 252,226,10,5 274,214,7,5 288,192,2,5', {
          ...look,
          side: -1,
          fin: fins(look, 0.95),
        }) +
        at(286, 196, tuft(look.mane, look.ink), 0.62, -64) +
        grown(
          { ...look },
          { body, end: false, front: [186, 148, -4, 0.9], size: 0.98, nod: 36, head: { grown: 0.75 } },
        ) +
        sea(156, 296, 6, 29, ['#f4fcfd', '#8fc6d4'], look.ink, 2.4),
      160,
      300,
    )
  },
  // a dragon at last: it climbs through the clouds
  look => {
    const body =
      '132,74,18,5 164,72,21,5 196,88,23,5 200,122,23,5 164,146,23,5 126,166,22,5 122,200,21,5 158,220,19,5 196,234,16,5 200,262,12,5 170,280,8,5 142,290,2,5'
    // One cloud is painted before the dragon and three after it, so it passes between them.
    return room(
      0.86,
      bloom(160, 150, 110, 140, '#a9d6ca', 0.5) +
        mist(236, 108, 0.75, -1) +
        grown(look, { body, front: [202, 100, -12, 0.95], hind: [122, 196, 46, 0.85], size: 1, nod: 20 }) +
        mist(92, 152, 0.85) +
        mist(222, 206, 1.05, -1) +
        mist(104, 266, 1.15),
      170,
      236,
    )
  },
  // thunder's envoy falls out of the sky
  look => {
    const body =
      '104,206,19,5 138,196,22,5 158,166,23,5 148,132,22,5 166,102,21,5 206,104,20,5 234,126,18,5 260,108,15,5 254,74,11,5 264,46,7,5 290,30,2,5'
    // One bolt flashes behind the dragon and two in front. The gold is not a setting of grown
    // itself; it passes through to the body.
    return room(
      0.84,
      bloom(180, 130, 130, 120, '#8197c8', 0.5) +
        bloom(210, 60, 100, 44, '#4f5a78', 0.6) +
        bolt('226,20 198,48 216,60 176,92', 6) +
        grown(look, {
          body,
          front: [152, 182, 40, 0.98],
          hind: [222, 122, 8, 0.85],
          size: 1.02,
          nod: -24,
          gold: C.gold,
        }) +
        bolt('126,236 104,258 122,266 92,306', 7) +
        bolt('186,236 196,258 180,264 204,296', 5) +
        mist(262, 176, 0.6, -1),
      150,
      170,
    )
  },
  // the general on guard, wound around the pillar of heaven
  look => {
    const way = winding({ x: 184, pole: 28, from: 276, to: 134, turns: 2, wide: 62, thick: 22 })
    // One neck point leads from the winding to the head, and after the reversal it is the first.
    const body = written([...way, [118, 112, 21, 5]].reverse())
    // The pillar is centred on x 184, like the winding, and its waist is 56 wide. Half of that is
    // the pole of 28 given to winding; if the stone changes, that figure must follow, or the body
    // vanishes at the wrong place.
    const stone = form('152,34! 216,34! 212,160 218,300! 150,300! 156,160', {
      fill: ['#f0ece0', '#c3beb0', '#8f8a80'],
      w: 3,
      ink: '#45423f',
      depth: 9,
      dir: [1, 0.1],
      inside:
        bristles('170,50 166,160 172,290', 12, '#6b6761', { opacity: 0.4, ragged: 0.8 }) +
        bristles('202,60 206,170 200,290', 10, '#6b6761', { opacity: 0.4, ragged: 0.8 }),
    })
    const top =
      form('134,22 160,14 184,11 208,14 234,22! 224,34 214,42! 154,42! 144,34', {
        fill: GOLD,
        w: 2.8,
        ink: GOLD_LINE,
        depth: 4,
      }) + form('150,40! 218,40! 216,52! 152,52!', { fill: ['#d96b50', '#a93427'], w: 2.2, ink: '#4e1712' })
    const dragon = {
      ...look,
      side: -1,
      gold: C.goldLight,
      spots: '#f0c65c',
      under: 0.86,
      fin: fins(look, 1.05),
    }
    // The pillar has to come between the two passes of the body, so grown cannot be used here, and
    // legs and head are set one by one. As on the bamboo, depth 0 goes first and 3 and 5 follow
    // after the stone.
    return room(
      0.96,
      bloom(170, 160, 130, 130, '#e6b987', 0.4) +
        serpent(body, { ...dragon, only: [0] }) +
        fading(stone, 262, 304) +
        top +
        serpent(body, { ...dragon, only: [3, 5] }) +
        at(210, 178, leg({ ...look, fringe: look.mane }), 0.95, -30) +
        at(132, 124, leg({ ...look, fringe: look.mane }), 0.98, 44) +
        at(124, 106, dragonHead(look), 1.06, 4) +
        pearl(42, 206, 16) +
        mist(70, 284, 0.9) +
        mist(262, 290, 0.8, -1),
      170,
      150,
    )
  },
  // the seven mansions of the spring sky, bent like the new moon
  look => {
    const body =
      '100,186,19,5 106,146,22,5 132,106,24,5 178,84,25,5 226,96,24,5 256,134,22,5 258,182,19,5 232,222,15,5 192,238,11,5 160,228,7,5 146,206,2,5'
    // Seven stars set by hand along the curve of the body. They do not follow from it, so a new
    // curve needs new stars.
    const nodes = [
      [112, 178],
      [112, 132],
      [150, 94],
      [216, 92],
      [256, 140],
      [248, 206],
      [184, 238],
    ]
    return room(
      0.93,
      glow(164, 160, 150, '#7388cf', 0.5) +
        grown(look, {
          body,
          front: [146, 112, 4, 0.82],
          hind: [244, 178, 64, 0.78],
          size: 1,
          nod: -6,
          gold: '#bcd0ff',
          scales: 0.35,
        }) +
        constellation(nodes) +
        [
          [196, 160],
          [36, 84],
          [60, 262],
          [288, 60],
          [290, 262],
        ]
          .map(([x, y]) => spark(x, y, 7))
          .join(''),
      250,
      150,
    )
  },
  // lord of the east, coiled around himself before the rising sun
  look => {
    // The depth falls from 6 at the neck through 5 to 4 on the outer coil. On the scale used by
    // winding a larger depth is nearer, so the neck lies in front. All of it is drawn in one pass,
    // as nothing has to stand between.
    const body =
      '186,150,22,6 222,164,25,6 226,202,26,5 182,228,27,5 122,226,26,5 76,194,25,4 58,142,24,4 80,86,23,4 134,54,21,4 196,50,19,4 248,78,16,4 274,126,13,4 270,180,10,4 284,222,6,4 290,250,2,4'
    return room(
      0.95,
      halo(166, 146, 126, 7) +
        grown(look, {
          body,
          front: [214, 178, -14, 1],
          hind: [122, 236, 30, 0.85],
          size: 1.14,
          crest: 1.2,
          gold: C.goldLight,
          head: { eye: '#ff9a3c' },
        }) +
        pearl(146, 196, 15) +
        mist(66, 284, 0.95) +
        mist(246, 288, 0.95, -1),
      150,
      150,
    )
  },
]

/**
 * The look goes in as the shared object from LOOK, so a scene should spread it into a new one, as
 * grown does, and not change it. Ages run from 0 to 9; outside that there is no function, and the
 * call throws a TypeError.
 */
export const dragon = age => AGES[age](LOOK[age])
