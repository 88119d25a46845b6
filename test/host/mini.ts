// The mini-game host, as far as the game uses it.
import type { Context } from 'node:vm'
import { TestCanvas } from './canvas'
import type { Clock } from './clock'
import { type Phone, TestPicture } from './phone'
import { createRealm, runModules, runScript } from './realm'

export type TouchKind = 'start' | 'move' | 'end'

/** A running game, as its host sees it. */
export interface Running {
  screen: TestCanvas
  realm: Context
  /** One of the running game's own modules, such as 'ui/router'. */
  module<T>(key: string): T
  touch(kind: TouchKind, x: number, y: number): void
  /** The system's back key, where the host has one: whether the game took it. */
  backKey?(): boolean
}

/**
 * Calls back before it returns, `success` ahead of `complete`.
 */
function succeed<T extends object>(operation: string, options: HostCallbacks<HostResult & T>, more: T): void {
  const result = { ...more, errMsg: `${operation}:ok` }
  options.success?.(result)
  options.complete?.(result)
}

/**
 * Only `work` is inside the try. An error thrown by the game's own `success` therefore reaches the
 * caller instead of being reported to the game as a failed operation.
 */
function attempt<T extends object>(
  operation: string,
  options: HostCallbacks<HostResult & T>,
  work: () => T,
): void {
  let more: T
  try {
    more = work()
  } catch (error) {
    const result = { errMsg: `${operation}:fail ${(error as Error).message}` }
    options.fail?.(result)
    options.complete?.(result)
    return
  }
  succeed(operation, options, more)
}

/** The package as it ships, where the host offers neither modules nor code from texts. */
function runPackage(realm: Context): (key: string) => never {
  // Serves twice: as the `require` that the package finds, and as the module loader of the running
  // game. A test that asks a packaged game for 'ui/router' gets the error "the host gives no
  // ui/router".
  const refuse = (what: string) => {
    throw new Error(`the host gives no ${what}`)
  }
  // Has to happen before the script runs, or its top-level code would still find these.
  Object.assign(realm, { require: refuse, eval: undefined, Function: undefined })
  runScript(realm, 'minigame/game.js')
  return refuse
}

/** Starts the game on the mini-game host; `more` adds to the host interface or replaces parts of it. */
export function runMini(
  phone: Phone,
  clock: Clock,
  faults: string[],
  more: Partial<Host>,
  packed: boolean,
): Running {
  const { width, height, ratio, safeTop, safeBottom } = phone.display
  const fault = (what: string) => faults.push(what)
  const screen = new TestCanvas(width, height, fault, width)
  const listeners: Record<TouchKind, ((event: HostTouchEvent) => void)[]> = { start: [], move: [], end: [] }
  // The first canvas the game creates is the screen that the tests read; each later one is a
  // separate sheet.
  let taken = false

  // The method is added to the sheet itself, not to a copy, so what the game draws ends up on the
  // very object returned as `screen`.
  const canvas = (sheet: TestCanvas): HostCanvas =>
    Object.assign(sheet as unknown as HostCanvas, {
      toTempFilePath: (options: HostCallbacks<HostResult & { tempFilePath: string }>) =>
        succeed('canvasToTempFilePath', options, {
          tempFilePath: phone.export(sheet, n => `wxfile://tmp_${n}.png`),
        }),
    })
  // `bottom` is a position counted from the top, not a margin: with a height of 800, 40 kept free
  // above and 30 below, it is 770 and the area is 730 high.
  const getWindowInfo = (): HostWindow => ({
    windowWidth: width,
    windowHeight: height,
    statusBarHeight: safeTop,
    pixelRatio: ratio,
    safeArea: {
      left: 0,
      top: safeTop,
      right: width,
      bottom: height - safeBottom,
      width,
      height: height - safeTop - safeBottom,
    },
  })

  // `more` is spread last, so a test's entry wins over the one of the same name here.
  const host: Host = {
    createCanvas() {
      if (taken) return canvas(new TestCanvas(width, height, fault))
      taken = true
      return canvas(screen)
    },
    createImage: () => new TestPicture(phone, clock),
    getWindowInfo,
    getSystemInfoSync: getWindowInfo,
    onTouchStart: listener => listeners.start.push(listener),
    onTouchMove: listener => listeners.move.push(listener),
    onTouchEnd: listener => listeners.end.push(listener),
    setStorageSync: (key, value) => phone.storage.write(key, value),
    getStorageSync: key => phone.storage.read(key) ?? '',
    removeStorageSync: key => phone.storage.delete(key),
    showShareMenu() {},
    onShareAppMessage() {},
    showModal(options) {
      // Nothing is called back yet; the dialog waits in the list until a test answers it.
      phone.dialogs.push({
        title: options.title ?? '',
        content: options.content ?? '',
        hint: options.placeholderText ?? '',
        editable: !!options.editable,
        confirmText: options.confirmText ?? '',
        // Cancelling also counts as success: false gives `confirm: false, cancel: true`, and
        // `fail` is not called.
        answer: (confirm, content) => succeed('showModal', options, { confirm, cancel: !confirm, content }),
      })
    },
    setClipboardData: options =>
      attempt('setClipboardData', options, () => {
        phone.clipboard = options.data ?? ''
        return {}
      }),
    getClipboardData: options => succeed('getClipboardData', options, { data: phone.clipboard }),
    saveImageToPhotosAlbum: options =>
      attempt('saveImageToPhotosAlbum', options, () => {
        phone.saveToAlbum(options.filePath)
        return {}
      }),
    previewImage() {},
    openSetting() {
      phone.albumRefusal = ''
    },
    ...more,
  }

  const realm = createRealm(clock, faults, { wx: host })
  const load = packed ? runPackage(realm) : runModules(realm)
  return {
    screen,
    realm,
    module: <T>(key: string) => load(key) as T,
    touch(kind, x, y) {
      const point = { identifier: 0, clientX: x, clientY: y }
      // A lifted finger is no longer among `touches`; its last place is found in `changedTouches`
      // alone.
      const touches = kind === 'end' ? [] : [point]
      // The listeners run at once, in the order they were added, and the event carries the test
      // clock's time, so pauses between taps are exactly those the test let pass.
      for (const listener of listeners[kind]) {
        listener({ touches, changedTouches: [point], timeStamp: clock.now })
      }
    },
  }
}
