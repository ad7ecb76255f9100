import { fileAddress } from '@/api/settings'
import type { InitConfig } from '@/api/initConfig'

interface Side {
  /** For the style: grown by the font level, and as given. */
  grown: string
  given: string
  /** The size on the screen; unknown for a percentage. */
  px?: number
}

/** Reads one side of a picture's box. Bare numbers are px on a phone of the usual width, and grow with wider ones. */
export function pictureSide(size: number | string, rootSize: number): Side {
  const text = String(size)
  if (text.includes('%')) return { grown: text, given: text }
  const unit = /r?px/.exec(text)?.[0]
  const px = parseFloat(text) / (unit === 'rpx' ? 2 : 1)
  const write = (px: number) => (unit === 'px' ? `${px}px` : `${px * 2}rpx`)
  const grown = Math.trunc(px) + rootSize
  return { grown: write(grown), given: write(px), px: grown }
}

type StoreSettings = Pick<InitConfig, 'picture_cdn_url' | 'picture_customization_url'>

/** The object store that holds a picture and can cut it on the way. */
export function objectStore(address: string, config: StoreSettings) {
  const own = [config.picture_cdn_url, config.picture_customization_url]
  if (address.includes('.myqcloud.com') || own.some(url => url && address.includes(url))) return 'tencent'
  return address.includes('.aliyuncs.com') ? 'ali' : undefined
}

/** A full address, a picked file, a path on the server or the name of one of its icons; else empty. */
export function pictureAddress(src: unknown): string {
  if (typeof src !== 'string' || !src) return ''
  return fileAddress(src.includes('/') ? src : `public/frontend/icons/${src}`).replace(
    /%(?![\da-f]{2})/gi,
    '%25',
  )
}

/** Asks the object store for the middle of the picture at that size, unless the address names a size itself. */
export function croppedAddress(address: string, width: number, height: number, config: StoreSettings) {
  if (/\b\d+x\d+\b/i.test(address) || objectStore(address, config) !== 'tencent') return address
  return `${address.replace(/\?.*/, '')}?imageMogr2/crop/${width}x${height}/gravity/center`
}

/** Fetches a picture; false when it doesn't come, or this phone can't draw it. */
export const canDraw = (address: string) =>
  Object.assign(new Image(), { src: address })
    .decode()
    .then(
      () => true,
      () => false,
    )
