/** The head of the figure: hair tied up, eyes closed. Drawn at twice its shown size (240 for 120). */
import { at, both, C, ellipse, form, glow, group, stroke, strokes } from '../lib/ink.mjs'

const SKIN = ['#fdf0e2', '#f9e3d0', '#eec7ac']
/**
 * Three tones from light to dark. `fall` reads the second and third by index, so hair passed in
 * through a look needs three as well.
 */
const HAIR = ['#5b5a68', '#3a3944', '#2a2932']

/**
 * Brow and eye are given for the left side only and mirrored about x = 120. The eye must keep four
 * points parted by single spaces: `head` matches that pattern to add widths, turning '84,138.5'
 * into '84,138.5,.7', and any other shape would pass through without them. The hairline runs from
 * right to left, as the cap needs. `mouth` is a half width.
 */
const man = {
  face: '120,60 150,70 165,104 164,138 152,170 134,191 120,197 106,191 88,170 76,138 75,104 90,70',
  hairline: '174,140 168,120 163,102 148,88 128,81 120,86 112,81 92,88 77,102 72,120 66,140',
  brow: '82,119 90,117.6 100,120 111.5,124.6',
  browWeight: 3,
  eye: '84,138.5 91,142.5 101,143.8 110,141.5',
  lip: '#c98476',
  mouth: 9,
}
const woman = {
  face: '120,60 150,70 164,104 163,138 150,168 131,191 120,196 109,191 90,168 77,138 76,104 90,70',
  hairline: '173,146 166,122 157,104 140,88 120,75 100,88 84,104 74,122 67,146',
  brow: '86,122.5 97,117 110,120',
  browWeight: 2.5,
  eye: '82.5,137 90,142.6 101,144.2 110,141',
  lip: '#cf5f57',
  mouth: 7.5,
}

/** Black hair, unless a portrait brings its own. */
const BLACK = { hair: HAIR, sheen: '#77768a', ink: C.ink }

/** Long hair that falls behind the neck; the robe covers where it ends. */
const fall = (wide, { hair, ink }) =>
  form(
    `${120 - wide},96 ${120 + wide},96 ${122 + wide},150 ${118 + wide},200 ${114 + wide},250! ${126 - wide},250! ${122 - wide},200 ${118 - wide},150`,
    { fill: [hair[1], hair[2], hair[2]], w: 3, ink },
  )

/**
 * It starts at y 168, well above the chin, so the face must be drawn after it. The shadow's filter
 * is looked up by the id `blur` in the SVG that holds this markup.
 */
const neck = () =>
  form('98,168! 142,168! 143,200 150,222 164,250! 76,250! 90,222 97,200', {
    fill: ['#f3d6c0', '#efcdb4'],
    w: 2.4,
    inside: `<path d="M90 160H150V196Q120 222 90 196Z" fill="#c98f73" opacity=".5" filter="url(#blur)"/>`,
  })

/**
 * The left ear; its inner edge reaches x 80, under the face, which is drawn later and covers the
 * join.
 */
const ear = () => form('76,128 68,124 65,134 68,150 75,158 80,150', { fill: SKIN, w: 2.4 })

function bun(female, { hair, sheen: shine, ink }) {
  const knot = form(
    female
      ? '120,4 142,9 148,25 138,42 120,47 102,42 92,25 98,9'
      : '120,7 138,11 143,26 135,42 120,46 105,42 97,26 102,11',
    { fill: hair, w: 3, ink },
  )
  const sheen = strokes(['103,34 104,18 118,10', '112,40 113,24 128,14', '124,42 130,30 137,20'], 2, shine, {
    opacity: 0.8,
  })
  const tie = form('101,41 120,46 139,41 141,49 120,55 99,49', {
    fill: female ? ['#d9705c', '#b5452f'] : ['#7f98a8', '#4d687c'],
    w: 2.2,
  })
  // The light stroke lies 1.5 above the dark one, so the pin looks lit from above.
  const pin =
    stroke('78,37 120,27 164,20', 5, C.goldDeep, { head: 0.05, tail: 0.1, tip: 0.5 }) +
    stroke('80,35.5 120,25.5 163,18.5', 2, C.goldLight, { head: 0.05, tail: 0.1 })
  const bead = female ? form(ellipse(166, 19, 6), { fill: ['#fff6e8', '#e9b7a4'], w: 1.8 }) : ''
  // The pin goes first so that the knot covers its middle and only the ends show.
  return pin + knot + sheen + tie + bead
}

/**
 * A head. look: other hair, `mark` on the brow, `free` hair without the knot,
 * `behind` and `over`: what lies behind the head and on it.
 */
