// The window and its canvases. Everything here is in logical pixels: the game's own runtime makes the picture
// as dense as the display, and a second scaling would enlarge it once more.
import { perform } from './answers'
import { gameSize, keepInSight, pixelRatio } from './fit'
import { paintChangesOnly, watchCanvas, watchPicture } from './still'

let main: HTMLCanvasElement | undefined

export function createImage(): HostImage {
  const picture = new Image()
  watchPicture(picture)
  return picture as HostImage
}

export function pngOf(canvas: HTMLCanvasElement): string {
  const url = canvas.toDataURL('image/png')
  // A browser does not refuse a canvas without area or beyond its limits: it hands out an empty picture.
  if (url === 'data:,') throw new Error('empty picture')
  return url
}

function asHostCanvas(canvas: HTMLCanvasElement): HostCanvas {
  const toTempFilePath: HostCanvas['toTempFilePath'] = options =>
    perform('canvasToTempFilePath', options, () => ({ tempFilePath: pngOf(canvas) }))
  return Object.assign(canvas, { createImage, toTempFilePath }) as HostCanvas
}

/** The first call gives the canvas on the page, every later one a new canvas off the page. */
export function createCanvas(): HostCanvas {
  const { width, height } = gameSize()
  const canvas = (
    main ? document.createElement('canvas') : document.getElementById('game')
  ) as HTMLCanvasElement | null
  if (!canvas) throw new Error('wx-shim: 未找到主屏画布 <canvas id="game">')
  canvas.lang = 'zh-CN' // off the page it would not inherit the language, and get another font
  canvas.width = Math.round(width)
  canvas.height = Math.round(height)
  if (main) watchCanvas(canvas)
  else {
    paintChangesOnly(canvas, pixelRatio)
    keepInSight(canvas)
    main = canvas
  }
  return asHostCanvas(canvas)
}

/** Where the main canvas begins on the page. */
export function origin(): { left: number; top: number } {
  return main ? main.getBoundingClientRect() : { left: 0, top: 0 }
}

/** The size stays as it began: the game's layout does not follow a later change. */
export function getWindowInfo(): HostWindow {
  const { width, height } = gameSize()
  return {
    windowWidth: width,
    windowHeight: height,
    screenWidth: width,
    screenHeight: height,
    statusBarHeight: 0,
    pixelRatio: pixelRatio(),
    platform: 'android',
    system: 'Android',
    deviceOrientation: 'portrait',
    safeArea: { left: 0, top: 0, right: width, bottom: height, width, height },
  }
}
