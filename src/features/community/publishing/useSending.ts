import { onBeforeUnmount } from 'vue'
import { infoOf, isLost, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import type { Upload } from './writing'

/**
 * Sends what was picked for a writing, and keeps in it how far that is, and in the end what `read` makes of the answer.
 * The member learns of a failure, and may try again. Tells whether it has arrived; a part that was removed or replaced
 * meanwhile stays as it was.
 */
export function useSending() {
  let isOpen = true
  onBeforeUnmount(() => (isOpen = false))

  return async function <Part extends Upload, Data>(
    part: Part,
    send: (file: string, onProgress: (percent: number) => void) => Promise<Reply<Data>>,
    read: (stored: Data) => Partial<Part>,
  ): Promise<boolean> {
    const { local } = part
    if (!local) return false
    Object.assign(part, { progress: 0, failed: false })
    const reply = await send(local, percent => (part.progress = percent))
    if (part.local !== local || !isOpen) return false
    if (isOk(reply)) Object.assign(part, { local: undefined, progress: undefined }, read(reply.data))
    else {
      part.failed = true
      toast((!isLost(reply) && infoOf(reply)) || '上传失败,请检查网络')
    }
    return !part.failed
  }
}
