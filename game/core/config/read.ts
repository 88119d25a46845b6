// Reading fields of a save that may be missing or damaged.

/** The whole part of a value; `min` where the value is missing, lower or no number. */
export function wholeFrom(min: number, value: unknown): number {
  const whole = Math.floor(Number(value))
  return whole >= min && whole < Infinity ? whole : min
}

/** The list that stands there, else an empty one. */
export function listOf(value: unknown): unknown[] {
  return Array.isArray(value) ? value : []
}
