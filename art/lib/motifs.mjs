/** Signs that come back all over the set: cloud, flame, wave, halo, star, lightning. */
import { C, ellipse, form, glow, ringD, stroke, strokes } from './ink.mjs'

/** An auspicious cloud, some 110 wide, around its own middle. */
export function cloud(fill = ['#ffffff', '#dfe7ea'], ink = C.soft, w = 2) {
  return (
    form(
      '-56,14 -44,4 -46,-10 -30,-18 -18,-12 -10,-26 10,-28 22,-14 36,-18 48,-8 44,4 58,12 40,18 10,16 -24,20',
      { fill, w, ink, depth: 4 },
    ) +
    strokes(
      [
        '-22,8 -32,8 -38,0 -32,-8 -24,-5 -27,1',
        '18,6 28,6 34,-1 28,-8 21,-4 24,1',
        '-2,-4 8,-6 11,-15 3,-20 -5,-15 -1,-10',
      ],
      w * 0.9,
      ink,
    )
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
