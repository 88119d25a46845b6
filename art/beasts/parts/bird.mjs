/** What birds are made of: feathers, wings, plumes, heads, and the two ways in which they hold themselves. */
import { curve, normals, pts } from '../../lib/brush.mjs'
import { at, C, dark, ellipse, form, GOLD, limb, pale, stroke, strokes } from '../../lib/ink.mjs'

export const rad = deg => (deg * Math.PI) / 180

/** One feather from 0, 0 along x. */
export const feather = (l, w, fill, ink, line = 2.2) =>
  form(
    `0,0! ${l * 0.3},${-w} ${l * 0.78},${-w * 0.95} ${l},${w * 0.1}! ${l * 0.82},${w * 0.75} ${l * 0.35},${w * 0.7}`,
    { fill, w: line, ink, dir: [1, 0.3] },
  ) +
  stroke(`${l * 0.08},0 ${l * 0.5},${-w * 0.1} ${l * 0.9},${w * 0.05}`, line * 0.7, ink, { opacity: 0.55 })

/**
 * An open wing that grows from 0, 0: long quills, a second row, then the arm.
 * from, to: directions in degrees of the first and the last quill; long: length of the first.
 */
export function wing({ from, to, long, quills = 9, first, second, arm, ink }) {
  const lead = [Math.cos(rad(from)), Math.sin(rad(from))]
  const rows = [
    [first, 1, 0.62, 11],
    [second, 0.66, 0.5, 10],
  ]
  let out = ''
  for (const [fill, reach, base, w] of rows) {
    for (let i = quills - 1; i >= 0; i--) {
      const t = i / (quills - 1)
      const a = from + (to - from) * t ** 0.9
      const along = long * base * (1 - t * 0.95)
      const l = long * reach * (1 - 0.5 * t) - along * 0.45
      out += at(
        lead[0] * along * 0.8,
        lead[1] * along * 0.8,
        feather(l, w * (long / 130) * (1 - 0.15 * t), fill, ink),
        1,
        a,
      )
    }
  }
  const tip = long * 0.56
  const bend = [-lead[1] * 10, lead[0] * 10]
  out += limb(
    [
      [0, 0, 17 * (long / 130)],
      [lead[0] * tip * 0.5 - bend[0] * 0.4, lead[1] * tip * 0.5 - bend[1] * 0.4, 14 * (long / 130)],
      [lead[0] * tip, lead[1] * tip, 5],
    ],
    { fill: arm, w: 3, ink, depth: 4 },
  )
  return out
}

/** A long tail plume with a fringe and an eye at its end. */
export function plume(text, { fill, ink, eye, thick = 1 }) {
  const way = pts(text)
  const line = curve(way, false, 3)
  const nor = normals(line)
  let fringe = ''
  for (let i = 8; i < line.length - 3; i += 4) {
    const t = i / line.length
    const size = (6 + 12 * t) * thick
    for (const s of [1, -1]) {
      const [x, y] = line[i]
      const n = nor[i]
      const f = [-n[1], n[0]]
      const p = (u, v) => [x + n[0] * s * u + f[0] * v, y + n[1] * s * u + f[1] * v]
      const tip = p(size, size * 1.15)
      fringe += form(
        [p(0, -3), p(size * 0.72, size * 0.2), tip, p(size * 0.3, size * 0.75)].map((q, k) =>
          Object.assign(q, { corner: k !== 1 && k !== 3 }),
        ),
        { fill, w: 1.5, ink },
      )
    }
  }
  const end = line[line.length - 1]
  const before = line[line.length - 5]
  const turn = (Math.atan2(end[1] - before[1], end[0] - before[0]) * 180) / Math.PI
  const drop = eye
    ? at(
        end[0],
        end[1],
        form('-12,0! 2,-12 18,-12 30,0! 18,12 2,12', { fill, w: 2.4, ink }) +
          form(ellipse(11, 0, 9, 7.5, 24), { fill: GOLD, w: 1.8, ink }) +
          form(ellipse(12, 0, 4.4, 4, 18), { fill: eye, w: 0 }),
        thick,
        turn,
      )
    : ''
  return (
    fringe +
    stroke(
      line.map((q, i) => [q[0], q[1], 0.7 + 0.5 * Math.sin((i / line.length) * 3.1)]),
      5 * thick,
      ink,
      { head: 0, tail: 0 },
    ) +
    stroke(line, 2.2 * thick, C.goldLight, { head: 0, tail: 0 }) +
    drop
  )
}

