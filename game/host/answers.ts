// How the host's operations answer: exactly one of `success` and `fail`, then `complete`, all with one record.

export const text = (value: unknown): string => String(value ?? '')

/** A failure in words. What a native object throws need not be an Error. */
export function reason(failure: unknown): string {
  return String((failure as Error | undefined)?.message ?? failure)
}

export function answer<T extends HostResult>(options: HostCallbacks<T>, ok: boolean, result: T): void {
  if (ok) options.success?.(result)
  else options.fail?.(result)
  options.complete?.(result)
}

/**
 * Runs an operation and reports how it ended; `work` gives the fields of the result, `failed` those of a failure.
 * Failures of the caller's own callbacks are the caller's: they pass through.
 */
export function perform<T extends object>(
  operation: string,
  options: HostCallbacks<HostResult & T>,
  work: () => T,
  failed?: T,
): void {
  let result: object
  let ok = true
  try {
    result = { ...work(), errMsg: `${operation}:ok` }
  } catch (failure) {
    ok = false
    result = { ...failed, errMsg: `${operation}:fail ${reason(failure)}` }
  }
  answer(options, ok, result as HostResult & T)
}

/** Listeners are called in the order of registration; one that fails does not silence the others. */
export function notify<T>(listeners: ((event: T) => void)[], event: T): void {
  for (const listener of listeners) {
    try {
      listener(event)
    } catch {}
  }
}
