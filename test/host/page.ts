// A page, as far as the platform layer uses one, and the shell's native object.
import type { Context } from 'node:vm'
import type { Bridge } from '../../game/host/bridge'
import { TestCanvas } from './canvas'
import type { Clock } from './clock'
import type { Running } from './mini'
import { type Phone, TestPicture } from './phone'
import { createRealm, runScript } from './realm'

export interface PageEvent {
  type: string
  prevented: boolean
  preventDefault(): void
  [field: string]: unknown
}

class EventTarget {
  private listeners: Record<string, ((event: PageEvent) => void)[]> = {}

  addEventListener = (type: string, listener: (event: PageEvent) => void): void => {
    this.listeners[type] = [...(this.listeners[type] ?? []), listener]
  }

  /** Sends an event and returns it, so that a test sees whether the page's own handling was stopped. */
  fire(type: string, fields: object = {}): PageEvent {
    const event: PageEvent = {
      type,
      prevented: false,
      preventDefault() {
        this.prevented = true
      },
      ...fields,
    }
    for (const listener of this.listeners[type] ?? []) listener(event)
    return event
  }
}

export class PageElement extends EventTarget {
  style: Record<string, string> = {}
  textContent = ''
  width = 0
  height = 0
  children: PageElement[] = []
  parent?: PageElement;
  [field: string]: unknown

  constructor(readonly tag: string) {
    super()
  }
  appendChild(child: PageElement): void {
    child.parent = this
    this.children.push(child)
  }
  remove(): void {
    if (this.parent) this.parent.children = this.parent.children.filter(child => child !== this)
    this.parent = undefined
  }
  click(): void {
    this.fire('click')
  }
  /** The texts of the element and all below it. */
  get texts(): string[] {
    return [this.textContent, ...this.children.flatMap(child => child.texts)].filter(Boolean)
  }
}

/** A canvas element: what the layer does with the element, and the sheet that the game draws on. */
export type CanvasElement = TestCanvas &
  PageElement & { top: number; tainted?: boolean; toTempFilePath: Required<HostCanvas>['toTempFilePath'] }

/** The window's names that tests read; the game's modules find them as global names. */
export interface PageWindow {
  wx: Required<Host>
  require(path: string): unknown
  module: { exports: unknown }
  exports: unknown
  __wxRequire(path: string): unknown
  __wxDefineModule(path: string, factory: (...args: never[]) => void): string
  __wxModalResult(id: unknown, confirm?: unknown, content?: unknown): void
  __wxOnBack(): boolean
  __wxEmitShow(): void
  __wxEmitHide(): void
}

export interface PageOptions {
  /** The shell's native object; null = an ordinary browser. */
  bridge?: Partial<Bridge> | null
  /** What the window reports of itself; the phone's display when left out. */
  size?: { clientWidth?: number; clientHeight?: number; innerWidth?: number; innerHeight?: number }
  /** Files beside the page: a text, or the status with which the server refuses. */
  files?: Record<string, string | number>
  withoutCanvas?: boolean
}

function canvasElement(sheet: TestCanvas, phone: Phone): CanvasElement {
  const element = new PageElement('canvas')
  const canvas = sheet as unknown as CanvasElement
  return Object.assign(canvas, {
    tag: 'canvas',
    style: element.style,
    top: 0,
    addEventListener: element.addEventListener,
    fire: element.fire.bind(element),
    getBoundingClientRect: () => ({ left: 0, top: canvas.top }),
    toDataURL() {
      if (canvas.tainted) throw new Error('tainted canvas')
      if (canvas.width === 0 || canvas.height === 0) return 'data:,'
      return phone.export(sheet, n => `data:image/png;base64,${n}`)
    },
  })
}

/** Opens the page up to the platform layer; the game's own script is yet to run. */
export class Page extends EventTarget {
  readonly body = new PageElement('body')
  readonly canvas: CanvasElement
  readonly realm: Context
  readonly window: PageWindow
  /** What the page's own dialogs showed, and what they answer next: null = cancelled. */
  asked: string[][] = []
  answers: (string | null)[] = []
  /** Files that the page saved through a link. */
  downloads: { name: string; url: string }[] = []
  /** Paths read from beside the page. */
  reads: string[] = []
  onPage = true

