// The phone that a game runs on: what the player sees besides the canvas, and what outlives a start.
import { existsSync } from 'node:fs'
import { join } from 'node:path'
import type { TestCanvas } from './canvas'
import type { Clock } from './clock'
import { BUILT } from './realm'
import { Storage } from './storage'

export interface Display {
  width: number
  height: number
  ratio: number
  /** What a notch and a gesture bar cover; the mini-game host alone reports it. */
  safeTop: number
  safeBottom: number
}

/** A dialog of the host's, with an input when `editable`. */
export interface Dialog {
  title: string
  content: string
  hint: string
  editable: boolean
  confirmText: string
  answer(confirm: boolean, content: string): void
}

export interface Photo {
  width: number
  height: number
  texts: string[]
  pictures: string[]
}

export class Phone {
  readonly storage = new Storage()
  readonly display: Display
  dialogs: Dialog[] = []
  clipboard = ''
  /** What the host says while the player lets the game save no photos. */
  albumRefusal = ''
  album: Photo[] = []
  /** What the shell answers when the game exports a file. */
  exportAnswer = 'ok'
  files: { name: string; text: string }[] = []
  statusBar = false
  /** Pictures that the game asked for and the build lacks. */
  readonly missing = new Set<string>()

  private exported = new Map<string, Photo>()

  constructor(display: Partial<Display> = {}) {
    this.display = { width: 390, height: 844, ratio: 3, safeTop: 47, safeBottom: 34, ...display }
  }

  /** Keeps what stands on a canvas; the answer names it towards the album. */
  export(canvas: TestCanvas, form: (n: number) => string): string {
    const path = form(this.exported.size + 1)
    const { width, height, texts, pictures } = canvas
    const photo = {
      width,
      height,
      texts: texts.map(seen => seen.text),
      pictures: pictures.map(seen => seen.path),
    }
    this.exported.set(path, photo)
    return path
  }

  saveToAlbum(path: string): void {
    const photo = this.exported.get(path)
    if (!photo) throw new Error(`no picture at ${path}`)
    if (this.albumRefusal) throw new Error(this.albumRefusal)
    this.album.push(photo)
  }
}

const built = new Map<string, boolean>()

function isBuilt(path: string): boolean {
  if (!built.has(path)) built.set(path, existsSync(join(BUILT, 'minigame', path)))
  return !!built.get(path)
}

/** A picture that loads a moment after its path is set, when the build has it. */
export class TestPicture {
  width = 0
  height = 0
  path = ''
  broken = false
  onload: (() => void) | null = null
  onerror: (() => void) | null = null

  constructor(
    private readonly phone: Phone,
    private readonly clock: Clock,
  ) {}

  get src(): string {
    return this.path
  }
  set src(path: string) {
    this.path = path
    this.clock.setTimeout(() => {
      this.broken = !isBuilt(path)
      if (this.broken) this.phone.missing.add(path)
      else this.width = this.height = 100
      const report = this.broken ? this.onerror : this.onload
      report?.()
    })
  }
}
