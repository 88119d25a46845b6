/**
 * 仙域探索: the exploration of the immortal world. A few journeys (游历) a day lead along the seven nodes of a layer,
 * each to a chosen destination; duels on the way win the seals (仙印) that open the gate to the next of five layers.
 * Virtue (仙德) and treasure fragments (仙宝碎片) are counted here, whichever feature pays them.
 */
export * from './xianYu/board'
export * from './xianYu/income'
export * from './xianYu/journey'
export * from './xianYu/numbers'
export * from './xianYu/page'
export * from './xianYu/record'
