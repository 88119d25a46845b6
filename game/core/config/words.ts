/** The words of a text that is laid out for reading: long name tables stay short this way. */
export function words(text: string): string[] {
  return text.trim().split(/\s+/)
}
