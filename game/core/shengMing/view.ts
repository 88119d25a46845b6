// All that the screen of the zones shows.
import { djjOf } from '../config'
import * as daowen from '../daowen'
import type { Save } from '../save'
import { canExchangePian, type ExchangeMode, exchangeState, FRAC_PER_YAO, PIAN_TIER } from './crafting'
import * as record from './record'
import { HD_SEAL, HD_STONES, hdSealOn, NV_DI_STONES } from './spoils'
import { AREAS, type Area, canOpen, diOpen, HD_NAME, hdOpen, NV_DI_NAME, nvDiOpen } from './zones'

export interface AreaRow extends Area {
  pian: number
  /** Its elixir is made, or can be now. */
  yaoed: boolean
  canYao: boolean
  /** Its lord's fragment is held, or has gone into the seal. */
  tianXined: boolean
}

export interface ZonesInfo {
  djj: number
  open: boolean
  diOpen: boolean
  nvDiOpen: boolean
  hdOpen: boolean
  yaoCount: number
  yaoBonusPct: number
  tianXinCount: number
  yinJi: boolean
  yinJiBonusPct: number
  totalBonusPct: number
  /** Fights against clans and lords. */
  left: number
  dailyMax: number
  nvDiName: string
  nvDiLeft: number
  nvDiMax: number
  nvDiStones: number
  hdName: string
  hdLeft: number
  hdMax: number
  hdStones: number
  hdSeal: number
  hdSealOn: boolean
  /** Dao-pattern stones by quality. */
  stones: number[]
  fracPerYao: number
  /** Whether the exchange is offered, and which of its rows the fragments pay. */
  canExch: boolean
  exchOk: Record<ExchangeMode, boolean>
  exchTier: number
  areas: AreaRow[]
}

export function info(save: Save): ZonesInfo {
  const { pian, buSiYao, yinJi } = record.state(save)
  return {
    djj: djjOf(save),
    open: canOpen(save),
    diOpen: diOpen(save),
    nvDiOpen: nvDiOpen(save),
    hdOpen: hdOpen(save),
    yaoCount: record.yaoCount(save),
    yaoBonusPct: Math.round(record.yaoCount(save) * record.YAO_BONUS_PER * 100),
    tianXinCount: record.tianXinCount(save),
    yinJi,
    yinJiBonusPct: yinJi ? record.YINJI_BONUS * 100 : 0,
    totalBonusPct: record.bonusPct(save),
    left: record.left(save),
    dailyMax: record.dailyMaxOf(save),
    nvDiName: NV_DI_NAME,
    nvDiLeft: record.nvDiLeft(save),
    nvDiMax: record.nvDiMaxOf(save),
    nvDiStones: NV_DI_STONES,
    hdName: HD_NAME,
    hdLeft: record.hdLeft(save),
    hdMax: record.hdMaxOf(save),
    hdStones: HD_STONES,
    hdSeal: HD_SEAL,
    hdSealOn: hdSealOn(save),
    stones: daowen.state(save).stones,
    fracPerYao: FRAC_PER_YAO,
    canExch: canExchangePian(save),
    exchOk: exchangeState(save),
    exchTier: PIAN_TIER,
    areas: AREAS.map((area, q) => ({
      ...area,
      pian: pian[q],
      yaoed: buSiYao[q] === 1,
      canYao: !buSiYao[q] && pian[q] >= FRAC_PER_YAO,
      tianXined: !record.firstWinOpen(save, q),
    })),
  }
}
