import { onBeforeUnmount } from 'vue'
import { infoOf, isLost, isOk, needsLogin, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import type { Upload } from './writing'

/**
 * Sends what was picked for a writing, and keeps in it how far that is, and in the end what `read` makes of the answer.
 * The member learns of a failure. Gives false for a part that was refused: it would be another time. Without an answer
 * it gives nothing, and they may try again; a part that was removed or replaced meanwhile stays as it was.
 */
export function useSending() {
  let isOpen = true
  onBeforeUnmount(() => (isOpen = false))

  return async function <Part extends Upload, Data>(
    part: Part,
    send: (file: string, onProgress: (percent: number) => void) => Promise<Reply<Data>>,
    read: (stored: Data) => Partial<Part>,
  ): Promise<boolean | undefined> {
    const { local } = part
    if (!local) return
    Object.assign(part, { progress: 0, failed: false })
    const reply = await send(local, percent => (part.progress = percent))
    if (part.local !== local || !isOpen) return
    if (isOk(reply)) {
      Object.assign(part, { local: undefined, progress: undefined }, read(reply.data))
      return true
    }
    part.failed = true
    toast((!isLost(reply) && infoOf(reply)) || '上传失败,请检查网络')
    return isLost(reply) || needsLogin(reply) ? undefined : false
  }
}
