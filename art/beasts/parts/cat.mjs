/** What cats and tigers are made of: heads that turn half towards us, paws that stand, tails with rings. */
import { fur as hairs, on, skin, stripes } from '../../lib/body.mjs'
import { curve, pts } from '../../lib/brush.mjs'
import { at, dark, dots, form, hull, limb, pale, stroke, strokes, wash } from '../../lib/ink.mjs'

/** The outline of a paw on the ground, heel at x, y, toes to the left. */
export const pawLine = (x, y, s = 1) =>
  [
    [11, 6],
    [13, -4],
    [8, -14],
    [-4, -13],
    [-14, -8],
    [-20, 0],
    [-17, 7],
    [-4, 8],
  ].map(([u, v]) => `${x + u * s},${y + v * s}`)

/** The lines between the toes, and claws where they are shown. */
export const toes = (x, y, ink, s = 1, claw) =>
  strokes(
    [
      `${x - 14 * s},${y - 2 * s} ${x - 14.5 * s},${y + 6 * s}`,
      `${x - 6 * s},${y - 2 * s} ${x - 6 * s},${y + 7 * s}`,
    ],
    2.2,
    ink,
    {
      head: 0.1,
      tail: 0.4,
    },
  ) +
  (claw
    ? [-18, -11, -3]
        .map(k =>
          form(
            `${x + (k - 3) * s},${y + 3 * s}! ${x + (k - 7) * s},${y + 8 * s} ${x + (k - 5) * s},${y + 13 * s}! ${x + (k + 2) * s},${y + 7 * s}!`,
            { fill: claw, w: 1.6, ink },
          ),
        )
        .join('')
    : '')

/** A ringed tail from its root to its tip. */
export function tail(text, { fur, ink, mark }, rings = 6, tip = 0.82) {
  const { line } = hull(text)
  const end = line.slice(Math.round(line.length * tip))
  return skin([text], {
    fill: fur,
    w: 2,
    ink,
    depth: 0.6,
    inside: mark
      ? stripes(text, { n: rings, from: 0.1, to: tip, reach: 2.1, lean: 0.02, w: 6, color: mark }) +
        limb(end, { fill: mark, w: 0 })
      : '',
  })
}

const EARS = {
  tiger: {
    far: ['-40,-30! -45,-42 -40,-51 -28,-51 -18,-42!', '-36,-36 -38,-43 -32,-46 -26,-41'],
    near: ['14,-40! 15,-54 25,-61 37,-57 42,-44 39,-26!', '21,-42 22,-51 28,-55 35,-50 36,-36'],
  },
  cat: {
    far: ['-41,-26! -48,-48 -46,-64! -32,-58 -18,-42!', '-38,-34! -42,-50 -42,-56! -32,-50 -26,-42!'],
    near: ['4,-42! 14,-60 32,-74! 38,-54 37,-24!', '14,-42! 20,-54 29,-62! 33,-48 32,-32!'],
  },
}

/**
 * A head half turned to the left, some 100 wide around 0, 0.
 * kind: 'tiger' or 'cat'; tufts: a lynx's ears; roar: an open mouth; brow: what is painted on the forehead.
 */
