// Every screen, by its name. Its module runs at its first entry and registers it then: the start waits for none but
// the main screen.
import { announce } from '../ui/router'

/**
 * A declaration for the type checker alone: it emits no code, and the module loader has to supply
 * `require` at run time.
 */
declare function require(path: string): unknown

/**
 * Each `require` stands inside a function, so building this table loads no scene. The paths are
 * written out as literals because bundlers look for them in the source.
 */
const SCREENS = {
  about: () => require('./about'),
  achieve: () => require('./achieve'),
  bag: () => require('./bag'),
  body: () => require('./body'),
  boss: () => require('./boss'),
  craft: () => require('./craft'),
  dadao: () => require('./dadao'),
  daowen: () => require('./daowen'),
  destiny: () => require('./destiny'),
  index: () => require('./index'),
  jinxing: () => require('./jinxing'),
  ledger: () => require('./ledger'),
  legacy: () => require('./legacy'),
  lingqi: () => require('./lingqi'),
  market: () => require('./market'),
  pet: () => require('./pet'),
  pvp: () => require('./pvp'),
  settings: () => require('./settings'),
  shengming: () => require('./shengming'),
  spiritroot: () => require('./spiritroot'),
  star: () => require('./star'),
  transcend: () => require('./transcend'),
  treasure: () => require('./treasure'),
  xianbao: () => require('./xianbao'),
  xianyu: () => require('./xianyu'),
  xianzhi: () => require('./xianzhi'),
  xingkong: () => require('./xingkong'),
  yijing: () => require('./yijing'),
  zhutian: () => require('./zhutian'),
  zongmen: () => require('./zongmen'),
}

// The key is the name that gets announced. `about`, `achieve` and `bag` give the same word to
// `Screen`, so renaming a scene means changing both places.
for (const [name, load] of Object.entries(SCREENS)) announce(name, load)
