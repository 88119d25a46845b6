// What the main screen has to tell when it is entered. It tells one thing at a time, each when the last is closed.
import * as guideRules from '../../core/guide'
import * as noticeRules from '../../core/notice'
import type { Save } from '../../core/save'
import { check, TITLE, warningOf } from '../../core/saveCheck'
import { cur, pendingPick } from '../../core/tianShenQi'
import * as shenqi from '../../overlay/shenqi'
import { ask, CONFIRM, type Layer, refresh, setAside, store, TOAST, tell } from '../../screen'
import { get, type Runtime } from '../../ui/runtime'
import * as guide from '../shared/guide'
import * as notice from '../shared/notice'
import { showShenQiState } from './artifact'

/** In the order in which they take a tap. */
export const LAYERS: Layer[] = [CONFIRM, guide, notice, shenqi]

/** What the player must know about the record that the game started with. */
const LOAD_TIPS: Partial<Record<Runtime['saveLoad'], string>> = {
  prev: '检测到记录异常，已回退到上一份完好的进度',
  broken: '记录已损坏，已重新开始',
}

interface Popup {
  open(save: Save): void
  /** Without it a popup waits one frame, so that it appears over a finished picture. */
  atOnce?: boolean
}

let queue: Popup[] = []
/** Frames that the first of the queue has waited with nothing open. */
let waited = 0
/** Stays until the player has dismissed it, through any number of entries. */
let warning = ''
// Once a run
let loadTipShown = false
/** Until it opens, or an entry finds nothing for it to show. */
let shenqiDue = true

function showWarning(): void {
  ask({ title: TITLE, content: warning, single: true, onOk: () => (warning = '') })
}

/** The welfare is written as the notice opens: who quits without closing it is not paid twice. */
function showNotice(save: Save): void {
  const reward = noticeRules.grant(save)
  if (reward > 0) {
    store()
    refresh()
  }
  notice.open({
    reward,
    rewardDaolin: reward > 0 ? noticeRules.REWARD_DAOLIN : 0,
    onClose() {
      noticeRules.markShown(save)
      store()
    },
  })
}

function offerGuide(save: Save): void {
  const markGuideSeen = () => {
    guideRules.markShown(save)
    store()
  }
  ask({
    title: '大道启示',
    content: '初入修途，指引已备 —— 可随时在【设置 → 大道启示】查看。',
    okText: '查看大道启示',
    cancelText: '知道了',
    stays: true,
    onOk() {
      markGuideSeen()
      guide.open()
    },
    onCancel: markGuideSeen,
  })
}

function showLoadTip(tip: string): void {
  loadTipShown = true
  tell(tip, 1500)
}

function showShenQi(save: Save): void {
  shenqiDue = false
  showShenQiState(save)
}

/** An impossible save is mended or begun anew, and written at once so that it stays so. */
export function checkSave(save: Save): void {
  const verdict = check(save)
  const found = warningOf(verdict)
  if (!found) return
  warning = found
  if (verdict.over || verdict.breach) setAside()
  store()
}

export function lineUp(save: Save): void {
  queue = []
  waited = 0
  // First: whoever quits before it is told never learns of it, for the next start finds a sound record.
  const tip = LOAD_TIPS[get()!.saveLoad]
  if (tip && !loadTipShown) queue.push({ open: () => showLoadTip(tip) })
  if (warning) queue.push({ open: showWarning })
  if (noticeRules.shouldShow(save)) queue.push({ open: showNotice })
  shenqiDue &&= !!cur(save) || pendingPick(save)
  if (shenqiDue) queue.push({ open: showShenQi, atOnce: true })
  if (guideRules.shouldShow(save)) queue.push({ open: offerGuide })
}

export function openNext(save: Save): void {
  if (queue.length === 0 || LAYERS.some(layer => layer.isShowing())) return
  if (loadTipShown && TOAST.isShowing()) return // so that nothing covers it
  if (waited++ < 1 && !queue[0].atOnce) return
  waited = 0
  queue.shift()?.open(save)
}
