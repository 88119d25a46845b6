/** Signs that come back all over the set: cloud, flame, wave, halo, star, lightning. */
import { box, curve, rnd } from './brush.mjs'
import { bristles, C, ellipse, form, glow, id, ringD, stroke, strokes } from './ink.mjs'

/** Lets a painted thing run out into the paper below: whole above y0, gone at y1. */
export function fading(content, y0, y1) {
  const name = id()
  const far = 400
  return (
    `<linearGradient id="${name}" gradientUnits="userSpaceOnUse" x1="0" y1="${y0}" x2="0" y2="${y1}">` +
    '<stop offset="0" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>' +
    `<mask id="${name}m" maskUnits="userSpaceOnUse" x="${-far}" y="${-far}" width="${far * 3}" height="${far * 3}">` +
    `<rect x="${-far}" y="${-far}" width="${far * 3}" height="${far * 3}" fill="url(#${name})"/></mask>` +
    `<g mask="url(#${name}m)">${content}</g>`
  )
}

/** An auspicious cloud, some 110 wide, around its own middle: curls above, nothing but mist below, unless it is `solid`. */
export function cloud(fill = ['#ffffff', '#dfe7ea'], ink = C.soft, w = 2, solid = false) {
  const body = form(
    '-60,16 -46,6 -48,-8 -32,-17 -19,-12 -11,-26 9,-28 22,-15 36,-19 49,-8 45,5 62,14 40,24 0,27 -40,24',
    {
      fill,
      w: w * 1.25,
      ink,
      depth: 5,
    },
  )
  return (
    (solid ? body : fading(body, -2, 24)) +
    strokes(
      [
        '-18,9 -30,10 -39,1 -33,-9 -24,-6 -26,2',
        '14,8 28,8 36,-1 29,-9 21,-5 24,2',
        '-6,-3 8,-4 13,-15 4,-21 -5,-16 -1,-9',
      ],
      w * 1.15,
      ink,
      { head: 0.5, tail: 0.3 },
    ) +
    (solid ? '' : bristles('-64,17 -20,22 30,21 70,15', 10, ink, { opacity: 0.35, ragged: 0.8, n: 5 }))
  )
}

/** Clouds of one colour, to be set at the foot of a picture; side -1 turns one round. */
export const mistOf =
  (fill, ink) =>
  (x, y, scale, side = 1) =>
    `<g transform="translate(${x} ${y}) scale(${scale * side} ${scale})">${cloud(fill, ink, 2.6)}</g>`

/** The soft shadow under a beast's feet. */
export const ground = (cx, cy, r) => glow(cx, cy, r, '#4a4a52', 0.32, r * 0.15)

/** A four pointed glint. */
export const spark = (x, y, r, color = C.goldLight) =>
  `<path d="M${x} ${y - r}Q${x + r * 0.12} ${y - r * 0.12} ${x + r} ${y}Q${x + r * 0.12} ${y + r * 0.12} ${x} ${y + r}` +
  `Q${x - r * 0.12} ${y + r * 0.12} ${x - r} ${y}Q${x - r * 0.12} ${y - r * 0.12} ${x} ${y - r}Z" fill="${color}"/>`

/** A flame that leans to the right, 60 high, standing on 0, 0. */
export function flame(fill = ['#ffdf8a', '#f08a3c', '#cf3f2a'], ink = '#8e2a20', w = 2) {
  return (
    form('0,0 -14,-6 -18,-20 -10,-32! -8,-24 -4,-38 6,-60! 6,-44 14,-34 20,-42! 20,-20 12,-4', {
      fill,
      w,
      ink,
      dir: [0.1, -1],
    }) + form('0,-2 -8,-10 -3,-22 4,-32! 7,-20 9,-8', { fill: ['#fff3c4', '#ffd36b'], w: 0 })
  )
}

