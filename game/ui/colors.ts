// The colours that several screens share.
import { dongTianStageNames, qualityColors } from '../core/config'

export const THEME = {
  bg: '#F8F9FA',
  card: '#FFFFFF',
  border: '#E6E3DC',
  text: '#2C3E50',
  textWeak: '#8E8A7C',
  gold: '#B8860B',
  goldLight: '#E8C170',
  danger: '#C0392B',
  btnBg: '#2C3E50',
  btnText: '#FFFFFF',
  btnDisabledBg: '#C9C6BF',
  btnDisabledText: '#F2F0EB',
  mask: 'rgba(0,0,0,0.45)',
  rowAlt: '#FCFBF8',
  tong: '#0E7490',
  divider: '#EFEDE7',
}

/** The one colour scheme of immortal spirit roots. */
export const RAINBOW = ['#FF3B30', '#FF9500', '#FFCC00', '#34C759', '#00C7BE', '#007AFF', '#AF52DE']

/** A text colour that runs through the rainbow from x0 to x1, the text's edges. */
export function rainbow(ctx: CanvasRenderingContext2D, x0: number, x1: number): CanvasGradient {
  const gradient = ctx.createLinearGradient(x0, 0, x1, 0)
  RAINBOW.forEach((color, i) => {
    gradient.addColorStop(i / (RAINBOW.length - 1), color)
  })
  return gradient
}

/** 金木水火土 */
export const WU_XING_COLORS = ['#B8860B', '#2E7D4F', '#1F6FB2', '#C0392B', '#8A5A2B']

/** Variant roots 风雷冰 */
export const YI_LING_COLOR = '#6A4FB3'

/** Level bars of the first four cave buildings; the fifth takes the colour of the cave's stage. */
export const DONG_TIAN_BUILD_COLORS = ['#2E7D4F', '#1F6FB2', '#B7791F', '#6A4FB3', '#0E7490']

export interface CaveStage {
  name: string
  /** Fill of the cave screen's header. */
  color: string
  /** Title on that fill. */
  textColor: string
  /** Accent on white cards. */
  ink: string
}

export const DONG_TIAN_STAGE: CaveStage[] = [
  { color: '#0E7490', textColor: '#FFFFFF', ink: '#0E7490' },
  { color: '#A335EE', textColor: '#FFFFFF', ink: '#A335EE' },
  { color: '#E8C170', textColor: '#5A3F06', ink: THEME.gold },
  { color: '#1B2A4A', textColor: '#E8C170', ink: THEME.gold },
].map((look, stage) => ({ name: dongTianStageNames[stage], ...look }))

/** Row of the founded thirty-three heavens; it changes no rule of the cave's stages. */
export const STAGE_XSJ = 3

export function dongTianStage(i: number): CaveStage {
  return DONG_TIAN_STAGE[i]
}

/** Quality colours are made for paper, all but that of 神, which wants a dark ground. */
export function isLight(color: string): boolean {
  return color === qualityColors.神
}

export function qualityColor(name: string): string {
  return qualityColors[name] ?? THEME.text
}
