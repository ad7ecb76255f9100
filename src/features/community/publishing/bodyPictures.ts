import { reactive } from 'vue'
import { sendPicture, storedAddress } from '@/ui/pictures/usePictureUploads'

interface Sent {
  stored?: string
  /** It didn't arrive. */
  failed?: boolean
  /** Nor would it another time: bodies do without it. */
  refused?: boolean
}

/** Pictures picked for bodies in this run of the app, by local address. */
export const bodyPictures = reactive(new Map<string, Sent>())

/** Until it is stored a body holds the picture under its local address. */
export async function sendBodyPicture(local: string) {
  bodyPictures.set(local, {})
  const src = await sendPicture(local)
  bodyPictures.set(local, src ? { stored: storedAddress(src) } : { failed: true, refused: src === false })
}

const localAddresses = /blob:[^"]+/g

/** A body with the addresses of those that have been stored meanwhile, and without those that were refused. */
export const withStored = (content: string) =>
  content.replace(/<img[^>]+src="(blob:[^"]+)"[^>]*>/g, (picture, local: string) => {
    const { stored = local, refused } = bodyPictures.get(local) ?? {}
    return refused ? '' : picture.replace(local, stored)
  })

/** Shows how a body's new pictures are doing. Those of an earlier run of the app are gone. */
export function updatePictures(body: ParentNode) {
  for (const image of body.querySelectorAll<HTMLImageElement>('img[src^="blob:"]')) {
    const { stored, failed, refused } = bodyPictures.get(image.src) ?? { refused: true }
    if (refused) image.remove()
    else if (stored) image.src = stored
    if (failed) image.className = 'unsent'
    else image.removeAttribute('class')
  }
}

/** Those that didn't arrive. */
export const failedPictures = (content: string) =>
  (content.match(localAddresses) ?? []).filter(local => bodyPictures.get(local)?.failed)

/** What a body still has to wait for, in words. */
export function unsentPicture(content: string) {
  if (failedPictures(content).length) return '图片上传失败，请重试或删除'
  return content.match(localAddresses) ? '图片正在上传中，请稍候...' : undefined
}
