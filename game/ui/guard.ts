// Everything that the host calls in the game runs under a guard: a fault ends that one call, never the game.

let failed = (error: unknown): void => console.error(error)

/** What happens after a fault. */
export function onFault(handler: (error: unknown) => void): void {
  failed = handler
}

/** For callbacks that are handed to the host: touches, a dialog's answer, the clipboard's text. */
export function guard<A extends unknown[]>(run: (...args: A) => void): (...args: A) => void {
  return (...args) => {
    try {
      run(...args)
    } catch (error) {
      try {
        failed(error)
      } catch (again) {
        console.error(again)
      }
    }
  }
}
