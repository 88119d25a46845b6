/** 道韵, the currency of the immortal world, which above all buys 金性, the golden natures. */
import { type Ledger, readLedger } from './ledger'
import { wholeFrom } from './repair'
import type { Save } from './save'

/** What the player owns. */
export function daoYunOf(save?: Save | null): number {
  return wholeFrom(0, save?.daoYun)
}

export function getDyLedger(save?: Save | null): Ledger {
  return readLedger(save?.daoYunLiu)
}
