// Pictures: loaded when first drawn, shared by every screen.

interface Picture {
  img: HostImage
  ready: boolean
  failed: boolean
  path: string
}

/** By normalised path, and by the paths that screens ask with: a frame looks a picture up without making texts. */
const pictures = new Map<string, Picture>()

/** The open screen's backdrop, scaled once to the display's own pixels: no frame pays for that again. */
let sheet: HostCanvas | undefined
let onSheet: Picture | undefined

export function normalize(path: string | undefined): string {
  return path?.startsWith('/') ? path.slice(1) : (path ?? '')
}

function load(path: string): Picture {
  const img = wx.createImage()
  const picture: Picture = { img, ready: false, failed: false, path }
  pictures.set(path, picture)
  img.onload = () => {
    picture.ready = true
  }
  img.onerror = () => {
    picture.failed = true
  }
  img.src = path
  return picture
}

export function get(path: string | undefined): Picture | undefined {
  if (!path) return undefined
  const known = pictures.get(path)
  if (known) return known
  const key = normalize(path)
  if (!key) return undefined
  const picture = pictures.get(key) ?? load(key)
  pictures.set(path, picture)
  return picture
}

/** False, drawing nothing, until the picture has loaded; the next frames try again by themselves. */
export function draw(
  ctx: CanvasRenderingContext2D,
  path: string | undefined,
  x: number,
  y: number,
  w: number,
  h: number,
): boolean {
  const picture = get(path)
  if (!picture?.ready) return false
  ctx.drawImage(picture.img as unknown as CanvasImageSource, x, y, w, h)
  return true
}

/** Starts no load. */
export function state(path: string | undefined): 'none' | 'loading' | 'ready' | 'failed' {
  const picture = pictures.get(normalize(path))
  if (!picture) return 'none'
  if (picture.failed) return 'failed'
  return picture.ready ? 'ready' : 'loading'
}

export function clear(): void {
  pictures.clear()
  onSheet = undefined
}

/** Stretches a picture over the whole screen; false until it has loaded. */
export function cover(ctx: CanvasRenderingContext2D, path: string, w: number, h: number): boolean {
  const picture = get(path)
  if (!picture?.ready) return false
  const { width, height } = ctx.canvas
  sheet ??= wx.createCanvas()
  if (onSheet !== picture || sheet.width !== width || sheet.height !== height) {
    sheet.width = width
    sheet.height = height
    sheet.getContext('2d').drawImage(picture.img as unknown as CanvasImageSource, 0, 0, width, height)
    onSheet = picture
  }
  ctx.drawImage(sheet as unknown as CanvasImageSource, 0, 0, w, h)
  return true
}
