// Everything that the host calls in the game runs under a guard: a fault ends that one call, never the game.

interface Remedy {
  /** Takes back what the broken call has half done. */
  undo(): void
  /** Lets the player play on. */
  recover(): void
}

let remedy: Remedy | undefined

/** What happens after a fault. */
export function onFault(given: Remedy): void {
  remedy = given
}

/** For who must act between a fault and its guard: nothing is to run on what is half done. */
export function undo(): void {
  remedy?.undo()
}

/** For callbacks that are handed to the host: touches, a dialog's answer, the clipboard's text. */
export function guard<A extends unknown[]>(run: (...args: A) => void): (...args: A) => void {
  return (...args) => {
    try {
      run(...args)
    } catch (error) {
      console.error(error)
      try {
        undo()
        remedy?.recover()
      } catch (again) {
        console.error(again)
        undo()
      }
    }
  }
}
