/** What birds are made of: feathers laid stroke by stroke, plumes, beaks, claws. */
import { fur, skin } from '../../lib/body.mjs'
import { curve } from '../../lib/brush.mjs'
import { at, C, dark, ellipse, form, GOLD, hull, pale, soft, stroke, strokes, wash } from '../../lib/ink.mjs'

/** The fire birds' own colours. */
export const INK = '#40201a'
export const RED = ['#f58a5c', '#e2492b', '#ab2a1c']
export const FIRE = ['#f7c56a', '#e07b3c']
export const YOLK = ['#fbe6a8', '#dfa23c']
export const EYE = '#2f7f7a'

const rad = deg => (deg * Math.PI) / 180

/** One feather from 0, 0 along x: a single press of the brush, its tip the darkest. */
export const feather = (l, w, fill, ink, line = 1.8) =>
  form(
    `0,${-w * 0.3}! ${l * 0.35},${-w * 0.9} ${l * 0.8},${-w * 0.8} ${l},${w * 0.15}! ${l * 0.8},${w * 0.8} ${l * 0.35},${w * 0.75} 0,${w * 0.3}!`,
    {
      fill,
      w: line,
      ink,
      dir: [1, 0.15],
    },
  ) +
  stroke(`${l * 0.1},0 ${l * 0.5},${-w * 0.12} ${l * 0.93},${w * 0.1}`, line * 0.8, ink, {
    opacity: 0.5,
    tail: 0.7,
  })

/**
 * An open wing. arm: from the shoulder to the tip of the hand; inner, outer: direction in degrees and length of the
 * first and the last quill; n: how many; coats: washes of quills, second row, third row and arm.
 */
export function wing({ arm, inner, outer, n = 11, wide = 9, coats, ink, bulge = 0.12 }) {
  const line = curve(arm)
  const last = line.length - 1
  const row = (fill, reach, w, count, from = 0) => {
    let out = ''
    for (let i = count - 1; i >= 0; i--) {
      const t = from + (1 - from) * (i / (count - 1))
      const [x, y] = line[Math.round(t * last)]
      const a = inner[0] + (outer[0] - inner[0]) * t ** 1.15
      const l = (inner[1] + (outer[1] - inner[1]) * t) * (1 + bulge * Math.sin(t * Math.PI)) * reach
      out += at(x, y, feather(l, w * (0.9 + 0.2 * t), fill, ink), 1, a)
    }
    return out
  }
  return (
    row(coats[0], 1, wide, n) +
    row(coats[1], 0.62, wide * 0.95, n) +
    row(coats[2] ?? coats[1], 0.36, wide * 0.9, n + 1) +
    row(coats[3] ?? coats[1], 0.2, wide * 0.8, n + 4) +
    skin(
      [
        soft(
          line
            .filter((_, i) => i % 6 === 0 || i === last)
            .map((q, i, all) => [q[0], q[1], wide * (0.95 - (0.7 * i) / all.length)]),
        ),
      ].map(p => hull(p).outline),
      {
        fill: coats[3] ?? coats[1],
        w: 1.6,
        ink,
        depth: 0.5,
      },
    )
  )
}

/** A folded wing on the side of a bird: shoulder at 0, 0, quills along x, some 100 long. */
export const folded = (coats, ink) =>
  [
    [92, 8, 16],
    [100, 2, 12],
    [98, -4, 8],
    [88, -9, 4],
  ]
    .map(([l, a, y]) => at(10, y, feather(l, 8.5, coats[0], ink), 1, a))
    .join('') +
  [
    [58, 16, 14],
    [64, 8, 9],
    [62, 1, 4],
    [54, -5, 0],
  ]
    .map(([l, a, y]) => at(4, y, feather(l, 8.5, coats[1], ink), 1, a))
    .join('') +
  form('-14,4 -6,-11 14,-13 34,-6 46,4! 34,14 12,20 -8,16', {
    fill: coats[2] ?? coats[1],
    w: 2,
    ink,
    depth: 4,
  }) +
  strokes(['2,-3 9,1 4,7', '15,-4 22,1 16,8', '27,0 33,4 27,10'], 2, ink, { opacity: 0.6 })

/** A long tail plume: a soft vane around a bright rib, and an eye at its end where `eye` gives its colour. */
export function plume(points, { fill, ink, eye, thick = 1, rib = C.goldLight }) {
  const line = curve(points, false, 3)
  const n = line.length - 1
  const swell = i => Math.sin((0.1 + (0.8 * i) / n) * Math.PI)
  const vane = soft(
    line
      .filter((_, i) => i % 5 === 0 || i === n)
      .map((q, i, all) => [q[0], q[1], thick * (1.4 + 2.4 * swell((i / all.length) * n))]),
  )
  const barbs = soft(line.map((q, i) => [q[0], q[1], 0.55 + 0.6 * swell(i)]))
  const [end, before] = [line[n], line[n - 5]]
  const turn = (Math.atan2(end[1] - before[1], end[0] - before[0]) * 180) / Math.PI
  const hair = (side, color) =>
    fur(barbs, 15 * thick, color, { side, gap: 5, w: 4.6 * thick, opacity: 0.92, out: 0.72 })
  return (
    hair(1, dark(fill.at(-1), 0.12)) +
    hair(-1, dark(fill.at(-1), 0.12)) +
    hair(1, fill[0]) +
    hair(-1, fill[0]) +
    form(hull(vane).outline, { fill, w: 1.6, ink }) +
    stroke(line, 2.2 * thick, rib, { head: 0, tail: 0.3 }) +
    (eye
      ? at(
          end[0],
          end[1],
          form('-14,0! 0,-13 18,-12 32,0! 18,12 0,13', { fill, w: 2.2, ink }) +
            form(ellipse(11, 0, 9.6, 7.6, 24), { fill: GOLD, w: 1.4, ink }) +
            form(ellipse(13, 0, 4.8, 4.2, 18), { fill: [pale(eye, 0.2), eye], w: 0 }),
          thick,
          turn,
        )
      : '')
  )
}