export function catHead(o) {
  const { fur, ink, mark, white = '#fffaf0', eye = '#e0a93a', nose = '#a95f57', kind = 'tiger' } = o
  const { roar = false, tufts = false, brow = '', ruff = kind === 'tiger' } = o
  const big = kind === 'tiger'
  const band = (list, w = 5) => strokes(list, w, mark, { head: 0.06, tail: 0.75, tip: 0.05 })
  const ear = ([shape, inner]) =>
    form(shape, { fill: fur, w: 2.8, ink }) +
    form(inner, { fill: o.inner ?? ['#8a6a5e', '#4a3a38'], w: 0, opacity: 0.9 })
  const tuft = tufts
    ? strokes(['32,-70 40,-86 38,-100', '31,-70 33,-86 29,-96', '-46,-60 -50,-76 -46,-88'], 5, mark, {
        head: 0,
      })
    : ''
  const jaw = roar
    ? form('-47,28! -48,48 -39,61 -24,65 -8,58 6,38!', { fill: [white, dark(white, 0.18)], w: 3, ink }) +
      form('-45,28! -43,45 -35,55 -23,57 -12,50 -2,28!', { fill: ['#6d2320', '#9c3c33'], w: 0 }) +
      form('-38,51! -34,41 -22,38 -13,46 -22,55 -32,55', { fill: ['#e3a08e', '#c46a5c'], w: 0 })
    : ''
  const face = ruff
    ? '-41,-24 -29,-41 -6,-47 18,-42 36,-28 48,-10 58,10! 47,13 54,34! 39,33 38,50! 20,44 6,54! -8,47 -24,50 -38,47 -48,37 -53,25 -49,8 -48,-8'
    : '-42,-20 -29,-39 -6,-45 18,-40 34,-24 41,-4 44,14! 36,18 32,30! 16,36 0,42 -18,44 -34,42 -44,33 -48,20 -46,6 -47,-8'
  const skull = form(face, {
    fill: fur,
    w: 3.2,
    ink,
    depth: 6,
    inside:
      wash('-60,20 -40,14 -24,16 -10,8 8,8 26,4 64,0 64,70 -60,70', white, 0.95, 'blur') +
      wash('-24,-14 -16,-23 -4,-23 6,-13 -6,-15', white, 0.95, 'blurFine') +
      wash('-46,-14 -43,-22 -36,-22 -32,-14 -38,-16', white, 0.95, 'blurFine') +
      (mark && big
        ? band(['-27,-47 -28,-36 -25,-27'], 4.5) +
          band(['-38,-36 -28,-33 -16,-37', '-40,-28 -27,-27 -12,-31'], 5) +
          band(['-4,-48 2,-38 1,-30', '14,-45 15,-34 10,-25', '34,-31 24,-25 18,-17'], 6) +
          band(['52,-4 36,-9 22,-4', '60,12 42,5 24,10', '54,36 40,24 26,22', '36,52 30,40 18,34'], 7.5)
        : '') +
      (mark && !big
        ? band(['-26,-44 -25,-34 -22,-27', '-12,-46 -10,-36 -12,-28', '4,-45 4,-36 0,-28'], 4.5) +
          band(['42,0 30,0 18,4', '42,16 30,12 18,14'], 4)
        : '') +
      brow,
  })
  const look = (shape, x, y, r) =>
    form(shape, { fill: [pale(eye, 0.45), eye], w: 1.6, ink: mark ?? ink, step: 1 }) +
    `<circle cx="${x}" cy="${y}" r="${r}" fill="#1f1b1f"/><circle cx="${x - 1}" cy="${y - 1.4}" r="1.1" fill="#fff"/>`
  const lid = mark ?? ink
  // a grown tiger looks out from under its brows, a cat has round eyes
  const eyes = big
    ? look('-21,-1! -15,-8 -7,-9 1,-6! -5,-1 -13,1', -11, -4.5, 3) +
      look('-45,-3! -42,-9 -37,-9 -33,-3! -39,0', -39.5, -5, 2.5) +
      stroke('-26,5 -19,-7 -9,-11 8,-8', 5, lid, { head: 0.35, tail: 0.55 }) +
      stroke('-47,-5 -43,-11 -37,-11 -31,1', 4.4, lid, { head: 0.3, tail: 0.4 })
    : look('-23,0! -18,-10 -8,-12 2,-5! -5,3 -15,4', -12, -4, 4.2) +
      look('-45,-1! -43,-9 -37,-10 -32,-1! -39,3', -39.5, -4, 3.4) +
      stroke('-26,3 -19,-11 -7,-13 6,-6', 4, lid, { head: 0.35, tail: 0.5 }) +
      stroke('-46,-2 -43,-10 -37,-11 -31,0', 3.4, lid, { head: 0.3, tail: 0.4 })
  const snout = big
    ? stroke('-24,4 -29,10 -30,16', 2.4, ink, { opacity: 0.5 }) +
      form('-53,17! -44,12 -30,16! -35,24 -43,27 -50,23', {
        fill: [pale(nose, 0.25), nose],
        w: 2.2,
        ink: lid,
        step: 1,
      })
    : form('-48,16! -42,13 -34,16! -38,21 -42,22 -46,20', {
        fill: [pale(nose, 0.25), nose],
        w: 1.8,
        ink: lid,
        step: 1,
      })
  const mouth = roar
    ? stroke('-52,31 -43,28 -32,31 -14,29 2,34 8,42', big ? 3.4 : 2.2, lid, { head: 0.2, tail: 0.5 }) +
      [
        '-48,29! -45,42! -41,30!',
        '-25,31! -21,44! -16,31!',
        '-41,57! -39,47! -35,57!',
        '-19,57! -16,47! -12,54!',
      ]
        .map(t => form(t, { fill: '#fffdf2', w: 1.4, ink: lid }))
        .join('')
    : big
      ? stroke('-43,26 -42,33 -34,39 -20,38 -8,30', 3.2, lid, { head: 0.1, tail: 0.5 }) +
        stroke('-42,33 -47,36 -51,33', 2.6, lid)
      : stroke('-42,22 -41,27 -34,31 -26,28', 2.4, lid, { head: 0.1, tail: 0.5 }) +
        stroke('-41,27 -44,29 -47,27', 2, lid)
  const whiskers =
    dots(
      [
        [-27, 25.5],
        [-22, 30],
        [-17, 25],
      ],
      1.2,
      lid,
    ) +
    strokes(['-22,27 2,28 24,40', '-20,31 -2,37 12,50', '-48,30 -60,33 -70,42'], 1.4, dark(white, 0.4), {
      head: 0.05,
      tail: 0.9,
    })
  const chest = ruff ? hairs('44,20 40,40 20,47 0,50', 9, ink, { side: -1, opacity: 0.55 }) : ''
  return (
    tuft + ear(EARS[kind].far) + jaw + ear(EARS[kind].near) + skull + chest + eyes + snout + mouth + whiskers
  )
}

