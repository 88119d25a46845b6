// The one host control that the game uses: a dialog, with an input when asked.
import { answer, text } from './answers'
import { type Bridge, bridgeWith } from './bridge'
import { whenCaughtUp } from './pages'

/** Input dialogs that the shell has not answered yet. */
const pending = new Map<string, ModalOptions>()
let count = 0

function finish(options: ModalOptions, confirm: boolean, content: string): void {
  answer(options, true, { confirm, cancel: !confirm, content, errMsg: 'showModal:ok' })
}

/** False when the shell could not open the dialog; it is forgotten then, so that it ends once only. */
function askShell(shell: Pick<Bridge, 'showInput'>, options: ModalOptions): boolean {
  const id = String(++count)
  pending.set(id, options)
  const dialog = {
    id,
    title: text(options.title),
    content: text(options.content),
    hint: text(options.placeholderText),
  }
  try {
    shell.showInput(JSON.stringify(dialog))
    return true
  } catch {
    return !pending.delete(id)
  }
}

/** The page's own dialogs; null when the player cancelled. */
function askPage(options: ModalOptions): string | null {
  const title = text(options.title)
  const content = text(options.content)
  try {
    if (options.editable) return window.prompt(title, content)
    return window.confirm(content ? `${title}\n${content}` : title) ? content : null
  } catch {
    return null
  }
}

export function showModal(options: ModalOptions): void {
  const shell = options.editable ? bridgeWith('showInput') : undefined
  const end = (entered: string | null) => finish(options, entered !== null, entered ?? text(options.content))
  if (shell) {
    if (!askShell(shell, options)) end(null)
  } else {
    const entered = askPage(options)
    whenCaughtUp(() => end(entered))
  }
}

/** The shell's answer to an input dialog. */
export function modalResult(id: unknown, confirm: unknown, content: unknown): void {
  const options = pending.get(text(id))
  if (!options) return
  pending.delete(text(id))
  finish(options, confirm === true, text(content))
}
