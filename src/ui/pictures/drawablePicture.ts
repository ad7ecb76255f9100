import { fileAt, localAddress } from '@/kit/files'
import { useInit } from '@/store/init'
import { canDraw, objectStore, pictureAddress } from './picture'
import { sendPicture, storedAddress } from './usePictureUploads'

/** What makes an object store draw a picture anew, in a format that every phone knows. */
const drawnAnew = {
  tencent: '?imageMogr2/thumbnail/1080x',
  ali: '?x-oss-process=image/resize,w_1080,m_lfit',
}

/** A local copy, whose pixels may be read. */
const copy = async (address: string) => localAddress(await fileAt(pictureAddress(address)))

/**
 * A local copy of a picked or stored picture that this phone can draw. Many can't draw the HEIC photos of others:
 * those are sent first, and come back as the back end's store draws them. Nothing when the back end refuses.
 */
export async function drawablePicture(address: string) {
  const local = address.startsWith('blob:') ? address : await copy(address)
  if (await canDraw(local)) return local
  const stored = await sendPicture(local)
  if (!stored) return undefined
  const sent = storedAddress(stored)
  const store = objectStore(sent, useInit().config)
  return copy(store ? sent.replace(/\?.*/, '') + drawnAnew[store] : sent)
}
