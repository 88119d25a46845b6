// A block is laid out once for a width and then only drawn. These are the blocks that place other blocks.
import { THEME } from '../ui/colors'
import { GAP } from './look'
import type { Pen } from './pen'

/** A block at a width. */
export interface Box {
  /** The width that it needs; where it is given more, it fills that. */
  w: number
  h: number
  draw(pen: Pen, x: number, y: number, w: number, h: number): void
  /** In a stack that is given more height than it needs, this box takes the rest. */
  springs?: boolean
  /** The part that `bringIntoView` scrolls to, from the box's top. */
  focus?: { y: number; h: number }
}

export type Block = (width: number) => Box

/** What `condition && block` leaves when the condition fails. */
export type Nothing = false | null | undefined | '' | 0

export type Blocks = Block | Nothing | readonly Blocks[]

function flat(blocks: Blocks, into: Block[] = []): Block[] {
  if (typeof blocks === 'function') into.push(blocks)
  else if (blocks) for (const each of blocks) flat(each, into)
  return into
}

/** The first of the rising places that lies beyond `y`. */
function firstBeyond(places: readonly number[], y: number): number {
  let low = 0
  let high = places.length
  while (low < high) {
    const middle = (low + high) >> 1
    if (places[middle] > y) high = middle
    else low = middle + 1
  }
  return low
}

/** One below the other. A frame draws those in view and does not look at the others. */
export function stack(blocks: Blocks, gap = GAP.near): Block {
  return width => {
    const boxes = flat(blocks).map(block => block(width))
    const tops: number[] = []
    let [next, widest] = [0, 0]
    let focus: Box['focus']
    for (const box of boxes) {
      if (box.focus) focus = { y: next + box.focus.y, h: box.focus.h }
      tops.push(next)
      next += box.springs ? 0 : box.h + gap
      widest = Math.max(widest, box.w)
    }
    const height = Math.max(0, next - gap)
    const spring = boxes.findIndex(box => box.springs)
    return {
      w: widest,
      h: height,
      focus,
      draw(pen, x, y, w, h) {
        const spare = spring < 0 ? 0 : h - height
        for (let i = Math.max(0, firstBeyond(tops, pen.top - y - spare) - 1); i < boxes.length; i++) {
          const top = y + tops[i] + (i > spring ? spare : 0)
          if (top > pen.bottom) break
          boxes[i].draw(pen, x, top, w, boxes[i].h)
        }
      },
    }
  }
}

export interface EvenRowsOptions<T> {
  gap?: number
  /** Where there are several kinds of row, each with a height of its own. */
  kindOf?(item: T): unknown
}

/** A stack of rows that are all as high as the first of their kind. Each is made when it first comes into view. */
export function evenRows<T>(
  items: readonly T[],
  rowOf: (item: T) => Block,
  { gap, kindOf }: EvenRowsOptions<T> = {},
): Block {
  return width => {
    const made: Box[] = []
    const boxAt = (i: number) => (made[i] ??= rowOf(items[i])(width))
    const heights = new Map<unknown, number>()
    const rows = items.map((item, i): Block => {
      const kind = kindOf?.(item)
      const h = heights.get(kind) ?? boxAt(i).h
      heights.set(kind, h)
      return () => ({ w: width, h, draw: (pen, ...place) => boxAt(i).draw(pen, ...place) })
    })
    return stack(rows, gap)(width)
  }
}

export interface ColumnsOptions {
  /** Blocks in a row; further ones begin the next row. Without it all stand in one. */
  count?: number
  /** The columns' shares of the width, where they are not equal. */
  shares?: readonly number[]
  gap?: number
}

/** Side by side, each as high as the highest of its row. */
export function columns(blocks: Blocks, options: ColumnsOptions = {}): Block {
  const all = flat(blocks)
  const { gap = GAP.near, count = Math.max(1, all.length) } = options
  const shares = options.shares ?? Array<number>(count).fill(1)
  const total = shares.reduce((sum, share) => sum + share, 0)
  const rowOf =
    (cells: Block[]): Block =>
    width => {
      const widths = shares.map(share => ((width - gap * (shares.length - 1)) * share) / total)
      const boxes = cells.map((cell, i) => cell(widths[i]))
      return {
        w: width,
        h: Math.max(...boxes.map(box => box.h)),
        draw(pen, x, y, _w, h) {
          for (let i = 0, left = x; i < boxes.length; left += widths[i++] + gap) {
            boxes[i].draw(pen, left, y, widths[i], h)
          }
        },
      }
    }
  const rows: Block[] = []
  for (let i = 0; i < all.length; i += shares.length) rows.push(rowOf(all.slice(i, i + shares.length)))
  return stack(rows, gap)
}

/** The part of a row's width that its sides may take together. */
const SIDES = 0.66

/** Each gets the width that it needs; where the room is too small for that, the wide ones share what the others leave. */
function shareOut(blocks: Block[], room: number, gap: number): Box[] {
  const boxes = blocks.map(block => block(room - gap))
  const narrowFirst = boxes.map((_, i) => i).sort((a, b) => boxes[a].w - boxes[b].w)
  let left = room
  narrowFirst.forEach((i, done) => {
    const share = left / (blocks.length - done) - gap
    if (boxes[i].w > share) boxes[i] = blocks[i](share)
    left -= boxes[i].w + gap
  })
  return boxes
}

/**
 * A row around one block that gives way: what stands before and after it is as wide as it needs to be. All are
 * centred in the row's height.
 */
