/**
 * Tuning numbers and formulas, one file a feature in `config/`; hundreds more stand with their rules. Callers know
 * this entry only. Nothing in here requires another module; readers that take a save only read it and accept a
 * missing one.
 */
export * from './config/app' // the version, the publisher, the cloud's text check
export * from './config/cave' // full buildings of the cave, full shrines of the starry sky
export * from './config/cycle' // 周目, the cycles, and the caps of a fight's bonuses
export * from './config/daDao' // 鸿蒙悟道, the three thousand great daos
export * from './config/daDaoNames'
export * from './config/daoGuo' // 道果, the dao fruits
export * from './config/daoWen' // 道纹, dao patterns, and all resistance to tribulations
export * from './config/duJie' // 渡劫, tribulations and their thresholds
export * from './config/jinXing' // 金性, golden natures, and the dao-yun of daily actions
export * from './config/jiYuan' // 机缘, the most fortune that a player can own
export * from './config/pet' // 灵宠, the spirit beasts and their awakened powers
export * from './config/pills' // 丹药, what pills give and how many a day
export * from './config/quality' // 品质, names and colours of the qualities, and the highest realm of an item
export * from './config/quan' // 权柄, the authorities
export * from './config/read' // for core/repair, where rule modules find these readers
export * from './config/realm' // 境界, what a level needs, asks and gives; meditation
export * from './config/roots' // 灵根, spirit roots and their caps
export * from './config/shenLian' // 神炼, divine refinement
export * from './config/transcend' // 超脱, its duel, karma and merit
export * from './config/words' // for long name tables
export * from './config/wuTai' // 五太炼丹, the five-primordial pills
export * from './config/xianBao' // 仙宝, the immortal treasures
export * from './config/xianTi' // 天赋体质, talent physiques
export * from './config/xianYu' // 仙域探索, exploration, and where the immortal world begins
export * from './config/xianZhen' // 先天灵宝, the gems and both boxes
export * from './config/xianZhi' // 仙职, the immortal posts
export * from './config/xunBao' // 寻宝, the treasure hunt
export * from './config/yiJing' // 道韵炼神, the refinement of intents
export * from './config/zhenYi' // 真意感悟, true intent, and the root blessing
export * from './config/zhouTian' // 周天星炼, the circuit stars, and the cap of all income bonuses
