/** Six swords, drawn upright around 0, 0: pommel at -140, guard at -80, point at 150. */
import { at, both, C, ellipse, form, GOLD, GOLD_LINE, glow, limb, stroke, strokes } from '../lib/ink.mjs'
import { bolt, flame, spark } from '../lib/motifs.mjs'

/** A straight blade, lit on its left half. */
function blade({ half, lit, shade, ink, tip = 150, waist = 0 }) {
  // The half width at y = 20, where the blade is narrowest: half 15 with waist 4 gives 11. The
  // waist must stay smaller than half, or the two sides would cross.
  const a = half - waist
  // Down the left side, around the point and up the right. With half 16, waist 4 and tip 154 the
  // half width goes from 16 at the guard to 12, then to 14.72 at y = 120, and closes at 154. The
  // '!' keeps the tip sharp.
  const edge = `${-half},-78! ${-a},20 ${-half * 0.92},${tip - 34} 0,${tip}! ${half * 0.92},${tip - 34} ${a},20 ${half},-78!`
  // The shade starts at the centre line and reaches x = 40, well past the widest half of 16, so it
  // covers the right side of every blade. The ridge line ends 14 short of the tip.
  return (
    form(edge, {
      fill: lit,
      w: 2.6,
      ink,
      inside: form(`0,-80! 0,${tip}! 40,${tip}! 40,-80!`, { fill: shade, w: 0 }),
    }) + stroke(`0,-74 0,${tip - 14}`, 1.6, ink, { opacity: 0.6, head: 0.02 })
  )
}

/**
 * The measures are fixed and only the colours vary, so every guard must meet the grip near y = -80
 * and every pommel near -126.
 */
const grip = (fill, ink, wrap) =>
  form('-7,-126 7,-126 6,-102 8,-80! -8,-80! -6,-102', { fill, w: 2.4, ink }) +
  strokes(['-7,-118 7,-112', '-7,-108 7,-102', '-7,-98 7,-92'], 2.4, wrap, { head: 0, tail: 0 })

/** The tassel hangs free from the pommel, clear of the hand. */
const tassel = (fill, ink, long = 1) =>
  stroke('0,-136 -18,-146 -34,-138 -38,-120', 2.2, ink, { head: 0, tail: 0 }) +
  form(ellipse(-38, -116, 5), { fill, w: 1.8, ink }) +
  form(
    `-42,-112! -34,-112! -30,${-84 + long * 14} -35,${-78 + long * 16} -39,${-82 + long * 15} -44,${-79 + long * 14} -47,${-84 + long * 13}`,
    {
      fill,
      w: 1.9,
      ink,
    },
  ) +
  strokes([`-38,-110 -39,${-86 + long * 14}`], 1.4, ink, { opacity: 0.6 })

const gem = (x, y, r, fill, ink = GOLD_LINE) => form(ellipse(x, y, r, r, 20), { fill, w: 1.8, ink })

/**
 * Entries stand in tier order. They are functions, so a sword is drawn only when it is asked for,
 * and anew at each call.
 */
