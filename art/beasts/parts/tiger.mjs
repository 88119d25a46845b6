/** What cats are made of: faces, paws, and the two ways in which they hold themselves. */
import { pts } from '../../lib/brush.mjs'
import { at, both, dark, ellipse, form, limb, pale, soft, stroke, strokes } from '../../lib/ink.mjs'

/** One half of a ruff; no line on the axis, where the halves meet. */
export const fringe = (edge, white, ink) =>
  form(`${edge} 0,0!`, { fill: [white, white, dark(white, 0.15)], w: 0 }) +
  stroke(edge, 3.4, ink, { head: 0.05, tail: 0 })

/** A cat's face, seen from the front, some 100 wide around 0, 0. */
export function catFace({
  fur,
  white = '#fffdf6',
  ink,
  eye,
  mark,
  tufts = false,
  ruff = false,
  nose = '#d98d86',
  inner = '#e5b8a8',
  patch = '',
}) {
  const ear = tufts
    ? form('16,-32! 24,-58 40,-76! 50,-56 46,-26!', { fill: fur, w: 3.2, ink }) +
      form('26,-38! 31,-56 39,-66! 43,-52 40,-34!', { fill: inner, w: 0 }) +
      strokes(['39,-72 42,-88 38,-102', '41,-70 48,-84 48,-96'], 5, mark, { head: 0 })
    : form('12,-34! 22,-54 39,-68! 48,-48 46,-20!', { fill: fur, w: 3.2, ink }) +
      form('23,-39! 29,-52 37,-58! 42,-46 40,-30!', { fill: inner, w: 0 })
  const cheeks = ruff ? fringe('40,-14! 58,-2 68,12! 58,13 64,30! 50,28 46,44! 30,42 0,48!', white, ink) : ''
  const skull = form(
    '0,-40 22,-39 40,-27 50,-7 49,12 38,28 20,38 0,41 -20,38 -38,28 -49,12 -50,-7 -40,-27 -22,-39',
    {
      fill: fur,
      w: ruff ? 0 : 3.4,
      ink,
      depth: 6,
      inside: patch + both(form('0,2! 8,6 20,12 38,14 56,20 40,50 0,60!', { fill: white, w: 0 })),
    },
  )
  const top = ruff
    ? stroke('-50,-2 -40,-27 -22,-39 0,-40 22,-39 40,-27 50,-2', 3.4, ink, { head: 0.15, tail: 0.15 })
    : ''
  const eyes =
    form('9,1! 13,-9 23,-13 32,-9 34,-4! 29,4 19,6', { fill: [pale(eye, 0.3), eye], w: 2.8, ink, step: 1 }) +
    '<ellipse cx="21.5" cy="-3.5" rx="3.4" ry="7" fill="#1d1a20"/><circle cx="19" cy="-7" r="2" fill="#fff"/>'
  const mouth = stroke('0,22 4,28 11,28 16,24', 2.4, ink, { head: 0.1, tail: 0.5 })
  const whisker = strokes(['20,20 42,17 62,20', '20,24 42,25 58,31'], 1.9, ink, {
    head: 0.05,
    tail: 0.9,
    opacity: 0.6,
  })
  const brow = strokes(['8,-28 10,-34 9,-39', '19,-27 22,-33 22,-38'], 4, mark, { head: 0.2, tail: 0.5 })
  return (
    both(ear) +
    both(cheeks) +
    skull +
    top +
    both(eyes + mouth + whisker + brow) +
    form('-7,13 0,11.5 7,13 4,19 0,21.5 -4,19', { fill: [pale(nose, 0.2), nose], w: 2, ink, step: 1 })
  )
}

