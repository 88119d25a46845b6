// The form that every card of the settings has.
import { across, type Block, type Blocks, card, GAP, note, stack, TITLE, text } from '../../screen'

interface Section {
  title: string
  color?: string
  about: string
  /** A small button, for a section that has nothing else. */
  beside?: Block
}

/** One subject of the settings: its name, what it is for, and its controls. */
export function section({ title, color, about, beside }: Section, body: Blocks = []): Block {
  const head = stack([text(title, { ...TITLE, color }), note(about)], 2)
  return card({}, [across([], head, beside, GAP.apart), body])
}

/** So that the sections' buttons stand in one line. */
export const BESIDE = { small: true, width: 180 }
