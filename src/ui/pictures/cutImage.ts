import { isOn } from '@/api/reply'
import { useInit } from '@/store/init'
import { objectStore } from './picture'

/** Address of a picture cut to fill a size in px (1) or scaled to fit into it (2); a side of 0 is free. */
export function cutImage(address: string, mode: 1 | 2, width: number, height: number) {
  const { config } = useInit()
  const scale = parseInt(String(config.picture_magnification)) || 2
  const [w, h] = [width, height].map(side => Math.trunc(side) * scale)
  const plain = address.replace(/\?.*/, '')
  if (!objectStore(address, config)) return `${plain}_${w}x${h}m${mode}`
  if (isOn(config.ali_video_is_open)) {
    const sides = [w && `w_${w}`, h && `h_${h}`].filter(Boolean)
    return `${plain}?x-oss-process=image/resize,${['m_fill', 'm_lfit'][mode - 1]},${sides.join(',')}`
  }
  return isOn(config.tencent_video_is_open) ? `${plain}?imageMogr2/thumbnail/400x600` : plain
}
