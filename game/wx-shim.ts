// The host interface `wx` for the Android shell and for browsers, made from the page and the shell's own object.
// The page loads it ahead of the game; it knows nothing of the game but the key of its router.
import { notify, text } from './host/answers'
import { inShell } from './host/bridge'
import { modalResult, showModal } from './host/dialog'
import { onDensityChange } from './host/fit'
import { defineModule, findOthers, load, root } from './host/loader'
import { otherPages } from './host/pages'
import { closePreview, previewImage } from './host/preview'
import { createCanvas, createImage, getWindowInfo } from './host/screen'
import {
  exportSaveFile,
  getClipboardData,
  saveImageToPhotosAlbum,
  setClipboardData,
  setStatusBarVisible,
} from './host/services'
import { compile } from './host/sources'
import { onTouch, onWheelScroll } from './host/touch'

type Listener = (options: object) => void
const shown: Listener[] = []
const hidden: Listener[] = []

const register = (listeners: Listener[]) => (listener: Listener) => {
  if (typeof listener === 'function') listeners.push(listener)
}

/** The system's back key: false when nothing is left to close, and the shell leaves the app. */
function onBack(): boolean {
  if (closePreview()) return true
  try {
    return (load('ui/router') as { back(): boolean }).back()
  } catch {
    return false
  }
}

const host: Host = {
  createCanvas,
  createImage,
  getWindowInfo,
  getSystemInfoSync: getWindowInfo,
  onTouchStart: onTouch('start'),
  onTouchMove: onTouch('move'),
  onTouchEnd: onTouch('end'),
  // A page may be refused its storage (private mode, no space left); the game then runs on without it.
  setStorageSync(key, value) {
    try {
      localStorage.setItem(text(key), text(value))
    } catch {}
  },
  getStorageSync(key) {
    try {
      return localStorage.getItem(text(key)) ?? ''
    } catch {
      return ''
    }
  },
  removeStorageSync(key) {
    try {
      localStorage.removeItem(text(key))
    } catch {}
  },
  // The game draws its own toasts, and a web view has no share menu.
  showToast() {},
  showShareMenu() {},
  onShareAppMessage() {},
  showModal,
  setClipboardData,
  getClipboardData,
  saveImageToPhotosAlbum,
  previewImage,
  exportSaveFile,
  onShow: register(shown),
  onHide: register(hidden),
  onDensityChange,
  ...(inShell() ? { setStatusBarVisible } : { otherPages, onWheelScroll, cutsLongInput: true }),
}

findOthers(compile)
const require = (path: string) => load(path)

Object.assign(window, {
  wx: host,
  require,
  module: root,
  exports: root.exports,
  __wxRequire: require,
  __wxDefineModule: defineModule,
  __wxModalResult: modalResult,
  __wxOnBack: onBack,
  __wxEmitShow: () => notify(shown, {}),
  __wxEmitHide: () => notify(hidden, {}),
})
