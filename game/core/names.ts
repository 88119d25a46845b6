// What all names that the player chooses have in common. Whether a name is decent is for core/secCheck to say.

/** Heaven's own name, which nobody and nothing may take. */
export const HEAVEN = '天道'

/** The name as it is stored: without any white space. */
export function squeeze(typed: unknown): string {
  return typeof typed === 'string' ? typed.replace(/\s/g, '') : ''
}

/** Lengths are UTF-16 units, so a rare character counts twice. */
export function fitsLength(name: string, min: number, max: number): boolean {
  return name.length >= min && name.length <= max
}
