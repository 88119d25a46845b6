// 天降神器 on the main screen: what is held, else the choice that a full slot allows, else how full the slot is.
import type { Save } from '../../core/save'
import {
  canChoose,
  choose,
  cur,
  pendingPick,
  poolOf,
  type ShenQi,
  SLOT_FULL,
  slotOf,
} from '../../core/tianShenQi'
import { isXian } from '../../core/unit'
import * as shenqi from '../../overlay/shenqi'
import { ask, refresh, refused, store } from '../../screen'
import { get } from '../../ui/runtime'

/**
 * `get()!` takes for granted that a runtime exists; the functions that open this overlay all rely
 * on it, so call them from a running screen.
 */
function showShenQiTip(held: ShenQi): void {
  shenqi.open(get()!, { subtitle: `「${held.name}」降临`, lines: shenqi.linesFor(held) })
}

function showShenQiSlotTip(save: Save): void {
  const lines = shenqi.slotLines(isXian(save))
  shenqi.open(get()!, { title: '天降神器槽', subtitle: `当前神器槽 ${slotOf(save)}%`, lines })
}

/**
 * The check runs before the question and again on OK, because the save may have changed while the
 * dialog stood open. A refusal ends the way at either point, before anything is spent.
 */
function confirmChoice(save: Save, artifact: ShenQi): void {
  const { code, name, effect } = artifact
  const barred = () => refused([canChoose(save, code)], 2400)
  if (barred()) return
  ask({
    title: '自选神器 · 确认',
    content: `选定「${name}」？\n${effect}。\n本次将消耗神器槽 ${SLOT_FULL}%。`,
    okText: '确认选定',
    cancelText: '再想想',
    // The choice is made first, then stored and redrawn; the tip comes last, over a screen that
    // already shows the new state.
    onOk() {
      if (barred()) return
      choose(save, code)
      store()
      refresh()
      showShenQiTip(artifact)
    },
    onCancel: () => showShenQiPick(save),
  })
}

/**
 * Rounds down to whole picks: if SLOT_FULL were 100, a slot of 250 would offer 2.
 */
function showShenQiPick(save: Save): void {
  const slot = slotOf(save)
  shenqi.openPick(get()!, {
    subtitle: `神器槽 ${slot}%（可连选 ${Math.floor(slot / SLOT_FULL)} 件，每次消耗 ${SLOT_FULL}%）`,
    lines: shenqi.pickHint(),
    options: poolOf(save).map(artifact => ({ ...artifact, code: artifact })),
    // The options carry the whole artifact as their `code`, so it comes back here without a
    // lookup.
    onPick: artifact => confirmChoice(save, artifact),
    stays: true,
  })
}

export function showShenQiState(save: Save): void {
  const held = cur(save)
  if (held) showShenQiTip(held)
  else if (pendingPick(save)) showShenQiPick(save)
  else showShenQiSlotTip(save)
}
