/*
 * Shows pictures full screen over the top page, one viewer at a time: while `release` is set,
 * another call does nothing.
 */
import { showImagePreview } from 'vant/es/image-preview'
import 'vant/es/image-preview/style'
import { frame } from './device'
import { closeOnBack, topPage } from './navigation'
import './viewer.css'

let release: (() => void) | undefined

export function openViewer(images: string[], startPosition: number) {
  const page = topPage.value
  if (!page || release) return
  const viewer = showImagePreview({
    images,
    startPosition,
    teleport: frame,
    className: 'kyv-viewer',
    overlayClass: 'kyv-viewer',
    overlayStyle: { background: '#000' },
    closeOnPopstate: false,
    onClose() {
      release?.()
      // Without this, no viewer could open after the first.
      release = undefined
    },
  })
  release = closeOnBack(page, () => viewer?.close())
}
