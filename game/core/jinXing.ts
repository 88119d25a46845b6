/**
 * 金性: the 28 golden natures, whose complete groups strengthen the player in every fight, and 道韵 (dao-yun), the
 * currency of the immortal world, which above all buys them.
 */
export * from './jinXing/bonuses'
export * from './jinXing/daoYun'
export * from './jinXing/natures'