  constructor(
    readonly phone: Phone,
    readonly clock: Clock,
    readonly faults: string[],
    options: PageOptions = {},
  ) {
    super()
    const { width, height, ratio } = phone.display
    const fault = (what: string) => faults.push(what)
    const size = options.size ?? { clientWidth: width, clientHeight: height }
    this.canvas = canvasElement(new TestCanvas(300, 150, fault, width), phone)
    this.onPage = !options.withoutCanvas

    const createElement = (tag: string) => {
      if (tag === 'canvas') return canvasElement(new TestCanvas(300, 150, fault), phone)
      const element = new PageElement(tag)
      if (tag === 'a') {
        element.click = () => {
          const { download, href } = element
          if (element.parent) this.downloads.push({ name: String(download), url: String(href) })
        }
      }
      return element
    }
    const ask = (...shown: string[]) => {
      this.asked.push(shown)
      return this.answers.shift() ?? null
    }
    const files = options.files ?? {}
    const page = this
    class XMLHttpRequest {
      private path = ''
      status = 200
      responseText = ''
      open(_method: string, path: string) {
        this.path = path
      }
      send() {
        page.reads.push(this.path)
        const file = files[this.path]
        if (file === undefined) throw new Error('network error')
        if (typeof file === 'number') this.status = file
        else this.responseText = file
      }
    }
    class Image extends TestPicture {
      constructor() {
        super(phone, clock)
      }
    }
    this.realm = createRealm(clock, faults, {
      document: {
        documentElement: { clientWidth: size.clientWidth ?? 0, clientHeight: size.clientHeight ?? 0 },
        body: this.body,
        getElementById: (id: string) => (this.onPage && id === 'game' ? this.canvas : null),
        createElement,
      },
      innerWidth: size.innerWidth ?? 0,
      innerHeight: size.innerHeight ?? 0,
      devicePixelRatio: ratio,
      navigator: {},
      addEventListener: this.addEventListener,
      localStorage: {
        setItem: (key: string, text: string) => phone.storage.write(key, text),
        getItem: (key: string) => phone.storage.read(key) ?? null,
        removeItem: (key: string) => phone.storage.delete(key),
      },
      prompt: ask,
      confirm: (words: string) => ask(words) !== null,
      AndroidBridge: options.bridge ?? undefined,
      XMLHttpRequest,
      Image,
    })
    this.realm.window = this.realm
    runScript(this.realm, 'web/wx-shim.js')
    this.window = this.realm as unknown as PageWindow
  }
}

/** The shell of an Android phone. */
function shellOf(phone: Phone, page: () => Page): Bridge {
  return {
    showInput(json) {
      const { id, title, content, hint } = JSON.parse(json)
      phone.dialogs.push({
        title,
        content,
        hint,
        editable: true,
        confirmText: '',
        answer: (confirm, text) => page().window.__wxModalResult(id, confirm, text),
      })
    },
    setClipboard(text) {
      phone.clipboard = text
    },
    getClipboard: () => phone.clipboard,
    saveImage: path => phone.saveToAlbum(path),
    exportSaveFile(name, text) {
      if (phone.exportAnswer === 'ok') phone.files.push({ name, text })
      return phone.exportAnswer
    },
    setStatusBarVisible(visible) {
      phone.statusBar = visible
      return 'ok'
    },
  }
}

/** Starts the game as the Android shell does. */
export function runShell(phone: Phone, clock: Clock, faults: string[]): Running {
  const page: Page = new Page(phone, clock, faults, { bridge: shellOf(phone, () => page) })
  runScript(page.realm, 'web/game.js')
  return {
    screen: page.canvas,
    realm: page.realm,
    module: key => page.realm.__wxRequire(key),
    touch(kind, x, y) {
      const point = { identifier: 0, clientX: x, clientY: y }
      page.canvas.fire(`touch${kind}`, { touches: kind === 'end' ? [] : [point], changedTouches: [point] })
    },
    backKey: () => page.window.__wxOnBack(),
  }
}
