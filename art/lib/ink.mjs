/** Ink and colour: the palette, the washes and the few kinds of mark that every picture is made of. */
import { area, box, contourD, curve, dOf, reseed, strokeD } from './brush.mjs'

export const C = {
  ink: '#2c2a2f',
  soft: '#6b6a70',
  mist: '#b9c0c4',
  paper: '#faf5e9',
  gold: '#cf9f35',
  goldLight: '#f6dc8c',
  goldDeep: '#8f651d',
  jade: '#5da48d',
  azure: '#2f8391',
  vermilion: '#cb4630',
  dusk: '#3d5166',
  skin: '#f7e2cf',
  blush: '#e8a48c',
  hair: '#33323b',
}

/** Beaten gold from its lit to its shaded side, and the line around it. */
export const GOLD = ['#fdeaa6', '#e0b044', '#9c6a1c']
export const GOLD_LINE = '#5f4013'

const hex = c => [1, 3, 5].map(i => Number.parseInt(c.slice(i, i + 2), 16))
export function mix(a, b, t) {
  const p = hex(a)
  const q = hex(b)
  return `#${p
    .map((v, i) =>
      Math.round(v + (q[i] - v) * t)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`
}
export const dark = (c, t = 0.3) => mix(c, '#25222e', t)
export const pale = (c, t = 0.4) => mix(c, '#fffaf0', t)

let ids = 0
const id = () => `i${++ids}`

/** A colour, or a wash that runs from the first colour (lit) to the last (in shadow). */
export function paint(fill, [x0, y0, x1, y1] = [0, 0, 1, 1], dir = [0.55, 0.83]) {
  if (!Array.isArray(fill)) return { def: '', url: fill }
  const cx = (x0 + x1) / 2
  const cy = (y0 + y1) / 2
  const r = (Math.abs((x1 - x0) * dir[0]) + Math.abs((y1 - y0) * dir[1])) / 2
  const name = id()
  const stops = fill.map((c, i) => `<stop offset="${i / (fill.length - 1)}" stop-color="${c}"/>`).join('')
  const at = [cx - dir[0] * r, cy - dir[1] * r, cx + dir[0] * r, cy + dir[1] * r].map(v => v.toFixed(1))
  const ends = `x1="${at[0]}" y1="${at[1]}" x2="${at[2]}" y2="${at[3]}"`
  const def = `<linearGradient id="${name}" gradientUnits="userSpaceOnUse" ${ends}>${stops}</linearGradient>`
  return { def, url: `url(#${name})` }
}

/** Clips whatever is painted by the shape. */
export function within(line, content) {
  const name = id()
  return `<clipPath id="${name}"><path d="${dOf(line)}"/></clipPath><g clip-path="url(#${name})">${content}</g>`
}

/**
 * A closed form: wash, a soft shadow on its lower right, whatever lies `inside` it, and the ink line.
 * `depth` is how far the shadow reaches in, `w` the weight of the line (0: none).
 */
export function form(shape, o = {}) {
  const { fill = C.paper, w = 2, ink = C.ink, depth = 0, shade, inside = '', dir, opacity = 1, step } = o
  const line = Array.isArray(shape) && shape[0]?.corner === undefined ? shape : curve(shape, true, step)
  const p = paint(fill, box(line), dir)
  const base = Array.isArray(fill) ? fill[fill.length - 1] : fill
  let inner = inside
  if (depth) {
    const moved = line.map(q => [q[0] - depth * 0.55, q[1] - depth * 0.83])
    const [x0, y0, x1, y1] = box(line)
    const far = 60
    const frame = `M${x0 - far} ${y0 - far}H${x1 + far}V${y1 + far}H${x0 - far}Z`
    inner =
      `<path d="${frame}${dOf(moved)}" fill-rule="evenodd" fill="${shade ?? dark(base, 0.4)}" opacity=".42"` +
      ` filter="url(#${depth > 9 ? 'blurWide' : 'blur'})"/>${inside}`
  }
  const body = `${p.def}<path d="${dOf(line)}" fill="${p.url}"/>${inner ? within(line, inner) : ''}`
  const edge = w ? `<path d="${contourD(line, w)}" fill-rule="evenodd" fill="${ink}"/>` : ''
  return opacity < 1 ? `<g opacity="${opacity}">${body}${edge}</g>` : body + edge
}

/** A flat or washed shape without a line. */
export const wash = (shape, fill, opacity = 1, blur = '') =>
  `<g opacity="${opacity}"${blur ? ` filter="url(#${blur})"` : ''}>${form(shape, { fill, w: 0 })}</g>`

/** One brush stroke. */
export function stroke(points, w = 2, color = C.ink, o = {}) {
  const extra = o.opacity ? ` opacity="${o.opacity}"` : ''
  return `<path d="${strokeD(points, w, o)}" fill="${color}"${extra}/>`
}
export const strokes = (list, w, color, o) => list.map(s => stroke(s, w, color, o)).join('')

/** Points worked out in code, to be joined smoothly like written ones. */
export const soft = points => points.map(p => Object.assign([...p], { corner: false }))

