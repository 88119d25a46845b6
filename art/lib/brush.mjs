/** The brush: points become curves, curves become strokes that swell and thin like ink. */

/** Light falls from the upper left, so every outline is heavier towards this direction. */
const SHADOW = [0.55, 0.835]

let seed = 1
/** Starts the small irregularities of a picture anew, so that a picture renders the same each time. */
export function reseed(n = 1) {
  seed = n * 2654435761 + 12345
}
export function rnd(a = 0, b = 1) {
  seed = (Math.imul(seed ^ (seed >>> 15), 2246822519) + 374761393) | 0
  const u = ((seed ^ (seed >>> 13)) >>> 0) / 4294967296
  return a + (b - a) * u
}

/**
 * Reads '10,20 30,40! 50,60,8': points with x and y, '!' for a corner,
 * and a third number where the caller wants one (a half width or a depth).
 */
export function pts(text) {
  if (typeof text !== 'string') return text
  return text
    .trim()
    .split(/\s+/)
    .map(word => {
      const corner = word.endsWith('!')
      const p = (corner ? word.slice(0, -1) : word).split(',').map(Number)
      p.corner = corner
      return p
    })
}

const dist = (a, b) => Math.hypot(a[0] - b[0], a[1] - b[1])
const lerp = (a, b, t) => a.map((v, i) => v + ((b[i] ?? v) - v) * t)

/** A smooth line through the points (centripetal, so that it never loops between uneven points). */
export function curve(text, closed = false, step = 2) {
  const p = pts(text)
  const n = p.length
  const out = []
  const count = closed ? n : n - 1
  for (let i = 0; i < count; i++) {
    const b = p[i]
    const c = p[(i + 1) % n]
    const mirror = (q, r) => [2 * q[0] - r[0], 2 * q[1] - r[1]]
    const a = b.corner || (!closed && i === 0) ? mirror(b, c) : p[(i - 1 + n) % n]
    const d = c.corner || (!closed && i === n - 2) ? mirror(c, b) : p[(i + 2) % n]
    const t1 = Math.sqrt(dist(a, b)) || 1e-3
    const t2 = t1 + (Math.sqrt(dist(b, c)) || 1e-3)
    const t3 = t2 + (Math.sqrt(dist(c, d)) || 1e-3)
    const steps = Math.max(2, Math.ceil(dist(b, c) / step))
    for (let k = 0; k < steps; k++) {
      const u = k / steps
      const t = t1 + (t2 - t1) * u
      const mix = (q, r, s, e) => [
        (q[0] * (e - t) + r[0] * (t - s)) / (e - s),
        (q[1] * (e - t) + r[1] * (t - s)) / (e - s),
      ]
      const a1 = mix(a, b, 0, t1)
      const a2 = mix(b, c, t1, t2)
      const a3 = mix(c, d, t2, t3)
      const at = mix(mix(a1, a2, 0, t2), mix(a2, a3, t1, t3), t1, t2)
      const rest = lerp(b.slice(2), c.slice(2), u)
      const q = [...at, ...rest]
      if (k === 0 && b.corner) q.turn = true
      out.push(q)
    }
  }
  if (!closed) out.push([...p[n - 1]])
  return out
}

const num = v => (Math.round(v * 10) / 10).toString()
export function dOf(line, closed = true) {
  return `M${line.map(q => `${num(q[0])} ${num(q[1])}`).join('L')}${closed ? 'Z' : ''}`
}

/** Unit normals to the left of the way. */
export function normals(line, closed = false) {
  const n = line.length
  return line.map((_, i) => {
    const a = line[closed ? (i - 1 + n) % n : Math.max(0, i - 1)]
    const b = line[closed ? (i + 1) % n : Math.min(n - 1, i + 1)]
    const l = dist(a, b) || 1
    return [(b[1] - a[1]) / l, -(b[0] - a[0]) / l]
  })
}

/** The outline of a stroke whose half width at i is half(i, 0..1). */
export function ribbon(line, half) {
  const nor = normals(line)
  const last = line.length - 1
  const side = s =>
    line.map((q, i) => {
      const h = half(i, i / last) * s
      return [q[0] + nor[i][0] * h, q[1] + nor[i][1] * h]
    })
  return [...side(1), ...side(-1).reverse()]
}

/** Slow wander between -1 and 1, the pressure of a hand. */
function wander(length) {
  const a = rnd(0, 6.3)
  const b = rnd(0, 6.3)
  return s => 0.6 * Math.sin(s / 17 + a) + 0.4 * Math.sin(s / 7.3 + b + length)
}

