// 设置: the player's services, from the blessings to the save code.
import { version } from '../core/config'
import { switchLeft, switchXingBie, XING_BIE_NAME, xingBieOf } from '../core/player'
import { done } from '../core/result'
import type { Save } from '../core/save'
import {
  act,
  atLeast,
  type Block,
  button,
  CONFIRM,
  FINGER,
  GOLD,
  note,
  PLAIN,
  redraw,
  row,
  Screen,
  TOAST,
  tappable,
  tell,
} from '../screen'
import { guard } from '../ui/guard'
import { blessings } from './settings/blessings'
import { saveCode } from './settings/saveCode'
import { BESIDE, section } from './settings/section'
import { clearCode, giftCode, rebirth, st } from './settings/startOver'
import * as guide from './shared/guide'
import * as notice from './shared/notice'

/** The shell starts with its status bar hidden, so this is never saved. */
let showBar = false

function switchLayout(save: Save) {
  // Compared with true, so a save without the field counts as off and the first switch turns it
  // on. entryLayout reads the field the same way, which keeps the button and the rule in step.
  save.navTabsOn = save.navTabsOn !== true
  return done(save.navTabsOn ? '已切换为分页显示' : '已切换为全部平铺')
}

function entryLayout(save: Save): Block {
  const on = save.navTabsOn === true
  const look = { ...BESIDE, ...(on ? GOLD : PLAIN) }
  return section({
    title: '主界面入口',
    about: '分页显示开关：默认平铺（系统入口不变）',
    beside: button(on ? '分页显示：开' : '分页显示：关', () => act(switchLayout, { ms: 1800 }), look),
  })
}

function switchBar(): void {
  const visible = !showBar
  const answered = (status?: string) => {
    // Success is judged by the status alone: a success callback with another status is treated
    // like a failure, for which answered is called without one.
    if (status === 'ok') {
      tell(visible ? '已显示顶部导航栏' : '已隐藏顶部导航栏')
    } else {
      // The switch was noted before the shell answered, so a failure puts it back and draws the
      // button again with its old label.
      showBar = !visible
      tell('切换失败，请稍后再试')
      redraw()
    }
  }
  // Set ahead of the call: if it were set afterwards, an answer arriving at once would have its
  // undo overwritten.
  showBar = visible
  // Where the shell lacks this call nothing happens, but then statusBar is not drawn either.
  wx.setStatusBarVisible?.({
    visible,
    success: guard(({ status }) => answered(status)),
    fail: guard(() => answered()),
  })
}

function statusBar(): Block {
  return section({
    title: '界面显示',
    about: '切换顶部导航栏显示（默认隐藏，立即生效）',
    beside: button(showBar ? '隐藏导航栏' : '显示导航栏', switchBar, { ...BESIDE, ...PLAIN }),
  })
}

function otherBody(save: Save): Block {
  const now = xingBieOf(save)
  const spent = switchLeft(save) < 1
  // now is 0 or 1, so 1 - now is the other body: at 0 the label names entry 1, at 1 it names entry
  // 0.
  const label = spent ? '今日已化生' : `化生为${XING_BIE_NAME[1 - now]}`
  return section(
    { title: '天人化生', about: '切换阴阳之身（每日 1 次），人物头像与分享图随之改变' },
    row(
      `当前之身：${XING_BIE_NAME[now]}${spent ? '（今日已化生）' : ''}`,
      button(label, () => act(switchXingBie), { ...BESIDE, greyed: spent }),
    ),
  )
}

export default Screen({
  name: 'settings',
  state: st,
  title: '设置',
  layers: [guide, notice],
  scrollsUnder: [CONFIRM, TOAST],
  enter: clearCode,
  blocks: save => [
    blessings(save),
    section({
      title: '大道启示',
      about: '修行指引：起步建议 · 玩法 · 资源 · 突破条件（可随时查看）',
      beside: button('查看指引', guide.open, BESIDE),
    }),
    entryLayout(save),
    wx.setStatusBarVisible && statusBar(),
    otherBody(save),
    giftCode(save),
    rebirth(),
    saveCode(save),
    tappable(atLeast(note(`版本 ${version}（点击查看更新公告）`, { align: 'center' }), FINGER), () =>
      notice.open(),
    ),
  ],
})
