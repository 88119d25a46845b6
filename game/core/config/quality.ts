// 品质: the six qualities of everything that is made, found or drawn, by quality digit 0 to 5.

export const qualityNames = ['黄', '玄', '地', '天', '仙', '神']

// The digits at which rules stop raising a quality, or which they ask for
export const QD_TIAN = 3
export const QD_XIAN = 4
export const QD_SHEN = 5

/** Text colours by quality word. 灵 is the grey of plants that still grow: their digit 9 is no quality. */
export const qualityColors: Record<string, string> = {
  黄: '#008000',
  玄: '#0070DD',
  地: '#A335EE',
  天: '#FF8000',
  仙: '#FF0000',
  神: '#99CCFF',
  灵: '#808080',
}

/** The slot card of a worn item by quality digit; an empty slot has no entry. */
export const cartColorLevels: Partial<Record<string, { bg: string; border: string }>> = {
  0: { bg: '#243429', border: '#51704e' },
  1: { bg: '#325466', border: '#308CBF' },
  2: { bg: '#513457', border: '#A37FC9' },
  3: { bg: '#623517', border: '#bc6633' },
  4: { bg: '#63211c', border: '#c94446' },
  5: { bg: '#2A3138', border: '#99CCFF' },
}

/** The highest major realm that an item can belong to; whoever computes an item's tier stops here. */
export const MAX_ITEM_TIER = 14
