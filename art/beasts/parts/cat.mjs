/** What cats and tigers are made of: heads that turn half towards us, paws that stand, tails with rings. */
import { on, skin, stripes } from '../../lib/body.mjs'
import { curve, pts } from '../../lib/brush.mjs'
import { at, dark, ellipse, form, hull, limb, pale, stroke, strokes, wash } from '../../lib/ink.mjs'
import { tigerHead } from './tiger.mjs'

/** The outline of a paw on the ground, heel at x, y, toes to the left. */
const pawLine = (x, y, s = 1) =>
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
  // The tail's last stretch: with tip at 0.82 and 100 points on the line, points 82 to 99. The
  // rings end at the same share, so the solid tip takes over where they stop.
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

/**
 * Pairs of outer shape and hollow, the far ear first. Their roots lie close to the skull's upper
 * edge, and the skull is painted over them.
 */
const EARS = [
  ['-42,-22! -48,-46 -45,-62! -31,-54 -18,-41!', '-38,-31! -42,-48 -41,-54! -31,-47 -26,-40!'],
  ['3,-43! 14,-60 31,-73! 38,-52 36,-22!', '13,-43! 20,-54 28,-61! 33,-47 31,-32!'],
]

/** A cat's head half turned to the left, some 100 wide around 0, 0: a short muzzle, round eyes, slit pupils. */
function catHead({ fur, ink, mark, white = '#fffaf0', eye = '#e0a93a', nose = '#a95f57', inner }) {
  const lid = mark ?? ink
  // Takes its colour straight from mark, so it is called only where the coat has one.
  const band = (list, w = 5) => strokes(list, w, mark, { head: 0.06, tail: 0.75, tip: 0.05 })
  const ear = ([shape, hollow]) =>
    form(shape, { fill: fur, w: 2.8, ink }) +
    form(hollow, { fill: inner ?? ['#a98a7c', '#6a5650'], w: 0, opacity: 0.85 })
  // The white wash reaches x -66 and y 60, past the outline's -59 and 45, so that no strip of fur
  // is left along the muzzle and chin. The bands come after it and stay visible on the white
  // cheek.
  const skull = form(
    '-40,-22 -28,-39 -7,-46 16,-41 32,-26 41,-6 45,13! 37,17 34,30! 18,37 2,42 -16,45 -34,43 -47,37 -55,28 -59,20 -57,11 -51,4 -46,-4 -44,-13',
    {
      fill: fur,
      w: 3.2,
      ink,
      depth: 6,
      inside:
        wash('-66,12 -48,8 -32,8 -20,16 0,18 20,14 50,12 50,60 -66,60', white, 0.95, 'blur') +
        (mark
          ? band(['-28,-44 -27,-34 -25,-27', '-13,-47 -11,-36 -13,-27', '3,-46 3,-36 -1,-28'], 4.5) +
            band(['43,-2 30,-1 18,3', '43,14 30,12 18,14'], 4)
          : ''),
    },
  )
  // The slit's width follows the eye's, its height does not: rx 9.6 gives a pupil 2.5 to each
  // side, rx 5 only 1.3. That keeps the far, narrower eye in step with the turned head.
  const ball = (x, y, rx, turn) =>
    form(ellipse(x, y, rx, 8.4, 30, turn), { fill: [pale(eye, 0.5), eye], w: 1.6, ink: lid }) +
    form(ellipse(x - rx * 0.12, y, rx * 0.26, 6.6, 18), { fill: '#1f1b1f', w: 0 }) +
    `<circle cx="${x - rx * 0.35}" cy="${y - 3.4}" r="1.6" fill="#fff"/>`
  const eyes =
    ball(-17, -3, 9.6, -0.2) +
    ball(-42.5, -4, 5, 0.1) +
    stroke('-28,1 -25,-8 -17,-12.5 -8,-10 -2,-4', 3, lid, { head: 0.35, tail: 0.5 }) +
    stroke('-48,-5 -45,-12 -40,-12 -37,-6', 2.6, lid, { head: 0.3, tail: 0.4 })
  const snout =
    form('-60,13! -55,10.5 -47,12! -50,17 -54,19 -58,17', {
      fill: [pale(nose, 0.25), nose],
      w: 1.6,
      ink: lid,
      step: 1,
    }) +
    stroke('-54,19 -53,25 -46,29 -37,26', 2.2, lid, { head: 0.1, tail: 0.5 }) +
    stroke('-53,25 -56,27 -58,25', 1.8, lid)
  const whiskers = strokes(
    ['-36,20 -14,21 8,32', '-35,24 -18,29 -4,41', '-57,22 -70,24 -80,32'],
    1.3,
    dark(white, 0.4),
    { head: 0.05, tail: 0.9 },
  )
  // Ears go first so that the skull covers their roots; eyes, snout and whiskers lie on its fur
  // and must follow it.
  return EARS.map(ear).join('') + skull + eyes + snout + whiskers
}

