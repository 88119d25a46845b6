/** What snakes and dragons are made of besides the long body: heads, legs, tail, pearl. */
import { at, C, dark, ellipse, form, GOLD, glow, group, limb, pale, stroke, strokes } from '../../lib/ink.mjs'
import { flame } from '../../lib/motifs.mjs'

/** A snake's head, neck at 0, 0, some 60 long. */
export function snakeHead({ back, belly, eye = '#f4c542', ink = dark(back, 0.72), horn, hood }) {
  // Drawn before the head, which covers the root at -54 since the snout reaches -57. The second
  // stroke starts at -68,4, a point of the first, and makes the fork.
  const tongue =
    stroke('-54,5 -68,4 -78,9', 2.6, C.vermilion, { head: 0, tail: 0.3 }) +
    stroke('-68,4 -80,0', 2.2, C.vermilion, { head: 0 })
  // The head is filled without a line and then inked with an open stroke from 18,-10 round the
  // snout to 13,12. That leaves the neck end without an edge, so the head can run on into the
  // body.
  return (
    tongue +
    (hood ?? '') +
    form('16,-11! -6,-21 -28,-21 -46,-12 -57,-1 -56,6 -44,13 -22,18 -4,17 12,13!', {
      fill: [pale(back, 0.35), back, back],
      w: 0,
      inside: form('-60,5! -40,7 -20,8 -2,6 4,30! -60,30!', { fill: belly, w: 0 }),
    }) +
    stroke('18,-10 -6,-21 -28,-21 -46,-12 -57,-1 -56,6 -44,13 -22,18 -4,17 13,12', 3.8, ink, {
      head: 0.12,
      tail: 0.12,
    }) +
    stroke('-56,4 -40,7 -24,6 -13,0', 2.6, ink, { head: 0.1, tail: 0.4 }) +
    form(ellipse(-29, -6, 6.5, 6, 20), { fill: eye, w: 2.6, ink }) +
    `<ellipse cx="-30" cy="-6" rx="1.8" ry="4.6" fill="#1d1a20"/><circle cx="-32" cy="-8.5" r="1.5" fill="#fff"/>` +
    stroke('-42,-13 -30,-15 -18,-9', 3.4, ink, { head: 0.3, tail: 0.4 }) +
    `<circle cx="-50" cy="-2" r="1.5" fill="${ink}"/>` +
    (horn ? form('-10,-20! -4,-32 12,-39! 9,-28 6,-17!', { fill: horn, w: 2.4, ink }) : '')
  )
}

/** Locks of a mane, each from its root to its tip. */
export const locks = (list, fill, ink, w = 2.2) => list.map(l => form(l, { fill, w, ink })).join('')

/**
 * The dragon's head, neck at 0, 0, some 95 long without horns.
 * grown 0..1: horn and mane from nub to full.
 */
