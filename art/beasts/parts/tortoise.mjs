/** What the tortoise is made of: a shell that can be seen from any side, a wrinkled neck, pillars for legs. */
import { skin } from '../../lib/body.mjs'
import { at, C, dark, dots, ellipse, form, hull, pale, stroke, strokes, wash } from '../../lib/ink.mjs'

/** Shades of one tortoise: its skin, belly, ink, and the shell from its ground to the light in its plates. */
export const look = (skin, belly, ink, tone, plate, core) => ({
  skin,
  belly,
  ink,
  tone,
  plate,
  core,
  far: skin.slice(1).concat(ink),
})

// plates in plan: u runs from the head (-1) to the tail (1), v across
const SPINE = [-0.94, -0.56, -0.18, 0.2, 0.57, 0.93]
const MIDS = SPINE.slice(1).map((u, i) => (u + SPINE[i]) / 2)
const rim = (u, r = 0.965) => Math.sqrt(Math.max(0, r * r - u * u))
const PLATES = [
  ...MIDS.map((m, i) => [
    [SPINE[i], -0.19],
    [m, -0.31],
    [SPINE[i + 1], -0.2],
    [SPINE[i + 1], 0.2],
    [m, 0.31],
    [SPINE[i], 0.2],
  ]),
  ...[1, -1].flatMap(s =>
    MIDS.slice(1).map((m, i) => {
      const before = MIDS[i]
      return [
        [before, 0.31 * s],
        [SPINE[i + 1], 0.2 * s],
        [m, 0.31 * s],
        [m * 1.04, rim(m * 1.04) * s],
        [before * 1.04, rim(before * 1.04) * s],
      ]
    }),
  ),
]

const convex = points => {
  const p = [...points].sort((a, b) => a[0] - b[0] || a[1] - b[1])
  const half = list => {
    const out = []
    for (const q of list) {
      while (out.length > 1) {
        const [a, b] = out.slice(-2)
        if ((b[0] - a[0]) * (q[1] - a[1]) - (b[1] - a[1]) * (q[0] - a[0]) > 0) break
        out.pop()
      }
      out.push(q)
    }
    return out.slice(0, -1)
  }
  return [...half(p), ...half(p.reverse())]
}

/**
 * The shell around 0, 0 (the middle of its rim). yaw: how far the head turns towards us; tilt: how far we look down
 * on it (both in degrees); long, wide, high: its half axes. `core` lights the middle of each plate.
 * Gives the drawing and `spot(u, v, z)`: where a place of the shell lies in the picture.
 */
export function shell({
  tone,
  plate,
  core,
  ink,
  rimTone = tone,
  yaw = 14,
  tilt = 16,
  long = 100,
  wide = 84,
  high = 74,
  w = 2.6,
}) {
  const [cy, sy] = [Math.cos((yaw * Math.PI) / 180), Math.sin((yaw * Math.PI) / 180)]
  const [ct, st] = [Math.cos((tilt * Math.PI) / 180), Math.sin((tilt * Math.PI) / 180)]
  const spot = (u, v, z = 0) => {
    const [x, y] = [u * long, v * wide]
    return [x * cy + y * sy, -z * ct + (-x * sy + y * cy) * st]
  }
  const dome = (u, v) => high * Math.max(0, 1 - u * u - v * v) ** 0.5
  const seen = (u, v) => {
    const n = [u / long, v / wide, Math.sqrt(Math.max(0, 1 - u * u - v * v)) / high]
    return (-n[0] * sy + n[1] * cy) * ct + n[2] * st
  }
  const project = list =>
    list.flatMap((a, i) => {
      const b = list[(i + 1) % list.length]
      return [0, 0.25, 0.5, 0.75].map(t => {
        const [u, v] = [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t]
        const p = spot(u, v, dome(u, v))
        if (!t) p.turn = true
        return p
      })
    })
  const shrink = (list, k) => {
    const c = [0, 1].map(i => list.reduce((s, p) => s + p[i], 0) / list.length)
    return list.map(p => [c[0] + (p[0] - c[0]) * k, c[1] + (p[1] - c[1]) * k])
  }
  const grid = []
  for (let i = 0; i < 40; i++)
    for (const r of [0.3, 0.6, 0.8, 0.9, 0.97, 1]) {
      const [u, v] = [Math.cos((i / 20) * Math.PI) * r, Math.sin((i / 20) * Math.PI) * r]
      grid.push(spot(u, v, dome(u, v)))
    }
  const plates = PLATES.filter(p => seen(...shrink(p, 0)[0]) > 0.0012)
    .map(
      p =>
        form(project(shrink(p, 0.93)), { fill: plate, w: w * 0.7, ink, depth: 3 }) +
        form(project(shrink(p, 0.6)), { fill: core ?? plate.map(c => pale(c, 0.16)), w: w * 0.42, ink }) +
        (core ? '' : form(project(shrink(p, 0.28)), { fill: plate.map(c => dark(c, 0.14)), w: 0 })),
    )
    .join('')
  const round = Array.from({ length: 64 }, (_, i) => (i / 32) * Math.PI)
  const ring = (r, z) => round.map(a => spot(Math.cos(a) * r, Math.sin(a) * r, z))
  const seams = Array.from({ length: 24 }, (_, i) => (i / 12) * Math.PI)
    .filter(a => seen(Math.cos(a), Math.sin(a)) > -0.001)
    .map(a => {
      const p = (r, z) => spot(Math.cos(a) * r, Math.sin(a) * r, z)
      return stroke(
        [p(0.98, 10), p(1.08, -8)].map(q => Object.assign(q, { corner: false })),
        w * 0.6,
        ink,
        { head: 0, tail: 0.3 },
      )
    })
    .join('')
  const skirt = convex([...ring(1.07, -9), ...ring(1, 6)])
  const svg =
    form(skirt, { fill: rimTone, w, ink, depth: 6, inside: seams }) +
    form(convex(grid), { fill: tone, w, ink, depth: 11, inside: plates })
  return { svg, spot }
}

