import { isOn } from '@/api/reply'
import { useInit } from '@/store/init'
import { objectStore } from './picture'

/** Address of a picture that is cut to fill a size in px, or scaled to fit into it; a side of 0 is free. */
export function cutImage(address: string, mode: 'fill' | 'fit', width: number, height: number) {
  const { config } = useInit()
  const scale = parseInt(String(config.picture_magnification)) || 2
  const [w, h] = [width, height].map(side => Math.trunc(side) * scale)
  const plain = address.replace(/\?.*/, '')
  if (!objectStore(address, config)) return `${plain}_${w}x${h}m${mode === 'fill' ? 1 : 2}`
  if (isOn(config.ali_video_is_open)) {
    const sides = [w && `w_${w}`, h && `h_${h}`].filter(Boolean)
    return `${plain}?x-oss-process=image/resize,${mode === 'fill' ? 'm_fill' : 'm_lfit'},${sides.join(',')}`
  }
  // Such a store gives all pictures in one size, whatever was asked for.
  return isOn(config.tencent_video_is_open) ? `${plain}?imageMogr2/thumbnail/400x600` : plain
}
