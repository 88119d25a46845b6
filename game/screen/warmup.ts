// A host's first use of a font, in each size and weight, costs more than all the texts that follow in it. So the
// fonts that most screens share are tried out while the player still looks at the first one.
import type { Runtime } from '../ui/runtime'
import { measure } from '../ui/text'
import { DESIGN_W, SIZE } from './look'

/** Latin, Chinese and marks may each come from a face of their own. */
const SAMPLE = '道 0·（'
/** Frames that the start has to itself. */
const REST = 10

type Font = [size: number, bold: boolean]

function commonFonts(unit: number): Font[] {
  const sizes = [...Object.values(SIZE), 24]
  return [
    [28 * unit, true], // the header's two
    [32 * unit, true],
    [15, false], // messages and questions
    [16, true],
    ...sizes.map((size): Font => [size, false]),
    ...sizes.map((size): Font => [size, true]),
  ]
}

let frames = 0
let cold: Font[] | undefined

/** For every frame: tries out one font, for as long as some are left. */
export function warmUp(G: Runtime): void {
  if (frames++ < REST) return
  cold ??= commonFonts(G.screenW / DESIGN_W)
  const font = cold.shift()
  if (font) measure(G.ctx, SAMPLE, ...font)
}
