/**
 * 概率公示: the chances and rules that each screen with random draws shows. Most numbers are read from the feature that
 * they describe at the moment of asking, so a changed constant changes the notice with it. Some are part of a sentence:
 * whoever changes a rule reads its notice too.
 */
import { quanQdRate } from './config'
import { buildCraft } from './probnote/craft'
import { buildDaDao } from './probnote/daDao'
import { buildDaowen } from './probnote/daowen'
import { buildJinxing, buildZhouTian } from './probnote/jinxing'
import { buildLegacy } from './probnote/legacy'
import { buildMarket } from './probnote/market'
import type { Notice } from './probnote/parts'
import { buildPet } from './probnote/pet'
import { buildSpirit } from './probnote/spirit'
import { buildStar } from './probnote/star'
import { buildTreasure } from './probnote/treasure'
import { buildXianTi } from './probnote/xianTi'
import { buildXianyu } from './probnote/xianyu'
import { buildXiaoShiJie } from './probnote/xiaoShiJie'
import { buildXingKong } from './probnote/xingKong'
import { buildYijing } from './probnote/yijing'
import { buildZhenYi } from './probnote/zhenYi'
import { buildZhutian } from './probnote/zhutian'
import type { Save } from './save'

export type { MarketExtra } from './probnote/market'
export { type Cell, type Notice, pct, pctRate } from './probnote/parts'
export type { SpiritExtra } from './probnote/spirit'

/** `extra` carries what only the asking screen knows, such as the constants of a feature package. */
type Builder = (save: Save, extra?: unknown) => Notice

const BUILDERS = {
  treasure: buildTreasure,
  spirit: buildSpirit,
  zhenyi: buildZhenYi,
  xianTi: buildXianTi,
  craft: buildCraft,
  market: (_, extra) => buildMarket(extra),
  yijing: buildYijing,
  legacy: buildLegacy,
  pet: buildPet,
  star: buildStar,
  xingkong: buildXingKong,
  daowen: buildDaowen,
  jinxing: buildJinxing,
  zhouTian: buildZhouTian,
  xianyu: buildXianyu,
  daDao: buildDaDao,
  zhutian: buildZhutian,
  xiaoshijie: buildXiaoShiJie,
} satisfies Record<string, Builder>

export type NoticeKey = keyof typeof BUILDERS

const isKey = (key: string): key is NoticeKey => Object.keys(BUILDERS).includes(key)

/** Notices of random qualities, which the Providence authority raises; with the highest grade it reaches. */
const TO_DIVINE =
  '；道纹玉与先天灵宝可升至神品，装备与器材自次世起、丹药与丹材自三周目起可升至神品（意境仍封仙品）'
const TO_IMMORTAL = '，至仙品封顶'
const PROVIDENCE = new Map<NoticeKey, string>([
  ['treasure', TO_DIVINE],
  ['craft', TO_DIVINE],
  ['market', TO_DIVINE],
  ['yijing', TO_IMMORTAL],
  ['star', TO_DIVINE],
  ['xingkong', TO_DIVINE],
  ['daowen', TO_DIVINE],
  ['xianyu', TO_DIVINE],
  ['zhutian', TO_IMMORTAL],
  ['xiaoshijie', TO_DIVINE],
])

function providenceNote(reach: string): string {
  const rates = quanQdRate.join(' / ')
  return `持仙职「气运」时，随机排定的品质另有 ${rates}% 机会再高一档（按档位递增${reach}；在其它品质加成之后最后判定）`
}

/** The notice under a key, null for a key without one. */
export function build(key: string, save: Save, extra?: unknown): Notice | null {
  if (!isKey(key)) return null
  const builder: Builder = BUILDERS[key]
  const notice = builder(save, extra)
  const reach = PROVIDENCE.get(key)
  if (reach !== undefined) notice.notes.push(providenceNote(reach))
  return notice
}
