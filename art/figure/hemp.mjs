/** The first robe: undyed hemp, worn soft, over a seat with the knees wide. Drawn for the body in robe.mjs. */
import { at, dark, folds, form, stroke, strokes } from '../lib/ink.mjs'

/** Crossed legs under the skirt: one shin before the other, and the cloth that falls over them. */
export function hempSeat(r, line, fold) {
  const cloth = { fill: r.legs, w: 2.3, ink: line }
  const thighs = form(
    '150,196 192,199 230,208 260,226 276,246! 220,262 150,270 80,262 24,246! 40,226 70,208 108,199',
    {
      ...cloth,
      depth: 5,
      inside: folds(['116,214 86,217 58,230', '184,214 214,217 242,230', '124,228 98,229 78,234'], 1.9, fold),
    },
  )
  const shin = (points, inside) => form(points, { ...cloth, depth: 9, inside: folds(inside, 1.9, fold) })
  const far = shin('24,242 38,233 66,234 104,243 150,256 190,270! 180,284! 120,284 66,281 34,272 22,257', [
    '34,244 54,243 82,250',
    '44,266 72,262 104,267',
  ])
  const near = shin(
    '277,242 262,233 234,234 196,243 150,256 108,264 86,275 98,285 150,287 190,285 236,281 267,272 279,257',
    ['266,244 246,243 216,250', '258,266 228,262 190,268', '206,254 176,264 150,276'],
  )
  const fall = form(
    '128,206! 172,206! 180,230 188,256 196,279! 186,286 173,288! 171,284! 158,291 138,292! 134,287! 122,289 105,285! 113,258 121,230',
    {
      fill: r.cloth,
      w: 2.2,
      ink: line,
      depth: 5,
      inside: folds(
        ['138,216 137,250 134,287', '164,214 169,248 171,284', '152,232 151,256 147,278'],
        2.2,
        fold,
      ),
    },
  )
  return thighs + far + near + fall
}

/** A plain sleeve, mended once. */
export function hempSleeve(r, line, fold) {
  const edge = '84,65.5 71,92 60,128 52,164 51,188 61,206 84,217 108,219 130,217'
  return (
    form(`104,53! 97,57 ${edge}! 134,200! 120,194 111,178 110,142 109,98`, {
      fill: r.cloth,
      w: 0,
      depth: 10,
      inside: folds(
        ['92,78 80,114 73,150', '102,112 97,148 104,182', '55,176 74,186 97,181', '60,196 82,201 106,194'],
        2,
        fold,
      ),
    }) +
    stroke(`113,48 98,56.5 ${edge} 135,200`, 2.6, line, { head: 0.1, tail: 0.04, tip: 0.3 }) +
    stroke('107,88 110,142 111,178 120,194 134,200', 2.4, line, { head: 0.5, tail: 0.04 })
  )
}

/** The one mended spot: a piece of the same cloth, sewn on with small stitches. */
export const mend = (r, line) =>
  at(
    222,
    158,
    form('-10,-12! 9,-10! 11,11! -8,12!', { fill: ['#ece0c2', '#cbb88f'], w: 1, ink: line }) +
      strokes(
        [
          '-12,-6 -7,-6',
          '-11,3 -6,3',
          '-3,-14 -3,-9',
          '5,-13 5,-8',
          '8,-3 13,-3',
          '9,5 14,5',
          '-2,9 -2,14',
          '5,9 5,14',
        ],
        1.3,
        dark(r.cloth[2], 0.35),
        { head: 0, tail: 0 },
      ),
    0.85,
    -12,
  )
