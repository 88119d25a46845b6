/**
 * 灵宠: the four spirit beasts 青龙, 白虎, 朱雀 and 玄武, numbered 0 to 3 in every list. A beast is bonded (缔结) at
 * level 1 and eats one item for each level. Five levels make a band (阶), which lends it its name and picture, and
 * each level adds a percent to its luck skill (好运): the chance that a find or product of its feature comes out one
 * quality higher. From the second cycle on it can also awaken a power (神通) that serves another feature.
 */
export * from './pet/awakening'
export * from './pet/beasts'
export * from './pet/cards'
export { candidates, fodderLack, materialReq, upgrade } from './pet/feeding'
export * from './pet/luck'
export * from './pet/powers'
export * from './pet/powerTexts'