const SWORDS = [
  // peach wood
  () => {
    const line = '#3f2d1e'
    // This one does without blade() and tassel(): a single wash with grain has no lit and shaded
    // half, and its end at 0,148 has no '!', so it comes out rounded.
    return (
      form('-9,-80! -10,60 -7,128 0,148 7,128 10,60 9,-80!', {
        fill: ['#dcb684', '#b5875a', '#8a6240'],
        w: 2.8,
        ink: line,
        inside: strokes(['-4,-70 -5,20 -3,110', '3,-60 4,30 2,90', '0,20 1,90 0,134'], 1.8, '#7a5435', {
          opacity: 0.7,
        }),
      }) +
      form('-20,-86 0,-89 20,-86 21,-77 0,-75 -21,-77', { fill: ['#a87c52', '#7a5637'], w: 2.4, ink: line }) +
      grip(['#d8cbb0', '#ab9a7c'], line, '#7b6a50') +
      form(ellipse(0, -131, 8, 7), { fill: ['#a87c52', '#7a5637'], w: 2.4, ink: line })
    )
  },
  // iron
  () => {
    const line = '#2f3c46'
    // The tassel goes first, so that the pommel covers the start of its cord at 0,-136. The guard
    // follows the blade and hides its flat upper end at -78.
    return (
      tassel(['#8fa6b5', '#55707f'], line) +
      blade({ half: 9, lit: ['#f3f6f7', '#c6d0d6'], shade: ['#b4c0c8', '#8797a2'], ink: line }) +
      form('-24,-88 -12,-84 0,-90 12,-84 24,-88 20,-76 0,-73 -20,-76', {
        fill: ['#a9b7c0', '#5c6f7c'],
        w: 2.4,
        ink: line,
      }) +
      grip(['#6b8494', '#42586a'], line, '#b4c4ce') +
      form(ellipse(0, -132, 9, 7), { fill: ['#a9b7c0', '#5c6f7c'], w: 2.4, ink: line })
    )
  },
  // green steel and jade
  () => {
    const line = '#1f4a43'
    // Shared by guard and pommel, so that the two stay one material.
    const jade = ['#dcf5e6', '#82c3a8', '#468d78']
    // The third value lengthens the tassel: its lowest point lies at -78 + 1.6 * 16 = -52.4,
    // against -62 at the default of 1.
    return (
      tassel(['#8fd0b5', '#3f8b75'], line, 1.6) +
      blade({ half: 10, lit: ['#f4fbf7', '#c2e2d6'], shade: ['#a4d0c0', '#6ea896'], ink: line }) +
      form('-30,-94! -24,-82 -10,-88 0,-92 10,-88 24,-82 30,-94! 28,-74 10,-70 0,-64 -10,-70 -28,-74', {
        fill: jade,
        w: 2.4,
        ink: line,
        depth: 3,
      }) +
      grip(['#3f7d6e', '#24564c'], line, '#a9dcc6') +
      form('-9,-128 0,-144 9,-128 0,-124', { fill: jade, w: 2.4, ink: line })
    )
  },
  // ice, the first that shines
  () => {
    const line = '#24506f'
    // The glow comes first and stays behind everything. The guard is drawn as a right half
    // starting at x = 0 and mirrored there, since a sword stands around 0 and not around 150 like
    // the robe.
    return (
      glow(0, 36, 46, '#8fd3f7', 0.75, 140) +
      tassel(['#bfe4f7', '#3b86b5'], line, 2) +
      blade({
        half: 12,
        waist: 2,
        lit: ['#ffffff', '#d2effc'],
        shade: ['#a9dcf6', '#5ba7d4'],
        ink: line,
        tip: 152,
      }) +
      strokes(['-4,-60 -4,60'], 2, '#ffffff') +
      both(
        form('0,-96! 14,-92 26,-98 40,-112! 42,-92 30,-78 14,-74 6,-60! 0,-66', {
          fill: GOLD,
          w: 2.4,
          ink: GOLD_LINE,
          depth: 3,
        }),
      ) +
      gem(0, -82, 8, ['#e2f7ff', '#3a8ac2']) +
      grip(['#3f7ea8', '#22506f'], line, C.goldLight) +
      form('-10,-126 -6,-140 0,-148 6,-140 10,-126 0,-122', { fill: GOLD, w: 2.4, ink: GOLD_LINE }) +
      spark(0, 120, 14, '#ffffff') +
      spark(-20, 30, 8, '#dff4ff') +
      spark(22, 74, 9, '#dff4ff')
    )
  },
  // violet thunder
  () => {
    const line = '#36205a'
    // The third number in each limb is its half width, so the lower arm of the guard thins from 6
    // to 1. Two arms on one side become four when mirrored. The gold plate after them covers their
    // roots and the upper end of the inlay, so it has to stay later in the sum.
    return (
      glow(0, 30, 62, '#bb84ee', 0.75, 150) +
      tassel(['#d9b3f2', '#7a45ab'], line, 2.2) +
      bolt('-28,-56 -18,-20 -32,6 -17,40 -28,66', 3.4, '#b986f0') +
      bolt('30,-30 18,8 32,36 17,78 26,104', 3.4, '#b986f0') +
      blade({
        half: 15,
        waist: 4,
        lit: ['#fbf2ff', '#d6b4f0'],
        shade: ['#b583df', '#6f3da6'],
        ink: line,
        tip: 154,
      }) +
      form('-3.5,-60! 0,-68! 3.5,-60! 3,70 0,92! -3,70', { fill: GOLD, w: 1.4, ink: GOLD_LINE }) +
      both(
        ['6,-76,6 22,-72,5.5 34,-60,4 36,-46,1', '2,-84,9 22,-86,8.5 38,-100,6 42,-124,1']
          .map(way => limb(way, { fill: GOLD, w: 2.4, ink: GOLD_LINE, depth: 2 }))
          .join(''),
      ) +
      form('-14,-92 0,-98 14,-92 13,-74 0,-56! -13,-74', { fill: GOLD, w: 2.4, ink: GOLD_LINE }) +
      gem(0, -82, 9, ['#fbe2ff', '#9a3fc2']) +
      grip(['#6a3f97', '#3c2160'], line, C.goldLight) +
      form('-12,-126 -12,-138 0,-152 12,-138 12,-126 0,-122', { fill: GOLD, w: 2.4, ink: GOLD_LINE }) +
      gem(0, -136, 4.5, ['#fbe2ff', '#9a3fc2']) +
      spark(0, 128, 16, '#fff')
    )
  },
  // the sun's own sword
  () => {
    const line = '#7e2018'
    // One wing, for the right side. It starts at x = 4, so the mirrored pair leaves a gap of 8 in
    // the middle, which the gold plate covers.
    const wing = k =>
      form('4,-88! 24,-96 44,-118 62,-122! 54,-112 60,-108! 48,-102 52,-96! 38,-90 40,-82! 22,-76 6,-74', {
        fill: k,
        w: 2.3,
        ink: GOLD_LINE,
        depth: 3,
      })
    // The flames sit at the edges of the blade and are drawn before it, so that only their outer
    // parts show. The blade has a brown ink of its own, while the inlay, tassel and grip take the
    // red line.
    return (
      glow(0, 30, 74, '#ffc24a', 0.85, 152) +
      tassel(['#ff8d68', '#c23527'], line, 2.4) +
      both(at(12, 10, flame(), 0.7) + at(13, 62, flame(), 0.6) + at(12, -34, flame(), 0.6)) +
      blade({
        half: 16,
        waist: 4,
        lit: ['#ffffff', '#fff0b8'],
        shade: ['#ffd873', '#ee9a35'],
        ink: '#8a4a16',
        tip: 154,
      }) +
      form('-4,-58! 0,-68! 4,-58! 4,60 0,104! -4,60', { fill: ['#ff8d5c', '#cf3a28'], w: 1.5, ink: line }) +
      both(wing(['#fff3c2', '#f0b843', '#a9701d'])) +
      form('-14,-92 0,-100 14,-92 16,-76 0,-50! -16,-76', { fill: GOLD, w: 2.4, ink: GOLD_LINE }) +
      gem(0, -80, 9.5, ['#ffd9c4', '#d83f2b']) +
      grip(['#d84a34', '#8f231b'], line, C.goldLight) +
      form('-13,-126 -15,-138 -6,-142 0,-156! 6,-142 15,-138 13,-126 0,-122', {
        fill: GOLD,
        w: 2.4,
        ink: GOLD_LINE,
      }) +
      gem(0, -134, 5, ['#ffd9c4', '#d83f2b']) +
      spark(0, 126, 20, '#fff') +
      spark(-34, 96, 9, '#fff3c2') +
      spark(36, 4, 10, '#fff3c2')
    )
  },
]

/**
 * Tiers count from 1, so tier 4 calls SWORDS[3], the ice sword. Outside 1 to 6 there is no
 * function to call and this throws.
 */
export const sword = tier => SWORDS[tier - 1]()
