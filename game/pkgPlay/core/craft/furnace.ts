// 炼制: one piece of material becomes one product of its realm. Each piece draws from a stream of its own, salted
// with the count of all products ever made: a batch gives what as many single crafts would, and a restart gives no
// second try.
import { bump, markQd } from '../../../core/achieve'
import { BAI_HU, QD_SHEN, qualityColors, qualityNames, ZHU_QUE } from '../../../core/config'
import { salted, saltOf } from '../../../core/draws'
import {
  addAllToBag,
  addToBag,
  type BagEntry,
  getGoods,
  parseBag,
  parseCode,
  qdOf,
  removeFromBag,
  sortGoods,
  takeFromBags,
} from '../../../core/items'
import { haoYun, SKILL_NAME } from '../../../core/pet'
import { rollCraft } from '../../../core/random'
import { done, type Refusal, type Result, refuse } from '../../../core/result'
import type { ItemCode, Save } from '../../../core/save'
import { upQuality } from '../../../core/tianShenQi'
import { codeUp } from '../../../core/xianZhi'
import { type CraftRow, rowOf } from './rows'

/** 0 = alchemy, 1 = forging. */
export type CraftMode = 0 | 1

/** By mode: what its materials are and where they lie, the beast whose luck serves it and the kind of its artifact. */
const MODES = [
  { word: '炼丹', cat: 'D', bag: 'danCaiBag', dex: ZHU_QUE, artifact: 'dan' },
  { word: '炼器', cat: 'C', bag: 'qiCaiBag', dex: BAI_HU, artifact: 'qi' },
] as const

const COUNTER = 'craft'
const NO_MATERIAL = '未选择需要炼制的材料...'
const TOO_FEW = '材料不足...'

/** Who raised a quality (显灵): the beast's luck, the heavenly artifact. Providence works unseen. */
interface Helpers {
  petUp: boolean
  shenQiUp: boolean
}

interface Product extends Helpers {
  code: ItemCode
}

interface Batch extends Helpers {
  ok: true
  n: number // products
  kinds: number // materials
  byQd: number[] // products by quality
  topQd: number
}

/** How a piece of work is told: `msg` at once, `line` in the quality's `color` for as long as the player stays. */
export type Report = Result<{ line: string; color: string }>

function isMaterial(code: ItemCode, mode: CraftMode): boolean {
  return parseCode(code)?.cat === MODES[mode].cat
}

function materialsOf(save: Save, mode: CraftMode): BagEntry[] {
  return sortGoods(parseBag(save[MODES[mode].bag]).filter(({ code }) => isMaterial(code, mode)))
}

/** What a mode can work on, in the order in which `lianZhiBatchAll` does. */
export function materialList(save: Save, mode: CraftMode): CraftRow[] {
  return materialsOf(save, mode).map(rowOf)
}

/** The product of one piece: the base roll, luck, the artifact, Providence last. Touches neither bag nor counter. */
function lianZhiOnce(
  save: Save,
  material: ItemCode,
  mode: CraftMode,
  dex: number = MODES[mode].dex,
  salt?: number | null,
): Product {
  return salted(save, salt ?? saltOf(save, COUNTER), () => {
    const rolled = rollCraft(material, mode)
    if (qdOf(rolled) === QD_SHEN) return { code: rolled, petUp: false, shenQiUp: false }
    const lucky = haoYun(save, rolled, dex)
    const raised = upQuality(save, lucky, MODES[mode].artifact)
    return { code: codeUp(save, raised), petUp: lucky !== rolled, shenQiUp: raised !== lucky }
  })
}

function workThrough(save: Save, wanted: BagEntry[], mode: CraftMode): Batch | Refusal {
  const materials = takeFromBags(save, wanted)
  if (materials.length === 0) return refuse(TOO_FEW)
  const base = saltOf(save, COUNTER)
  const products: Product[] = []
  for (const { code, count } of materials) {
    for (let i = 0; i < count; i++) {
      products.push(lianZhiOnce(save, code, mode, MODES[mode].dex, base + products.length))
    }
  }
  const pieces = products.map(({ code }) => ({ code, count: 1 }))
  addAllToBag(save, pieces)
  const qds = products.map(({ code }) => qdOf(code))
  return {
    ok: true,
    n: products.length,
    kinds: materials.length,
    byQd: qualityNames.map((_, qd) => qds.filter(made => made === qd).length),
    topQd: qds.reduce((top, qd) => Math.max(top, qd), 0),
    petUp: products.some(product => product.petUp),
    shenQiUp: products.some(product => product.shenQiUp),
  }
}

/** Every piece of one material. Leaves the counter to `craftBatch`. */
function lianZhiBatch(save: Save, code: ItemCode, mode: CraftMode): Batch | Refusal {
  return isMaterial(code, mode) ? workThrough(save, [{ code, count: Infinity }], mode) : refuse(NO_MATERIAL)
}

/** Every piece of every material. Leaves the counter to `craftAll`. */
export function lianZhiBatchAll(save: Save, mode: CraftMode): Batch | Refusal {
  return workThrough(save, materialsOf(save, mode), mode)
}

function helpersOf({ petUp, shenQiUp }: Helpers, mode: CraftMode): string[] {
  const names = [petUp && SKILL_NAME[MODES[mode].dex], shenQiUp && '神器']
  return names.filter(Boolean).map(name => `${name}显灵`)
}

/** 炼制: one piece from bag to bag, counted. */
export function craftOne(save: Save, material: ItemCode, mode: CraftMode): Report {
  if (!isMaterial(material, mode)) return refuse(NO_MATERIAL)
  if (!removeFromBag(save, material, 1)) return refuse(TOO_FEW)
  const product = lianZhiOnce(save, material, mode)
  addToBag(save, product.code, 1)
  bump(save, COUNTER)
  markQd(save, qdOf(product.code))
  const { name, color } = getGoods(product.code)
  const line = [...helpersOf(product, mode), `${MODES[mode].word}获得 ${name}`].join('，')
  return done(line, { line, color })
}

/** Counts a batch and tells it under two headings, the finest products first. */
function finish(save: Save, batch: Batch, mode: CraftMode, msgHead: string, lineHead: string): Report {
  const made = batch.byQd.map((count, qd) => ({ qd, count })).filter(({ count }) => count > 0)
  bump(save, COUNTER, batch.n)
  markQd(save, ...made.map(({ qd }) => qd))
  made.reverse()
  const long = made.map(({ qd, count }) => `${qualityNames[qd]}品 ${count}`).join('、')
  const short = made.map(({ qd, count }) => qualityNames[qd] + count).join('')
  const helpers = helpersOf(batch, mode).join('、')
  return done(`${msgHead} ${batch.n} 件：${long}${helpers && `（${helpers}）`}`, {
    line: `${lineHead} ×${batch.n}：${short}${helpers && '（含显灵）'}`,
    color: qualityColors[qualityNames[batch.topQd]],
  })
}

/** 批量炼制: every piece of one material, counted. */
export function craftBatch(save: Save, material: ItemCode, mode: CraftMode): Report {
  const batch = lianZhiBatch(save, material, mode)
  return batch.ok ? finish(save, batch, mode, '批量炼制', `批量${MODES[mode].word}`) : batch
}

/** 全部炼制: every piece of every material, counted. */
export function craftAll(save: Save, mode: CraftMode): Report {
  const batch = lianZhiBatchAll(save, mode)
  return batch.ok ? finish(save, batch, mode, `全部炼制 ${batch.kinds} 种`, '全部炼制') : batch
}
