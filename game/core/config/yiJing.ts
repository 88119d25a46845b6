// 道韵炼神: intents refined with dao-yun in the immortal world.

// Dao-yun of an act
export const lianShenDaoYun = 200 // 炼神: a 仙 intent of the highest level becomes divine
export const xiLianDaoYun = 60 // 洗炼: a divine intent draws another attribute
export const yunYangDaoYun = 10 // 蕴养: a divine intent gains experience

/** The experience that one 蕴养 brings. */
export const yunYangJy = 50
