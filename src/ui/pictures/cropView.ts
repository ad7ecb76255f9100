import Cropper from 'cropperjs'
import 'cropperjs/dist/cropper.css'

/** How far members may enlarge a picture: beyond that, it is a blur. */
const mostZoom = 4
/** An iPhone's canvas stays empty when it has more pixels than this squared. */
const mostSide = 4096
/** Room for a finger beside the frame, in px. */
const margin = 20

export type CropView = Awaited<ReturnType<typeof openCropView>>

/** Lays a fixed frame over a picture. The member moves, zooms and turns the picture, which always fills the frame. */
export async function openCropView(image: HTMLImageElement, ratio: number) {
  /** The zoom at which the picture just fills the frame. */
  let least = Infinity
  const cropper = await new Promise<Cropper>(resolve => {
    const cropper = new Cropper(image, {
      aspectRatio: ratio,
      viewMode: 1,
      dragMode: 'move',
      cropBoxMovable: false,
      cropBoxResizable: false,
      toggleDragModeOnDblclick: false,
      background: false,
      center: false,
      // Browsers turn photos upright by themselves, and the picture is a local one.
      checkOrientation: false,
      checkCrossOrigin: false,
      zoom(event) {
        const { ratio, oldRatio } = event.detail
        if (ratio > mostZoom * least && ratio > oldRatio) event.preventDefault()
      },
      ready: () => resolve(cropper),
    })
  })

  const room = cropper.getContainerData()
  const width = Math.min(room.width - 2 * margin, (room.height - 2 * margin) * ratio)
  const height = width / ratio
  const { naturalWidth, naturalHeight } = cropper.getImageData()
  const filling = Math.max(width / naturalWidth, height / naturalHeight)
  cropper.zoomTo(filling)
  least = filling
  cropper.setCropBoxData({ left: (room.width - width) / 2, top: (room.height - height) / 2, width, height })

  return {
    turn: () => void cropper.rotate(90),
    /** What the frame shows, at most that many px wide. */
    cut(maxWidth: number) {
      const width = Math.round(Math.min(maxWidth, cropper.getData().width))
      const height = Math.round(width / ratio)
      // The whole photo is drawn before it is cut.
      const limits = { maxWidth: mostSide, maxHeight: mostSide }
      return cropper.getCroppedCanvas({ width, height, ...limits, imageSmoothingQuality: 'high' })
    },
    close: () => cropper.destroy(),
  }
}