/**
 * The sign handed to stripes for each leg's bands; the far hind leg takes the opposite one.
 */
const side = { fn: -1, ff: -1, hn: -1, hf: 1 }

/**
 * A cat in any pose, facing left. spine: from the neck to the root of the tail; fn, ff, hn, hf: the near and far fore
 * and hind legs, each from its joint to the wrist; head: [x, y, size, turn]; air: paws off the ground ({ fn: turn }).
 */
export function cat(look, pose) {
  const { fur, ink, mark, white = '#fffaf0', claw } = look
  const { spine, head, air = {}, over = '', behind = '', belly = 0.9, paws = 1 } = pose
  // Washes for the far legs: the first is dropped and a darker last one added, so [a, b] becomes
  // [b, b darkened by 0.2] and the number of washes stays the same.
  const shade = fur.slice(1).concat(dark(fur.at(-1), 0.2))
  // Places the paw of one leg. Both pair, for the outline, and nails, for the toes, ask here, so
  // the two agree.
  const foot = key => {
    const { line } = hull(pose[key])
    // The paw hangs on the last point, so a leg has to be written from joint to wrist.
    const [x, y] = line.at(-1)
    const turn = air[key]
    // Tested against undefined, because a turn of 0 still means a lifted paw. A standing paw stays
    // level: a wrist at 100,200 puts its heel at 97,207.
    if (turn === undefined)
      return { outline: pts(pawLine(x - 3, y + 7, paws).join(' ')), at: [x - 3, y + 7], turn: 0 }
    const a = (turn * Math.PI) / 180
    // Turns a point around the wrist. The outline needs real coordinates because it is joined to
    // the leg in one skin, so it can't be turned with at.
    const spin = p => [
      x + p[0] * Math.cos(a) - p[1] * Math.sin(a),
      y + p[0] * Math.sin(a) + p[1] * Math.cos(a),
    ]
    // spin returns bare arrays, so the corner mark is set here; pawLine writes no sharp points,
    // hence false for each.
    const outline = pts(pawLine(-3, 5, paws).join(' ')).map(p => Object.assign(spin(p), { corner: false }))
    return { outline, at: [x, y], turn, free: true }
  }
  const nails = key => {
    const f = foot(key)
    // The offset -3, 5 must match the one in foot, or the toes would slide off a lifted paw.
    return f.free ? at(...f.at, toes(-3, 5, ink, paws, claw), 1, f.turn) : toes(...f.at, ink, paws, claw)
  }
  const bands = key =>
    mark
      ? stripes(pose[key], { n: 5, from: 0.3, to: 0.95, side: side[key], w: 5.5, color: mark, reach: 1.25 })
      : ''
  // Legs, paws and, for the near pair, the spine go into a single skin, sharing one coat and line.
  // Legs the pose leaves out are skipped, and a far pair without legs gives an empty string. Toes
  // follow, on top of the fur.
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
  // Five points along one side of the spine, each with 16 as its third number, make a limb for the
  // pale belly.
  const low = [0.08, 0.3, 0.5, 0.7, 0.86].map(t => Object.assign([...on(line, t, -1), 16], { corner: false }))
  // Hides the imported pale for the rest of this function. The filter is found by its id, so the
  // drawing's document has to define blurWide.
  const pale = `<g opacity="${belly}" filter="url(#blurWide)">${limb(low, { fill: white, w: 0 })}</g>`
  const coat = mark
    ? stripes(spine, { n: pose.stripes ?? 9, from: 0.1, to: 0.97, w: 8.5, reach: 1.25, color: mark }) +
      stripes(spine, { n: 6, from: 0.28, to: 0.8, side: -1, w: 6, reach: 0.65, lean: -0.05, color: mark })
    : ''
  // Painted from back to front: tail and far legs before the body, the head last, over the neck.
  // Any face kind but 'cat', or no face at all, gets the tiger's head; the face's values win over
  // those of look.
  return (
    behind +
    (pose.tail ? tail(pose.tail, look, pose.rings) : '') +
    pair(['ff', 'hf'], shade) +
    pair(['hn', 'fn'], fur, pale + coat + (pose.marks ?? ''), [spine]) +
    over +
    at(
      head[0],
      head[1],
      (pose.face?.kind === 'cat' ? catHead : tigerHead)({ ...look, ...pose.face }),
      head[2],
      head[3] ?? 0,
    )
  )
}
