/** Everything that the player owns in countable pieces: item codes, the four bags, names and notes, power. */
export * from './items/bags'
export * from './items/codes'
export { type Goods, getGoods } from './items/goods'
export * from './items/power'
