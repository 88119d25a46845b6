// The start-up: runs once, from top to bottom, before the first frame.
import './scenes/all'
import { defaultSave } from './core/data'
import { audit } from './core/secCheck'
import { wake } from './core/wake'
import { recover, redraw, store } from './screen'
import { guard, onFault } from './ui/guard'
import { start } from './ui/loop'
import { replace } from './ui/router'
import { init } from './ui/runtime'
import { lastLoad, load, mindOtherPages, restore } from './utils/storage'

const SHARE_TITLE = '栖梧问道录 · 你也来修个仙吧'

const G = init()
// A stored save that does not wake is set aside, and the copy before it is tried.
const save = load(wake) ?? wake(defaultSave())
G.saveLoad = lastLoad
G.save = save

// The host's text check may answer while the game already runs; then the save is written once more.
audit(
  save,
  guard(reset => {
    if (!reset) return
    store()
    redraw()
  }),
)

store()
wx.otherPages?.onWrite(mindOtherPages)

if (wx.showShareMenu) {
  wx.showShareMenu({ menus: ['shareAppMessage'] })
  wx.onShareAppMessage?.(() => ({ title: SHARE_TITLE }))
}

// Nothing half-done survives a fault: the save goes back to what was last written.
onFault({ undo: () => restore(save), recover: () => recover('方才出了差错，进度安然无恙') })

guard(replace)('index')
start()
