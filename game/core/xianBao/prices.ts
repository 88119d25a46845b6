// What a treasure has cost, in fragments. The sums pass 32 bits.
import { xianBaoRefineBase, xianBaoRefineMul, xianBaoUpFrag } from '../config'
import { range, sum } from '../numbers'

interface Prices {
  upFrag: number[] // of the next level, by the present one
  refineBase: number // of the first layer
  refineMul: number // from layer to layer
}

interface Grown {
  lv: number
  refine: number
}

const PRICES: Prices = { upFrag: xianBaoUpFrag, refineBase: xianBaoRefineBase, refineMul: xianBaoRefineMul }

/** As an earlier version asked. Whoever paid them gets the difference back, once. */
const OLD_PRICES: Prices = { upFrag: [0, 8, 16, 32, 64, 128, 256, 512, 1024], refineBase: 100, refineMul: 2 }

/** Of the layer that follows so many. */
export function layerPrice(layers: number, { refineBase, refineMul } = PRICES): number {
  return Math.round(refineBase * refineMul ** layers)
}

/** On all levels and layers. */
export function spentOn({ lv, refine }: Grown, prices = PRICES): number {
  return sum(prices.upFrag.slice(1, lv)) + sum(range(refine).map(layers => layerPrice(layers, prices)))
}

export function refundOfSlots(slots: readonly Grown[]): number {
  return Math.max(0, sum(slots.map(slot => spentOn(slot, OLD_PRICES) - spentOn(slot))))
}
