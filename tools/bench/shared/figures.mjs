/**
 * Picks the middle time from a sorted copy and formats milliseconds.
 */
export const median = values => [...values].sort((a, b) => a - b)[values.length >> 1]

export const ms = time => `${time.toFixed(time < 30 ? 1 : 0)} ms`