export function across(before: Blocks, main: Block, after: Blocks = [], gap = GAP.near): Block {
  return width => {
    const left = flat(before)
    const boxes = shareOut([...left, ...flat(after)], width * SIDES, gap)
    const taken = boxes.reduce((sum, box) => sum + box.w + gap, 0)
    const middle = main(width - taken)
    boxes.splice(left.length, 0, middle)
    return {
      w: taken + middle.w,
      h: Math.max(...boxes.map(box => box.h)),
      draw(pen, x, y, w, h) {
        let at = x
        for (const box of boxes) {
          const given = box === middle ? w - taken : box.w
          box.draw(pen, at, y + (h - box.h) / 2, given, box.h)
          at += given + gap
        }
      },
    }
  }
}

/** Each as wide as it needs to be, wrapped like words. */
export function flow(blocks: Blocks, gap = GAP.near): Block {
  return width => {
    const rows: Box[][] = []
    let used = Infinity
    for (const block of flat(blocks)) {
      const box = block(width)
      if (used + box.w > width) {
        rows.push([])
        used = 0
      }
      rows[rows.length - 1].push(box)
      used += box.w + gap
    }
    const rowOf = (boxes: Box[]): Box => ({
      w: boxes.reduce((sum, box) => sum + box.w + gap, -gap),
      h: Math.max(...boxes.map(box => box.h)),
      draw(pen, x, y, _w, h) {
        for (let i = 0, left = x; i < boxes.length; left += boxes[i++].w + gap) {
          boxes[i].draw(pen, left, y, boxes[i].w, h)
        }
      },
    })
    return stack(
      rows.map(boxes => () => rowOf(boxes)),
      gap,
    )(width)
  }
}

/** With room at its sides, and above and below. */
export function inset(block: Block, aside: number, above = aside): Block {
  return width => {
    const box = block(width - 2 * aside)
    return {
      w: box.w + 2 * aside,
      h: box.h + 2 * above,
      focus: box.focus && { y: box.focus.y + above, h: box.focus.h },
      draw: (pen, x, y, w, h) => box.draw(pen, x + aside, y + above, w - 2 * aside, h - 2 * above),
    }
  }
}

/** At least so high, and so wide where the room allows it; the block stands in the middle of that height. */
export function atLeast(block: Block, height: number, wide = 0): Block {
  return width => {
    const box = block(width)
    return {
      w: Math.min(width, Math.max(wide, box.w)),
      h: Math.max(height, box.h),
      draw: (pen, x, y, w, h) => box.draw(pen, x, y + (h - box.h) / 2, w, box.h),
    }
  }
}

/** With the room that the highest of its peers would take, so that the cards of a grid keep their parts in line. */
export function levelWith(block: Block, peers: readonly Block[]): Block {
  return width => {
    const box = block(width)
    return {
      w: box.w,
      h: Math.max(box.h, ...peers.map(peer => peer(width).h)),
      draw: (pen, x, y, w) => box.draw(pen, x, y, w, box.h),
    }
  }
}

/** As wide as it needs to be, in the middle or at one side. */
export function aligned(block: Block, at: 'left' | 'center' | 'right' = 'center'): Block {
  const share = { left: 0, center: 0.5, right: 1 }[at]
  return width => {
    const box = block(width)
    return { ...box, draw: (pen, x, y, w, h) => box.draw(pen, x + (w - box.w) * share, y, box.w, h) }
  }
}

/** Draws something of the block's own size under it, and something over it. */
export function dressed(block: Block, under?: Box['draw'], over?: Box['draw']): Block {
  return width => {
    const box = block(width)
    return {
      ...box,
      draw(pen, x, y, w, h) {
        under?.(pen, x, y, w, h)
        box.draw(pen, x, y, w, h)
        over?.(pen, x, y, w, h)
      },
    }
  }
}

/** The whole block takes a tap, but for the targets within it. */
export function tappable(block: Block, onTap: (() => void) | Nothing): Block {
  return onTap ? dressed(block, (pen, x, y, w, h) => pen.tap(x, y, w, h, onTap)) : block
}

/** Marks the block that `bringIntoView` scrolls to. */
export function focused(block: Block): Block {
  return width => {
    const box = block(width)
    return { ...box, focus: { y: 0, h: box.h } }
  }
}

/** A block that the screen draws by hand, in every frame in which it is seen: a figure, a ring, a chart. */
export function drawn(height: number, draw: Box['draw']): Block {
  return width => ({ w: width, h: height, draw })
}

export interface Spot {
  block: Block
  /** Of the block's middle, from the middle of the place. */
  x?: number
  /** Of its top. */
  y: number
}

/** Each at a spot of its own, the later over the earlier: the layers of a figure. */
export function placed(height: number, spots: readonly (Spot | Nothing)[]): Block {
  return width => {
    const laid: { box: Box; left: number; top: number }[] = []
    for (const spot of spots) {
      if (!spot) continue
      const box = spot.block(width)
      laid.push({ box, left: (spot.x ?? 0) - box.w / 2, top: spot.y })
    }
    return {
      w: width,
      h: height,
      draw(pen, x, y, w) {
        for (const { box, left, top } of laid) box.draw(pen, x + w / 2 + left, y + top, box.w, box.h)
      },
    }
  }
}

const nothing = () => {}

export function space(height: number): Block {
  return () => ({ w: 0, h: height, draw: nothing })
}

/** Pushes what follows to the foot of a card that its neighbour has made higher. */
export const spring: Block = () => ({ w: 0, h: 0, springs: true, draw: nothing })

export const divider: Block = drawn(2, (pen, x, y, w) => pen.rule(x, y, w, THEME.border))

/** In the middle of its place. */
export function picture(path: string, width: number, height = width): Block {
  return () => ({
    w: width,
    h: height,
    draw: (pen, x, y, w, h) => pen.picture(path, x + (w - width) / 2, y + (h - height) / 2, width, height),
  })
}
