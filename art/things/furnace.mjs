/** The bronze furnace and its lid. Both boxes are 300 wide; the lid's rim sits in the mouth of the body. */
import { at, both, ellipse, form, GOLD, glow, limb, stroke, strokes } from '../lib/ink.mjs'
import { cloud, flame } from '../lib/motifs.mjs'

const BRONZE = ['#e9cf97', '#b08a4e', '#6f5230', '#4a3823']
/**
 * The middle leg takes these darker bronzes and is painted first, so that it reads as standing
 * behind the other two.
 */
const DARK = ['#8f7142', '#54402a', '#33281d']
const PATINA = '#6fa193'
const LINE = '#2e2318'

const curl = '-16,6 -6,9 4,3 5,-7 -4,-10 -9,-4 -4,0'
/**
 * Sets n curls along a sagging arc, left to right, as if wrapped around the belly. The angle runs
 * from 0.12π to 0.88π: curls sink by up to 16 and are widest in the middle, narrower toward the
 * sides. For `frieze(116, 116, 9, 1)` curl 4 has angle π/2 and lands at 150,132 in full width. n
 * must be at least 2, since n - 1 divides.
 */
const frieze = (y, r, n, size) =>
  Array.from({ length: n }, (_, i) => {
    const a = Math.PI * (0.12 + (0.76 * i) / (n - 1))
    return `<g transform="translate(${150 - Math.cos(a) * r} ${y + Math.sin(a) * 16}) scale(${size * Math.max(0.35, Math.sin(a))} ${size})">${stroke(curl, 4.4, '#f0cf86', { head: 0.3, tail: 0.3 })}</g>`
  }).join('')

/** The body, 300 × 270: three legs, two ears, the fire door. */
export function body() {
  // `lean` is -1, 0 or 1 and mirrors the bend: 14 outward at the knee, 10 at the foot. `leg(72,
  // -1)` puts its foot around x 62, `leg(228, 1)` around 238, so the pair stays even about 150.
  const leg = (x, lean, fill) =>
    limb(`${x},186,20 ${x + lean * 14},220,15 ${x + lean * 10},246,13`, {
      fill,
      w: 3.6,
      ink: LINE,
      depth: 5,
    }) +
    form(
      `${x + lean * 10 - 20},244 ${x + lean * 10},238 ${x + lean * 10 + 20},244 ${x + lean * 10 + 18},260 ${x + lean * 10 - 18},260`,
      { fill, w: 3.4, ink: LINE },
    )
  const ear = both(
    limb('52,84,9 28,72,9 22,44,9 40,30,8 58,40,6', { fill: BRONZE, w: 3.6, ink: LINE, depth: 3 }),
    150,
  )
  const belly = form('40,58! 34,92 30,128 44,170 84,204 150,216 216,204 256,170 270,128 266,92 260,58!', {
    fill: BRONZE,
    w: 4,
    ink: LINE,
    depth: 16,
    inside:
      `<g fill="${PATINA}" opacity=".4" filter="url(#blurWide)"><ellipse cx="66" cy="150" rx="22" ry="34"/><ellipse cx="226" cy="116" rx="26" ry="14"/><ellipse cx="196" cy="196" rx="30" ry="10"/></g>` +
      strokes(['32,100 90,120 150,124 210,120 268,100', '34,142 90,162 150,166 210,162 266,142'], 4, LINE, {
        head: 0,
        tail: 0,
        opacity: 0.8,
      }) +
      frieze(116, 116, 9, 1) +
      stroke('56,66 50,110 58,160', 9, '#fff0c4', { opacity: 0.4 }),
  })
  // The opening spans x 34 to 266, and the lid's rim spans 38 to 262. Change one and the other has
  // to follow, or the lid no longer fits.
  const mouth =
    form(ellipse(150, 56, 116, 22, 90), { fill: ['#5b4630', '#2b2119'], w: 4, ink: LINE }) +
    glow(150, 58, 92, '#ff9a3c', 0.9, 15)
  const lip = form('30,54! 60,76 150,84 240,76 270,54! 272,68 240,94 150,102 60,94 28,68', {
    fill: BRONZE,
    w: 3.8,
    ink: LINE,
    depth: 4,
  })
  // Painted from the frame inward: gold arch, dark opening 9 narrower on each side, glow, then
  // three flames rooted at the sill near y 195.
  const door =
    form('112,196! 112,166 128,148 150,142 172,148 188,166 188,196!', { fill: GOLD, w: 3.6, ink: LINE }) +
    form('121,194! 121,170 134,156 150,152 166,156 179,170 179,194!', {
      fill: ['#7a2a1c', '#3a1512'],
      w: 3,
      ink: LINE,
    }) +
    glow(150, 184, 34, '#ffb04a', 1, 24) +
    at(139, 195, flame(), 0.5) +
    at(160, 195, flame(), 0.54) +
    at(149, 196, flame(), 0.66)
  // Back to front. The belly has to follow the legs, because it hides their tops at y 186, and the
  // lip follows the mouth to cover its edge.
  return (
    glow(150, 252, 130, '#3a322c', 0.4, 16) +
    leg(150, 0, DARK) +
    ear +
    leg(72, -1, BRONZE) +
    leg(228, 1, BRONZE) +
    belly +
    mouth +
    lip +
    door
  )
}

/** The lid, 300 × 130: a stepped dome with a crouching cloud for its knob. */
export function lid() {
  // Four openings evenly spaced about x 150. They go into the dome's `inside`, so they are painted
  // as part of it and the rim comes later.
  const vents = [96, 132, 168, 204]
    .map(x =>
      form(`${x - 8},84! ${x},66! ${x + 8},84! ${x},92!`, { fill: ['#ffcf7a', '#b4411f'], w: 3, ink: LINE }),
    )
    .join('')
  return (
    [
      [118, 38, 0.9],
      [182, 34, 0.8],
    ]
      .map(([x, y, s]) =>
        at(x, y, stroke('0,0 -8,-10 4,-18 -2,-28', 5, '#d9d2c4', { head: 0.2, tail: 0.8, opacity: 0.8 }), s),
      )
      .join('') +
    form('52,104! 66,74 104,54 150,48 196,54 234,74 248,104! 150,122', {
      fill: BRONZE,
      w: 4,
      ink: LINE,
      depth: 12,
      inside:
        `<ellipse cx="200" cy="74" rx="30" ry="10" fill="${PATINA}" opacity=".45" filter="url(#blur)"/>` +
        vents +
        stroke('70,96 84,74 116,60', 7, '#fff0c4', { opacity: 0.45 }),
    }) +
    form('38,100! 90,112 150,115 210,112 262,100! 262,113 210,126 150,129 90,126 38,113', {
      fill: BRONZE,
      w: 3.8,
      ink: LINE,
      depth: 3,
    }) +
    form('134,52! 138,40 162,40 166,52! 150,56', { fill: BRONZE, w: 3.4, ink: LINE }) +
    at(150, 26, cloud(GOLD, LINE, 4, true), 0.62)
  )
}
