/**
 * 道纹: dao patterns. A stone (道纹玉) inscribes one random entry of its own quality on the natal treasure, the body or
 * the intents, or replaces an entry there (重刻). The entries add up to power, root points, hit points, attack and
 * resistance to tribulations. Stones are counters, not items, and three fuse into one of the next quality.
 */
export * from './daowen/inscribing'
export * from './daowen/record'
export * from './daowen/stones'
