// One scale of text sizes, one of spacings, and the colours that blocks wear besides those of THEME.
import { THEME } from '../ui/colors'

export const DESIGN_W = 750

export const SIZE = { big: 36, title: 28, body: 26, note: 23, small: 20 }

/** Between lines that belong together, within a card, between cards, around the page. */
export const GAP = { tight: 6, near: 12, apart: 18, page: 24 }

export const RADIUS = { card: 16, control: 12, tag: 8 }

/** No target is smaller than this in either direction, counting the space around it. */
export const FINGER = 64

/** Colours of texts. All but `onGold` and `white` also fill a button or a tag. */
export const INK = {
  text: THEME.text,
  weak: THEME.textWeak,
  gold: THEME.gold,
  amber: '#B7791F',
  good: '#2E7D4F',
  bad: THEME.danger,
  blue: '#1F6FB2',
  purple: '#6A4FB3',
  teal: THEME.tong,
  onGold: '#6B4E00',
  white: '#FFFFFF',
}

/** Grounds of cards and cells. */
export const GROUND = {
  card: THEME.card,
  /** A cell or a card within a card. */
  quiet: '#F1EFE9',
  /** Where something can be had, or is chosen. */
  warm: '#FFF6E0',
  greyed: '#F1F0EC',
  /** Under the colour of 神, which drowns on paper. */
  night: '#2A3138',
  /** Over a screen's backdrop. */
  paper: 'rgba(255,255,255,0.86)',
}

/** The look of a card on which something is gained or can be had. */
export const WARM = { fill: GROUND.warm, border: THEME.goldLight }

// Looks of a button, to pass as its options or to spread into them. Without one it is dark.
export const GOLD = { fill: THEME.gold }
export const AMBER = { fill: INK.amber }
export const PURPLE = { fill: INK.purple }
export const PLAIN = { fill: THEME.divider, color: THEME.text }
export const DANGER = { fill: THEME.danger }
export const GREYED = { fill: '#E9E7E1', color: '#9B978B' }
