/** The seated body in its robe: six robes over one body. Box 300, centre line at 150. */
import { at, both, C, dark, ellipse, form, glow, group, limb, pale, stroke, strokes } from '../lib/ink.mjs'
import { cloud } from '../lib/motifs.mjs'

const SKIN = ['#fdeedf', '#f3d3bc']

/** cloth: wash of the robe; trim: its borders; under: the collar beneath; sash: the belt. */
export const ROBES = [
  {
    cloth: ['#d9cdb6', '#b9a789', '#96836a'],
    trim: ['#8d7a62', '#6f5e4b'],
    under: ['#efe7d6', '#d8cbb4'],
    sash: ['#7d6a54', '#5d4d3d'],
  },
  {
    cloth: ['#c3d0d6', '#93a9b5', '#6c8494'],
    trim: ['#5c7486', '#435a6c'],
    under: ['#fbf8ef', '#e2e0d8'],
    sash: ['#4f687b', '#384e60'],
  },
  {
    cloth: ['#b5dccb', '#72b09b', '#478876'],
    trim: ['#2f6b61', '#1f4f49'],
    under: ['#fdfaf0', '#e6e6da'],
    sash: ['#2f6b61', '#1c4a45'],
  },
  {
    cloth: ['#fffdf6', '#e9eef0', '#b4c8d4'],
    trim: ['#3b7fb0', '#23567f'],
    under: ['#cfe6f2', '#9cc4dc'],
    sash: ['#3b7fb0', '#1f4d75'],
    gold: 1,
  },
  {
    cloth: ['#c8a6dc', '#8558ad', '#553380'],
    trim: ['#3c2660', '#2a1a48'],
    under: ['#fff7e6', '#ecdcc0'],
    sash: ['#d3a33a', '#95691f'],
    gold: 2,
  },
  {
    cloth: ['#fffef4', '#fdeab8', '#eeb45c'],
    trim: ['#d34b34', '#9d2a22'],
    under: ['#fff3c9', '#f3cf7c'],
    sash: ['#e2ab3d', '#a36f1d'],
    gold: 3,
  },
]

/** A line of gold thread, bright on its lit side. */
export const thread = (points, w = 2.4) =>
  stroke(points, w, C.goldDeep, { head: 0.04, tail: 0.04, tip: 0.5 }) +
  stroke(points, w * 0.55, C.goldLight, { head: 0.04, tail: 0.04, tip: 0.5 })

/** What ties and adorns the robes without gold: a rope, a knotted sash, a jade on its cord. */
function humble(tier, r, line) {
  if (tier === 1) {
    const rope = points =>
      stroke(points, 6.4, line, { head: 0, tail: 0 }) + stroke(points, 3.8, '#d8c193', { head: 0, tail: 0 })
    return (
      rope('104,172 150,179 196,172') +
      rope('150,180 142,196 144,214') +
      rope('152,180 158,194 155,210') +
      form(ellipse(150, 179, 6, 5.4, 20), { fill: ['#e6d2a6', '#b39763'], w: 1.8, ink: line })
    )
  }
  if (tier > 3) return ''
  const end = points => form(points, { fill: r.sash, w: 1.7, ink: line })
  const knot =
    end('147,180! 138,198 134,222! 144,226! 150,202 152,182!') +
    end('153,180! 160,196 161,218! 170,216! 168,196 158,180!') +
    end('150,178 138,168 128,172 130,184 142,185') +
    end('150,178 162,168 172,172 170,184 158,185') +
    form(ellipse(150, 179, 6, 6.6, 20), { fill: [pale(r.sash[0], 0.25), r.sash[0]], w: 1.8, ink: line })
  return knot
}

/** On the lap: a patch on the first robe, a jade on the third. */
function keepsake(tier, r, line) {
  if (tier === 1)
    return (
      form('206,236! 232,232! 236,254! 210,259!', { fill: ['#c9b48e', '#a58f6b'], w: 1.3, ink: line }) +
      strokes(
        [
          '204,240 209,241',
          '206,250 211,250',
          '214,232 215,237',
          '226,230 227,235',
          '231,240 237,239',
          '232,250 238,249',
          '218,255 219,260',
          '229,253 230,258',
        ],
        1.7,
        line,
        { head: 0, tail: 0 },
      )
    )
  if (tier !== 3) return ''
  return (
    stroke('150,226 150,240', 2.2, '#b8493a', { head: 0, tail: 0 }) +
    strokes(['147,256 145,276', '150,257 150,279', '153,256 155,276'], 2.4, '#b8493a', {
      head: 0,
      tail: 0.2,
    }) +
    form(ellipse(150, 248, 9, 9, 30), { fill: ['#f6fdf2', '#a9d8b8', '#74ae8c'], w: 2, ink: line }) +
    form(ellipse(150, 248, 2.8, 2.8, 16), { fill: r.cloth[2], w: 1.4, ink: line })
  )
}

