// Pictures: loaded when first drawn, shared by every screen.

interface Picture {
  img: HostImage
  ready: boolean
  failed: boolean
  path: string
}

const pictures = new Map<string, Picture>()

export function normalize(path: string | undefined): string {
  return path?.startsWith('/') ? path.slice(1) : (path ?? '')
}

export function get(path: string | undefined): Picture | undefined {
  const key = normalize(path)
  if (!key) return undefined
  const known = pictures.get(key)
  if (known) return known
  const img = wx.createImage()
  const picture: Picture = { img, ready: false, failed: false, path: key }
  pictures.set(key, picture)
  img.onload = () => {
    picture.ready = true
  }
  img.onerror = () => {
    picture.failed = true
  }
  img.src = key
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
}
