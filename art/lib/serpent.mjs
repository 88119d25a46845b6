/** A long scaled body along a line that may cross itself: snakes, dragons, the tortoise's companion. */
import { curve, dOf, normals, pts, rnd } from './brush.mjs'
import { dark, form, id, mix, pale, pigment, stroke, within } from './ink.mjs'

const SHADOW = [0.55, 0.835]

/** Cuts the way into stretches of one depth; each reaches a little under its neighbours. */
function stretches(line) {
  const out = []
  let from = 0
  for (let i = 1; i <= line.length; i++) {
    if (i < line.length && Math.round(line[i][3]) === Math.round(line[from][3])) continue
    out.push({
      depth: Math.round(line[from][3]),
      from: Math.max(0, from - 1),
      to: Math.min(line.length - 1, i),
    })
    from = i
  }
  return out.sort((a, b) => a.depth - b.depth)
}

/**
 * points: x, y, half width, depth (higher lies on top). From the neck to the tip of the tail.
 * o.back, o.belly: colours; o.ink; o.side: 1 or -1, on which side of the way the belly is;
 * o.only: draws just the stretches of these depths, where something stands between them;
 * o.under: where the belly begins, in half widths from the middle;
 * o.fin: { size, color, every } for the crest; o.scales: how strongly they show; o.gold: bright edge of the belly.
 */
