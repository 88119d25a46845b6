// What a point touches.

export interface Rect {
  x: number
  y: number
  w: number
  h: number
}

/** Edges count as inside. */
export function inRect(x: number, y: number, r: Rect | null | undefined): boolean {
  return !!r && r.x <= x && x <= r.x + r.w && r.y <= y && y <= r.y + r.h
}

/** What was drawn last lies on top and wins. */
export function pick<T extends Rect>(list: T[], x: number, y: number): T | undefined {
  for (let i = list.length - 1; i >= 0; i--) if (inRect(x, y, list[i])) return list[i]
  return undefined
}

/** The row under the point, -1 outside the view or past the last row. */
export function inList(
  view: Rect,
  x: number,
  y: number,
  offset: number,
  rowH: number,
  count: number,
): number {
  if (!inRect(x, y, view)) return -1
  const row = Math.floor((y - view.y + offset) / rowH)
  return row >= 0 && row < count ? row : -1
}

export function clampOffset(offset: number, contentH: number, viewH: number): number {
  return Math.min(Math.max(0, offset), Math.max(0, contentH - viewH))
}
