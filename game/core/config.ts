/**
 * Every tuning number and formula of the game, one file a feature in `config/`. Callers know this entry only.
 * Nothing in here requires another module; readers that take a save only read it and accept a missing one.
 */
export * from './config/app'