/** Small feathers on breast and neck: rows of short arcs. */
export const down = (rows, color, w = 1.8) =>
  rows
    .flatMap(([x, y, n, gap, turn = 0]) =>
      Array.from({ length: n }, (_, i) =>
        at(
          x + (i - (n - 1) / 2) * gap,
          y,
          stroke(`${-gap * 0.45},-3 0,3 ${gap * 0.45},-3`, w, color, { head: 0.3, tail: 0.3 }),
          1,
          turn,
        ),
      ),
    )
    .join('')

/** Several plumes with the same looks, the first one lowest. */
export const plumes = (list, look) => list.map(p => plume(p, look)).join('')

/** A foot with three toes before and one behind, standing on x, y. */
export const foot = (x, y, ink = '#5a4030', s = 1, turn = 0) =>
  at(
    x,
    y,
    strokes(
      ['0,0 -9,3 -17,1 -20,6', '0,0 -6,7 -12,9 -14,14', '0,0 2,8 -1,13 0,17', '0,0 8,3 13,2 15,6'],
      4.6,
      ink,
      { head: 0, tail: 0.5, tip: 0.3 },
    ),
    s,
    turn,
  )

/**
 * Body, neck and head under one line. spine: from the head to the rump. coat, breast: washes;
 * beak: [turn, length, open]; crest: what stands on the head, drawn around its middle.
 */
export function bird(
  { coat, breast, ink, cap = '', eye = '#2a2226', horn = ['#f3cf7a', '#b9802c'], crest = '', bead = false },
  { spine, beak = [0, 1], marks = '', belly },
) {
  const { line } = hull(spine)
  const [x, y, r] = line[0]
  const [turn, long, open = 0] = beak
  const k = r / 18
  const bill =
    (open
      ? form(
          `-12,4! ${-24 * long},${8 + open} ${-32 * long},${9 + open}! ${-22 * long},${13 + open * 0.6} -10,13!`,
          { fill: horn, w: 1.8, ink },
        )
      : '') +
    form(`-13,-7! ${-24 * long},-7 ${-34 * long},-1 ${-38 * long},7! ${-28 * long},6 -13,8!`, {
      fill: horn,
      w: 2,
      ink,
    }) +
    (open ? '' : stroke(`-14,3 ${-24 * long},2 ${-34 * long},5`, 1.7, ink, { head: 0.1 }))
  const front = belly ? wash(belly, breast, 0.95, 'blur') : ''
  return (
    at(x, y, crest, k, turn) +
    at(x, y, bill, k, turn) +
    skin([spine], { fill: coat, w: 2.1, ink, depth: 0.8, inside: front + marks + at(x, y, cap, k, turn) }) +
    at(
      x,
      y,
      bead
        ? `<circle cx="-5" cy="-4" r="5.6" fill="${pale(breast, 0.4)}"/><circle cx="-5" cy="-4" r="4" fill="#231d1f"/><circle cx="-6.4" cy="-5.6" r="1.3" fill="#fff"/>`
        : // the long eye of the phoenix, its line drawn out towards the ear
          form('-13,-0.5! -8,-6 -1,-6.5 6,-4! 0,-0.6 -7,1', {
            fill: pale(C.gold, 0.5),
            w: 1.2,
            ink,
            step: 1,
          }) +
            `<circle cx="-4.4" cy="-3" r="2.5" fill="${eye}"/><circle cx="-5.4" cy="-4" r=".9" fill="#fff"/>` +
            stroke('-15,1 -9,-6.8 0,-7.6 13,-3.5', 2.2, ink, { head: 0.35, tail: 0.7 }),
      k,
      turn,
    )
  )
}

/** A crest of small feathers swept back from the top of the head. */
export const crest = (n, long, fill, ink, from = -100, to = -14) =>
  Array.from({ length: n }, (_, i) => {
    const t = i / Math.max(1, n - 1)
    const a = from + (to - from) * t
    const l = long * (1.15 + 0.75 * Math.sin((0.2 + 0.7 * t) * Math.PI))
    return at(
      Math.cos(rad(a)) * 11,
      Math.sin(rad(a)) * 12,
      form(`-4,-2! ${l * 0.4},-7 ${l * 0.8},-5 ${l},4! ${l * 0.7},5 ${l * 0.3},5 -4,4!`, {
        fill,
        w: 1.7,
        ink,
        dir: [1, 0.2],
      }) + stroke(`0,0 ${l * 0.5},-2 ${l * 0.9},2`, 1.4, ink, { opacity: 0.5 }),
      1,
      a,
    )
  }).join('')

/** A twig: one dry stroke, with side shoots and blossoms. */
export const twig = (way, shoots = [], blossoms = []) =>
  stroke(way, 11, '#4b403b', { head: 0.1, tail: 0.6, dry: true }) +
  strokes(shoots, 5, '#4b403b', { head: 0.05, tail: 0.6 }) +
  blossoms
    .map(([x, y, s]) =>
      at(
        x,
        y,
        [0, 72, 144, 216, 288]
          .map(a =>
            at(
              0,
              0,
              form('0,0 -5,-6 0,-13 5,-6', { fill: ['#fff1ec', '#e39a90'], w: 1, ink: '#a34f4a' }),
              1,
              a,
            ),
          )
          .join('') + `<circle r="2.4" fill="${C.gold}"/>`,
        s,
        x,
      ),
    )
    .join('')
