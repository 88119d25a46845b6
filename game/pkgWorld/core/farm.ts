/**
 * 瓶中灵田: the cave farm. The player sows forging or alchemy material, grows (培育) each crop a few times a day and
 * harvests it into the bag. Five buildings (洞天建筑) add chances to every step, and the first four decide the cave's
 * stage.
 */
export * from './farm/buildings'
export * from './farm/crops'
export * from './farm/growing'
export * from './farm/soil'
export { growAll, growOne, removeCrop, settle, sowKind } from './farm/tending'
export * from './farm/view'