/** A closed outline from x, y and half width triples: a limb, a horn, a feather shaft. */
export function limb(text, o = {}) {
  const line = curve(text, false, 2)
  const n = line.length - 1
  const at = i => {
    const a = line[Math.max(0, i - 1)]
    const b = line[Math.min(n, i + 1)]
    const l = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1
    return [(b[1] - a[1]) / l, -(b[0] - a[0]) / l]
  }
  const left = []
  const right = []
  line.forEach((q, i) => {
    const m = at(i)
    left.push([q[0] + m[0] * q[2], q[1] + m[1] * q[2]])
    right.push([q[0] - m[0] * q[2], q[1] - m[1] * q[2]])
  })
  const cap = (q, m, s) =>
    [0.12, 0.24, 0.37, 0.5, 0.63, 0.76, 0.88].map(u => {
      const a = Math.PI * u
      const c = Math.cos(a) * q[2]
      const d = Math.sin(a) * q[2] * 0.9
      return [q[0] + s * (m[0] * c - m[1] * d), q[1] + s * (m[1] * c + m[0] * d)]
    })
  const end = cap(line[n], at(n), 1)
  const outline = [...left, ...end, ...[...right].reverse(), ...cap(line[0], at(0), -1)]
  if (!o.open) return form(outline, o)
  // a limb that grows out of a body has no line where it begins
  const from = Math.round(n * o.open)
  const edge = [...left.slice(from), ...end, ...right.slice(from).reverse()]
  const { w = 2, ink = C.ink } = o
  return form(outline, { ...o, w: 0 }) + stroke(edge, w, ink, { head: 0.18, tail: 0.18, tip: 0.1 })
}

export const ellipse = (cx, cy, rx, ry = rx, n = 40, turn = 0) =>
  Array.from({ length: n }, (_, i) => {
    const a = (i / n) * Math.PI * 2
    const x = Math.cos(a) * rx
    const y = Math.sin(a) * ry
    return [cx + x * Math.cos(turn) - y * Math.sin(turn), cy + x * Math.sin(turn) + y * Math.cos(turn)]
  })

export const at = (x, y, content, scale = 1, turn = 0) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${content}</g>`
export const flip = (content, axis = 0) => `<g transform="matrix(-1 0 0 1 ${2 * axis} 0)">${content}</g>`
/** A half and its mirror image. */
export const both = (content, axis = 0) => content + flip(content, axis)
export const group = (content, attrs) => `<g ${attrs}>${content}</g>`

/** A round breath of colour that fades out. */
export function glow(cx, cy, r, color, opacity = 0.6, ry = r, hold = 0) {
  const name = id()
  const fade = [1, 0.9, 0.66, 0.38, 0.16, 0.05, 0]
  const stops = fade
    .map((v, i) => {
      const offset = (hold + ((1 - hold) * i) / 6).toFixed(3)
      return `<stop offset="${offset}" stop-color="${color}" stop-opacity="${(v * opacity).toFixed(3)}"/>`
    })
    .join('')
  const def = `<radialGradient id="${name}">${stops}</radialGradient>`
  return `${def}<ellipse cx="${cx}" cy="${cy}" rx="${r}" ry="${ry}" fill="url(#${name})"/>`
}

/** Turns shapes clockwise or not, for rings cut out of discs. */
export const ringD = (outer, inner) => {
  const same = Math.sign(area(outer)) === Math.sign(area(inner))
  return dOf(outer) + dOf(same ? [...inner].reverse() : inner)
}

/**
 * The finished picture. `rim` lays a thin edge of paper around it, for pictures that also stand on dark cards;
 * `ground` is the colour under a picture that fills its box. `hand` is how far the paper lets the edges wander, in three-hundredths of the picture.
 */
export function picture([w, h], draw, { hand = 1.4, grain = 0.075, seed = 1, rim = false, ground } = {}) {
  reseed(seed)
  ids = 0
  const content = draw()
  if (!content) throw new Error('nothing is drawn')
  if (/NaN|undefined/.test(content)) throw new Error('a point or a colour is missing')
  const k = Math.max(w, h) / 300
  const blur = (name, r) =>
    `<filter id="${name}" x="-40%" y="-40%" width="180%" height="180%"><feGaussianBlur stdDeviation="${r}"/></filter>`
  // The wash settles unevenly in the paper: slow mottling, never fine noise, which would bloat the files.
  const paper =
    `<filter id="paper" filterUnits="userSpaceOnUse" x="-12" y="-12" width="${w + 24}" height="${h + 24}"` +
    ' color-interpolation-filters="sRGB">' +
    `<feTurbulence type="fractalNoise" baseFrequency="${0.045 / k}" numOctaves="2" seed="${seed + 3}" result="n"/>` +
    `<feDisplacementMap in="SourceGraphic" in2="n" scale="${(hand * 2 * k).toFixed(2)}" xChannelSelector="R"` +
    ' yChannelSelector="G" result="s"/>' +
    `<feTurbulence type="fractalNoise" baseFrequency="${0.028 / k}" numOctaves="3" seed="${seed + 9}"/>` +
    `<feColorMatrix values="0 0 0 0 1  0 0 0 0 .98  0 0 0 0 .93  ${grain * 8} 0 0 0 ${-grain * 3.7}"/>` +
    '<feComposite in2="s" operator="atop"/></filter>'
  const edge =
    `<filter id="rim" filterUnits="userSpaceOnUse" x="0" y="0" width="${w}" height="${h}" color-interpolation-filters="sRGB">` +
    `<feMorphology in="SourceAlpha" operator="dilate" radius="${2.6 * k}"/><feGaussianBlur stdDeviation="${1.1 * k}" result="a"/>` +
    `<feFlood flood-color="${C.paper}" flood-opacity=".92"/><feComposite in2="a" operator="in"/>` +
    '<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>'
  const defs =
    (rim ? edge : '') + blur('blur', 2.4 * k) + blur('blurWide', 7 * k) + blur('blurFine', 1 * k) + paper
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}"><defs>${defs}</defs>` +
    (ground ? `<rect width="${w}" height="${h}" fill="${ground}"/>` : '') +
    `<g${rim ? ' filter="url(#rim)"' : ''}><g filter="url(#paper)">${content}</g></g></svg>`
  )
}