/** A tortoise's head, neck at 0, 0, looking left, some 60 long. calm: half closed eyes. */
export const turtleHead = ({ skin: coat, belly, ink, eye = C.gold, more = '' }) =>
  form('20,-11 6,-20 -12,-21 -27,-15 -36,-5 -39,7! -32,11 -12,15 8,15 20,12', {
    fill: coat,
    w: 2.6,
    ink,
    depth: 4,
    inside: wash('-44,8 -24,7 -6,8 10,10 26,14 20,34 -44,34', belly, 0.9, 'blurFine'),
  }) +
  stroke('-39,6 -28,6 -14,7 -3,2', 2.6, ink, { head: 0.1, tail: 0.5 }) +
  form(ellipse(-14, -6, 5.4, 4.6, 18), { fill: [pale(eye, 0.4), eye], w: 1.4, ink }) +
  `<circle cx="-15.4" cy="-5.6" r="2.7" fill="#231f20"/><circle cx="-16.4" cy="-6.8" r="1" fill="#fff"/>` +
  stroke('-23,-5 -16,-12 -8,-11 -2,-5', 3.6, ink, { head: 0.3, tail: 0.5 }) +
  dots([[-33, -2]], 1.3, ink) +
  strokes(['4,-12 8,-4 6,4', '11,-11 15,-3 13,6'], 1.8, ink, { opacity: 0.5 }) +
  more

/** Wrinkled limbs under one line, with nails on those that stand: legs end at their foot. */
export function limbs(
  list,
  { skin: coat, ink, claw = ['#f4ead2', '#b9a57c'] },
  { nails = true, turn = 0, extra = [] } = {},
) {
  const lines = list.map(t => hull(t).line)
  const wrinkles = lines
    .flatMap(line =>
      [0.4, 0.55, 0.7, 0.84].map(t => {
        const i = Math.round(t * (line.length - 1))
        const [x, y, r] = line[i]
        return stroke(`${x - r * 0.7},${y - 2} ${x},${y + 2} ${x + r * 0.75},${y - 2}`, 1.8, ink, {
          opacity: 0.4,
          head: 0.3,
          tail: 0.3,
        })
      }),
    )
    .join('')
  return (
    (nails
      ? lines
          .map(line => {
            const [x, y, r] = line.at(-1)
            return at(
              x,
              y,
              [-0.75, -0.1, 0.5]
                .map(k =>
                  form(
                    `${k * r - 4},${r * 0.3}! ${k * r - 7},${r * 0.95} ${k * r - 5},${r * 1.25}! ${k * r + 1},${r * 1.05} ${k * r + 4},${r * 0.4}!`,
                    { fill: claw, w: 1.4, ink },
                  ),
                )
                .join(''),
              1,
              turn,
            )
          })
          .join('')
      : '') + skin([...extra, ...list], { fill: coat, w: 2.2, ink, depth: 0.7, inside: wrinkles })
  )
}
