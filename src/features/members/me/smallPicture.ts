import { drawnAt, jpegOf, loadPicture } from '@/kit/canvas'
import { drawablePicture } from '@/ui/pictures/drawablePicture'

/**
 * Turns a picked photo into a text to send, with its longer side made as small as `longest` px. Gives nothing when that
 * doesn't work; the member knows then.
 */
export async function smallPicture(file: string, longest: number): Promise<string | undefined> {
  const drawable = await drawablePicture(file)
  if (!drawable) return undefined
  const picture = await loadPicture(drawable)
  if (!picture) throw new Error('The picture can’t be read')
  const scale = Math.min(1, longest / Math.max(picture.naturalWidth, picture.naturalHeight))
  return jpegOf(drawnAt(picture, scale))
}