const side = { fn: -1, ff: -1, hn: -1, hf: 1 }

/**
 * A cat in any pose, facing left. spine: from the neck to the root of the tail; fn, ff, hn, hf: the near and far fore
 * and hind legs, each from its joint to the wrist; head: [x, y, size, turn]; air: paws off the ground ({ fn: turn }).
 */
export function cat(look, pose) {
  const { fur, ink, mark, white = '#fffaf0', claw } = look
  const { spine, head, air = {}, over = '', behind = '', belly = 0.9, paws = 1 } = pose
  const shade = fur.slice(1).concat(dark(fur.at(-1), 0.2))
  const foot = key => {
    const { line } = hull(pose[key])
    const [x, y] = line.at(-1)
    const turn = air[key]
    if (turn === undefined)
      return { outline: pts(pawLine(x - 3, y + 7, paws).join(' ')), at: [x - 3, y + 7], turn: 0 }
    const a = (turn * Math.PI) / 180
    const spin = p => [
      x + p[0] * Math.cos(a) - p[1] * Math.sin(a),
      y + p[0] * Math.sin(a) + p[1] * Math.cos(a),
    ]
    const outline = pts(pawLine(-3, 5, paws).join(' ')).map(p => Object.assign(spin(p), { corner: false }))
    return { outline, at: [x, y], turn, free: true }
  }
  const nails = key => {
    const f = foot(key)
    return f.free ? at(...f.at, toes(-3, 5, ink, paws, claw), 1, f.turn) : toes(...f.at, ink, paws, claw)
  }
  const bands = key =>
    mark
      ? stripes(pose[key], { n: 5, from: 0.3, to: 0.95, side: side[key], w: 5.5, color: mark, reach: 1.25 })
      : ''
  const pair = (keys, fill, more = '', extra = []) => {
    const list = keys.filter(k => pose[k])
    if (!list.length && !extra.length) return ''
    return (
      skin([...extra, ...list.map(k => pose[k]), ...list.map(k => curve(foot(k).outline, true))], {
        fill,
        w: 2,
        ink,
        depth: 0.55,
        dir: [0.15, 0.9],
        inside: more + list.map(bands).join(''),
      }) + list.map(nails).join('')
    )
  }
  const { line } = hull(spine)
  const low = [0.08, 0.3, 0.5, 0.7, 0.86].map(t => Object.assign([...on(line, t, -1), 16], { corner: false }))
  const pale = `<g opacity="${belly}" filter="url(#blurWide)">${limb(low, { fill: white, w: 0 })}</g>`
  const coat = mark
    ? stripes(spine, { n: pose.stripes ?? 9, from: 0.1, to: 0.97, w: 8.5, reach: 1.25, color: mark }) +
      stripes(spine, { n: 6, from: 0.28, to: 0.8, side: -1, w: 6, reach: 0.65, lean: -0.05, color: mark })
    : ''
  return (
    behind +
    (pose.tail ? tail(pose.tail, look, pose.rings) : '') +
    pair(['ff', 'hf'], shade) +
    pair(['hn', 'fn'], fur, pale + coat + (pose.marks ?? ''), [spine]) +
    over +
    at(head[0], head[1], catHead({ ...look, ...pose.face }), head[2], head[3] ?? 0)
  )
}
