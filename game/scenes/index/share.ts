// 分享道韵: the upper half of the main screen as a picture in the phone's album, or a browser's downloads.
import type { Save } from '../../core/save'
import { askHost, inset, photograph, space, stack, tell } from '../../screen'
import { guard } from '../../ui/guard'
import { slots } from './cards'
import { PAD, portrait } from './figure'

/** How hosts say that the player once refused the album. */
const REFUSED = /auth den(y|ied)|authorize no response/

const report = (message: string) => tell(message, 2000)

function askForAlbum(): void {
  const content = '保存道韵截图需要「保存到相册」权限，请前往设置开启后重试。'
  askHost({ title: '需要相册权限', content, confirmText: '去开启', cancelText: '暂不' }, ({ confirm }) => {
    if (confirm) wx.openSetting?.({})
  })
}

function saveToAlbum(filePath: string): void {
  wx.saveImageToPhotosAlbum({
    filePath,
    success: guard(({ status }) => report(status === 'downloaded' ? '图片已交给浏览器下载' : '已保存到相册')),
    fail: guard(({ errMsg }) => {
      if (REFUSED.test(errMsg) && wx.openSetting) askForAlbum()
      else report('保存失败，请稍后重试')
    }),
  })
}

export function shareDanYun(save: Save): void {
  const page = stack([space(PAD), portrait(save, { shared: true }), slots(save), space(20)], 0)
  const canvas = photograph(inset(page, PAD, 0))
  const fail = guard(() => report('生成截图失败，请重试'))
  const success = guard(({ tempFilePath }: { tempFilePath: string }) => saveToAlbum(tempFilePath))
  if (canvas.toTempFilePath)
    canvas.toTempFilePath({ x: 0, y: 0, width: canvas.width, height: canvas.height, success, fail })
  else fail()
}