export function robe(tier) {
  const r = ROBES[tier - 1]
  const gold = r.gold ?? 0
  const line = dark(r.cloth[2], 0.62)
  const fold = dark(r.cloth[2], 0.25)
  const w = 2.3

  // legs crossed under the skirt: two knees, and the front panel that falls between them
  const skirtShape =
    '150,200 200,204 240,214 266,232 275,252 264,270 232,280 190,283 150,287 110,283 68,280 36,270 25,252 34,232 60,214 100,204'
  const kneeFolds = strokes(
    [
      '33,246 56,232 96,230 126,238',
      '40,264 70,250 104,248 128,254',
      '66,275 92,266 122,266',
      '58,222 84,215 108,217',
    ],
    2.2,
    fold,
    { opacity: 0.85 },
  )
  const border = gold ? 13 : tier > 1 ? 9 : 3.5
  const skirtTrim =
    stroke('22,256 40,271 70,280 110,283 150,287 190,283 230,280 260,271 278,256', border * 1.5, r.trim[0], {
      head: 0.06,
      tail: 0.06,
    }) +
    (gold ? thread('28,254 44,264 72,271.5 110,274.5 150,278 190,274.5 228,271.5 256,264 272,254', 2.4) : '')
  const stitched = tier > 2 ? both(at(66, 248, curl(gold ? C.gold : r.trim[0]), 0.95), 150) : ''
  const skirt = form(skirtShape, {
    fill: r.cloth,
    w,
    ink: line,
    depth: 11,
    inside: both(kneeFolds, 150) + stitched + skirtTrim,
  })
  const panelShape =
    '130,196! 170,196! 176,230 184,262 188,286! 170,291 150,292 130,291 112,286! 116,262 124,230'
  const panel = form(panelShape, {
    fill: gold > 1 ? r.trim : r.cloth,
    w: 2,
    ink: line,
    depth: 5,
    inside:
      stroke('112,283 130,288 150,289 170,288 188,283', border * 1.4, gold > 1 ? r.sash[0] : r.trim[0], {
        head: 0,
        tail: 0,
      }) +
      (gold
        ? both(thread('135,196 129,230 121,262 117,284', 2), 150) +
          at(150, 254, lotus(C.gold, C.goldLight), 1)
        : '') +
      (gold
        ? ''
        : strokes(['142,200 138,236 132,280', '160,204 163,240 168,280'], 2, fold, { opacity: 0.7 })),
  })

  // torso, with the crossed collar
  const torsoShape =
    '128,36! 114,47 96,58 88,76 92,124 106,170 102,206! 198,206! 194,170 208,124 212,76 204,58 186,47 172,36! 150,62'
  const torso = form(torsoShape, {
    fill: r.cloth,
    w,
    ink: line,
    depth: 8,
    inside: strokes(
      ['118,96 126,134 123,166', '186,96 175,134 178,166', '136,126 140,148 138,168'],
      2,
      fold,
      { opacity: 0.6 },
    ),
  })
  const band = (shape, fill) => form(shape, { fill, w: 1.8, ink: line })
  const under = band('131,31! 125,41 150,84! 175,41 169,31! 164,38 150,47 136,38', r.under)
  // The wearer's left lapel lies on top, so it runs from the upper right to the lower left.
  const lapelUnder = band('127,32! 118,42 130,68 142,88! 156,76! 150,74 139,54 132,43', r.trim)
  const lapelOver = band('173,32! 182,42 168,72 146,112 136,163! 122,163! 132,110 156,68 168,43', r.trim)
  const lapelGold = gold
    ? thread('121,44 132,67 143,84', 2.1) + thread('179,44 165,73 144,112 133,161', 2.1)
    : ''

  const sash =
    form('104,162 150,169 196,162 198,183 150,191 102,183', { fill: r.sash, w: 2, ink: line, depth: 4 }) +
    (gold
      ? thread('104,166 150,173 196,166', 1.7) +
        thread('103,180 150,187.5 197,180', 1.7) +
        form(ellipse(150, 180, 9, 8), { fill: ['#eafaf0', '#6fb89c'], w: 2, ink: C.goldDeep })
      : '') +
    humble(tier, r, line)

  // sleeves sweep down from the shoulder to the lap and hang over the thighs
  const sleeveShape =
    '104,53! 97,57 84,65.5 70,92 57,136 48,178 42,212 50,230 78,236 106,229 130,217! 134,200! 120,194 111,178 110,142 109,98'
  const sleeve =
    form(sleeveShape, {
      fill: r.cloth,
      w: 0,
      depth: 11,
      inside:
        strokes(
          [
            '94,74 82,112 78,160 88,204',
            '103,110 96,150 106,194',
            '66,130 61,172 67,210',
            '98,176 109,196 126,203',
          ],
          2.3,
          fold,
          { opacity: 0.75 },
        ) +
        stroke('43,221 54,232 78,236 106,229 132,216', border * 2, r.trim[0], { head: 0.12, tail: 0.05 }) +
        (gold ? thread('46,212 57,222 78,225 104,218 130,206', 2.3) : '') +
        (gold > 1 ? at(74, 178, curl(C.gold), 1.05) : ''),
    }) +
    // no line across the shoulder: sleeve and body are one cloth there
    stroke(
      '113,48 98,56.5 84,65.5 70,92 57,136 48,178 42,212 50,230 78,236 106,229 130,217 135,200',
      w * 1.1,
      line,
      {
        head: 0.1,
        tail: 0.04,
        tip: 0.3,
      },
    ) +
    stroke('107,88 110,142 111,178 120,194 134,200', w * 1.1, line, { head: 0.5, tail: 0.04 })
  const hands =
    form('124,214 136,206 152,205 170,208 177,216 170,225 150,229 130,225', {
      fill: SKIN,
      w: 1.9,
      ink: '#6e4537',
    }) +
    strokes(['132,218 150,214 166,219', '136,223 150,220 162,223'], 1.4, '#b97f66', { opacity: 0.9 }) +
    form('137,208 146,201 150,202 154,201 163,208 156,208 150,206 144,208', {
      fill: SKIN,
      w: 1.7,
      ink: '#6e4537',
    })

  const back = gold ? aura(gold, r) : ''
  const fine = gold ? finery(gold, line) : { back: '', front: '' }
  // the body is a little slimmer than the silk around it
  const slim = content => group(content, 'transform="translate(9 0) scale(.94 1)"')
  return (
    back +
    fine.back +
    slim(
      skirt +
        panel +
        keepsake(tier, r, line) +
        torso +
        under +
        lapelUnder +
        lapelOver +
        lapelGold +
        sash +
        both(sleeve, 150) +
        hands,
    ) +
    fine.front
  )
}