export function dragonHead({
  back,
  belly,
  mane,
  horn = GOLD,
  ink = dark(back, 0.75),
  eye = '#ffd34d',
  grown = 1,
  beard = true,
  calm = false,
}) {
  const skin = [pale(back, 0.45), back, dark(back, 0.25)]
  // The transform works from right to left: the antler is shrunk to 0.82, turned, then moved to
  // its root. Being the far one, it is painted before everything else.
  const far =
    grown > 0.7
      ? group(antler(horn, ink), 'transform="translate(-20 -30) rotate(-16) scale(.82)" opacity=".95"')
      : ''
  // Growth works in steps, not smoothly: up to and including 0.7 there is a single nub and no far
  // horn, above it both antlers at full size.
  const near =
    grown > 0.7
      ? at(-4, -32, antler(horn, ink))
      : form('-12,-30! -6,-48 14,-62! 10,-46 8,-28!', { fill: horn, w: 2.6, ink })
  // Five locks from the top of the neck downwards, each overlapping the one above. Their roots lie
  // at x -6 to 4, behind the skull, which reaches x 12.
  const back1 = locks(
    [
      '0,-30! 26,-46 46,-40 68,-52! 58,-32 36,-22 14,-16!',
      '4,-20! 34,-28 56,-18 82,-24! 66,-6 38,-4 12,-4!',
      '4,-8! 34,-8 52,6 76,6! 58,20 34,18 8,10!',
      '2,4! 24,10 36,24 56,30! 38,38 18,32 -2,18!',
      '-6,14! 10,22 14,36 28,46! 10,46 -6,36 -14,20!',
    ],
    mane,
    ink,
  )
  // The roots sit along the jaw's underside, so the beard has to be painted before either jaw.
  const chin = beard
    ? locks(
        [
          '-58,16! -60,30 -72,40! -50,40 -44,22!',
          '-44,20! -44,36 -54,50! -32,44 -28,22!',
          '-30,20! -28,36 -34,50! -14,40 -10,20!',
        ],
        mane,
        ink,
      )
    : ''
  // The closed jaw rises in front to -82,-10 and so meets the skull's lower edge, which the skull
  // then covers.
  const shut = form('-10,2! -34,4 -58,0 -82,-10! -82,2 -70,11 -46,16 -20,20 4,20!', {
    fill: [pale(back, 0.2), back, dark(back, 0.2)],
    w: 2.6,
    ink,
  })
  // The open jaw drops its front to -70,0, leaving a gap below the skull where mouth and teeth
  // show.
  const jaw = form('-14,2! -34,11 -54,9 -70,0! -77,5 -69,15 -48,21 -22,23 4,20!', {
    fill: [pale(back, 0.2), back, dark(back, 0.2)],
    w: 3,
    ink,
  })
  const mouth =
    form('-14,0! -40,-8 -74,-10! -67,3 -48,11 -28,12!', { fill: ['#8e2b2a', '#d4604f'], w: 0 }) +
    stroke('-24,6 -42,4 -56,4 -63,-2', 4, '#f08f7c', { head: 0.1, tail: 0.3 })
  // Two fangs hang from above, one stands up from the jaw. They follow the skull in the painting
  // order, or it would hide the roots of the upper ones.
  const teeth =
    ['-78,-12! -74,1! -70,-11!', '-50,-9! -47,0! -44,-8!']
      .map(t => form(t, { fill: '#fffdf2', w: 1.4, ink }))
      .join('') + ['-67,4! -64,-7! -60,7!'].map(t => form(t, { fill: '#fffdf2', w: 1.4, ink })).join('')
  const skull = form(
    '12,-20 -4,-35 -22,-38 -36,-27 -52,-24 -64,-34 -78,-33 -88,-22 -86,-11 -76,-8 -62,-13 -44,-7 -28,-5 -14,3 -4,16 12,16',
    { fill: skin, w: 3.6, ink, depth: 5 },
  )
  // Follows the skull's lower edge 3 higher: -62,-13 there is -62,-16 here, and -44,-7 is -44,-10.
  // Change the two together.
  const lip = stroke('-86,-13 -76,-11 -62,-16 -44,-10 -28,-8 -14,0', 2.6, belly, { head: 0.1, tail: 0.2 })
  const nose =
    stroke('-72,-27 -79,-29 -82,-22 -77,-19', 2.6, ink, { head: 0.2, tail: 0.2 }) +
    strokes(['-58,-25 -54,-19', '-50,-23 -46,-17'], 1.8, ink, { opacity: 0.6 })
  // The closed eye of a calm dragon spans about the same width as the open one, so the brow fits
  // both.
  const lid = stroke('-43,-19 -34,-14 -25,-14 -18,-19', 3.6, ink, { head: 0.2, tail: 0.3 })
  const eyes =
    form('-42,-19! -34,-27 -24,-25 -18,-16! -28,-13', { fill: eye, w: 2.4, ink, step: 1 }) +
    `<circle cx="-30" cy="-19.5" r="3.3" fill="#1d1a20"/><circle cx="-32" cy="-21.5" r="1.3" fill="#fff"/>`
  const brow = form('-46,-20! -38,-33 -22,-34 -4,-44! -8,-30 -18,-23 -30,-28!', { fill: mane, w: 2.2, ink })
  const ear =
    form('0,-20! 10,-34 28,-38! 24,-22 10,-10!', { fill: skin, w: 2.6, ink }) +
    stroke('6,-18 14,-27 22,-32', 1.8, ink, { opacity: 0.6 })
  // Covers the skull's straight back edge at x 12, where the head would otherwise end abruptly
  // against the neck.
  const cheek = locks(['-12,0! 2,-4 12,4 26,0! 18,14 4,18 -8,12!'], mane, ink)
  // Each whisker is drawn twice along one path, ink at 4.2 and a light colour at 2, which leaves a
  // dark rim of about 1.1 on both sides. Both strokes of a pair need the same points.
  const whiskers =
    grown > 0.4
      ? stroke('-80,-16 -98,-22 -106,-42 -94,-62 -100,-80', 4.2, ink, { head: 0.05, tail: 0.9 }) +
        stroke('-80,-16 -98,-22 -106,-42 -94,-62 -100,-80', 2, pale(back, 0.5), { head: 0.05, tail: 0.9 }) +
        stroke('-74,-9 -92,2 -98,22 -88,40 -96,56', 4.2, ink, { head: 0.05, tail: 0.9 }) +
        stroke('-74,-9 -92,2 -98,22 -88,40 -96,56', 2, pale(back, 0.5), { head: 0.05, tail: 0.9 })
      : ''
  // Painted from back to front. Horns and mane change at different values: at grown 0.5 the dragon
  // has its full mane and whiskers but still a nub, while at 0.4 it has two short locks and no
  // whiskers.
  return (
    far +
    (grown > 0.4
      ? back1
      : locks(['4,-20! 30,-30 50,-24! 34,-8 12,-4!', '2,2! 24,6 40,18! 18,22 0,14!'], mane, ink)) +
    chin +
    (calm ? shut : jaw + mouth) +
    near +
    ear +
    skull +
    (calm ? '' : teeth) +
    lip +
    nose +
    (calm ? lid : eyes) +
    brow +
    cheek +
    whiskers
  )
}