/** The head, beak to the left, around 0, 0, some 50 wide. grown 0..1 narrows the eye and lifts the crest. */
export function birdHead({
  coat,
  breast,
  ink,
  beak = ['#f3cf7a', '#c58b34'],
  eye = '#2a2226',
  crest,
  cap,
  long = 1,
}) {
  return (
    (crest ?? '') +
    form(`-16,-7! ${-28 * long},-6 ${-38 * long},1 ${-40 * long},9! ${-33 * long},6 -15,9!`, {
      fill: beak,
      w: 2.6,
      ink,
    }) +
    stroke(`-16,2 ${-26 * long},2 ${-36 * long},4`, 1.8, ink, { head: 0.1 }) +
    form('-20,0 -17,-14 -4,-22 11,-20 21,-8 24,8 18,22 0,24 -14,16', {
      fill: coat,
      w: 0,
      inside: form('-24,6! -8,6 2,14 4,30! -30,30!', { fill: breast, w: 0 }) + (cap ?? ''),
    }) +
    stroke('26,8 21,-8 11,-20 -4,-22 -17,-14 -20,0 -14,14 -8,20', 3.2, ink, { head: 0.2, tail: 0.3 }) +
    form('-13,-3! -7,-9 2,-8 7,-3! 0,1 -8,1', { fill: pale(C.gold, 0.4), w: 2.2, ink, step: 1 }) +
    `<circle cx="-3" cy="-4" r="3.2" fill="${eye}"/><circle cx="-4.3" cy="-5.3" r="1.2" fill="#fff"/>`
  )
}

/** Crest feathers with round tips. */
export const crestOf = (n, size, fill, ink) =>
  Array.from({ length: n }, (_, i) => {
    const a = -118 + i * (n > 3 ? 22 : 28)
    return at(
      2 + i * 3,
      -16,
      stroke(`0,0 ${size * 0.5},-5 ${size},-2`, 3.2, ink, { head: 0, tail: 0.2 }) +
        form(
          `${size * 0.5},-3! ${size * 0.85},-9 ${size * 1.2},-6 ${size * 1.35},1 ${size * 1.1},6 ${size * 0.8},4`,
          { fill, w: 2, ink },
        ),
      1,
      a + 24,
    )
  }).join('')

export const foot = (x, y, ink, turn = 0) =>
  at(
    x,
    y,
    strokes(['0,-22 0,0', '0,0 -12,5 -16,4', '0,0 -2,8 -5,11', '0,0 10,5 14,4'], 4, ink, {
      head: 0,
      tail: 0.4,
    }),
    1,
    turn,
  )

export const breastMarks = (list, ink) =>
  strokes(
    list.map(
      ([x, y, s = 6]) => `${x - s},${y - s * 0.5} ${x - s * 0.2},${y + s * 0.5} ${x + s},${y - s * 0.2}`,
    ),
    2,
    ink,
    { head: 0.3, tail: 0.3, opacity: 0.55 },
  )