/** One curl of embroidery. */
export const curl = color =>
  stroke('-18,6 -8,8 2,2 4,-7 -4,-11 -9,-5 -4,-1', 2.6, color, { head: 0.3, tail: 0.3 }) +
  stroke('4,2 12,7 20,5', 2.4, color, { head: 0.2, tail: 0.5 })

/** The lotus of the front panel. */
export const lotus = (color, lit) =>
  stroke('0,10 0,26', 2.2, color, { head: 0 }) +
  form('0,-16 6,-6 4,6 0,10 -4,6 -6,-6', { fill: lit, w: 1.6, ink: color, step: 1 }) +
  both(form('3,9! 8,-2 16,-8 15,3 9,9', { fill: lit, w: 1.6, ink: color, step: 1 }))

function aura(gold) {
  const tint = ['', '#8fc4e4', '#c99be6', '#ffce7a'][gold]
  return glow(150, 190, 150, tint, 0.3 + gold * 0.08, 108)
}

/** A band of silk along points with half widths, with one fold line in it. */
const silk = (points, fill, line) =>
  limb(points, { fill, w: 1.7, ink: line }) +
  stroke(points.replace(/,[\d.]+(?= |$)/g, ''), 1.3, line, { opacity: 0.35 })

/** What only the higher robes have: shoulder capes, drifting ribbons, clouds at the knees. */
function finery(gold, line) {
  const fill = ['', ['#e3f3fb', '#8fc0de'], ['#f6d88a', '#bd8730'], ['#ff9d7c', '#d8452f']][gold]
  const gauze = [
    '',
    '96,60,3 66,46,7 38,60,9 26,94,7 34,128,6 22,162,8 6,190,1',
    '96,60,3 64,42,8 34,54,10 20,90,8 30,126,7 18,160,9 4,196,1',
    '96,60,3 62,36,9 30,46,11 14,84,9 27,122,7 16,160,10 2,200,1',
  ][gold]
  const low = gold > 1 ? silk('44,226,3 24,218,6 8,230,7 12,256,5 2,284,1', fill, line) : ''
  const cape =
    gold > 1
      ? both(
          form('131,38! 112,46 90,54 75,74 78,92 92,86 99,97 113,89 124,97 130,80', {
            fill: gold > 2 ? ['#e4583f', '#a62c22'] : ['#f0c65c', '#a8762a'],
            w: 2,
            ink: line,
            depth: 4,
          }) +
            thread('79,84 92,78 100,89 113,81 123,89', 2) +
            at(101, 68, curl(gold > 2 ? C.goldLight : '#5b3a12'), 0.7),
          150,
        )
      : ''
  const mist = () => at(44, 274, cloud(['#ffffff', '#ffe9bd'], C.goldDeep), 0.78)
  return {
    back: at(6, 2, both(silk(gauze, fill, line) + low, 150), 0.96),
    front: cape + (gold > 2 ? both(mist(), 150) : ''),
  }
}
