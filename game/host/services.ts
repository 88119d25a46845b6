// What the phone does for the game: clipboard, photo album, files and status bar.
import { answer, perform, text } from './answers'
import { bridgeWith, needBridge } from './bridge'

export const setClipboardData: Host['setClipboardData'] = options =>
  perform('setClipboardData', options, () => {
    needBridge('setClipboard').setClipboard(text(options.data))
    return {}
  })

/** Never fails: a clipboard that cannot be read holds nothing to paste. */
export const getClipboardData: Host['getClipboardData'] = options => {
  let data = ''
  try {
    data = text(bridgeWith('getClipboard')?.getClipboard())
  } catch {}
  answer(options, true, { data, errMsg: 'getClipboardData:ok' })
}

function download(url: string): void {
  const link = document.createElement('a')
  link.href = url
  link.download = `veyra_${Date.now()}.png`
  link.style.display = 'none'
  document.body.appendChild(link)
  link.click()
  link.remove()
}

export const saveImageToPhotosAlbum: Host['saveImageToPhotosAlbum'] = options =>
  perform('saveImageToPhotosAlbum', options, () => {
    const path = text(options.filePath)
    const shell = bridgeWith('saveImage')
    if (shell) shell.saveImage(path)
    else download(path)
    return {}
  })

/** The shell's answer when it is a good one; any other is the reason of the failure. */
function accept(status: string, good: string[]): { status: string } {
  if (!good.includes(status)) throw new Error(status)
  return { status }
}

/** Succeeds with 'need-permission' too: nothing is written then, and the player is asked to allow it. */
export const exportSaveFile: Required<Host>['exportSaveFile'] = options => {
  const work = () => {
    const shell = needBridge('exportSaveFile')
    const status = shell.exportSaveFile(text(options.fileName) || 'veyra_save.txt', text(options.text))
    return accept(text(status), ['ok', 'need-permission'])
  }
  perform('exportSaveFile', options, work, { status: 'fail' })
}

export const setStatusBarVisible: Required<Host>['setStatusBarVisible'] = options => {
  const work = () => {
    const shell = needBridge('setStatusBarVisible')
    return accept(text(shell.setStatusBarVisible(!!options.visible)), ['ok'])
  }
  perform('setStatusBarVisible', options, work, { status: 'fail' })
}