/** Where the brush runs dry the paper shows: slits along the last part of a stroke. */
function dryD(line, half) {
  const n = line.length - 1
  const count = Math.min(3, Math.floor(half(Math.round(n * 0.6)) / 1.3))
  let d = ''
  for (let k = 0; k < count; k++) {
    const from = Math.round(n * rnd(0.42, 0.68))
    const to = Math.min(n, from + Math.round(n * rnd(0.18, 0.42)))
    if (to - from < 4) continue
    const lane = ((k + 1) / (count + 1)) * 2 - 1 + rnd(-0.15, 0.15)
    const nor = normals(line)
    const way = []
    for (let i = from; i <= to; i++) {
      const h = half(i) * lane
      way.push([line[i][0] + nor[i][0] * h, line[i][1] + nor[i][1] * h])
    }
    const wide = (half(from) / (count + 1)) * 0.42
    // the other way round, so that it is cut out of the stroke
    d += dOf(ribbon(way, (_, t) => Math.sin(t * Math.PI) * wide).reverse())
  }
  return d
}

/** One stroke: presses down over `head`, lifts off over `tail` (shares of its length), `dry` ends in bristles. */
export function strokeD(
  text,
  w,
  { head = 0.18, tail = 0.5, tip = 0.12, step, dry = w > 5 && tail > 0.3 } = {},
) {
  const line = curve(text, false, step)
  const hand = wander(line.length)
  const ease = u => tip + (1 - tip) * Math.sin((Math.min(1, u) * Math.PI) / 2)
  const last = line.length - 1
  const half = i => {
    const t = i / last
    const press = Math.min(head ? ease(t / head) : 1, tail ? ease((1 - t) / tail) : 1)
    return (w / 2) * (line[i][2] ?? 1) * press * (1 + 0.3 * hand(i * 2))
  }
  return dOf(ribbon(line, half)) + (dry ? dryD(line, half) : '')
}

export function area(line) {
  let s = 0
  for (let i = 0; i < line.length; i++) {
    const a = line[i]
    const b = line[(i + 1) % line.length]
    s += a[0] * b[1] - b[0] * a[1]
  }
  return s / 2
}

/** Where the brush is lifted on its way around a shape: at the corners, or else where the light falls. */
function lifts(line, facing) {
  const n = line.length
  const cuts = []
  for (let i = 0; i < n; i++)
    if (line[i].turn && (!cuts.length || i - cuts[cuts.length - 1] > 5)) cuts.push(i)
  if (cuts.length) return cuts
  let best = 0
  for (let i = 1; i < n; i++) if (facing(i) < facing(best)) best = i
  return [best]
}

/**
 * The ink around a closed shape, stroke by stroke: each swells where it turns from the light,
 * thins to a hair where it meets it, and runs out before the next begins.
 */
export function contourD(line, w) {
  const nor = normals(line, true)
  const out = area(line) > 0 ? 1 : -1
  const n = line.length
  const hand = wander(n)
  const facing = i => (nor[i][0] * SHADOW[0] + nor[i][1] * SHADOW[1]) * out
  const cuts = lifts(line, facing)
  return cuts
    .map((from, c) => {
      const to = cuts[c + 1] ?? cuts[0] + n
      const way = []
      const half = []
      const long = Math.min(14, (to - from) * 0.42)
      for (let k = from; k <= to; k++) {
        const i = k % n
        way.push(line[i])
        const press = Math.min(1, 0.3 + (k - from) / long, 0.12 + (to - k) / (long * 1.25))
        half.push((w / 2) * Math.max(0.2, 0.78 + 0.58 * facing(i) + 0.3 * hand(k * 2)) * press)
      }
      return dOf(ribbon(way, i => half[i]))
    })
    .join('')
}

/** The wash under the line: it slips a little towards the shade and swells where the paper drinks. */
export function washD(line, slip) {
  const nor = normals(line, true)
  const out = area(line) > 0 ? 1 : -1
  const hand = wander(line.length)
  return dOf(
    line.map((q, i) => {
      const h = slip * 0.55 * hand(i * 2) * out
      return [q[0] + slip * 0.7 + nor[i][0] * h, q[1] + slip + nor[i][1] * h]
    }),
  )
}

export function box(line) {
  const xs = line.map(q => q[0])
  const ys = line.map(q => q[1])
  return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)]
}
