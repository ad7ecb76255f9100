import { loadPicture, newCanvas } from '@/kit/canvas'
import { drawablePicture } from '@/ui/pictures/drawablePicture'

/**
 * A picked photo as a text to send, its longer side cut down to that many px. Nothing when the back end refuses a
 * photo that this phone can't draw: the member knows then.
 */
export async function smallPicture(file: string, longest: number): Promise<string | undefined> {
  const drawable = await drawablePicture(file)
  if (!drawable) return undefined
  const picture = await loadPicture(drawable)
  if (!picture) throw new Error('The picture can’t be read')
  const { naturalWidth: width, naturalHeight: height } = picture
  const scale = Math.min(1, longest / Math.max(width, height))
  const { canvas, pen } = newCanvas()
  Object.assign(canvas, { width: Math.round(width * scale), height: Math.round(height * scale) })
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas.toDataURL('image/jpeg', 0.9)
}
