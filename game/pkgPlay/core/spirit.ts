/**
 * 灵根: the player's spirit roots, in percent: five elements, three variant and two immortal roots. A reshape draws
 * new ones, stabilising puts them in force, a swap moves a value within its group. None of this refreshes the cached
 * combat power.
 */
export { RATE, type RootPill, rateInfo, sldCapTable, sldInfo, sldList } from './spirit/pills'
export * from './spirit/reshape'
export {
  GROUPS,
  type Group,
  mainRoot,
  pendingVals,
  type RareView,
  type RootRow,
  rowsOf,
  strongest,
  xianLingInfo,
  yiLingInfo,
} from './spirit/roots'
export * from './spirit/stabilise'
export * from './spirit/swap'
