// The phone's key-value storage. It outlives a start, refuses what is too large for the mini-game host, and fails when
// a test wants it to.

type Call = 'read' | 'write'
/** The host raises an error, passes on only the first half of the text, or passes on nothing and says nothing. */
type Trouble = 'refuse' | 'cut' | 'lose'

/** The most characters under one key. */
export const LIMIT = 1_000_000

export class Storage extends Map<string, string> {
  private calls = { read: 0, write: 0 }
  private troubles = new Map<string, Trouble>()

  /** Spoils the n-th call from now on, and the next ones when `times` says so. */
  spoil(call: Call, trouble: Trouble, n = 1, times = 1): void {
    for (let i = 0; i < times; i++) this.troubles.set(`${call} ${this.calls[call] + n + i}`, trouble)
  }

  private pass(call: Call, text: string | undefined): string | undefined {
    const trouble = this.troubles.get(`${call} ${++this.calls[call]}`)
    if (trouble === 'refuse') throw new Error(`the storage refuses to ${call}`)
    if (trouble === 'lose') return undefined
    return trouble === 'cut' ? text?.slice(0, text.length / 2) : text
  }

  read(key: string): string | undefined {
    return this.pass('read', this.get(key))
  }

  write(key: string, text: string): void {
    const kept = this.pass('write', text)
    if (text.length > LIMIT) throw new Error('the text is too large for the storage')
    if (kept !== undefined) this.set(key, kept)
  }
}