/** A thin ring of gold light behind the head or body. */
export function halo(cx, cy, r, w = 5, color = C.gold) {
  return (
    glow(cx, cy, r * 1.25, C.goldLight, 0.5, r * 1.25, 0.45) +
    `<path d="${ringD(ellipse(cx, cy, r, r, 90), ellipse(cx, cy, r - w, r - w, 90))}" fill="${color}"/>` +
    `<path d="${ringD(ellipse(cx, cy, r - w * 0.25, r - w * 0.25, 90), ellipse(cx, cy, r - w * 0.6, r - w * 0.6, 90))}" fill="${C.goldLight}"/>`
  )
}

export const star = (x, y, r = 4) =>
  glow(x, y, r * 3, '#fff0b0', 0.9) +
  spark(x, y, r * 1.6, '#fff7d8') +
  `<circle cx="${x}" cy="${y}" r="${r * 0.5}" fill="#fff"/>`

/** A constellation: bright and lesser stars, joined by a thread of light. */
export const constellation = nodes =>
  nodes
    .slice(1)
    .map((n, i) => stroke(`${nodes[i]} ${n}`, 1.8, '#fff0b8', { head: 0, tail: 0, opacity: 0.8 }))
    .join('') + nodes.map(([x, y], i) => star(x, y, i % 3 ? 4.5 : 6.5)).join('')

/** Lightning along the points: a hard bright line in a soft one. */
export function bolt(points, w = 5, color = '#f2c24a') {
  return (
    stroke(points, w * 2.6, color, { head: 0, opacity: 0.3 }) +
    stroke(points, w, color, { head: 0 }) +
    stroke(points, w * 0.45, '#fffbe0', { head: 0 })
  )
}

/** Ripples of the sea as the old painters drew them: rows of ringed half discs, `n` in the front row. */
export function sea(cx, y, n, r = 22, fill = ['#f3fbfb', '#8cc4cf'], ink = C.azure, w = 2) {
  const hump = (x, base, k) => {
    const disc = q =>
      [...ellipse(x, base, q, q * 0.86, 36).filter(p => p[1] <= base + 0.1)].sort((a, b) => a[0] - b[0])
    const cut = q => {
      const arc = disc(q)
      return [...arc, [x + q, base + 4], [x - q, base + 4]]
    }
    return (
      form(cut(r * k), { fill, w, ink }) +
      [0.7, 0.42]
        .map(q => stroke(disc(r * k * q), w * 0.85, ink, { head: 0.1, tail: 0.1, opacity: 0.85 }))
        .join('')
    )
  }
  let out = ''
  for (let i = 0; i < n - 1; i++) out += hump(cx + (i - (n - 2) / 2) * r * 1.62, y - r * 0.42, 0.94)
  const order = Array.from({ length: n }, (_, i) => i).sort(
    (a, b) => Math.abs(b - (n - 1) / 2) - Math.abs(a - (n - 1) / 2),
  )
  for (const i of order)
    out += hump(cx + (i - (n - 1) / 2) * r * 1.62, y, 1 - 0.05 * Math.abs(i - (n - 1) / 2))
  return out
}

/** The ground under feet: a few dry sweeps of thin ink. */
export const shade = (cx, y, r) =>
  bristles(`${cx - r},${y - 2} ${cx},${y + 2} ${cx + r},${y - 2}`, 17, '#7d7a78', {
    opacity: 0.36,
    ragged: 0.7,
  })

/** A rock: a wash with a wet edge above, cut with the side of the brush, and no line below. */
export function rock(points, fill = ['#d5d2c8', '#9c9a93', '#6f6d6a']) {
  const line = curve(points, true)
  const [x0, y0, x1, y1] = box(line)
  const cuts = Array.from({ length: 11 }, (_, i) => {
    const x = x0 + ((x1 - x0) * (i + 0.5)) / 11 + rnd(-6, 6)
    const y = y0 + rnd(6, 26)
    return bristles(`${x},${y} ${x - 7},${y + 16} ${x - 20},${y + rnd(34, 54)}`, rnd(8, 15), '#45434a', {
      opacity: 0.5,
      ragged: 0.7,
    })
  }).join('')
  return fading(
    form(line, { fill, w: 4, ink: '#3d3b40', depth: 6, inside: cuts }),
    y0 + (y1 - y0) * 0.5,
    y1 - 4,
  )
}
