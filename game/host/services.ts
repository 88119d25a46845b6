// What the phone does for the game: clipboard, photo album, files and status bar. A browser does what it can of it.
import { answer, perform, text } from './answers'
import { bridgeWith, inShell, needBridge } from './bridge'

/** A page that is not served securely has no `navigator.clipboard`; this older way is open to it after a tap. */
function copyByCommand(data: string): void {
  let copied = false
  const fill = (event: ClipboardEvent) => {
    event.preventDefault()
    event.clipboardData!.setData('text/plain', data)
    copied = true
  }
  document.addEventListener('copy', fill)
  const allowed = document.execCommand('copy')
  document.removeEventListener('copy', fill)
  if (!allowed || !copied) throw new Error('refused')
}

export const setClipboardData: Host['setClipboardData'] = options => {
  const data = text(options.data)
  const report = (copy?: () => void) =>
    perform('setClipboardData', options, () => {
      copy?.()
      return {}
    })
  const byCommand = () => report(() => copyByCommand(data))
  if (inShell()) report(() => needBridge('setClipboard').setClipboard(data))
  else if (navigator.clipboard) navigator.clipboard.writeText(data).then(() => report(), byCommand)
  else byCommand()
}

function shellClipboard(): string {
  try {
    return text(bridgeWith('getClipboard')?.getClipboard())
  } catch {
    return ''
  }
}

/** Never fails: a clipboard that cannot be read holds nothing to paste. */
export const getClipboardData: Host['getClipboardData'] = options => {
  const report = (data: string) => answer(options, true, { data, errMsg: 'getClipboardData:ok' })
  if (inShell()) report(shellClipboard())
  else if (navigator.clipboard?.readText) navigator.clipboard.readText().then(report, () => report(''))
  else report('')
}

function download(url: string, name: string): void {
  const link = document.createElement('a')
  link.href = url
  link.download = name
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
    else download(path, `veyra_${Date.now()}.png`)
    return shell ? {} : { status: 'downloaded' }
  })

/** The shell's answer when it is a good one; any other is the reason of the failure. */
function accept(status: string, good: string[]): { status: string } {
  if (!good.includes(status)) throw new Error(status)
  return { status }
}

/** Succeeds with 'need-permission' too: nothing is written then, and the player is asked to allow it. */
export const exportSaveFile: Required<Host>['exportSaveFile'] = options => {
  const name = text(options.fileName) || 'veyra_save.txt'
  const content = text(options.text)
  const byShell = () =>
    accept(text(needBridge('exportSaveFile').exportSaveFile(name, content)), ['ok', 'need-permission'])
  const byBrowser = () => {
    download(`data:text/plain;charset=utf-8,${encodeURIComponent(content)}`, name)
    return { status: 'downloaded' }
  }
  perform('exportSaveFile', options, inShell() ? byShell : byBrowser, { status: 'fail' })
}

export const setStatusBarVisible: Required<Host>['setStatusBarVisible'] = options => {
  const work = () => {
    const shell = needBridge('setStatusBarVisible')
    return accept(text(shell.setStatusBarVisible(!!options.visible)), ['ok'])
  }
  perform('setStatusBarVisible', options, work, { status: 'fail' })
}
