// The start-up: runs once, from top to bottom, before the first frame.
import './scenes/index'
import './scenes/treasure'
import './scenes/ledger'
import './scenes/about'
import { defaultSave } from './core/data'
import { settleAll } from './core/event'
import { refreshDaily } from './core/random'
import type { Save } from './core/save'
import { audit } from './core/secCheck'
import { guard, onFault } from './ui/guard'
import { start } from './ui/loop'
import { replace } from './ui/router'
import { init } from './ui/runtime'
import { recover } from './ui/screen'
import { lastLoad, load, restore, save as write } from './utils/storage'

const SHARE_TITLE = '栖梧问道录 · 你也来修个仙吧'

const G = init()
const save: Save = load() ?? defaultSave()
G.saveLoad = lastLoad

// The login is settled before the day's random stream starts, and draws nothing from it.
settleAll(save)
refreshDaily(save)
// The host's text check may answer while the game already runs; then the save is written once more.
audit(save, reset => {
  if (reset) write(save)
})

G.save = save
write(save)

if (wx.showShareMenu) {
  wx.showShareMenu({ menus: ['shareAppMessage'] })
  wx.onShareAppMessage?.(() => ({ title: SHARE_TITLE }))
}

// Nothing half-done survives a fault: the save goes back to what was last written.
onFault(error => {
  console.error(error)
  restore(save)
  recover('方才出了差错，进度安然无恙')
})

guard(replace)('index')
start()