export function serpent(points, o) {
  const {
    back,
    belly,
    ink = dark(back, 0.72),
    side = 1,
    w = 2.7,
    scales = 0.5,
    fin,
    spots,
    gold,
    only,
    under = 0.38,
  } = o
  const line = curve(
    pts(points).map(p => Object.assign([p[0], p[1], p[2], p[3] ?? 0], { corner: p.corner })),
    false,
    3,
  )
  const nor = normals(line)
  const off = (i, f) => {
    const q = line[i]
    return [q[0] + nor[i][0] * q[2] * f * side, q[1] + nor[i][1] * q[2] * f * side]
  }
  const strip = (a, b, f, g) => {
    const one = []
    const two = []
    for (let i = a; i <= b; i++) {
      one.push(off(i, typeof f === 'function' ? f(i) : f))
      two.push(off(i, typeof g === 'function' ? g(i) : g))
    }
    return [...one, ...two.reverse()]
  }
  const shadowAt = s => i => {
    const lit = (nor[i][0] * SHADOW[0] + nor[i][1] * SHADOW[1]) * side * s
    return s * (1 - 0.85 * Math.max(0, lit))
  }

  // marks are set by the distance along the whole body, so that they run on from stretch to stretch
  const marks = []
  let run = 0
  for (let i = 1; i < line.length; i++) {
    run += Math.hypot(line[i][0] - line[i - 1][0], line[i][1] - line[i - 1][1])
    const gap = Math.max(5, line[i][2] * 0.62)
    if (run >= gap) {
      marks.push(i)
      run = 0
    }
  }

  const drawn = []
  let svg = ''
  const wanted = stretches(line).filter(s => !only || only.includes(s.depth))
  wanted.forEach(({ from, to, depth }) => {
    const body = strip(from, to, 1, -1)
    const d = dOf(body)
    // it throws a shadow on what lies below, but not on its own next piece
    const below = drawn
      .flatMap(r =>
        r.depth < depth
          ? [
              [r.from, Math.min(r.to, from - 26)],
              [Math.max(r.from, to + 26), r.to],
            ]
          : [],
      )
      .filter(([a, b]) => b - a > 2)
      .map(([a, b]) => dOf(strip(a, b, 1, -1)))
      .join('')
    if (below) {
      const name = id()
      svg +=
        `<clipPath id="${name}"><path d="${below}"/></clipPath><g clip-path="url(#${name})">` +
        `<path d="${d}" transform="translate(4 8)" fill="${dark(back, 0.7)}" opacity=".5" filter="url(#blur)"/></g>`
    }
    if (fin) {
      for (const [n, i] of marks.entries()) {
        if (i < from || i > to || n % (fin.every ?? 2)) continue
        const q = line[i]
        // a crest on the inside of a tight bend would only tangle
        const [u, v] = [nor[Math.max(0, i - 5)], nor[Math.min(line.length - 1, i + 5)]]
        if ((u[0] * v[1] - u[1] * v[0]) * side > 0.25) continue
        const size = (fin.size ?? 0.8) * (q[2] * 0.7 + 5)
        const j = Math.min(line.length - 1, i + Math.max(1, Math.round(size / 5)))
        const h = Math.max(0, i - Math.max(2, Math.round(size / 4)))
        const tip = off(j, -1)
        const m = nor[j]
        tip[0] -= m[0] * side * size
        tip[1] -= m[1] * side * size
        const a = off(h, -0.8)
        const b = off(Math.min(line.length - 1, i + 2), -0.8)
        const p = (v, corner) => Object.assign(v, { corner })
        svg += form([p(a, true), p(tip, true), p(b, true)], { fill: fin.color, w: w * 0.6, ink })
      }
    }
    svg += `<path d="${d}" fill="${pigment(back)}"/>`
    // the wash is uneven: lighter pools along the back
    let pools = ''
    for (let i = from + 4; i < to; i += 13) {
      const [x, y] = off(i, -0.3)
      pools += `<ellipse cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" rx="${rnd(10, 22).toFixed(1)}" ry="${rnd(6, 11).toFixed(1)}"/>`
    }
    svg += within(body, `<g fill="${pale(back, 0.7)}" opacity=".5" filter="url(#blur)">${pools}</g>`)
    svg += `<path d="${dOf(strip(from, to, under, 1))}" fill="${pigment(belly)}"/>`
    for (const i of marks) {
      if (i < from || i > to) continue
      const a = off(i, under + 0.02)
      const b = off(Math.max(0, i - 1), 1)
      svg += stroke(`${a} ${b}`, w * 0.42, mix(ink, belly, 0.25), { head: 0, tail: 0 })
      if (scales) {
        const back1 = Math.max(0, i - Math.round(line[i][2] / 7) - 1)
        for (const [f, g, h] of [
          [-0.85, -0.55, -0.25],
          [-0.25, 0.03, 0.34],
        ])
          svg += stroke(`${off(back1, f)} ${off(i, g)} ${off(back1, h)}`, w * 0.42, ink, {
            head: 0.3,
            tail: 0.3,
            opacity: scales,
          })
      }
      if (spots && i % 3 === 0)
        svg += `<path d="${dOf([off(i - 2, -0.5), off(i, -0.15), off(Math.min(to, i + 2), -0.5), off(i, -0.85)])}" fill="${spots}"/>`
    }
    svg += stroke(strip(from, to, under, 0).slice(0, to - from + 1), w * 0.6, gold ?? ink, {
      head: 0,
      tail: 0,
      opacity: gold ? 1 : 0.7,
    })
    for (const s of [1, -1])
      svg += `<path d="${dOf(strip(from, to, s, shadowAt(s)))}" fill="${dark(back, 0.6)}" opacity=".3"/>`
    for (const s of [1, -1]) {
      const edge = []
      for (let i = from; i <= to; i++) {
        const lit = (nor[i][0] * SHADOW[0] + nor[i][1] * SHADOW[1]) * side * s
        edge.push([...off(i, s), Math.max(0.3, 0.82 + 0.6 * lit)])
      }
      svg += stroke(edge, w, ink, { head: 0, tail: to === line.length - 1 ? 0.25 : 0 })
    }
    drawn.push({ from, to, depth })
  })
  return svg
}

/** A coil of rope seen from a little above: `turns` rings that climb and narrow, then the neck points. */
export function coil({ cx, cy, rx, ry, turns, thick, rise = 16, neck, tail = 0.25, start = 0 }) {
  const out = []
  const n = Math.round(turns * 12)
  for (let i = 0; i <= n; i++) {
    const t = i / n
    const a = start + t * turns * Math.PI * 2
    const shrink = 1 - 0.52 * t
    const front = Math.sin(a) > -0.1
    const lap = Math.floor((a - start) / (Math.PI * 2))
    const fat = thick * Math.min(1, 0.06 + ((t * turns) / tail) * 0.3)
    out.push([
      cx + Math.cos(a) * rx * shrink,
      cy + Math.sin(a) * ry * shrink - rise * t * turns,
      fat,
      lap * 2 + (front ? 1 : 0),
    ])
  }
  const top = out[out.length - 1][3] + 1
  const rest = pts(neck).map(p => [p[0], p[1], p[2] ?? thick, top])
  return [...out, ...rest].reverse()
}
