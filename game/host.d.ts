// The host interface that the game is written against. The mini-game host offers it; in the Android shell and
// in browsers wx-shim.ts does. An operation that only one host has is optional here: test for it before use.

interface HostResult {
  errMsg: string
}

/** Exactly one of `success` and `fail` runs, then `complete`. */
interface HostCallbacks<T extends HostResult = HostResult> {
  success?(result: T): void
  fail?(result: HostResult): void
  complete?(result: HostResult): void
}

/** Sizes in logical pixels. */
interface HostWindow {
  windowWidth: number
  windowHeight: number
  screenWidth?: number
  screenHeight?: number
  statusBarHeight?: number
  pixelRatio?: number
  platform?: string
  system?: string
  deviceOrientation?: string
  safeArea?: { left: number; top: number; right: number; bottom: number; width: number; height: number }
}

interface HostTouch {
  identifier: number
  clientX: number
  clientY: number
}

interface HostTouchEvent {
  touches: HostTouch[]
  changedTouches: HostTouch[]
  timeStamp: number
}

interface HostCanvas {
  width: number
  height: number
  getContext(kind: '2d'): CanvasRenderingContext2D
  createImage?(): HostImage
  toTempFilePath?(
    options: { x?: number; y?: number; width?: number; height?: number } & HostCallbacks<
      HostResult & { tempFilePath: string }
    >,
  ): void
}

interface HostImage {
  src: string
  width: number
  height: number
  onload: (() => void) | null
  onerror: (() => void) | null
}

interface ModalResult extends HostResult {
  confirm: boolean
  cancel: boolean
  content: string
}

interface ModalOptions extends HostCallbacks<ModalResult> {
  title?: string
  content?: string
  editable?: boolean
  placeholderText?: string
  confirmText?: string
  cancelText?: string
}

interface HostCloud {
  init(options: { env: string; traceUser: boolean }): void
  callFunction(options: {
    name: string
    data: Record<string, unknown>
    success?(answer: { result?: unknown }): void
    fail?(error: unknown): void
  }): void
}

interface HostPages {
  /** Another page may have changed the storage. */
  onWrite(listener: () => void): void
  /** Ends the play on this page, tells the player why, and offers a new start on what is stored. */
  giveWay(): void
}

interface Host {
  createCanvas(): HostCanvas
  createImage(): HostImage
  getWindowInfo?(): HostWindow
  getSystemInfoSync?(): HostWindow
  onTouchStart?(listener: (event: HostTouchEvent) => void): void
  onTouchMove?(listener: (event: HostTouchEvent) => void): void
  onTouchEnd?(listener: (event: HostTouchEvent) => void): void
  setStorageSync(key: string, value: string): void
  getStorageSync(key: string): string
  removeStorageSync(key: string): void
  showToast?(options?: unknown): void
  showShareMenu?(options: { menus: string[] }): void
  onShareAppMessage?(card: () => { title: string }): void
  showModal(options: ModalOptions): void
  setClipboardData(options: { data?: string } & HostCallbacks): void
  getClipboardData(options: HostCallbacks<HostResult & { data: string }>): void
  /** `status`: 'downloaded' from a browser, which has no album. */
  saveImageToPhotosAlbum(
    options: { filePath: string } & HostCallbacks<HostResult & { status?: string }>,
  ): void
  previewImage(options: { current?: string; urls?: string[] }): void
  onShow?(listener: (options: object) => void): void
  onHide?(listener: (options: object) => void): void
  /** Android shell and browsers. `status`: 'ok' or 'need-permission' from the shell, 'downloaded' from a browser. */
  exportSaveFile?(
    options: { fileName?: string; text?: string } & HostCallbacks<HostResult & { status: string }>,
  ): void
  /** Android shell only. */
  setStatusBarVisible?(options: { visible: boolean } & HostCallbacks<HostResult & { status: string }>): void
  /** Browsers only. A step of the wheel, in logical pixels; positive to read on. */
  onWheelScroll?(listener: (dy: number) => void): void
  /** Android shell and browsers. The window's `pixelRatio` may have changed. */
  onDensityChange?(listener: () => void): void
  /** Browsers only. An input dialog shows at most 2,000 characters of its `content`; what is pasted arrives whole. */
  cutsLongInput?: boolean
  /** Mini-game host only. */
  openSetting?(options?: HostCallbacks): void
  /** Mini-game host only. */
  cloud?: HostCloud
  /** Browsers only, where the game may be open more than once. */
  otherPages?: HostPages
}

declare const wx: Host
