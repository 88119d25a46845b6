// Plain arithmetic that many rules share. Amounts pass 32 bits, so nothing here rounds by a bit trick.

export function clamp(value: number, min: number, max: number): number {
  return Math.min(Math.max(value, min), max)
}

export function sum(values: readonly number[]): number {
  return values.reduce((total, value) => total + value, 0)
}

/** `count` whole numbers from `from` on. */
export function range(count: number, from = 0): number[] {
  return Array.from({ length: count }, (_, i) => from + i)
}

export const isIndex = (i: number, length: number) => Number.isInteger(i) && i >= 0 && i < length

export const ascending = (a: number, b: number) => a - b

/** Halves go up. In a text the result reads in its shortest form: 4.5, never 4.50. */
export function roundTo(value: number, digits: number): number {
  const scale = 10 ** digits
  return Math.round(value * scale) / scale
}

/** A rate between 0 and 1 as the player reads it. */
export function wholePercent(rate: number): number {
  return Math.round(rate * 100)
}

/** As prices are rounded: an exact half goes to the even neighbour. */
export function roundHalfEven(value: number): number {
  const rounded = Math.round(value)
  return rounded - value === 0.5 && rounded % 2 !== 0 ? rounded - 1 : rounded
}

/** The one rounding at the end of a chain of multipliers: up, but not for a binary fraction's dust. */
export function ceilGain(value: number): number {
  return Math.ceil(value - 0.000001) || 0
}
