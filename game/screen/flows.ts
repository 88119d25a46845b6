// The ways from a tap to an action that many screens share.
import type { Save } from '../core/save'
import { check, PEN_MSG, penLocked } from '../core/secCheck'
import * as confirm from '../overlay/confirm'
import { guard } from '../ui/guard'
import { opened, tappedHost } from '../ui/loop'
import { get } from '../ui/runtime'
import { type ActOptions, type Answer, act, redraw, store, tell } from './act'
import { type Item, itemRow } from './cards'
import { button } from './controls'
import type { Nothing } from './layout'
import { PLAIN } from './look'
import { closeSheet, openSheet } from './sheet'
import type { Text } from './typeset'

/** Why something cannot be done: a sentence, or a rule's own check. */
export type Guard = string | Answer | Nothing

/** Tells the first reason that holds: `if (refused([poor && '机缘不足...', canBuy(save)])) return`. */
export function refused(guards: readonly Guard[], ms?: number): boolean {
  const reason = guards.find(each => each && (typeof each === 'string' || !each.ok))
  if (reason) tell(typeof reason === 'string' ? reason : (reason.msg ?? ''), ms)
  return Boolean(reason)
}

export interface Question extends confirm.ConfirmOptions {
  /** Where one of these holds, it is told and nothing is asked. */
  unless?: readonly Guard[]
}

/** Guards, then the confirm dialog; its `onOk` acts. */
export function ask(question: Question): void {
  if (!refused(question.unless ?? [])) confirm.show(get()!, question)
}

/** For what cannot be undone: each question follows the yes to the one before, and `onOk` the last. */
export function askInTurn(questions: readonly Question[], onOk: () => void): void {
  if (questions.length === 0) onOk()
  else ask({ ...questions[0], onOk: () => askInTurn(questions.slice(1), onOk) })
}

export interface Choice<T> {
  title: Text
  subtitle?: Text
  items: readonly T[]
  row(item: T): Item
  /** Runs after the sheet has closed. */
  onPick(item: T): void
  /** Told in place of an empty list. */
  empty?: string
  ms?: number
}

/** A sheet of rows; a tap on one picks it, any other tap closes the sheet. */
export function pickFrom<T>({ title, subtitle, items, row, onPick, empty, ms }: Choice<T>): void {
  if (refused([items.length === 0 && empty], ms)) return
  const pick = (item: T) => () => {
    closeSheet()
    onPick(item)
  }
  const body = items.map(item => itemRow({ ...row(item), onTap: pick(item) }))
  const buttons = button('取消', closeSheet, PLAIN)
  openSheet(() => ({ title, subtitle, body, buttons, closesOn: 'any', lapses: true }))
}

type HostDialog = Omit<ModalOptions, keyof HostCallbacks>

/** The host's own dialog, over everything: the only one with a text to type or to copy. */
export function askHost(dialog: HostDialog, onAnswer: (answer: ModalResult) => void = () => {}): void {
  const success = guard((answer: ModalResult) => {
    tappedHost()
    onAnswer(answer)
  })
  opened()
  wx.showModal?.({ ...dialog, success })
}

export interface Naming<R> extends ActOptions<R> {
  /** What the host's dialog shows. */
  dialog: Omit<HostDialog, 'editable'>
  /** Tested after the day's lock. */
  unless?: readonly Guard[]
  rule(save: Save, name: string): R
  /** How long a message of `unless` stays. */
  unlessMs?: number
}

const GATE_MS = 2600

/** The day's lock, the host's dialog, the naming gate, the rule. */
export function askName<R extends Answer>(naming: Naming<R>): void {
  const G = get()!
  const { save, scene } = G
  if (refused([penLocked(save) && PEN_MSG], GATE_MS) || refused(naming.unless ?? [], naming.unlessMs)) return

  function judged(name: string, passed: boolean, why: string): void {
    if (!passed) {
      store() // the strike must outlast a restart
      tell(why, GATE_MS)
    } else if (G.scene === scene) {
      act(() => naming.rule(save, name), naming)
    } else {
      // The gate may take a second. The answer holds and is told, but the screen that stands now is not refreshed.
      const { write, say, ms } = naming
      act(() => naming.rule(save, name), { write, say, ms, refresh: 'never' })
      redraw()
    }
  }

  askHost({ ...naming.dialog, editable: true }, ({ confirm, content }) => {
    if (!confirm) return
    const name = content ?? ''
    check(
      save,
      name,
      guard((passed, why) => judged(name, passed, why)),
    )
  })
}