/** A branch to sit on. */
export const branch = bloom =>
  stroke('34,262 92,250 160,258 226,248 290,256', 13, '#4b3f3a', { head: 0.2, tail: 0.5 }) +
  stroke('198,250 232,232 262,226', 6, '#4b3f3a', { head: 0, tail: 0.7 }) +
  stroke('40,259 92,247 160,255 220,246', 3, '#8d7a6c', { opacity: 0.8 }) +
  [
    [262, 224],
    [66, 250],
    [282, 250],
    [238, 230],
  ]
    .slice(0, bloom)
    .map(
      ([x, y]) =>
        Array.from({ length: 5 }, (_, i) =>
          at(
            x,
            y,
            form('0,0! -5,-5 -3,-12 3,-12 5,-5', { fill: ['#fff3ee', '#eea79a'], w: 1.6, ink: '#9c4a44' }),
            1,
            i * 72,
          ),
        ).join('') + form(ellipse(x, y, 2.6), { fill: C.gold, w: 0 }),
    )
    .join('')

/** A bird on a branch with its wings folded. */
export function perched(o) {
  const { coat, breast, ink, first, second, tail, head, marks = true } = o
  return (
    (tail ?? [12, 24, 36].map(a => at(214, 196, feather(78, 9, first, ink), 1, a)).join('')) +
    foot(146, 252, '#7a5536') +
    foot(172, 250, '#7a5536') +
    form('100,112 122,100 148,118 186,142 222,182 234,206! 206,222 168,234 132,230 104,206 90,170 88,136', {
      fill: coat,
      w: 3.4,
      ink,
      depth: 11,
      inside:
        form('70,110! 98,124 116,160 142,200 196,240! 60,250!', { fill: breast, w: 0 }) +
        (marks
          ? breastMarks(
              [
                [104, 160],
                [116, 178],
                [104, 188],
                [130, 196],
                [118, 206],
                [146, 212],
                [132, 220],
              ],
              ink,
            )
          : ''),
    }) +
    [0, 1, 2, 3, 4]
      .map(i => at(152 + i * 4, 150 + i * 8, feather(104 - i * 11, 11, first, ink), 1, 36 - i * 3.4))
      .reverse()
      .join('') +
    [0, 1, 2, 3]
      .map(i => at(142 + i * 3, 146 + i * 9, feather(66 - i * 7, 10, second, ink), 1, 38 - i * 2))
      .reverse()
      .join('') +
    form('128,134! 152,130 176,148 184,172! 166,184 146,182 130,162', { fill: coat, w: 3, ink, depth: 4 }) +
    breastMarks(
      [
        [150, 148],
        [164, 158],
        [148, 164],
        [162, 172],
      ],
      ink,
    ) +
    at(104, 106, head, 1.15)
  )
}

/** A bird on the wing, its tail streaming behind. */
export function flying(o) {
  const {
    coat,
    breast,
    ink,
    first,
    second,
    arm = coat,
    head,
    tails,
    eye,
    reach = 150,
    thick = 1,
    plate = '',
  } = o
  const shade = fill => fill.map(c => dark(c, 0.13))
  return (
    at(
      146,
      146,
      wing({
        from: -104,
        to: -178,
        long: reach * 0.84,
        first: shade(first),
        second: shade(second),
        arm: shade(arm),
        ink,
      }),
    ) +
    tails.map(t => plume(t, { fill: first, ink, eye, thick })).join('') +
    foot(160, 214, '#a3702f', -24) +
    foot(176, 212, '#a3702f', -30) +
    [30, 46, 62, 78].map(a => at(198, 182, feather(44, 8, second, ink), 1, a)).join('') +
    limb('84,84,14 90,112,14 106,140,22 136,164,30 172,180,28 206,188,14 222,190,5', {
      fill: coat,
      w: 3.4,
      ink,
      depth: 9,
      inside:
        form('50,84! 86,104 98,138 118,168 150,194 214,208! 60,240!', { fill: breast, w: 0 }) +
        breastMarks(
          [
            [106, 146],
            [116, 162],
            [112, 172],
            [130, 178],
            [128, 190],
            [146, 192],
            [162, 198],
          ],
          ink,
        ),
    }) +
    plate +
    at(166, 160, wing({ from: -56, to: 24, long: reach, first, second, arm, ink })) +
    at(84, 78, head, 0.98)
  )
}