/**
 * The third number of a point is its thickness. Both side branches start on the beam's middle
 * line: between 8,-18 and 26,-36 it passes through 18,-28. Move the beam and their roots must move
 * too.
 */
export const antler = (fill, ink) =>
  limb('0,4,6 8,-18,5 26,-36,4.2 48,-44,3 66,-58,1', { fill, w: 2.4, ink }) +
  limb('18,-28,3.6 18,-46,2.6 28,-62,0.8', { fill, w: 2.2, ink }) +
  limb('40,-41,3 52,-36,2 66,-36,0.7', { fill, w: 2, ink })

/** A leg with four claws; it grows down from the body at 0, 0. */
export function leg({ back, ink = dark(back, 0.75), claw = ['#fff7dc', '#d8b566'], fringe }) {
  // A claw hanging down from its root at 0, 0. Positive turns swing the tip to the left, so 48
  // points forward and -62 backward.
  const talon = (x, y, t) =>
    at(x, y, form('-4,0! -8,10 -9,20 -4,31! 0,20 2,12 5,0!', { fill: claw, w: 2, ink }), 1, t)
  // As with the snake's head, fill and contour are separate, so the top stays open towards the
  // body. The foot's ellipse comes after the talons and covers their roots.
  return (
    (fringe ? locks(['8,18! 26,16 42,26! 26,32 8,32!', '6,6! 26,0 44,6! 28,16 8,20!'], fringe, ink, 2) : '') +
    limb('4,-8,15 -3,16,14 6,38,9 -8,56,8', { fill: [back, back, dark(back, 0.15)], w: 0 }) +
    stroke('-10,-10 -17,8 -15,24 -3,38 -14,54', 3.2, ink, { head: 0.3, tail: 0 }) +
    stroke('18,-6 12,14 15,36 8,52 2,58', 3.6, ink, { head: 0.3, tail: 0 }) +
    stroke('-12,-4 -2,-14 10,-8 8,4 -2,4', 2.2, ink, { head: 0.3, tail: 0.4, opacity: 0.7 }) +
    strokes(['-12,10 -4,14 6,11', '-12,22 -3,26 7,23', '-5,36 2,39 10,36'], 1.8, ink, { opacity: 0.55 }) +
    talon(-17, 56, 48) +
    talon(-12, 62, 18) +
    talon(-3, 63, -10) +
    talon(4, 56, -62) +
    form(ellipse(-8, 57, 12, 8.5, 24), { fill: [pale(back, 0.3), back], w: 3, ink }) +
    strokes(['-13,53 -15,61', '-6,53 -6,62'], 1.8, ink, { opacity: 0.6 })
  )
}

/** The tuft at the end of the tail. */
export const tuft = (fill, ink) =>
  locks(
    [
      '-8,-3! 12,8 26,22 48,28! 24,34 2,20 -9,5!',
      '-8,-4! 14,-14 34,-12 54,-26! 44,-2 20,4 -8,4!',
      '-9,-4! 18,-5 40,2 64,0! 42,13 16,9 -9,4!',
    ],
    fill,
    ink,
    2.4,
  )

/**
 * Everything is sized by r, except the line widths given here. The flame has its natural size at r
 * 20, so r 10 halves it. Glow and flame are painted first, behind the ball.
 */
export const pearl = (x, y, r) =>
  glow(x, y, r * 2.6, '#ffe39a', 0.9) +
  at(x + r * 0.2, y - r * 0.2, flame(['#ffe9a8', '#f5a94a', '#dd5b34'], '#9d3d1f', 2), r / 20, 24) +
  form(ellipse(x, y, r, r, 30), { fill: ['#ffffff', '#fff0c4', '#e7b85a'], w: 2.6, ink: C.goldDeep }) +
  `<circle cx="${x - r * 0.3}" cy="${y - r * 0.35}" r="${r * 0.25}" fill="#fff"/>`
