// Pictures: loaded when first drawn, shared by every screen.

interface Picture {
  img: HostImage
  ready: boolean
  failed: boolean
  path: string
}

/** By normalised path, and by the paths that screens ask with: a frame looks a picture up without making texts. */
const pictures = new Map<string, Picture>()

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
}
