// The card of the selected nature or star, and its purchase.
import { daoYunOf } from '../../core/jinXing'
import type { Result } from '../../core/result'
import type { Save } from '../../core/save'
import {
  act,
  type Block,
  type Blocks,
  button,
  buttons,
  card,
  GAP,
  INK,
  note,
  type Span,
  space,
  stack,
  text,
} from '../../screen'
import { THEME } from '../../ui/colors'
import { autoPick } from './state'

export const VIOLET = '#5B2C6F'

export function purchase(rule: (save: Save) => Result, doneMs = 2200): void {
  act(rule, { onDone: (_, save) => autoPick(save), ms: ({ ok }) => (ok ? doneMs : 2200) })
}

interface Offer {
  name: string
  color: string
  status: Span
  /** Where it stands in its group or zone. */
  place: string
  price: string
  /** The rule would sell it now. Otherwise the button is grey, and a tap tells why. */
  allowed: boolean
  label: string
  buy(save: Save): Result
  /** A second button. */
  beside?: Blocks
}

export function offerCard(save: Save, offer: Offer): Block {
  const { name, color, status, allowed } = offer
  const price = text(`${offer.price}（现有 ${daoYunOf(save)}）`, { color: allowed ? INK.gold : INK.bad })
  return card(
    { title: name, color, right: { ...status, bold: true }, border: THEME.goldLight, gap: GAP.tight },
    [
      stack([note(offer.place), price], 2),
      space(0),
      buttons(
        button(offer.label, () => purchase(offer.buy), { fill: VIOLET, greyed: !allowed }),
        offer.beside,
      ),
    ],
  )
}

/** In the card's place while nothing is selected. */
export function noOffer(message: string): Block {
  return card({}, text(message, { color: INK.weak, align: 'center' }))
}
