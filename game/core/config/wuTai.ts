// 五太炼丹: the five-primordial pills. The workshop brews one a day, always of quality 仙 and of a random kind.

interface Kind {
  name: string
  slot: string // slot letter of its item code
  weight: number // percent
  note: string
}

const KINDS: Kind[] = [
  { name: '太易丹', slot: 'X', weight: 10, note: '此炉无得 · 下次突破所需减两成' },
  { name: '太初丹', slot: 'Y', weight: 30, note: '道行 +2~10 倍仙品道行丹' },
  { name: '太始丹', slot: 'Z', weight: 20, note: '神器槽 +20 起，上限随境界' },
  { name: '太素丹', slot: 'U', weight: 15, note: '仙德 +2 起，上限随境界' },
  { name: '太极丹', slot: 'V', weight: 25, note: '道韵 +2~10 倍仙品道韵丹' },
]

export const wuTaiNames = KINDS.map(kind => kind.name)
export const wuTaiSlots = KINDS.map(kind => kind.slot)
export const wuTaiWeights = KINDS.map(kind => kind.weight)
export const wuTaiNotes = KINDS.map(kind => kind.note)

export const wuTaiDayMax = 1

/** The price of a brew, in 仙 cultivation pills of the player's realm at their recycle price. */
export const wuTaiPriceMul = 10

// 太初丹 and 太极丹 are worth n ordinary pills, n drawn when the pill is taken; 太极丹 also times the last
export const wuTaiNMin = 2
export const wuTaiNMax = 10
export const wuTaiDaoYunMul = 2

// 太素丹: virtue, from the least to step × (major realm - 9)
export const wuTaiDeMin = 2
export const wuTaiDeStep = 10

// 太始丹: points of the artifact slot, from the least to step × (major realm - 8), in multiples of the last
export const wuTaiSlotMin = 20
export const wuTaiSlotStep = 20
export const wuTaiSlotRound = 10

/** 太易丹: what remains of the next breakthrough's need. */
export const wuTaiCutRate = 0.8
