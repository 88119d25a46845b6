/** Ink and colour: the palette, the washes and the few kinds of mark that every picture is made of. */
import { area, box, contourD, curve, dOf, normals, reseed, ribbon, rnd, strokeD, washD } from './brush.mjs'

export const C = {
  ink: '#2c2a2f',
  soft: '#6b6a70',
  paper: '#faf5e9',
  gold: '#cf9f35',
  goldLight: '#f6dc8c',
  goldDeep: '#8f651d',
  azure: '#2f8391',
  vermilion: '#cb4630',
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

const SOOT = '#25232a'

/**
 * Ground minerals are quieter than light: every colour but gold and cinnabar gives up some of its strength.
 * Dark tones go towards soot, so that all lines come out of one ink stone.
 */
const pigments = new Map()
export function pigment(c) {
  if (c?.length !== 7 || c[0] !== '#') return c
  if (pigments.has(c)) return pigments.get(c)
  const [r, g, b] = hex(c)
  const [top, low] = [Math.max(r, g, b), Math.min(r, g, b)]
  const light = 0.3 * r + 0.59 * g + 0.11 * b
  const warm = r === top && b === low && g - b > (r - b) * 0.42
  const gray = `#${Math.round(light).toString(16).padStart(2, '0').repeat(3)}`
  const cinnabar = r === top && r - low > 90
  const full = top ? (top - low) / top : 0
  let out = mix(c, gray, warm ? 0.04 : cinnabar ? 0.08 : 0.2)
  if (light < 92) out = mix(out, SOOT, Math.min(0.62, (92 - light) / 70) * (1 - 0.5 * full))
  pigments.set(c, out)
  return out
}

let ids = 0
/** A name for a gradient, clip or mask, new in its picture. */
export const id = () => `i${++ids}`

/** A colour, or a wash that runs from the first colour (lit) to the last (in shadow). */
export function paint(fill, [x0, y0, x1, y1] = [0, 0, 1, 1], dir = [0.55, 0.83]) {
  if (!Array.isArray(fill)) return { def: '', url: pigment(fill) }
  const cx = (x0 + x1) / 2
  const cy = (y0 + y1) / 2
  const r = (Math.abs((x1 - x0) * dir[0]) + Math.abs((y1 - y0) * dir[1])) / 2
  const name = id()
  // the wash begins thin, almost as paper, and gathers where it ran to
  const stops = [pale(fill[0], 0.5), ...fill]
    .map(
      (c, i) =>
        `<stop offset="${i ? 0.2 + (0.76 * (i - 1)) / (fill.length - 1) : 0}" stop-color="${pigment(c)}"/>`,
    )
    .join('')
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

/** The ink around closed shapes. */
export const inkLine = (lines, w, ink) =>
  `<path d="${lines.map(l => contourD(l, w)).join('')}" fill="${pigment(ink)}" opacity=".93"/>`

/**
 * A closed form: a breath of its colour on the paper, the wash that never quite meets its line, a soft shadow on
 * its lower right with the pigment settled at the edge, whatever lies `inside` it, and the ink line.
 * `depth` is how far the shadow reaches in, `w` the weight of the line (0: none).
 */
export function form(shape, o = {}) {
  const { fill = C.paper, w = 2, ink = C.ink, depth = 0, shade, inside = '', dir, opacity = 1, step } = o
  const line = Array.isArray(shape) && shape[0]?.corner === undefined ? shape : curve(shape, true, step)
  const [x0, y0, x1, y1] = box(line)
  const p = paint(fill, [x0, y0, x1, y1], dir)
  const base = Array.isArray(fill) ? fill[fill.length - 1] : fill
  const d = dOf(line)
  let inner = inside
  if (depth) {
    const moved = line.map(q => [q[0] - depth * 0.55, q[1] - depth * 0.83])
    const far = 60
    const frame = `M${x0 - far} ${y0 - far}H${x1 + far}V${y1 + far}H${x0 - far}Z`
    const deep = pigment(shade ?? dark(base, 0.45))
    inner =
      `<path d="${frame}${dOf(moved)}" fill-rule="evenodd" fill="${deep}" opacity=".5"` +
      ` filter="url(#${depth > 9 ? 'blurWide' : 'blur'})"/>` +
      `<path d="${d}" fill="none" stroke="${deep}" stroke-width="${depth * 0.5}" opacity=".22"/>${inside}`
  }
  // small things would lose their shape if the wash slipped
  const slip =
    w && fill !== 'none' ? Math.min(w * (inside ? 0.25 : 0.62), (x1 - x0) * 0.05, (y1 - y0) * 0.05) : 0
  const under = slip
    ? `<path d="${d}" fill="${pigment(pale(Array.isArray(fill) ? fill[0] : fill, 0.62))}"/>`
    : ''
  const body =
    `${p.def}${under}<path d="${slip ? washD(line, slip) : d}" fill="${p.url}"/>` +
    (inner ? within(line, inner) : '')
  const edge = w ? inkLine([line], w, ink) : ''
  return opacity < 1 ? `<g opacity="${opacity}">${body}${edge}</g>` : body + edge
}

/** A flat or washed shape without a line. */
export const wash = (shape, fill, opacity = 1, blur = '') =>
  `<g opacity="${opacity}"${blur ? ` filter="url(#${blur})"` : ''}>${form(shape, { fill, w: 0 })}</g>`

/** One brush stroke. */
export function stroke(points, w = 2, color = C.ink, o = {}) {
  const extra = o.opacity ? ` opacity="${o.opacity}"` : ''
  return `<path d="${strokeD(points, w, o)}" fill="${pigment(color)}"${extra}/>`
}
export const strokes = (list, w, color, o) => list.map(s => stroke(s, w, color, o)).join('')

/** A broad half-dry brush: bristles side by side, each with its own beginning and end. */
export function bristles(
  points,
  width,
  color,
  { n = Math.round(width / 2.2), opacity = 0.8, ragged = 0.3 } = {},
) {
  const line = curve(points)
  const nor = normals(line)
  const last = line.length - 1
  let d = ''
  for (let k = 0; k < n; k++) {
    const lane = (k + 0.5) / n - 0.5
    const from = Math.round(last * rnd(0, ragged * 0.5))
    const to = Math.round(last * (1 - rnd(0, ragged) - Math.abs(lane) * ragged * 0.6))
    if (to - from < 3) continue
    const way = []
    for (let i = from; i <= to; i++) {
      const h = lane * width * (line[i][2] ?? 1)
      way.push([line[i][0] + nor[i][0] * h, line[i][1] + nor[i][1] * h])
    }
    const half = (width / n) * rnd(0.32, 0.72)
    d += dOf(ribbon(way, (_, t) => half * Math.min(1, t * 6 + 0.2, (1 - t) * 3 + 0.05)))
  }
  return `<path d="${d}" fill="${pigment(color)}" opacity="${opacity}"/>`
}

/** Thin colour that spread in the wet paper behind a thing: a few blots, none of them round. */
export function bloom(cx, cy, rx, ry, color, opacity = 0.4) {
  const c = pigment(color)
  const blot = k => {
    const phase = rnd(0, 6.3)
    const [x0, y0] = [cx + rx * rnd(-0.26, 0.26), cy + ry * rnd(-0.26, 0.26)]
    const line = ellipse(0, 0, 1, 1, 60).map(([x, y], i) => {
      const a = (i / 60) * Math.PI * 2
      const r = k * (1 + 0.16 * Math.sin(a * 2 + phase) + 0.1 * Math.sin(a * 3 + phase * 2))
      return [x0 + x * rx * r, y0 + y * ry * r]
    })
    return `<path d="${dOf(line)}" fill="${c}" opacity="${(opacity * 0.42).toFixed(3)}" filter="url(#blurWide)"/>`
  }
  return blot(0.66) + blot(0.56) + blot(0.42)
}

/** Folds of cloth: a line, and the ink that pooled along it while it was wet. */
export const folds = (list, w, color, opacity = 0.8) =>
  `<g filter="url(#blur)" opacity="${opacity * 0.42}">${strokes(list, w * 4.4, color, { head: 0.35, tail: 0.6, dry: false })}</g>` +
  strokes(list, w, color, { head: 0.25, tail: 0.65, opacity })

/** Small round touches of the brush's tip. */
export const dots = (list, r, color) =>
  list.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${pigment(color)}"/>`).join('')

/** Points worked out in code, to be joined smoothly like written ones. */
export const soft = points => points.map(p => Object.assign([...p], { corner: false }))

/** The outline of a limb along x, y and half width triples, round at both ends; `left` and `right` are its sides. */
export function hull(text, step = 2) {
  const line = curve(text, false, step)
  const n = line.length - 1
  const nor = normals(line)
  const left = line.map((q, i) => [q[0] + nor[i][0] * q[2], q[1] + nor[i][1] * q[2]])
  const right = line.map((q, i) => [q[0] - nor[i][0] * q[2], q[1] - nor[i][1] * q[2]])
  const cap = (q, m, s) =>
    [0.12, 0.24, 0.37, 0.5, 0.63, 0.76, 0.88].map(u => {
      const a = Math.PI * u
      const c = Math.cos(a) * q[2]
      const d = Math.sin(a) * q[2] * 0.9
      return [q[0] + s * (m[0] * c - m[1] * d), q[1] + s * (m[1] * c + m[0] * d)]
    })
  const end = cap(line[n], nor[n], 1)
  const outline = [...left, ...end, ...[...right].reverse(), ...cap(line[0], nor[0], -1)]
  return { line, left, right, end, outline }
}

/** A closed outline from x, y and half width triples: a limb, a horn, a feather shaft. */
export function limb(text, o = {}) {
  const { line, left, right, end, outline } = hull(text)
  if (!o.open) return form(outline, o)
  // a limb that grows out of a body has no line where it begins
  const from = Math.round((line.length - 1) * o.open)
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
/** Scales a drawing that needs more room towards a point of the picture. */
export const room = (scale, content, x = 156, y = 156) => at(x * (1 - scale), y * (1 - scale), content, scale)
const flip = (content, axis = 0) => `<g transform="matrix(-1 0 0 1 ${2 * axis} 0)">${content}</g>`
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
export function picture(
  [w, h],
  draw,
  { hand = 1.4, grain = 0.06, dry = 0.6, seed = 1, rim = false, ground } = {},
) {
  reseed(seed)
  ids = 0
  const content = draw()
  if (!content) throw new Error('nothing is drawn')
  if (/NaN|undefined/.test(content)) throw new Error('a point or a colour is missing')
  const k = Math.max(w, h) / 300
  const blur = (name, r) =>
    `<filter id="${name}" x="-40%" y="-40%" width="180%" height="180%"><feGaussianBlur stdDeviation="${r}"/></filter>`
  // The wash settles unevenly in the paper: slow mottling, never fine noise, which would bloat the files.
  // pigment settles here and runs off there; black and white stay what they are
  const gain = (grain * 27).toFixed(2)
  const pool = `${gain} 0 0 0 ${(0.5 - gain / 2).toFixed(2)} `
  // what lies away from the light in any shape, however many parts it has
  const inset = (name, r) =>
    `<filter id="${name}" x="-5%" y="-5%" width="110%" height="110%">` +
    `<feOffset in="SourceAlpha" dx="${-r * 0.55 * k}" dy="${-r * 0.83 * k}" result="o"/>` +
    `<feComposite in="SourceAlpha" in2="o" operator="out"/><feGaussianBlur stdDeviation="${r * 0.5 * k}"/>` +
    '<feComposite in="SourceGraphic" operator="in"/></filter>'
  // Where a line is dark the brush has skipped over the grain, which lets some paper through.
  const paper =
    `<filter id="paper" filterUnits="userSpaceOnUse" x="-12" y="-12" width="${w + 24}" height="${h + 24}"` +
    ' color-interpolation-filters="sRGB">' +
    `<feTurbulence type="fractalNoise" baseFrequency="${0.045 / k}" numOctaves="2" seed="${seed + 3}" result="n"/>` +
    `<feDisplacementMap in="SourceGraphic" in2="n" scale="${(hand * 2 * k).toFixed(2)}" xChannelSelector="R"` +
    ' yChannelSelector="G" result="s"/>' +
    `<feTurbulence type="fractalNoise" baseFrequency="${0.034 / k}" numOctaves="4" seed="${seed + 9}"/>` +
    `<feColorMatrix values="${pool}${pool}${pool}0 0 0 0 1" result="p"/>` +
    '<feComponentTransfer in="s" result="solid"><feFuncA type="gamma" amplitude="1" exponent="5" offset="0"/></feComponentTransfer>' +
    '<feComposite in="p" in2="solid" operator="in" result="pool"/>' +
    '<feBlend in="pool" in2="s" mode="soft-light" result="m"/>' +
    `<feTurbulence type="fractalNoise" baseFrequency="${0.2 / k} ${0.34 / k}" numOctaves="2" seed="${seed + 5}"/>` +
    '<feColorMatrix values="0 0 0 0 .96  0 0 0 0 .93  0 0 0 0 .86  7 0 0 0 -4.1" result="g"/>' +
    '<feColorMatrix in="s" values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  -.9 -1.6 -.5 1 0.05" result="d"/>' +
    `<feGaussianBlur in="d" stdDeviation="${2.6 * k}" result="broad"/>` +
    '<feComposite in="d" in2="broad" operator="out" result="thin"/>' +
    '<feComposite in="g" in2="thin" operator="in" result="f"/>' +
    `<feComponentTransfer in="f"><feFuncA type="linear" slope="${dry}"/></feComponentTransfer>` +
    '<feComposite in2="m" operator="atop"/></filter>'
  const edge =
    `<filter id="rim" filterUnits="userSpaceOnUse" x="0" y="0" width="${w}" height="${h}" color-interpolation-filters="sRGB">` +
    `<feMorphology in="SourceAlpha" operator="dilate" radius="${2.6 * k}"/><feGaussianBlur stdDeviation="${1.1 * k}" result="a"/>` +
    `<feFlood flood-color="${C.paper}" flood-opacity=".92"/><feComposite in2="a" operator="in"/>` +
    '<feMerge><feMergeNode/><feMergeNode in="SourceGraphic"/></feMerge></filter>'
  const defs =
    (rim ? edge : '') +
    blur('blur', 2.4 * k) +
    blur('blurWide', 7 * k) +
    blur('blurFine', 1 * k) +
    blur('wet', 0.55 * k) +
    inset('inset', 5) +
    inset('insetWide', 12) +
    paper
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${w} ${h}"><defs>${defs}</defs>` +
    (ground ? `<rect width="${w}" height="${h}" fill="${ground}"/>` : '') +
    `<g${rim ? ' filter="url(#rim)"' : ''}><g filter="url(#paper)">${content}</g></g></svg>`
  )
}
