import { reactive } from 'vue'
import { sendPicture, storedAddress } from '@/ui/pictures/usePictureUploads'

interface Sent {
  stored?: string
  /** The picture didn't arrive. */
  failed?: boolean
  /** The back end refused the picture, so it is left out. */
  refused?: boolean
}

/** Pictures picked for bodies in this run of the app, by local address. */
export const bodyPictures = reactive(new Map<string, Sent>())

/** Sends a picture of a body, which has its local address until it is stored. */
export async function sendBodyPicture(local: string) {
  bodyPictures.set(local, {})
  const src = await sendPicture(local)
  bodyPictures.set(local, src ? { stored: storedAddress(src) } : { failed: true, refused: src === false })
}

const localAddresses = /blob:[^"]+/g

/** A body with the new addresses of stored pictures, and without refused ones. */
export const withStored = (content: string) =>
  content.replace(/<img[^>]+src="(blob:[^"]+)"[^>]*>/g, (picture, local: string) => {
    const { stored = local, refused } = bodyPictures.get(local) ?? {}
    return refused ? '' : picture.replace(local, stored)
  })

/** Shows which new pictures of a body have arrived or failed. It removes those of an earlier run of the app. */
export function updatePictures(body: ParentNode) {
  for (const image of body.querySelectorAll<HTMLImageElement>('img[src^="blob:"]')) {
    const { stored, failed, refused } = bodyPictures.get(image.src) ?? { refused: true }
    if (refused) image.remove()
    else if (stored) image.src = stored
    if (failed) image.className = 'unsent'
    else image.removeAttribute('class')
  }
}

/** The pictures of a body that didn't arrive. */
export const failedPictures = (content: string) =>
  (content.match(localAddresses) ?? []).filter(local => bodyPictures.get(local)?.failed)

/** What a body still has to wait for, in words. */
export function unsentPicture(content: string) {
  if (failedPictures(content).length) return '图片上传失败，请重试或删除'
  return content.match(localAddresses) ? '图片正在上传中，请稍候...' : undefined
}
