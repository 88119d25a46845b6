/** The head of a grown tiger, turned half to the left: a long muzzle, a heavy jaw, eyes deep under the brow. */
import { fur as hairs } from '../../lib/body.mjs'
import { dark, dots, form, pale, stroke, strokes, wash } from '../../lib/ink.mjs'

/**
 * Pairs of outer shape and hollow, the far ear first, as tigerHead picks them by index.
 */
const ROUND = [
  ['-26,-35! -30,-44 -25,-51 -16,-50 -9,-42!', '-23,-39 -25,-44 -21,-47 -16,-44'],
  ['18,-41! 19,-51 27,-56 36,-52 39,-42 36,-31!', '23,-41 25,-48 29,-50 34,-46 34,-38'],
]
/** A lynx has pointed ears with a brush on each. */
const POINTED = [
  ['-28,-33! -33,-52 -28,-66! -15,-55 -7,-43!', '-25,-40! -28,-52 -26,-58! -18,-51 -14,-44!'],
  ['10,-43! 18,-60 33,-72! 41,-52 38,-28!', '18,-44! 23,-56 31,-62! 35,-49 34,-36!'],
]
/**
 * Each brush starts just below an ear's point, such as 32,-69 under 33,-72, and the ear painted
 * over it hides the root. The near ear gets two, the far one a single brush.
 */
const BRUSHES = ['32,-69 37,-84 34,-98', '31,-69 29,-84 24,-94', '-28,-63 -31,-76 -27,-88']

