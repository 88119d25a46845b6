/**
 * 域外星空: a daily dice walk on a ring of a start cell and the 28 lunar mansions. The cell that it ends on leaves a
 * bonus for the next meditation, and once before that for a daily login. In the immortal world the same ring is
 * 三界四洲, the three worlds and four continents, where every roll meets an event.
 */
export { CELLS, HOST_COLOR, HOST_NAME, nameOf, PER_QUAD, QUADRANTS, quadOf } from './mansions'
export { isXian } from './unit'
export * from './xingKong/continents'
export * from './xingKong/events'
export * from './xingKong/landing'
export * from './xingKong/record'
export * from './xingKong/roll'
export * from './xingKong/shrines'
export * from './xingKong/view'
