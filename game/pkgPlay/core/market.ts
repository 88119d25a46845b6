/**
 * 万宝商会: the market. In the mortal world it sells at the local stall (本地坊市) and through the wandering merchant
 * (云游商人); in both worlds it buys back (回收) items and intents. Every price rests on the recycle price.
 */
export * from './market/batch'
export * from './market/lock'
export * from './market/prices'
export * from './market/recycle'
export * from './market/stalls'
export * from './market/wares'
