/**
 * 丹器房: the crafting room. Its furnace (炼制) turns materials into pills (炼丹) and equipment (炼器); recasting (重铸)
 * changes what is already made with the help of a pill.
 */
export * from './craft/furnace'
export * from './craft/recast'
export type { NamedItem } from './craft/rows'