/** Some 115 wide around 0, 0. roar: an open mouth; tufts: the ears of a lynx. */
export function tigerHead(o) {
  const {
    fur,
    ink,
    mark,
    white = '#fffaf0',
    eye = '#e0a93a',
    nose = '#a95f57',
    roar = false,
    tufts = false,
  } = o
  const ears = tufts ? POINTED : ROUND
  const band = (list, w = 5) => strokes(list, w, mark, { head: 0.06, tail: 0.75, tip: 0.05 })
  const ear = ([shape, inner]) =>
    form(shape, { fill: fur, w: 2.8, ink }) +
    form(inner, { fill: o.inner ?? ['#8a6a5e', '#4a3a38'], w: 0, opacity: 0.9 })
  // Three layers: the jaw, the dark of the mouth, the tongue. The upper edge at y 24 lies under
  // the skull, which is painted later. With the mouth closed the chin belongs to the skull and
  // nothing is needed here.
  const jaw = roar
    ? form('-50,24! -56,44 -50,58 -36,64 -16,60 6,44!', { fill: [white, dark(white, 0.18)], w: 3, ink }) +
      form('-50,24! -51,42 -45,53 -34,57 -18,50 -8,30!', { fill: ['#6d2320', '#9c3c33'], w: 0 }) +
      form('-45,51! -40,42 -27,39 -18,46 -28,54 -38,56', { fill: ['#e3a08e', '#c46a5c'], w: 0 })
    : ''
  // Points set into the skull's outline between -2,46 and -70,29, so they must run from right to
  // left. Closed, the chin hangs down to 54.5; roaring, the edge lifts to between 30 and 40 and
  // uncovers the jaw.
  const chin = roar ? '-14,40 -34,34 -52,30' : '-16,51 -34,54.5 -49,52.5 -58,45 -61,35'
  // The white runs down to y 74, well past either chin, so one wash serves both mouths. Bands come
  // after it, or the cheek's would vanish under the white.
  const skull = form(
    `-36,-25 -24,-39 -6,-46 16,-43 34,-32 46,-15 55,6! 46,9 53,28! 41,29 40,46! 24,42 10,55! -2,46 ${chin} -70,29 -73,18 -70,5 -61,-2 -51,-9 -43,-17`,
    {
      fill: fur,
      w: 3.2,
      ink,
      depth: 6,
      inside:
        // cheek, muzzle and the spots over the eyes are white
        wash('-80,14 -62,16 -46,8 -32,6 -16,12 4,10 26,8 70,2 70,74 -80,74', white, 0.95, 'blur') +
        wash('-25,-17 -17,-25 -5,-24 4,-15 -8,-17', white, 0.95, 'blurFine') +
        wash('-46,-12 -42,-22 -35,-24 -34,-15', white, 0.9, 'blurFine') +
        (mark
          ? band(['-19,-46 -21,-36 -22,-28', '-32,-33 -27,-31 -20,-34'], 4.2) +
            band(['-4,-48 0,-38 -2,-29', '12,-46 12,-36 6,-27', '32,-34 22,-28 15,-19'], 6) +
            band(['52,-6 36,-11 20,-6', '60,12 42,6 24,10', '54,34 40,24 26,22', '36,52 30,40 16,34'], 7) +
            band(['12,0 4,4 -2,12', '10,16 0,20 -4,26'], 4)
          : ''),
    },
  )
  const lid = mark ?? ink
  // The pupil's place is given apart from the eye's shape, so moving an eye means changing both.
  // The glint keeps its distance from the pupil, up and to the left.
  const ball = (shape, x, y, r) =>
    form(shape, { fill: [pale(eye, 0.45), eye], w: 1.4, ink: lid, step: 1 }) +
    `<circle cx="${x}" cy="${y}" r="${r}" fill="#1f1b1f"/><circle cx="${x - 0.9}" cy="${y - 1.2}" r=".9" fill="#fff"/>`
  // The far eye is narrower and has a smaller pupil, 2 against 2.7. The heavy lids come last, over
  // the upper rims.
  const eyes =
    ball('-27,-3! -21,-9.5 -14,-10.5 -6,-8! -12,-3.6 -20,-2', -17.5, -6.4, 2.7) +
    ball('-46,-7! -43,-12 -39,-12 -36.5,-7! -41,-4.6', -42, -8, 2) +
    // the inner corner runs down beside the nose
    stroke('-34,4 -28,-2 -21,-10.5 -12,-12.5 0,-9', 4.6, lid, { head: 0.4, tail: 0.5 }) +
    stroke('-48,-7 -44,-13.5 -39,-13.5 -36,-6', 3.4, lid, { head: 0.3, tail: 0.4 })
  const snout =
    stroke('-33,1 -42,5 -51,6', 1.8, ink, { opacity: 0.45, head: 0.5 }) +
    form('-73,6! -65,1.5 -53,4.5! -55,12 -62,16.5 -70,14', {
      fill: [pale(nose, 0.25), nose],
      w: 2,
      ink: lid,
      step: 1,
    })
  // Roaring, the lip follows the skull's raised edge; two teeth point down from it and two up from
  // the jaw. Closed, one line drops from the nose and turns back along the cheek, with a short
  // branch to the front.
  const mouth = roar
    ? stroke('-68,25 -60,23 -50,28 -32,27 -14,31 0,42', 3.2, lid, { head: 0.2, tail: 0.5 }) +
      [
        '-62,25! -60,39! -55,27!',
        '-42,28! -38,42! -33,28!',
        '-51,54! -49,43! -45,55!',
        '-31,57! -28,46! -24,54!',
      ]
        .map(t => form(t, { fill: '#fffdf2', w: 1.4, ink: lid }))
        .join('')
    : stroke('-62,16 -61.5,26 -54,32.5 -43,34.5 -33,34.5 -24,37', 3, lid, { head: 0.1, tail: 0.5 }) +
      stroke('-61.5,27 -66,31 -71,29', 2.4, lid) +
      stroke('-54,43 -46,45 -38,43', 1.6, ink, { opacity: 0.45 })
  // The whiskers are a darkened white, so that they show against the pale muzzle.
  const whiskers =
    dots(
      [
        [-48, 18],
        [-42, 23],
        [-38, 17],
      ],
      1.1,
      lid,
    ) +
    strokes(['-40,22 -18,26 2,38', '-38,26 -22,33 -10,46', '-63,25 -74,30 -82,40'], 1.3, dark(white, 0.4), {
      head: 0.05,
      tail: 0.9,
    })
  // Brushes, ears and jaw go under the skull, the features on top. The hairs run along the cheek's
  // lower right edge and soften its line. Brushes take their colour from mark, so tufts need a
  // look that has one.
  return (
    (tufts ? strokes(BRUSHES, 4.6, mark, { head: 0 }) : '') +
    ear(ears[0]) +
    jaw +
    ear(ears[1]) +
    skull +
    hairs('44,20 40,40 20,47 0,50', 9, ink, { side: -1, opacity: 0.55 }) +
    eyes +
    snout +
    mouth +
    whiskers
  )
}
