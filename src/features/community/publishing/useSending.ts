import { onBeforeUnmount } from 'vue'
import { infoOf, isLost, isOk, needsLogin, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import type { Upload } from './writing'

/**
 * Sends a picked file of a writing. The progress is written into that part, and at the end what `read` makes of the
 * answer. The member is told of a failure. Gives true when it has arrived, false when it was refused for good, and
 * nothing when no answer came, so that the member can try again, or when the part was removed or replaced meanwhile.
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
