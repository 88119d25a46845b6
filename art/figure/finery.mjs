/** What adorns a robe: thread, embroidery, what hangs from the belt, capes and ribbons. */
import { at, bloom, both, C, ellipse, folds, form, hull, pale, stroke, strokes } from '../lib/ink.mjs'
import { cloud } from '../lib/motifs.mjs'

/** The light around the icons of the golden tiers. */
export const LIGHT = [null, null, null, '#a9d9f5', '#cf9df0', '#ffd160']

/** A line of gold thread, bright on its lit side. */
export const thread = (points, w = 2.4) =>
  stroke(points, w, C.goldDeep, { head: 0.04, tail: 0.04, tip: 0.5 }) +
  stroke(points, w * 0.55, C.goldLight, { head: 0.04, tail: 0.04, tip: 0.5 })

/** One curl of embroidery. */
export const curl = color =>
  stroke('-18,6 -8,8 2,2 4,-7 -4,-11 -9,-5 -4,-1', 2.6, color, { head: 0.3, tail: 0.3 }) +
  stroke('4,2 12,7 20,5', 2.4, color, { head: 0.2, tail: 0.5 })

/** A sprig of bamboo, its joint at 0, 0. */
export const sprig = color =>
  strokes(['0,0 -12,3 -26,14', '0,0 -7,9 -10,26', '0,0 8,7 20,18', '0,0 11,-3 27,1'], 5, color, {
    head: 0.4,
    tail: 0.6,
    dry: false,
  }) + stroke('-4,-14 0,0 3,8', 1.8, color)

/** The lotus of the front panel. */
export const lotus = (color, lit) =>
  stroke('0,10 0,26', 2.2, color, { head: 0 }) +
  form('0,-16 6,-6 4,6 0,10 -4,6 -6,-6', { fill: lit, w: 1.6, ink: color, step: 1 }) +
  both(form('3,9! 8,-2 16,-8 15,3 9,9', { fill: lit, w: 1.6, ink: color, step: 1 }))

/** What ties the robes without gold: a rope, a knotted sash, a cord with a jade. */
export function belt(tier, r, line) {
  const ring = (x, y, s, fill) => form(ellipse(x, y, s, s, 28), { fill, w: 1.8, ink: line })
  if (tier === 1) {
    const rope = points =>
      stroke(points, 7, line, { head: 0, tail: 0 }) + stroke(points, 4.4, '#dcc698', { head: 0, tail: 0 })
    return (
      rope('106,170 150,177 194,170') +
      rope('106,177 150,184 194,177') +
      rope('147.6,182 147,214 144,246') +
      rope('152.4,182 153,214 153,256') +
      ring(150, 180, 6.5, ['#e6d2a6', '#b39763'])
    )
  }
  const end = points => form(points, { fill: r.sash, w: 1.7, ink: line })
  if (tier === 2)
    return (
      end('147,180! 138,198 134,222! 144,226! 150,202 152,182!') +
      end('153,180! 160,196 161,218! 170,216! 168,196 158,180!') +
      end('150,178 138,168 128,172 130,184 142,185') +
      end('150,178 162,168 172,172 170,184 158,185') +
      ring(150, 179, 6, [pale(r.sash[0], 0.25), r.sash[0]])
    )
  return ''
}

/** A jade on its cord, on the lap of the third robe. */
export function keepsake(r, line) {
  return (
    stroke('150,226 150,240', 2.2, '#b8493a', { head: 0, tail: 0 }) +
    strokes(['147,258 145,280', '150,259 150,283', '153,258 155,280'], 2.4, '#b8493a', {
      head: 0,
      tail: 0.2,
    }) +
    form(ellipse(150, 249, 10, 10, 30), { fill: ['#f6fdf2', '#a9d8b8', '#74ae8c'], w: 2, ink: line }) +
    form(ellipse(150, 249, 3, 3, 16), { fill: r.cloth[2], w: 1.4, ink: line })
  )
}

/** A band of silk along points with half widths; where it turns, its other side is seen. */
const silk = (points, fill, line) =>
  form(hull(points).outline, { fill, w: 1.7, ink: line, depth: 3, dir: [0.2, 1] }) +
  folds([points.replace(/,[\d.]+(?= |$)/g, '')], 1.3, line, 0.5)

/** What only the golden robes have. The sword stands on the left, so the silk drifts to the right. */
export function finery(gold, line) {
  const fill = [
    '',
    ['#eef8fb', '#9cc6dc', '#5f97ba'],
    ['#f8dd96', '#c99a3c', '#96691f'],
    ['#ffab8a', '#dd5138', '#a52e23'],
  ][gold]
  const high = [
    '',
    '196,66,4 226,52,8 254,62,9 266,92,7 256,126,8 268,160,9 290,186,1',
    '196,64,4 228,44,9 262,56,10 274,92,8 262,128,9 274,164,10 294,196,1',
    '196,64,4 226,36,10 266,44,12 282,84,9 268,124,10 280,162,11 296,200,1',
  ][gold]
  const low = [
    '',
    '48,222,4 28,222,7 15,238,7 17,262,5 8,280,1',
    '46,222,4 26,219,8 14,236,8 17,260,6 9,282,1',
    '46,220,4 26,214,9 14,234,8 15,258,7 8,282,1',
  ][gold]
  const right = [
    '',
    '',
    '252,222,4 274,220,7 286,238,7 284,260,5 292,280,1',
    '252,220,4 276,214,8 286,234,8 284,258,6 292,282,1',
  ][gold]
  const cape =
    gold > 1
      ? both(
          form('131,38! 112,46 90,54 72,76 74,98 89,90 97,103 112,93 124,101 130,80', {
            fill: gold > 2 ? ['#ea6a4c', '#b2342a'] : ['#f4d173', '#b07c2c'],
            w: 2,
            ink: line,
            depth: 5,
          }) +
            thread('76,89 89,81 98,94 112,84 123,92', 2) +
            at(101, 68, curl(gold > 2 ? C.goldLight : '#5b3a12'), 0.7),
          150,
        )
      : ''
  const mist = () => at(46, 270, cloud(['#ffffff', '#ffedc8'], C.goldDeep), 0.7)
  const tint = ['', '#8fbcd6', '#b994d0', '#f0bd6a'][gold]
  return {
    back:
      bloom(150, 180, 150, 120, tint, 0.3 + gold * 0.06) +
      silk(high, fill, line) +
      silk(low, fill, line) +
      (right ? silk(right, fill, line) : ''),
    front: cape + (gold > 2 ? both(mist(), 150) : ''),
  }
}