export function head(female, look = {}) {
  // Keys in the look replace the black defaults one by one. A key present but undefined still
  // overwrites its default, so leave out what should stay black.
  const tone = { ...BLACK, ...look }
  const f = female ? woman : man
  const cheek = x => glow(x, 159, 21, '#ee9c86', female ? 0.5 : 0.25, 13)
  const face = form(f.face, {
    fill: SKIN,
    w: 2.1,
    ink: '#5a3d37',
    depth: 5,
    shade: '#d9977a',
    inside: cheek(92) + cheek(148) + glow(120, 82, 62, '#b98670', 0.3, 26),
  })
  // the lid swells towards the outer corner, where the lashes gather
  const eye =
    stroke(f.eye.replace(/(\S+) (\S+) (\S+) (\S+)/, '$1,.7 $2,1.25 $3,.95 $4,.45'), 3.1, C.ink, {
      head: 0.2,
      tail: 0.45,
      tip: 0.15,
    }) +
    (female ? strokes(['84,139 80.5,138.8 78,136.8', '87,141.8 83.5,143'], 1.3, C.ink, { head: 0 }) : '') +
    stroke('87,133.5 96,133 107,135.5', 1.1, '#b98770', { opacity: 0.6 })
  const brow = stroke(f.brow, f.browWeight, look.browInk ?? '#4d4a54', {
    head: 0.45,
    tail: 0.5,
    tip: 0.12,
    opacity: 0.88,
  })
  const nose = stroke('123.5,150 124.6,156 121,159.6 117.5,158.8', 1.3, '#b98068', { head: 0.6, tail: 0.4 })
  const m = f.mouth
  const mouth =
    form(
      `${121 - m},174.8 ${120 - m / 2.6},172.9 120,173.8 ${120 + m / 2.6},172.9 ${119 + m},174.8 120,179.2`,
      {
        fill: f.lip,
        w: 0,
        opacity: female ? 0.85 : 0.4,
        step: 1,
      },
    ) +
    stroke(
      `${120 - m},174.4 ${120 - m / 2},175.4 120,174.9 ${120 + m / 2},175.4 ${120 + m},174.2`,
      1.3,
      '#8e4a42',
      {
        head: 0.4,
        tail: 0.4,
      },
    ) +
    (female ? '' : stroke('116,181.6 120,182.4 124.5,181.4', 1, '#c99a84', { opacity: 0.8 }))
  // Only null or undefined falls back to the default, which is a flower for a woman and nothing
  // for a man.
  const flower =
    look.mark ??
    (female
      ? at(
          120,
          107,
          form('0,-8 3,-2 0,3 -3,-2', { fill: C.vermilion, w: 0, step: 1 }) +
            both(form('5,-4 7,1 2,4 3,0', { fill: C.vermilion, w: 0, step: 1 })),
        )
      : '')

  const outer = female
    ? '66,150 62,108 74,66 98,46 120,42 142,46 166,66 178,108 174,150'
    : '65,143 62,108 74,66 98,46 120,42 142,46 166,66 178,108 175,143'
  // Joins two open lines into one ring: `outer` goes from left over the top to the right, and the
  // hairline comes back. Reversing either would make the outline cross itself. The replacements
  // add the ! mark to the two ends of `outer`, so '65,143' becomes '65,143!'.
  const cap = form(`${outer.replace(/(\S+)$/, '$1!').replace(/^(\S+)/, '$1!')} ${f.hairline}`, {
    fill: tone.hair,
    w: 3,
    ink: tone.ink,
    step: 1.4,
  })
  const combed = both(
    strokes(
      ['72,112 80,78 110,50', '80,95 92,74 114,52', '100,77 110,64 118,52', '68,130 70,92 92,58'],
      2,
      tone.sheen,
      { opacity: 0.75 },
    ),
    120,
  )
  const locks = female
    ? both(
        form('69,128! 77,118 78,150 74,180 70,206 66,226! 62,200 63,160', {
          fill: tone.hair,
          w: 2,
          ink: tone.ink,
        }) + stroke('71,136 71,170 68,200', 1.6, tone.sheen, { opacity: 0.7 }),
        120,
      )
    : both(
        form('68,126! 75,116 76,142 73,166 69,184! 67,160', { fill: tone.hair, w: 1.6, ink: tone.ink }),
        120,
      )
  // The skull is larger than the knot on it; the crown sits on the knot, so only the skull grows.
  const skull =
    (look.free ? '' : fall(female ? 50 : 44, tone)) +
    neck() +
    both(ear(), 120) +
    face +
    both(eye + brow, 120) +
    nose +
    mouth +
    flower
  // Scales about 120,45, which stays in place: the transforms apply from right to left. The man's
  // chin at y 197 moves to 45 + 152 × 1.13, about 216.8.
  const grown = content =>
    group(content, 'transform="translate(120 45) scale(1.15 1.13) translate(-120 -45)"')
  // The knot goes between the two scaled groups, so it keeps its size, covers the skull, and has
  // its foot covered by the cap. `free` drops both the knot and the long hair behind the neck.
  // `behind` and `over` are not scaled, so they must be drawn to fit the enlarged head.
  return (
    (look.behind ?? '') +
    grown(skull) +
    (look.free ? '' : bun(female, tone)) +
    grown(cap + combed + locks) +
    (look.over ?? '')
  )
}
