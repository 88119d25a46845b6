/**
 * 宗门: the player's sect, and in the immortal world their mansion (仙府). Its disciples earn it levels on timed
 * tasks; the level decides its daily output and its buildings. Nothing here is left to chance.
 */
export * from './zongMen/buildings'
export * from './zongMen/founding'
export * from './zongMen/output'
export { BUILD_MAX, BUILDINGS, levelExp, lvMax, state, TASK_HOURS, wordsOf } from './zongMen/record'
export * from './zongMen/tasks'
export * from './zongMen/view'
