/** Living bodies: limbs that flow into each other under one line, and the marks that follow them. */
import { area, box, curve, dOf, normals, rnd, strokeD, washD } from './brush.mjs'
import { C, dark, hull, id, inkLine, paint, pale, pigment, stroke } from './ink.mjs'

/**
 * One skin over several parts. A part is a limb ('x,y,half width' points) or a closed outline.
 * The ink lies under the wash, so that only the line around the whole remains.
 */
export function skin(parts, o) {
  const { fill, w = 3, ink = C.ink, inside = '', depth = 1, dir, shade } = o
  const lines = parts.map(p => {
    const line = typeof p === 'string' ? hull(p).outline : p
    return area(line) > 0 ? line : [...line].reverse()
  })
  const d = lines.map(l => dOf(l)).join('')
  const all = box(lines.flat())
  const p = paint(fill, all, dir)
  const name = id()
  const deep = pigment(shade ?? dark(Array.isArray(fill) ? fill.at(-1) : fill, 0.5))
  const lit = Array.isArray(fill) ? fill[0] : fill
  return (
    p.def +
    inkLine(lines, w * 1.7, ink) +
    `<clipPath id="${name}"><path d="${d}"/></clipPath><path d="${d}" fill="${pigment(pale(lit, 0.55))}"/>` +
    `<g clip-path="url(#${name})"><path d="${lines.map(l => washD(l, w * 0.6)).join('')}" fill="${p.url}"/>` +
    (depth
      ? `<path d="${d}" fill="${deep}" opacity="${0.5 * depth}" filter="url(#insetWide)"/>` +
        `<path d="${d}" fill="${deep}" opacity="${0.35 * depth}" filter="url(#inset)"/>`
      : '') +
    `${inside}</g>`
  )
}

/** Short hairs along a line, from its left side outwards, laid towards its end; a third number makes them longer. */
export function fur(text, long, color, { gap = 5, w = 1.8, side = 1, opacity = 0.8, out = 0.4 } = {}) {
  const line = curve(text)
  const nor = normals(line)
  let d = ''
  for (let i = 1; i < line.length - 1; i += Math.max(1, Math.round((gap * rnd(0.6, 1.4)) / 2))) {
    const [x, y] = line[i]
    const [nx, ny] = [nor[i][0] * side, nor[i][1] * side]
    const [tx, ty] = [-nor[i][1], nor[i][0]]
    const l = long * rnd(0.7, 1.15) * (line[i][2] ?? 1)
    const p = (u, v) => Object.assign([x + nx * u + tx * v, y + ny * u + ty * v], { corner: false })
    d += strokeD([p(-l * 0.3 * out, -l * 0.3), p(l * 0.5 * out, l * 0.3), p(l * out, l)], w * rnd(0.7, 1.3), {
      head: 0.2,
      tail: 0.8,
      tip: 0.05,
    })
  }
  return `<path d="${d}" fill="${pigment(color)}" opacity="${opacity}"/>`
}

/** A point on a limb: at share t of its way, f half widths to its left. */
export function on(line, t, f) {
  const i = Math.max(0, Math.min(line.length - 1, Math.round(t * (line.length - 1))))
  const n = normals(line.slice(Math.max(0, i - 2), i + 3))[Math.min(2, i)] ?? [0, -1]
  return [line[i][0] + n[0] * line[i][2] * f, line[i][1] + n[1] * line[i][2] * f]
}

/**
 * Stripes across a limb. from, to: shares of its way; n: how many; side: 1 from the left edge, -1 from the right;
 * reach: how far they go, in half widths; lean: how far they slip along the way as they go.
 */
export function stripes(
  text,
  { n, from = 0, to = 1, side = 1, reach = 1.2, lean = 0.05, w = 6, color = C.ink },
) {
  const { line } = hull(text)
  let out = ''
  for (let k = 0; k < n; k++) {
    const t = from + ((to - from) * (k + 0.5)) / n + rnd(-0.012, 0.012)
    const long = reach * rnd(0.78, 1.12)
    const p = [0, 0.35, 0.7, 1].map((u, j) =>
      on(line, t + lean * (u - 0.2 * Math.sin(u * 3.1)), side * (1.08 - long * u)).concat(
        [1, 1.1, 0.75, 0.2][j],
      ),
    )
    out += stroke(
      p.map(q => Object.assign(q, { corner: false })),
      w * rnd(0.8, 1.15),
      color,
      {
        head: 0,
        tail: 0.55,
        tip: 0.05,
      },
    )
  }
  return `<g filter="url(#wet)">${out}</g>`
}
