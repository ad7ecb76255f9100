import { imageToBase64 } from '@/api/files'
import { isOk } from '@/api/reply'
import { drawnAt, jpegOf, loadPicture } from '@/kit/canvas'
import { toast } from '@/kit/dialogs'
import { sendPicture, storedAddress } from '@/ui/pictures/usePictureUploads'

/**
 * Copies a painted picture into the site's own storage, which checks its content, and gives the new address. Tells the
 * member what went wrong, and gives nothing.
 */
export async function storeGeneratedPicture(address: string) {
  const reply = await imageToBase64({ image_src: address })
  const text = isOk(reply) ? String(reply.data) : ''
  const picture = await loadPicture(text.startsWith('data:') ? text : `data:image/png;base64,${text}`)
  if (!picture) return void toast('上传失败')
  const stored = await sendPicture(jpegOf(drawnAt(picture)))
  return stored && storedAddress(stored)
}
