/** The meditation cushion, woven from rush. Box 240 × 144; the figure covers most of its top. */
import { C, ellipse, form, glow, stroke } from '../lib/ink.mjs'

const STRAW = ['#f2dda8', '#dcb877', '#b98f50']
const LINE = '#6d4f2a'

/** One plait of the weave, leaning along the rim. */
function plait(x, y, wide, lean) {
  return form(
    [
      [x - wide, y + 5.5 * lean],
      [x - wide * 0.2, y - 6],
      [x + wide, y - 5.5 * lean],
      [x + wide * 0.2, y + 6],
    ].map(p => Object.assign(p, { corner: false })),
    { fill: ['#f7e4b4', '#cfa564'], w: 1.5, ink: LINE, step: 1 },
  )
}

function rim(cy, ry, lean) {
  let out = ''
  const n = 24
  for (let i = 0; i <= n; i++) {
    // from the ends to the middle, so that each plait tucks under the next
    const k = i % 2 ? n - (i >> 1) : i >> 1
    const a = Math.PI * (0.02 + (0.96 * k) / n)
    out += plait(
      120 - Math.cos(a) * 109,
      cy + Math.sin(a) * ry,
      3 + 7.5 * Math.sin(a),
      k < n / 2 ? lean : -lean,
    )
  }
  return out
}

export function cushion() {
  const ground = glow(120, 118, 118, '#8a7550', 0.35, 24)
  const body = form('4,62! 5,90 22,112 64,131 120,138 176,131 218,112 235,90 236,62!', {
    fill: STRAW,
    w: 2.4,
    ink: LINE,
    depth: 9,
  })
  const rings = [1, 0.84, 0.68, 0.52, 0.36]
    .map(k =>
      form(ellipse(120, 58, 116 * k, 44 * k, 70), {
        fill: k === 1 ? ['#f8e8bd', '#e3c283'] : ['#f6e3b3', '#dfbd7e'],
        w: 1.9,
        ink: LINE,
      }),
    )
    .join('')
  let ticks = ''
  for (let i = 0; i < 56; i++) {
    const a = (i / 56) * Math.PI * 2
    const p = k => `${120 + Math.cos(a + k * 0.1) * 116 * k},${58 + Math.sin(a + k * 0.1) * 44 * k}`
    ticks +=
      stroke(`${p(0.98)} ${p(0.86)}`, 1.3, LINE, { opacity: 0.55 }) +
      stroke(`${p(0.82)} ${p(0.7)}`, 1.2, LINE, { opacity: 0.4 })
  }
  return (
    ground + body + rim(82, 42, 1) + rim(70, 42, -1) + rings + ticks + glow(120, 40, 60, C.goldLight, 0.2, 14)
  )
}
