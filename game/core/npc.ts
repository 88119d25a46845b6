/**
 * The opponents of the game, made anew for every fight: duellists, the lords of the forbidden zones and the foes of
 * the three realms, the pool of the demon hunt, and the ancients of the legacy trials.
 */
export * from './npc/duel'
export * from './npc/hunt'
export * from './npc/legacy'
export { type Foe, rollElements } from './npc/parts'
export * from './npc/threeRealms'
export * from './npc/zones'
