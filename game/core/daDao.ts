/**
 * 三千大道: the collection of the three thousand great daos, 49 innate (先天) and 2951 acquired (后天). Three methods
 * use the day's meditations (入定) and leave the dao to chance; the fourth buys a chosen one with dao-yun. No dao is
 * ever lost. The count opens the last realms and adds to all immortal income.
 */
export * from './daDao/aid'
export * from './daDao/collection'
export * from './daDao/favour'
export * from './daDao/meditation'
export * from './daDao/study'
export * from './daDao/view'
