/**
 * What a screen is made of. A screen lists blocks and says what a tap does; where things stand, how they wrap and how
 * they look is decided in here, once. All lengths are design units, of which 750 span the screen's width.
 */
export * from './screen/act' // run a rule, write the save, tell the player
export * from './screen/cards'
export * from './screen/controls' // buttons, tabs, chips, cells, bars
export * from './screen/flows' // ask first, pick from a list, ask for a name
export * from './screen/frame'
export { CONFIRM, TOAST } from './screen/layers'
export * from './screen/layout' // what a block is; stacks, rows and columns
export * from './screen/look' // sizes, spacings, colours
export { noticeButton } from './screen/page'
export type { Pen } from './screen/pen'
export * from './screen/photo'
export { closeSheet, openSheet, SHEET, type Sheet, SheetLayer } from './screen/sheet'
export { type Layer, windowOf } from './screen/stage'
export * from './screen/texts'
export type { Span, Text, TextStyle } from './screen/typeset'
export { setAside } from './utils/storage'
