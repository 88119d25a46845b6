// How the disciples' rules answer. Most refusals carry a code and no sentence: the screen words them.

export type Denied<Reason extends string, More = object> = { ok: false; reason: Reason } & More

export function deny<Reason extends string>(reason: Reason): Denied<Reason>
export function deny<Reason extends string, More>(reason: Reason, more: More): Denied<Reason, More>
export function deny(reason: string, more: object = {}): Denied<string> {
  return { ok: false, reason, ...more }
}
