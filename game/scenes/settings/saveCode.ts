// 存档密钥: the save leaves the phone as a code, and comes back as one. Only what was delivered counts against the day.
import { cycleOf, getJingJie } from '../../core/config'
import { dateStr } from '../../core/day'
import { MAX_LEN } from '../../core/player'
import { textOf, wholeFrom } from '../../core/repair'
import type { Save } from '../../core/save'
import {
  consume,
  DAY_LIMIT,
  decode,
  encode,
  importSave,
  leftOf,
  usedUpMsg,
  type Way,
} from '../../core/savecode'
import { cleanNames } from '../../core/secCheck'
import { act, ask, askHost, type Block, button, buttons, redraw, refused, store, tell } from '../../screen'
import { guard } from '../../ui/guard'
import { tappedHost } from '../../ui/loop'
import { section } from './section'
import { clearCode } from './startOver'

/**
 * Turns the save into a code to carry away, and such a code back into the save. Both export
 * buttons draw on the 'out' allowance, the import button on 'in'. Clipboard and file exports are
 * counted once success is reported, the dialog for copying by hand just before it opens. An
 * imported code is decoded, its names cleaned and its owner shown in a question before
 * `importSave` runs.
 */
const MS = 2600

/** The host may answer after the player has left, so no screen's `refresh` is run. */
function countExport(save: Save): void {
  // Comes before `store`, so that the spent export is part of what is written. The code itself was
  // encoded earlier and does not include it.
  consume(save, 'out')
  store()
  redraw()
}

function copyByHand(save: Save, code: string): void {
  if (refused([!wx.showModal && '当前环境无法复制，请截图保存密钥'], MS)) return
  countExport(save)
  askHost({
    title: '手动复制（长按输入框全选）',
    editable: true,
    content: code,
    placeholderText: '',
    confirmText: '完成',
    cancelText: '关闭',
  })
}

function exportToClipboard(save: Save): void {
  const code = encode(save)
  // Taken when the clipboard fails or is missing. A host that cuts long input would shorten the
  // code in a dialog, so there the file is used instead.
  const otherwise = () => (wx.cutsLongInput ? exportToFile(save) : copyByHand(save, code))
  const copied = () => {
    countExport(save)
    tell('存档密钥已复制，请妥善保存', MS)
  }
  if (wx.setClipboardData) wx.setClipboardData({ data: code, success: guard(copied), fail: guard(otherwise) })
  else otherwise()
}

function fileNameAt(now: Date): string {
  // Two digits each, so 9:05:07 becomes 090507.
  const time = [now.getHours(), now.getMinutes(), now.getSeconds()].map(n => String(n).padStart(2, '0'))
  return `veyra_save_${dateStr(now)}_${time.join('')}.txt`
}

function exportToFile(save: Save): void {
  const answered = (status?: string) => {
    if (status === 'ok' || status === 'downloaded') {
      countExport(save)
      tell(status === 'ok' ? '已导出到「下载/Veyra」，可分享发送' : '密钥文件已交给浏览器下载', 3000)
    } else {
      // `fail` calls this without a status, which ends in the general failure message; nothing is
      // counted.
      tell(status === 'need-permission' ? '请允许存储权限后重新导出' : '导出失败，请改用「导出存档」', 2800)
    }
  }
  wx.exportSaveFile?.({
    fileName: fileNameAt(new Date()),
    text: encode(save),
    success: guard(({ status }) => answered(status)),
    fail: guard(() => answered()),
  })
}

/** It comes from outside: whole, it could push the dialog's buttons off the screen. */
function nameIn({ userName }: Save): string {
  // `Array.from` splits by code point, so the cut never halves a surrogate pair.
  const chars = Array.from(textOf(userName).replace(/\s/g, ''))
  // `+` binds before `||`: a name of nothing but spaces leaves an empty string and gets the
  // fallback. One character over `MAX_LEN` drops the last one and adds the ellipsis.
  return chars.slice(0, MAX_LEN).join('') + (chars.length > MAX_LEN ? '…' : '') || '未命名道友'
}

function offerImport(code: string): void {
  const decoded = decode(code)
  if (!decoded.ok) {
    tell(decoded.reason, MS)
    return
  }
  // Must come before the question, because `nameIn` shows the name and the same object is imported
  // on a yes.
  cleanNames(decoded.save)
  const place = `第 ${cycleOf(decoded.save)} 周目 · ${getJingJie(wholeFrom(0, decoded.save.xiuWei.acLev))}`
  ask({
    title: '确认导入存档',
    content: `道号：${nameIn(decoded.save)}。境界：${place}。将覆盖当前进度（含道号），原进度不可恢复，是否继续？`,
    okText: '确定导入',
    stays: true, // the day may have turned unseen, under the host's dialog
    onOk: () => act(save => importSave(save, decoded.save), { onDone: clearCode, ms: MS }),
  })
}

function importFromClipboard(): void {
  const read = (code?: string) => {
    tappedHost() // its answer may come late, when a finger is already down
    if (code) offerImport(code)
    else tell('未读取到剪贴板内容，请手动粘贴密钥', MS)
  }
  if (!wx.getClipboardData) read()
  else wx.getClipboardData({ success: guard(({ data }) => read(data)), fail: guard(() => read()) })
}

function askForCode(): void {
  const placeholderText = '粘贴存档密钥，留空＝读剪贴板'
  askHost({ title: '导入存档', editable: true, content: '', placeholderText }, ({ confirm, content }) => {
    if (!confirm) return
    // Empty input means the clipboard, as the placeholder promises.
    if (content) offerImport(content)
    else importFromClipboard()
  })
}

export function saveCode(save: Save): Block {
  const counted = (label: string, way: Way, start: (save: Save) => void) => {
    // The allowance is read anew at the tap, since the label's number dates from the last drawing.
    // A refusal is truthy and keeps `start` from running.
    const onTap = () => refused([leftOf(save, way) < 1 && usedUpMsg(way)], MS) || start(save)
    const left = leftOf(save, way)
    return button(`${label} ${left}/${DAY_LIMIT}`, onTap, {
      size: 26,
      greyed: left < 1,
    })
  }
  return section(
    { title: '存档密钥', about: `导出与导入各限 ${DAY_LIMIT} 次/天；导入会覆盖当前进度（含道号）` },
    buttons(
      counted('导出存档', 'out', exportToClipboard),
      wx.exportSaveFile && counted('导出文件', 'out', exportToFile),
      counted('导入存档', 'in', askForCode),
    ),
  )
}
