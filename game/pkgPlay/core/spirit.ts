/**
 * 灵根: the player's spirit roots, in percent: five elements, three variant and two immortal roots. A reshape draws
 * new ones, stabilising puts them in force, a swap moves a value within its group. None of this refreshes the cached
 * combat power.
 */
export { sldCapOf as sldCap } from '../../core/config'
export {
  BOOST_FROM,
  boostedRATE,
  type PillMode,
  RATE,
  type RatePanel,
  type RootPill,
  rateInfo,
  sldCapTable,
  sldInfo,
  sldList,
} from './spirit/pills'
export * from './spirit/reshape'
export {
  GROUPS,
  type Group,
  type MainRoot,
  mainRoot,
  maxOf,
  type Pending,
  pendingVals,
  type RareRow,
  type RareView,
  type RootRow,
  rowsOf,
  type Strongest,
  strongest,
  xianLingInfo,
  yiLingInfo,
} from './spirit/roots'
export * from './spirit/stabilise'
export * from './spirit/swap'
