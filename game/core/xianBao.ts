/**
 * 仙宝: three immortal treasures in slots of their own, raised with fragments. Every level after the first adds a
 * foundation (道基) of the player's choice; the foundations add to fights, combat power and income. Nothing here
 * is left to chance.
 */
export * from './xianBao/foundations'
export * from './xianBao/growth'
export * from './xianBao/inherit'
export * from './xianBao/looks'
export * from './xianBao/prices'
export * from './xianBao/record'
export * from './xianBao/totals'
export * from './xianBao/view'
