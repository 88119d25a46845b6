/**
 * 生命禁区: the seven forbidden life zones. Their ancient clans (古族) drop the fragments of the elixirs (不死药), their
 * lords (禁区之主) those of the heart-of-heaven seal (天心印记); both raise combat power for life. Beyond them wait the
 * empress (女帝) and the heavenly emperor (荒天帝), who pay in dao-pattern stones.
 */
export * from './shengMing/crafting'
export * from './shengMing/fights'
export * from './shengMing/record'
export * from './shengMing/spoils'
export * from './shengMing/view'
export * from './shengMing/zones'
