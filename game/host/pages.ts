// The browser's other pages of the game, which share this one's storage.

/** Over all of the game, whose own word for a write that did not go through would blame the storage. */
const VEIL =
  'position:fixed;left:0;top:0;right:0;bottom:0;z-index:2147483647;display:flex;align-items:center;' +
  'justify-content:center;background:#000;color:#fff;font:16px/2 sans-serif;text-align:center;' +
  'white-space:pre-line;cursor:pointer'

/** Only a tap reloads. A start writes, so two pages that reloaded by themselves could do so for ever. */
function giveWay(): void {
  const veil = document.createElement('div')
  veil.style.cssText = VEIL
  veil.textContent = '进度已在另一个页面更新，本页已暂停\n点击任意处，从最新进度继续'
  veil.addEventListener('click', () => location.reload())
  document.body.appendChild(veil)
}

function onWrite(listener: () => void): void {
  window.addEventListener('storage', listener)
  document.addEventListener('visibilitychange', listener) // a page that sleeps hears nothing
}

/**
 * A page that its own dialog has stopped reads the storage as it was before, and would write over what another has
 * played meanwhile. It hears of that over its next turns, so the wait is many short ones: on a slow device a single
 * frame would outlast one long one.
 */
export function whenCaughtUp(goOn: () => void, turns = 10): void {
  if (turns === 0) goOn()
  else setTimeout(() => whenCaughtUp(goOn, turns - 1), 10)
}

export const otherPages: HostPages = { onWrite, giveWay }
