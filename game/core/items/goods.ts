// What the player reads about an item: its name, colour, use, power and a note.
import { qualityColors, qualityNames, wuTaiNames, wuTaiNotes, wuTaiSlots, xianZhenSeries } from '../config'
import type { ItemCode, Save } from '../save'
import { isDaoZu } from '../xiuwei'
import { EMPTY, EQUIP_LETTERS, type Item, parseCode } from './codes'
import {
  FENLEIS,
  givenName,
  realmOf,
  SHEN_DAN_SUFFIX,
  SHEN_EQUIP_PART,
  SHENQI,
  shortRealmOf,
  ZUOYONG_CL,
  ZUOYONG_DY,
  ZUOYONG_ZB,
} from './names'
import { cultivationNote, daoZuDaoYun, otherPill } from './pills'
import { equipZhanLiRaw, fmtZl } from './power'

export interface Goods {
  name: string
  /** The category in a word; this, the realm and the use stay empty for all but the categories A to D. */
  fenlei: string
  jingjie: string
  zuoyong: string
  /** The quality in a word */
  pinzhi: string
  /** Combat power of equipment at its own realm, else 0 */
  zhanli: number
  note: string
  color: string
}

const UNKNOWN: Goods = {
  name: EMPTY,
  fenlei: '',
  jingjie: '',
  zuoyong: '',
  pinzhi: '',
  zhanli: 0,
  note: '未知',
  color: '#808080',
}

/** What a category tells; the rest of the record stays as for an unknown item, the colour follows the quality. */
type Told = Partial<Goods>
type Teller = (item: Item, code: ItemCode, save?: Save | null) => Told

const quality = (qd: number) => qualityNames[qd] ?? ''

/** The word that a list, in the order of the slot letters, has for a slot. */
const wordOf = (words: string[], slot: string) => words[slot.charCodeAt(0) - 65] ?? ''

function labels({ cat, tier, qd }: Item, zuoyong: string): Told {
  return { fenlei: wordOf(FENLEIS, cat), jingjie: realmOf(tier), zuoyong, pinzhi: quality(qd) }
}

const equipment: Teller = (item, code) => {
  const { tier, slot, qd } = item
  const use = `宝${wordOf(ZUOYONG_ZB, slot)}`
  const zhanli = equipZhanLiRaw(tier, EQUIP_LETTERS.indexOf(slot), qd)
  return {
    ...labels(item, use),
    name: givenName(code, item, SHEN_EQUIP_PART[slot]) || `${realmOf(tier)}${use}(${quality(qd)})`,
    zhanli,
    note: `装备可提升战力${fmtZl(zhanli)}`,
  }
}

const pill: Teller = (item, code, save) => {
  const { tier, slot, qd } = item
  const use = wordOf(ZUOYONG_DY, slot)
  if (slot !== 'A') return { ...labels(item, use), ...otherPill(tier, qd, save) }
  return {
    ...labels(item, use),
    name: givenName(code, item, SHEN_DAN_SUFFIX) || `${realmOf(tier)}修为丹(${quality(qd)})`,
    note: cultivationNote(tier, qd, save),
  }
}

const forgingMaterial: Teller = item => {
  const { tier, slot, qd } = item
  const word = wordOf(ZUOYONG_ZB, slot)
  const sure = qd === 5 ? '（炼器必得神品法宝）' : ''
  return {
    ...labels(item, word),
    name: `${realmOf(tier)}${word}材(${quality(qd)})`,
    note: `可炼制${realmOf(tier)}${quality(qd) || '仙'}${word}${sure}`,
  }
}

const alchemyMaterial: Teller = item => {
  const { tier, slot, qd } = item
  const sure = qd === 5 ? '（炼丹必得神品丹药）' : ''
  return {
    ...labels(item, wordOf(ZUOYONG_DY, slot)),
    name: `${realmOf(tier)}丹材(${quality(qd)})`,
    note: `可炼制${realmOf(tier)}丹药${sure}`,
  }
}

const plant: Teller = ({ tier, slot, qd }) => {
  const word = wordOf(ZUOYONG_CL, slot)
  const grown = realmOf(tier) + word
  if (slot === 'X') return { pinzhi: '灵', name: '灵材(发芽)', note: '自然成长' }
  if (tier === 0) return { pinzhi: '灵', name: `${word}(幼苗)`, note: '自然成长' }
  if (qd === 9) return { pinzhi: '灵', name: `${grown}(成长)`, note: '可灵泉浇灌' }
  return { pinzhi: quality(qd), name: `${grown}(成熟)`, note: '可神识孕育' }
}

const book: Teller = ({ tier }) => ({
  pinzhi: '仙',
  name: `天书残卷(${shortRealmOf(tier)})`,
  note: '可合成书页',
})

/** At the last realm the first two kinds give dao-yun, measured in cultivation pills of quality 仙. */
function wuTaiNote(kind: number, tier: number, save?: Save | null): string {
  if (kind === 0 && save && isDaoZu(save)) return `道祖境改为道韵 ${daoZuDaoYun(tier, 4, save)}`
  if (kind === 1 && isDaoZu(save)) return '道祖境改为道韵 +2~10 倍仙品道行丹'
  return wuTaiNotes[kind] ?? '仙坊珍品'
}

const wuTaiPill: Teller = ({ tier, slot }, _code, save) => {
  const kind = wuTaiSlots.indexOf(slot)
  return { pinzhi: '仙', name: wuTaiNames[kind] ?? '无极金丹', note: wuTaiNote(kind, tier, save) }
}

const gem: Teller = ({ slot, qd }) => ({
  pinzhi: quality(qd),
  name: `先天灵宝·${wordOf(xianZhenSeries, slot)}（${quality(qd)}）`,
  note: '可炼入于一件装备',
})

const TELLERS: Partial<Record<string, Teller>> = {
  A: equipment,
  B: pill,
  C: forgingMaterial,
  D: alchemyMaterial,
  F: plant,
  G: book,
  H: wuTaiPill,
  Y: gem,
}

function tell(code?: ItemCode | null, save?: Save | null): Told {
  if (code?.startsWith('E'))
    return { pinzhi: '神', ...(SHENQI[code] ?? { name: '未知神器', note: '未知力量' }) }
  const item = parseCode(code)
  return (item && code && TELLERS[item.cat]?.(item, code, save)) || {}
}

/** Without a save the notes tell the amounts that don't depend on the player. */
export function getGoods(code?: ItemCode | null, save?: Save | null): Goods {
  const told = tell(code, save)
  return { ...UNKNOWN, color: qualityColors[told.pinzhi ?? ''] ?? UNKNOWN.color, ...told }
}
