/** The seated body in its robe: six robes, each of its own cut, over one body. Box 300, centre line at 150. */
import { at, both, C, dark, ellipse, folds, form, group, stroke, strokes } from '../lib/ink.mjs'
import { belt, curl, finery, keepsake, lotus, sprig, thread } from './finery.mjs'
import { hands } from './hands.mjs'
import { hempSeat, hempSleeve, mend } from './hemp.mjs'

/**
 * cloth: wash of the robe; trim: its borders; under: the collar beneath; sash: the belt; over: a second garment;
 * legs: what covers them, where it is another cloth.
 */
export const ROBES = [
  {
    cloth: ['#f6ecd8', '#dfcda9', '#b59c73'],
    trim: ['#9c8767', '#77644b'],
    under: ['#efe7d6', '#d8cbb4'],
    sash: ['#8a7456', '#5d4d3d'],
    legs: ['#ebe3d0', '#c9bea4', '#9a8d72'],
  },
  {
    cloth: ['#fdfbf4', '#e9ebe7', '#b3c0c6'],
    trim: ['#7390a3', '#4c687c'],
    under: ['#ffffff', '#e2e0d8'],
    sash: ['#4f6b7e', '#384e60'],
    over: ['#93abb9', '#5f7f94', '#40596d'],
  },
  {
    cloth: ['#c6e3d0', '#7cb59c', '#458570'],
    trim: ['#2f6b5c', '#1f4f45'],
    under: ['#fdfaf0', '#e6e6da'],
    sash: ['#2f6b5c', '#1c4a40'],
    over: ['#f3f8ee', '#cfe3d3', '#97bda8'],
  },
  {
    cloth: ['#fffefa', '#f5f7f5', '#c3d5dd'],
    trim: ['#3f7ca6', '#235274'],
    under: ['#cfe3ec', '#9cc0d2'],
    sash: ['#3f7ca6', '#1f4868'],
    gold: 1,
  },
  {
    cloth: ['#cfaede', '#8c5fae', '#583682'],
    trim: ['#46306a', '#2e2050'],
    under: ['#fff7e6', '#ecdcc0'],
    sash: ['#dbab42', '#95691f'],
    gold: 2,
  },
  {
    cloth: ['#fffef4', '#fdecc0', '#efb964'],
    trim: ['#d64f38', '#a12d24'],
    under: ['#fff3c9', '#f3cf7c'],
    sash: ['#e8b345', '#a36f1d'],
    gold: 3,
  },
]

/** Crossed legs under a skirt. The first robe has a seat and sleeves of its own. */
function seat(tier, r, line, fold, border) {
  // This band crosses the whole skirt from left to right, so it is added below outside the
  // mirrored part. At 1.6 times the border it is 20.8 wide on the gold robes and 14.4 on tiers 2
  // and 3.
  const skirtTrim =
    stroke('22,256 40,271 70,280 110,283 150,287 190,283 230,280 260,271 278,256', border * 1.6, r.trim[0], {
      head: 0.06,
      tail: 0.06,
      dry: false,
    }) +
    (r.gold
      ? thread('28,254 44,264 72,271.5 110,274.5 150,278 190,274.5 228,271.5 256,264 272,254', 2.4)
      : '')
  // The whole table is built before the tier picks from it, so each entry must work with the
  // colours of every robe that comes here. Tier 2 has no entry and gets undefined, which the skirt
  // turns into an empty string. In the waves, each of five centres gets two nested arcs: for i = 0
  // and q = 9 the points are 37,262 then 46,253 then 55,263, and each next centre lies 17 further
  // right and 2.6 lower, along with the hem.
  const sewn = {
    3: at(62, 236, sprig(r.trim[0]), 0.85, 10),
    // waves run along the hem of the fourth, clouds along those above
    4: strokes(
      [0, 1, 2, 3, 4].flatMap(i =>
        [9, 5].map(
          q =>
            `${46 + i * 17 - q},${262 + i * 2.6} ${46 + i * 17},${262 + i * 2.6 - q} ${46 + i * 17 + q},${263 + i * 2.6}`,
        ),
      ),
      2,
      r.trim[0],
      { head: 0.1, tail: 0.1 },
    ),
    5: at(66, 246, curl(C.gold), 0.95),
    6: at(70, 244, curl(r.trim[0]), 0.9),
  }[tier]
  // Folds and sewn motif are given for the left half only and mirrored about 150.
  const skirt = form(
    '150,200 200,204 240,214 266,232 275,252 264,270 232,280 190,283 150,287 110,283 68,280 36,270 25,252 34,232 60,214 100,204',
    {
      fill: r.cloth,
      w: 2.4,
      ink: line,
      depth: 11,
      inside:
        both(
          folds(
            ['33,246 56,232 96,230 126,238', '40,264 70,250 104,248 128,254', '58,222 84,215 108,217'],
            2,
            fold,
          ) + (sewn ?? ''),
          150,
        ) + skirtTrim,
    },
  )
  const gold = r.gold ?? 0
  // From gold 2 on the panel itself is made of the trim cloth, so its lower band changes to the
  // sash colour; in the trim colour it would hardly show.
  const panel = form(
    '130,196! 170,196! 176,230 184,262 188,286! 170,291 150,292 130,291 112,286! 116,262 124,230',
    {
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
          : folds(['142,200 138,236 132,280', '160,204 163,240 168,280'], 1.8, fold)),
    },
  )
  // The panel has to come after the skirt: it covers the middle, where the inner ends of the
  // mirrored folds would otherwise show.
  return skirt + panel
}

