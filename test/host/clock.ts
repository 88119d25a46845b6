// Time as a test wants it: it stands still until the test moves it.

/** When a test takes place unless it says otherwise. A Wednesday: no weekend rule is in force. */
export const NOW = '2026-03-04T09:00'

const FRAME = 16

/** From here on `Date` asks `now` for the time. Its source is also run in other worlds: it may use nothing outside it. */
export function replaceDate(now: () => number): void {
  globalThis.Date = class extends Date {
    constructor(...args: unknown[]) {
      super(...((args.length > 0 ? args : [now()]) as [number]))
    }
    static now() {
      return now()
    }
  } as DateConstructor
}

export class Clock {
  private timers: { id: number; at: number; run: () => void }[] = []
  private frames: ((time: number) => void)[] = []
  private count = 0

  constructor(public now: number) {}

  setTimeout = (run: () => void, delay = 0): number => {
    this.timers.push({ id: ++this.count, at: this.now + delay, run })
    return this.count
  }

  clearTimeout = (id: number): void => {
    this.timers = this.timers.filter(timer => timer.id !== id)
  }

  requestAnimationFrame = (run: (time: number) => void): number => {
    this.frames.push(run)
    return ++this.count
  }

  /** Lets time pass; each timer runs at its own moment. */
  pass(ms: number): void {
    const end = this.now + ms
    for (;;) {
      const due = this.timers.filter(timer => timer.at <= end).sort((a, b) => a.at - b.at || a.id - b.id)
      if (due.length === 0) break
      this.clearTimeout(due[0].id)
      this.now = Math.max(this.now, due[0].at)
      due[0].run()
    }
    this.now = end
  }

  /** One display frame. */
  frame(): void {
    this.pass(FRAME)
    const frames = this.frames
    this.frames = []
    for (const run of frames) run(this.now)
  }
}
