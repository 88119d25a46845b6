// Up to schema 4 the quality digits ran 天 地 玄 黄 仙, and the grades of intents from 1. Now both ascend from 0.
import { getJson, setJson } from '../jsonText'
import { isRecord, recordOf } from '../repair'
import type { Save } from '../save'

const QD_OLD2NEW = [3, 2, 1, 0, 4]
const ITEM_BAGS = ['equipBag', 'danYaoBag', 'qiCaiBag', 'danCaiBag'] as const

const ITEM_CODE = /^([A-D]\d+[A-Z])([0-4])$/
const INTENT_CODE = /^([A-E])([1-5])([A-E]\d+)$/

type Remap = (code: string) => string

const remapItemCode: Remap = code => code.replace(ITEM_CODE, (_, head, qd) => `${head}${QD_OLD2NEW[qd]}`)

const remapYiJingCode: Remap = code =>
  code.replace(INTENT_CODE, (_, element, grade, rest) => `${element}${grade - 1}${rest}`)

/** What is no text stays as it is. */
const remapped = (value: unknown, remap: Remap) => (typeof value === 'string' ? remap(value) : value)

function remapBagStr(bag: string, remap: Remap): string {
  return bag
    .split(';')
    .filter(piece => piece !== '')
    .map(piece => piece.split(','))
    .map(([code, count]) => `${remap(code)},${count || 1}`)
    .join(';')
}

function remapBag(save: Save, key: (typeof ITEM_BAGS)[number] | 'yiJing', remap: Remap): void {
  if (typeof save[key] === 'string') save[key] = remapBagStr(save[key], remap)
}

/** Changes one entry of a record that is kept as JSON text; undefined from `change` leaves the text alone. */
function rewrite(save: Save, key: keyof Save, entry: string, change: (old: unknown) => unknown): void {
  const record = recordOf(getJson(save, key, null))
  const value = change(record[entry])
  if (value !== undefined) setJson(save, key, { ...record, [entry]: value })
}

const eachOf = (change: (entry: unknown) => unknown) => (list: unknown) =>
  Array.isArray(list) ? list.map(change) : undefined

const remapOffer = (offer: unknown) =>
  isRecord(offer) ? { ...offer, code: remapped(offer.code, remapItemCode) } : offer

export function migrateQualityCodes(save: Save): void {
  for (const key of ITEM_BAGS) remapBag(save, key, remapItemCode)
  save.usingEquip = save.usingEquip.map(remapItemCode)
  remapBag(save, 'yiJing', remapYiJingCode)
  rewrite(
    save,
    'yiJingEquip',
    'slots',
    eachOf(code => remapped(code, remapYiJingCode)),
  )
  rewrite(save, 'peiYu', 'quality', qd => (typeof qd === 'number' ? (QD_OLD2NEW[qd] ?? 0) : undefined))
  rewrite(save, 'jiaoYi', 'list', eachOf(remapOffer))
  // "Nothing made yet" used to be 9.
  if (typeof save.stats?.bestQd === 'number') save.stats.bestQd = QD_OLD2NEW[save.stats.bestQd] ?? -1
}