/** The sleeve on the left: straight, or wide enough to pool on the ground. */
function sleeve(tier, r, line, fold, border) {
  const gold = r.gold ?? 0
  const wide = tier > 2
  // Both the wash and the ink line below use this edge, which keeps the line on the rim of the
  // cloth. It runs from the shoulder down the outside to the cuff, and its last point must stay
  // without '!', because the wash appends one to it while the line goes straight on.
  const edge = wide
    ? '84,65.5 67,92 51,136 38,182 27,222 36,242 64,247 96,241 130,219'
    : '84,65.5 70,92 57,136 48,178 42,212 50,230 78,236 106,229 130,217'
  const cuff = wide ? '28,230 40,241 66,245 98,239 132,218' : '43,221 54,232 78,236 106,229 132,216'
  // The wash has no line of its own (w: 0). The ink follows as two open strokes, one for the outer
  // edge and one for the inside of the arm, and they must come after the wash or it would cover
  // them.
  return (
    form(`104,53! 97,57 ${edge}! 134,200! 120,194 111,178 110,142 109,98`, {
      fill: r.cloth,
      w: 0,
      depth: 11,
      inside:
        folds(
          [
            '94,74 82,112 76,162 84,210',
            '103,110 96,150 106,194',
            wide ? '62,126 52,172 50,214' : '66,130 61,172 67,210',
            '98,176 109,196 126,203',
          ],
          2,
          fold,
        ) +
        stroke(cuff, border * 2.1, r.trim[0], { head: 0.12, tail: 0.05, dry: false }) +
        (gold ? thread(wide ? '35,222 46,232 66,235 95,229 130,209' : cuff, 2.3) : '') +
        (tier === 3 ? at(62, 204, sprig(r.trim[0]), 0.7, 24) : '') +
        (gold > 1 ? at(70, 186, curl(gold > 2 ? r.trim[0] : C.gold), 1.05) : ''),
    }) +
    // no line across the shoulder: sleeve and body are one cloth there
    stroke(`113,48 98,56.5 ${edge} 135,200`, 2.6, line, { head: 0.1, tail: 0.04, tip: 0.3 }) +
    stroke('107,88 110,142 111,178 120,194 134,200', 2.4, line, { head: 0.5, tail: 0.04 })
  )
}

/** The second garment: a long vest on the second robe, a crane cloak around the third. */
function overcoat(tier, r, line) {
  // Robes without a second garment still return all three layers, as robe() joins them unchecked
  // and a missing one would print as "undefined".
  if (!r.over) return { back: '', middle: '', front: '' }
  // The folds here are darkened from the second garment's own third colour, not from the robe's
  // cloth, so every over needs three colours.
  const fold = dark(r.over[2], 0.25)
  if (tier === 2)
    return {
      back: '',
      middle: both(
        form(
          '126,42! 108,48 90,66 96,120 100,176 88,226 80,264! 96,270 116,272! 124,226 128,176 126,120 122,76',
          {
            fill: r.over,
            w: 2.1,
            ink: line,
            depth: 6,
            inside:
              folds(['112,70 110,130 112,190 100,262', '104,110 104,160 98,216'], 2, fold) +
              stroke('122,60 125,120 127,176 122,226 114,276', 6, r.trim[1], { head: 0, tail: 0 }),
          },
        ),
        150,
      ),
      // the vest ends at the shoulder; the sleeve comes out from under it
      front: both(
        form('127,39! 110,46 92,55 78,72! 88,84 103,90! 112,72 122,62', {
          fill: r.over,
          w: 2,
          ink: line,
          depth: 4,
        }) + stroke('79,73 89,84 103,89', 4, r.trim[1], { head: 0, tail: 0 }),
        150,
      ),
    }
  // The back is a left half closed along x = 150, so its mirrored copy meets it on the centre
  // line. Seat and torso are drawn later and cover that seam.
  return {
    back: both(
      form('150,66! 130,44 112,45 80,62 50,104 28,164 13,222 14,256 34,274 80,284 150,286!', {
        fill: r.over,
        w: 2.2,
        ink: line,
        depth: 8,
        inside:
          folds(['54,112 34,180 24,262', '66,110 46,180 40,270'], 2, fold) +
          stroke('11,214 10,256 34,276 82,286', 13, r.trim[0], { head: 0.1, tail: 0, dry: false }),
      }),
      150,
    ),
    middle: '',
    front: both(
      form('129,34! 112,43 92,54 80,70 76,88! 88,84 92,96! 103,88 110,99! 119,86 126,70', {
        fill: r.over,
        w: 2,
        ink: line,
        depth: 4,
        inside: folds(['118,48 100,64 92,84', '122,56 112,72 108,88'], 1.7, fold),
      }),
      150,
    ),
  }
}

