/**
 * 万宝仙坊: the immortal workshop. It sells gems (先天灵宝) in two boxes, sets them into equipment, fuses and converts
 * them, and brews the five-primordial pills (五太丹).
 */
export * from './xianZhen/boxes'
export * from './xianZhen/furnace'
export * from './xianZhen/fuse'
export { gemName, gemShortName, SERIES, slotsOfEquip, unitValOf } from './xianZhen/gems'
export * from './xianZhen/imbue'
export * from './xianZhen/prices'
export * from './xianZhen/record'
export { fxOf, GEM_KEEP_MSG, gemsOf, RESONANCE_TEXT, resonanceInfo, spareCount, wenOf } from './xianZhen/worn'
