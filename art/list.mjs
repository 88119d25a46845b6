/** Every picture of the game: where it stands, how large it is rendered, and what draws it. */

import { phoenix } from './beasts/bird.mjs'
import { dragon } from './beasts/dragon.mjs'
import { human } from './beasts/human.mjs'
import { tiger } from './beasts/tiger.mjs'
import { turtle } from './beasts/tortoise.mjs'
import { bootIcon } from './figure/boots.mjs'
import { crown } from './figure/crown.mjs'
import { cushion } from './figure/cushion.mjs'
import { head } from './figure/head.mjs'
import { crownIcon, robeIcon, swordIcon } from './figure/icons.mjs'
import { robe } from './figure/robe.mjs'
import { sword } from './figure/sword.mjs'
import { at, picture } from './lib/ink.mjs'
import { body, lid } from './things/furnace.mjs'
import { chamber, mountains, retreat } from './things/grounds.mjs'
import { scroll, treasure } from './things/treasure.mjs'

/** Device pixels for one unit of the screen's width / 750, on the densest phones. */
const DENSE = 1.72

/**
 * file: path under game/; units: shown width and height on the screen; box: the drawing's own view box.
 * The figure's layers have still edges (hand: 0.5), so that they meet where they overlap.
 */
const entry = (file, units, box, draw, options) => ({
  file,
  units,
  width: Math.round(units[0] * DENSE),
  height: Math.round(units[1] * DENSE),
  svg: () => picture(box, draw, options),
})

const square = n => [n, n]
const layer = { hand: 0.5, dry: 0.3, grain: 0.045 }
const icon = { rim: true, hand: 1.2, grain: 0.03 }
const bronze = { hand: 1, grain: 0.04, dry: 0.4 }
const TIERS = [1, 2, 3, 4, 5, 6]
const AGES = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]
const BEASTS = { a: dragon, b: tiger, c: phoenix, d: turtle }
/** The tiger's line has no sixth age. */
const missing = (kind, age) => kind === 'b' && age === 6

export const pictures = [
  ...TIERS.map(t => entry(`images/jian_a${t}.png`, square(80), square(160), () => swordIcon(t), icon)),
  ...TIERS.map(t =>
    entry(`images/yi_a${t}.png`, square(80), square(160), () => at(4, 4, robeIcon(t), 0.95), icon),
  ),
  ...TIERS.map(t => entry(`images/guan_a${t}.png`, square(80), square(160), () => crownIcon(t), icon)),
  ...TIERS.map(t => entry(`images/xie_a${t}.png`, square(80), square(160), () => bootIcon(t), icon)),
  // the sword leans on the figure's right shoulder, hilt up
  ...TIERS.map(t =>
    entry(`images/jian_b${t}.png`, square(312), square(312), () => at(104, 156, sword(t), 0.98, -15), layer),
  ),
  // no dye settles in undyed hemp
  ...TIERS.map(t =>
    entry(`images/yi_b${t}.png`, square(300), square(300), () => robe(t), {
      ...layer,
      grain: t > 1 ? layer.grain : 0.028,
    }),
  ),
  ...TIERS.map(t => entry(`images/guan_b${t}.png`, square(84), square(168), () => crown(t), layer)),
  entry('images/head0.png', square(120), square(240), () => head(false), layer),
  entry('images/head1.png', square(120), square(240), () => head(true), layer),
  entry('images/shanshui.jpg', [750, 720], [414, 398], retreat, { hand: 0 }),
  entry('images/putuan.png', [240, 144], [240, 144], cushion, layer),
  ...Object.entries(BEASTS).flatMap(([kind, draw]) => [
    ...AGES.filter(age => !missing(kind, age)).map(age =>
      entry(`images/lc_${kind}${age}.png`, square(156), square(312), () => draw(age)),
    ),
    entry(`images/lcx_${kind}.png`, square(156), square(312), () => human(kind)),
  ]),
  ...[0, 1, 2, 3, 4, 5, 6].map(n =>
    entry(`images/qkBMFB${n}.png`, square(150), square(300), () => treasure(n)),
  ),
  entry('pkgPlay/images/jy_scroll.png', square(170), square(340), scroll, { hand: 0.7 }),
  entry('pkgPlay/images/ld_body.png', [300, 270], [300, 270], body, bronze),
  entry('pkgPlay/images/ld_lid.png', [300, 130], [300, 130], () => at(0, -3, lid()), bronze),
  {
    ...entry('pkgPlay/images/jy_bg.jpg', [750, 1623], [414, 896], mountains, { hand: 0, ground: '#f5f4ed' }),
    width: 828,
    height: 1792,
  },
  {
    ...entry('pkgPlay/images/ld_bg.jpg', [750, 1623], [414, 896], chamber, {
      hand: 0,
      grain: 0.02,
      ground: '#ebe5d9',
    }),
    width: 828,
    height: 1792,
  },
]
