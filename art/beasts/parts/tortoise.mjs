/** What the tortoise is made of. */
import { at, C, dark, ellipse, form, limb, pale, stroke, strokes } from '../../lib/ink.mjs'

export const SCUTES = [
  '88,180! 104,144! 138,130! 152,160! 134,186! 98,192!',
  '138,130! 152,110! 190,108! 204,126! 188,158! 152,160!',
  '204,126! 232,140! 252,176! 244,190! 212,186! 188,158!',
  '134,186! 152,160! 188,158! 212,186! 200,202! 144,204!',
]
export const shrink = (shape, k) => {
  const p = shape
    .replaceAll('!', '')
    .split(' ')
    .map(w => w.split(',').map(Number))
  const c = [0, 1].map(i => p.reduce((s, q) => s + q[i], 0) / p.length)
  return p.map(q => `${c[0] + (q[0] - c[0]) * k},${c[1] + (q[1] - c[1]) * k}!`).join(' ')
}

/** The dome with its plates; `core` lights up the middle of each plate. */
export function shell({ shell: tone, plate, ink, core, rim = tone }) {
  const dome = '70,206! 76,166 104,126 148,102 192,100 232,118 260,156 270,204! 220,214 120,216'
  const edge = form(
    '62,204! 84,196 130,206 176,208 224,204 258,194 278,200! 274,216 230,226 176,230 116,228 70,220',
    { fill: rim, w: 3.2, ink, depth: 4 },
  )
  const notches = strokes(
    [
      '92,200 88,222',
      '120,206 118,228',
      '148,208 148,229',
      '178,209 180,230',
      '208,207 213,228',
      '236,201 243,222',
    ],
    2.4,
    ink,
    { head: 0, tail: 0 },
  )
  const plates = SCUTES.map(
    s =>
      form(shrink(s, 0.95), { fill: plate, w: 2.6, ink }) +
      form(shrink(s, 0.62), { fill: core ?? plate.map(c => pale(c, 0.18)), w: 1.9, ink }) +
      (core ? '' : form(shrink(s, 0.3), { fill: plate.map(c => dark(c, 0.1)), w: 1.4, ink })),
  ).join('')
  return (
    form(dome, {
      fill: tone,
      w: 3.6,
      ink,
      depth: 12,
      inside:
        plates +
        form('60,190! 110,130 160,104 220,108! 160,116 116,142 84,190!', {
          fill: '#fffdf2',
          w: 0,
          opacity: 0.22,
        }),
    }) +
    edge +
    notches
  )
}

export const leg = (text, skin, ink, x, y) =>
  limb(text, { fill: skin, w: 3.2, ink, depth: 4 }) +
  [-1, 0, 1]
    .map(k =>
      at(x + k * 9, y, form('-4,-4! -6,4 -3,9! 3,5 4,-4!', { fill: ['#f7efd9', '#c9b88f'], w: 1.6, ink })),
    )
    .join('') +
  strokes(
    [
      `${x - 9},${y - 18} ${x - 2},${y - 14} ${x + 6},${y - 18}`,
      `${x - 8},${y - 28} ${x},${y - 24} ${x + 8},${y - 28}`,
    ],
    1.9,
    ink,
    { opacity: 0.6 },
  )

/** A turtle's own head, neck at 0, 0. */
export const turtleHead = ({ skin, belly, ink, eye = '#2a2626', brows = '' }) =>
  form('20,-2 13,-16 -3,-21 -20,-18 -32,-8 -36,2 -28,10 -8,16 10,15 19,8', {
    fill: skin,
    w: 3.4,
    ink,
    depth: 4,
    inside: form('-40,4! -24,6 -4,6 8,8 16,30! -40,30!', { fill: belly, w: 0 }),
  }) +
  stroke('-35,3 -24,5 -12,4 -4,-1', 2.4, ink, { head: 0.1, tail: 0.5 }) +
  form(ellipse(-14, -7, 5.6, 5.2, 18), { fill: pale(C.gold, 0.3), w: 2.4, ink }) +
  `<circle cx="-15" cy="-7" r="2.9" fill="${eye}"/><circle cx="-16.4" cy="-8.6" r="1.2" fill="#fff"/>` +
  `<circle cx="-30" cy="-3" r="1.3" fill="${ink}"/>` +
  brows

/** The whole tortoise; `head` may be another beast's. */
export function tortoise(o) {
  const { skin, ink, head, neck = '112,196,18 88,188,17 72,170,15 66,148,13', top = '', tail } = o
  const deep = skin.map(c => dark(c, 0.18))
  return (
    (tail ?? limb('262,210,10 284,220,7 300,236,1.5', { fill: skin, w: 3, ink })) +
    leg('132,208,17 122,230,15 120,246,14', deep, ink, 118, 256) +
    leg('214,208,17 222,230,15 224,244,14', deep, ink, 222, 254) +
    limb(neck, { fill: skin, w: 3.2, ink, depth: 5, inside: '' }) +
    strokes(['98,180 92,192 96,204', '84,174 78,186 80,198'], 2, ink, { opacity: 0.5 }) +
    shell(o) +
    top +
    leg('100,206,20 90,230,17 88,248,16', skin, ink, 86, 260) +
    leg('246,206,20 255,228,17 257,246,16', skin, ink, 255, 258) +
    (head ?? at(56, 150, turtleHead(o), 1.1))
  )
}
