/**
 * 诸天传道: teaching disciples across the worlds. They are recruited from a daily pool, raised for fortune, sent on
 * trials, and grow day by day until they die, are sent away or become immortals. They pay it back as merit.
 */
export * from './zhutian/attributes' // treasures, body, mood, root; a disciple's power
export * from './zhutian/birth' // aptitudes, races, names
export * from './zhutian/candidates' // how the day's pool is drawn
export * from './zhutian/death'
export * from './zhutian/disciple' // the record, its standing, its last realm
export * from './zhutian/encounter' // what happens on a trial
export * from './zhutian/fate' // prayer and awakening
export * from './zhutian/growth' // one day of growth
export * from './zhutian/merit'
export * from './zhutian/physique'
export * from './zhutian/raise' // prices and plans
export * from './zhutian/raiseActs' // what the six raises do
export * from './zhutian/recruit'
export * from './zhutian/roster' // the gate, places, identities, names, farewells
export * from './zhutian/settle' // the change of day, ascension
export * from './zhutian/sixRealms' // tables and odds of the trial
export { findDisc, list, orphanPeek, state } from './zhutian/state'
export * from './zhutian/thinning' // how many the roster remembers
export * from './zhutian/tickets'
export * from './zhutian/trial' // dispatch
export * from './zhutian/trialPay' // homecoming and claim
export * from './zhutian/trialView'
export * from './zhutian/view' // what the screen shows
