/**
 * 超脱: the end game. At 道祖境 a daily duel measures the player's damage and pays karma (天地因果); karma buys dao
 * fruits (道果), which outlast every life; and transcending (做减求空) gives up all else to begin the next cycle (周目).
 */
export * from './transcend/duel'
export * from './transcend/fruits'
export * from './transcend/pastLife'
export * from './transcend/picks'
export * from './transcend/rebirth'
export * from './transcend/record'
export * from './transcend/view'