/** The tiger's face: broad muzzle, small eyes, a ruff. Some 130 wide around 0, 0. */
export function tigerFace({ fur, white = '#fffdf6', ink, eye, mark, nose = '#c97f78', roar = false }) {
  const stripe = (list, w = 5) => strokes(list, w, mark, { head: 0.2, tail: 0.6 })
  const ear =
    form('20,-44! 20,-60 31,-70 44,-66 51,-52 48,-32!', { fill: fur, w: 3.2, ink }) +
    form('28,-47! 29,-59 35,-63 42,-58 44,-44!', { fill: '#5a4644', w: 0 }) +
    strokes(['31,-47 33,-55', '37,-45 39,-53'], 3.4, white, { head: 0 })
  const ruff = fringe(
    '46,-30! 62,-16 70,2! 64,4 76,20! 66,22 71,40! 57,40 55,56! 40,54 30,66! 16,60 0,68!',
    white,
    ink,
  )
  const ruffMarks = stripe(
    ['70,3 58,3 50,-3', '73,20 60,17 51,10', '67,38 56,33 49,24', '51,54 45,46 41,38'],
    7,
  )
  const skull = form(
    '0,-54 18,-52 36,-42 49,-24 54,0 49,20 38,36 20,48 0,52 -20,48 -38,36 -49,20 -54,0 -49,-24 -36,-42 -18,-52',
    {
      fill: fur,
      w: 0,
      depth: 7,
      inside: both(
        // white cheeks and the white spot over each eye
        form('12,4! 22,6 34,2 46,-4 60,0 50,50 0,70! 0,30!', { fill: white, w: 0 }) +
          form('10,-19! 12,-28 22,-33 32,-27 34,-18! 23,-21!', { fill: white, w: 0 }) +
          // the shaded flank of the nose
          form('9,-4! 14,8 13,22! 6,22! 6,-4!', { fill: dark(fur[1], 0.28), w: 0, opacity: 0.5 }),
      ),
    },
  )
  const top = stroke('-54,-2 -49,-24 -36,-42 -18,-52 0,-54 18,-52 36,-42 49,-24 54,-2', 3.4, ink, {
    head: 0.15,
    tail: 0.15,
  })
  const eyes =
    form('8,1! 13,-8 22,-13 31,-12 35,-9! 31,-2 22,1.5 14,1.5', { fill: ink, w: 0, step: 1 }) +
    form(ellipse(22.4, -4.8, 6.6, 5.6, 20), { fill: [pale(eye, 0.4), eye], w: 0 }) +
    '<circle cx="22" cy="-5" r="2.6" fill="#1d1a20"/><circle cx="19.8" cy="-6" r="1.4" fill="#fff"/>' +
    // a heavy lid: stern, not startled
    form('7,0! 13,-10 22,-14.5 36,-11! 30,-8.6 21,-8 13,-4!', { fill: ink, w: 0, step: 1 }) +
    stroke('10,-2 8,6 10,14', 3.6, ink, { head: 0.2, tail: 0.8 })
  const bars =
    both(
      stripe(
        [
          '4,-46 14,-48 25,-41',
          '4,-37 13,-40 22,-36',
          '41,-34 47,-25 49,-16',
          '53,-8 46,-7 40,-3',
          '50,8 43,8 37,11',
        ],
        6,
      ),
    ) + stripe(['0,-52 2,-40 0,-24'], 7)
  const jaw = roar
    ? form('-20,40! 0,40 20,40! 19,56 11,66 0,69 -11,66 -19,56', {
        fill: ['#7d2a2a', '#a9443d'],
        w: 3,
        ink,
      }) +
      form('-9,60 0,53 9,60 5,66 0,67 -5,66', { fill: '#e39488', w: 0 }) +
      both(
        form('9,41! 12,54! 16,40!', { fill: '#fffdf2', w: 1.6, ink }) +
          form('8,66! 11,57! 14,63!', { fill: '#fffdf2', w: 1.4, ink }),
      )
    : form('-13,46 0,44 13,46 10,56 0,59 -10,56', { fill: white, w: 2.6, ink })
  const muzzle =
    form('0,20! 10,17 24,20 33,30 30,42 18,48 5,45 0,40!', {
      fill: [white, white, dark(white, 0.12)],
      w: 0,
    }) +
    stroke('0,28 0,39 7,46 18,48 30,42 33,31', 3.1, ink, { head: 0.05, tail: 0.55 }) +
    [
      [14, 31],
      [22, 30],
      [19, 37],
      [26, 37],
    ]
      .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="1.5" fill="${ink}"/>`)
      .join('') +
    strokes(['28,33 54,30 80,38', '27,38 52,41 72,54'], 1.8, '#77757b', {
      head: 0.05,
      tail: 0.9,
      opacity: 0.6,
    })
  const snout =
    form('-14,15 -6,11 0,12 6,11 14,15 10,24 0,29 -10,24', {
      fill: [pale(nose, 0.2), nose],
      w: 2.8,
      ink,
      step: 1,
    }) + both(stroke('4,21 8,19 10,21', 2, ink))
  return (
    both(ear) + both(ruff) + both(ruffMarks) + skull + top + jaw + both(muzzle) + snout + both(eyes) + bars
  )
}

export const paw = (x, y, r, fill, ink) =>
  form(
    soft([
      [x - r * 1.15, y + r * 0.15],
      [x - r * 0.85, y - r * 0.42],
      [x - r * 0.1, y - r * 0.72],
      [x + r * 0.8, y - r * 0.5],
      [x + r, y + r * 0.3],
      [x, y + r * 0.5],
      [x - r * 0.9, y + r * 0.47],
    ]),
    { fill, w: 3.2, ink },
  ) +
  strokes(
    [
      `${x - r * 0.6},${y + r * 0.42} ${x - r * 0.66},${y - r * 0.02}`,
      `${x - r * 0.15},${y + r * 0.46} ${x - r * 0.18},${y}`,
    ],
    2.2,
    ink,
  )
export const claws = (x, y, r, fill, ink) =>
  [-1, -0.5, 0]
    .map(k =>
      at(
        x + k * r * 0.95,
        y + r * 0.36,
        form('-3,-2! -5,3 -4,8! 1,4 3,-2!', { fill, w: 1.5, ink }),
        r / 18,
        14,
      ),
    )
    .join('')

/** A great or small cat that sits and looks at you. tails: more than one for a spirit; heavy: limbs of a tiger. */
export function seated(o) {
  const { fur, white = '#fffdf6', ink, mark, coat = '', tail = mark, tails = 1, claw, heavy = 1 } = o
  const far = fur.map(c => dark(c, 0.12))
  const stripe = (list, w = 7) => (heavy > 1 ? strokes(list, w, mark, { head: 0.22, tail: 0.7 }) : '')
  const fat = text => pts(text).map(p => [p[0], p[1], p[2] * heavy])
  const brush = (t, marks = []) => limb(t, { fill: fur, w: 3.2, ink, depth: 3, inside: stripe(marks) })
  const rear =
    tails > 1
      ? brush('214,246,10 262,236,12 280,190,12 262,150,10 272,118,4') +
        stroke('262,150 266,134 272,116', 12, tail, { head: 0.6, tail: 0.4 })
      : ''
  const body = form(
    '128,128 168,116 200,138 226,178 240,222 236,258 214,272 160,274 122,270 116,230 112,180',
    {
      fill: fur,
      w: 3.4,
      ink,
      depth: 12,
      inside:
        form('104,130! 150,130 158,170 148,214 150,280 100,280!', { fill: white, w: 0, opacity: 0.85 }) +
        coat +
        stripe(
          [
            '206,132 190,148 184,166',
            '220,156 202,168 190,188',
            '236,186 212,192 196,206',
            '246,216 226,216 208,224',
            '246,240 228,238 212,244',
            '240,262 222,256 204,262',
            '170,120 168,140 174,160',
          ],
          9,
        ),
    },
  )
  const haunch = stroke('172,272 164,244 178,214 206,206 224,214', 3, ink, { head: 0.2, tail: 0.6 })
  const legs =
    limb(fat('154,186,15 157,224,12 154,258,11'), {
      fill: far,
      w: 3,
      ink,
      open: 0.3,
      inside: stripe(['176,196 162,202 150,200', '176,222 162,226 148,222', '174,242 160,246 148,242']),
    }) +
    paw(150, 266, 16 * heavy, white, ink) +
    limb(fat('126,184,17 124,226,13 120,258,12'), {
      fill: fur,
      w: 3.2,
      ink,
      open: 0.3,
      inside: stripe([
        '150,188 134,194 122,192',
        '98,206 114,212 126,210',
        '146,222 130,228 118,224',
        '98,240 112,246 124,244',
      ]),
    }) +
    paw(114, 268, 17 * heavy, white, ink)
  const wrap =
    brush('226,254,11 206,280,12 164,286,11 134,284,8 118,278,3', [
      '214,262 222,280',
      '196,270 200,292',
      '176,274 178,298',
    ]) + stroke('158,286 138,285 117,278', 15, tail, { head: 0.5, tail: 0.4 })
  const foot = paw(190, 270, 18 * heavy, white, ink)
  const bib =
    form('104,136! 160,132! 164,164 158,184! 150,178 146,200! 136,186 126,204! 120,184 110,190! 106,168', {
      fill: [white, white, dark(white, 0.1)],
      w: 0,
    }) +
    strokes(['159,183 151,178 146,199', '146,199 136,186 126,203', '126,203 120,184 110,189'], 2.2, ink, {
      head: 0.2,
      tail: 0.2,
      opacity: 0.75,
    })
  return (
    rear +
    body +
    haunch +
    legs +
    foot +
    bib +
    (claw ? claws(114, 268, 17 * heavy, claw, ink) + claws(150, 266, 16 * heavy, claw, ink) : '') +
    wrap
  )
}

/** A tiger that prowls: head low, shoulders high, the weight on the near forepaw. */
export function prowling(o) {
  const { fur, white = '#fffdf6', ink, mark, claw = ['#fff7dc', '#d8b566'], plates = '' } = o
  const deep = fur.map(c => dark(c, 0.16))
  const stripe = (list, w = 9) => strokes(list, w, mark, { head: 0.22, tail: 0.75 })
  const farLegs =
    limb('104,166,24 78,200,18 56,228,13 42,246,12', {
      fill: deep,
      w: 3,
      ink,
      inside: stripe(['62,184 76,196 92,202', '48,208 62,216 76,220', '36,228 50,234 62,236'], 6),
    }) +
    paw(34, 254, 18, dark(white, 0.08), ink) +
    limb('254,152,28 264,188,20 288,218,11 288,244,10', {
      fill: deep,
      w: 3,
      ink,
      inside: stripe(['292,180 276,184 262,182', '300,204 286,208 274,206', '302,228 290,230 280,228'], 6),
    }) +
    paw(278, 256, 16, dark(white, 0.08), ink)
  const tail =
    limb('262,124,10 286,112,10 294,84,10 276,60,9 282,34,4', { fill: fur, w: 3.2, ink, depth: 3 }) +
    strokes(['274,108 284,124', '284,96 304,104', '282,80 304,78', '270,68 286,58'], 7, mark, {
      head: 0.2,
      tail: 0.3,
    }) +
    stroke('275,54 277,44 283,32', 13, mark, { head: 0.4, tail: 0.4 })
  const torso = form(
    '84,122 112,94 142,84 168,98 198,110 230,100 258,106 274,128 272,156 252,178 214,182 178,192 142,204 108,196 84,168',
    {
      fill: fur,
      w: 3.4,
      ink,
      depth: 13,
      inside:
        form('80,178! 130,192 180,182 230,170 250,200 170,224 80,214!', {
          fill: white,
          w: 0,
          opacity: 0.85,
        }) +
        stripe([
          '162,90 158,118 168,146',
          '184,100 178,130 188,160',
          '206,104 202,128 212,152',
          '228,98 222,112 230,126',
          '172,198 176,182 170,168',
          '198,190 202,176 196,164',
        ]),
    },
  )
  const hind =
    limb('240,140,35 222,182,26 250,222,12 244,252,12', {
      fill: fur,
      w: 3.4,
      ink,
      open: 0.26,
      inside: stripe(
        [
          '280,138 256,146 238,142',
          '276,160 252,166 230,160',
          '196,184 214,190 232,186',
          '266,206 248,206 236,200',
          '266,226 252,228 242,226',
        ],
        7,
      ),
    }) +
    paw(234, 262, 19, white, ink) +
    claws(234, 262, 18, claw, ink)
  const fore =
    limb('138,134,34 140,182,23 124,224,16 116,250,15', {
      fill: fur,
      w: 3.4,
      ink,
      open: 0.34,
      inside: stripe(
        [
          '176,128 154,138 138,134',
          '174,156 152,164 134,158',
          '166,186 148,190 132,184',
          '104,192 118,200 132,198',
          '148,212 132,214 118,208',
          '140,232 128,236 114,232',
        ],
        7,
      ),
    }) +
    paw(106, 264, 22, white, ink) +
    claws(106, 264, 20, claw, ink)
  return farLegs + tail + torso + hind + fore + plates
}
