// The native object that the Android shell puts into the page. A browser has none, an older shell may lack a part.

export interface Bridge {
  /** Takes { id, title, content, hint } as JSON text; the answer comes through `__wxModalResult`. */
  showInput(json: string): void
  setClipboard(text: string): void
  getClipboard(): string | null
  /** Takes a PNG data URL. */
  saveImage(path: string): void
  /** Answers 'ok', 'need-permission' or 'fail'. */
  exportSaveFile(fileName: string, text: string): string
  /** Answers 'ok' when it worked. */
  setStatusBarVisible(visible: boolean): string
}

declare global {
  interface Window {
    AndroidBridge?: Partial<Bridge>
  }
}

export const inShell = (): boolean => !!window.AndroidBridge

/**
 * The shell's object, or nothing when it lacks the method. Native methods run only when they are called on
 * their own object, so it is the object that is handed out.
 */
export function bridgeWith<M extends keyof Bridge>(method: M): Pick<Bridge, M> | undefined {
  const bridge = window.AndroidBridge
  return typeof bridge?.[method] === 'function' ? (bridge as Pick<Bridge, M>) : undefined
}

/** The same for operations that only the shell can do. */
export function needBridge<M extends keyof Bridge>(method: M): Pick<Bridge, M> {
  const bridge = bridgeWith(method)
  if (!bridge) throw new Error('bridge missing')
  return bridge
}
