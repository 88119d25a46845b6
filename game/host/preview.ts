// A picture over the whole window: a long press saves it, a tap closes it.
import { pngOf } from './screen'
import { saveImageToPhotosAlbum } from './services'

const LONG_PRESS = 600
const TIP = 1500

let close: (() => void) | undefined

function add(parent: HTMLElement, tag: string, style: string, words = ''): HTMLElement {
  const element = document.createElement(tag)
  element.style.cssText = style
  element.textContent = words
  parent.appendChild(element)
  return element
}

function save(picture: HTMLImageElement, done: (saved: boolean) => void): void {
  let filePath: string
  try {
    const canvas = document.createElement('canvas')
    canvas.width = picture.naturalWidth || picture.width
    canvas.height = picture.naturalHeight || picture.height
    canvas.getContext('2d')?.drawImage(picture, 0, 0, canvas.width, canvas.height)
    filePath = pngOf(canvas)
  } catch {
    done(false)
    return
  }
  saveImageToPhotosAlbum({ filePath, success: () => done(true), fail: () => done(false) })
}

/** False when no preview is open. */
export function closePreview(): boolean {
  if (!close) return false
  close()
  return true
}

export const previewImage: Host['previewImage'] = ({ current, urls }) => {
  const path = (current || urls?.[0] || '').replace(/^\/+/, '')
  if (!path) return
  closePreview()

  const layer = add(
    document.body,
    'div',
    'position:fixed;left:0;top:0;right:0;bottom:0;z-index:2147483647;background:rgba(0,0,0,0.92);' +
      'text-align:center;font:13px/1.6 sans-serif;color:#fff',
  )
  const picture = add(
    layer,
    'img',
    // Without its own touches: the web view would offer its picture menu on a long press.
    'position:absolute;left:0;right:0;top:4%;margin:0 auto;max-width:88%;max-height:88%;pointer-events:none',
  ) as HTMLImageElement
  picture.src = path
  const line = 'position:absolute;left:0;right:0;'
  const tip = add(layer, 'div', `${line}bottom:calc(2.5% + 24px)`)
  add(layer, 'div', `${line}bottom:2.5%;opacity:0.75`, '长按图片保存到相册 · 点击关闭')

  let pressed = false // the running touch was a long press
  let pressTimer = 0
  let tipTimer = 0
  const tell = (saved: boolean) => {
    tip.textContent = saved ? '已保存到相册' : '保存失败'
    clearTimeout(tipTimer)
    tipTimer = window.setTimeout(() => {
      tip.textContent = ''
    }, TIP)
  }
  const release = () => clearTimeout(pressTimer)
  layer.addEventListener('touchstart', () => {
    pressed = false
    release()
    pressTimer = window.setTimeout(() => {
      pressed = true
      save(picture, tell)
    }, LONG_PRESS)
  })
  for (const event of ['touchmove', 'touchend', 'touchcancel']) layer.addEventListener(event, release)
  layer.addEventListener('click', () => {
    if (pressed) pressed = false
    else closePreview()
  })
  close = () => {
    // A press that the back key has cut short must not save the picture any more.
    release()
    layer.remove()
    close = undefined
  }
}
