// What an action answers: a sentence for the player, and whether it happened.

export interface Refusal {
  ok: false
  msg: string
  reason?: string
}

export type Done<T = object> = { ok: true; msg: string } & T

export type Result<T = object> = Refusal | Done<T>

export function refuse(msg: string, reason?: string): Refusal {
  return reason ? { ok: false, msg, reason } : { ok: false, msg }
}

export function done(msg: string): Done
export function done<T extends object>(msg: string, more: T): Done<T>
export function done(msg: string, more: object = {}): Done {
  return { ok: true, msg, ...more }
}
