// The bronze furnace, its lid on its body.
import type { Block } from '../../screen'

// In the units of the drawings, which are equally wide.
const WIDTH = 300
const LID = { path: 'pkgPlay/images/ld_lid.png', top: 0, h: 130 }
const BODY = { path: 'pkgPlay/images/ld_body.png', top: 64, h: 270 }

/** In the middle of its place. */
export function furnace(height: number): Block {
  const scale = height / (BODY.top + BODY.h)
  const width = WIDTH * scale
  return () => ({
    w: width,
    h: height,
    draw(pen, x, y, w) {
      for (const { path, top, h } of [BODY, LID]) {
        pen.picture(path, x + (w - width) / 2, y + top * scale, width, h * scale)
      }
    },
  })
}