/**
 * Builds the figure as one string of drawing, from the back layer to the front. The colours and
 * the border width are worked out here once and handed to the parts, so that seat, sleeves and
 * second garment agree. The tier must be from 1 to 6; any other finds no robe and throws.
 */
export function robe(tier) {
  const r = ROBES[tier - 1]
  const gold = r.gold ?? 0
  // Line and fold both come from the darkest wash of the cloth, so each robe is inked in a deep
  // tone of its own colour. This needs three colours in every cloth.
  const line = dark(r.cloth[2], 0.66)
  const fold = dark(r.cloth[2], 0.3)
  // The parts take multiples of this: on a gold robe the sleeve's cuff is 13 * 2.1 = 27.3 wide, on
  // tiers 2 and 3 it is 9 * 2.1 = 18.9.
  const border = gold ? 13 : tier > 1 ? 9 : 3.5
  // The last point, 150,62, dips between the shoulders and leaves the neck open; the under collar
  // and the lapels are laid over that opening.
  const torso = form(
    '128,36! 114,47 96,58 88,76 92,124 106,170 102,206! 198,206! 194,170 208,124 212,76 204,58 186,47 172,36! 150,62',
    {
      fill: r.cloth,
      w: 2.3,
      ink: line,
      depth: 8,
      inside: folds(
        ['118,96 126,134 123,166', '186,96 175,134 178,166', '136,126 140,148 138,168'],
        1.8,
        fold,
      ),
    },
  )
  const band = (shape, fill) => form(shape, { fill, w: 1.8, ink: line })
  // Drawn before the lapels, which overlap its outer edges and leave only the inner part to be
  // seen.
  const under = band('131,31! 125,41 150,84! 175,41 169,31! 164,38 150,47 136,38', r.under)
  // The wearer's left lapel lies on top, so it runs from the upper right to the lower left.
  const lapels =
    band('127,32! 118,42 130,68 142,88! 156,76! 150,74 139,54 132,43', r.trim) +
    band('173,32! 182,42 168,72 146,112 136,163! 122,163! 132,110 156,68 168,43', r.trim) +
    (gold ? thread('121,44 132,67 143,84', 2.1) + thread('179,44 165,73 144,112 133,161', 2.1) : '')
  // The first robe has no sash of cloth, only what belt() draws. On the others belt() comes last
  // and so lies over the sash and its gold.
  const sash =
    (tier === 1
      ? ''
      : form('104,162 150,169 196,162 198,183 150,191 102,183', {
          fill: r.sash,
          w: 2,
          ink: line,
          depth: 4,
        })) +
    (gold
      ? thread('104,166 150,173 196,166', 1.7) +
        thread('103,180 150,187.5 197,180', 1.7) +
        form(ellipse(150, 180, 9, 8), { fill: ['#eafaf0', '#6fb89c'], w: 2, ink: C.goldDeep })
      : '') +
    belt(tier, r, line)
  // Only the gold robes have finery. The empty pair keeps the joins below free of "undefined".
  const fine = gold ? finery(gold, line) : { back: '', front: '' }
  const coat = overcoat(tier, r, line)
  // the body is a little slimmer than the silk around it
  const slim = content => group(content, 'transform="translate(9 0) scale(.94 1)"')
  // The order is the stacking: the cloak's back lies behind the seat, the vest's middle over the
  // sash but under the sleeves, the hands over the cuffs, and the front of the second garment over
  // the sleeves at the shoulder. Slimming leaves the centre in place, since 150 * 0.94 + 9 = 150,
  // while an edge at 25 moves in to 32.5. The finery stays outside the group and keeps its full
  // width.
  return (
    fine.back +
    slim(
      coat.back +
        (tier > 1 ? seat(tier, r, line, fold, border) : hempSeat(r, line, fold)) +
        (tier === 3 ? keepsake(r, line) : '') +
        torso +
        under +
        lapels +
        sash +
        coat.middle +
        both(tier > 1 ? sleeve(tier, r, line, fold, border) : hempSleeve(r, line, fold), 150) +
        (tier > 1 ? '' : mend(r, line)) +
        at(150, 216, hands(dark(r.cloth[2], 0.5))) +
        coat.front,
    ) +
    fine.front
  )
}
