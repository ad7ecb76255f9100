import { onBeforeUnmount } from 'vue'
import { infoOf, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import type { Upload } from './writing'

type Send<Data> = (file: string, onProgress: (percent: number) => void) => Promise<Reply<Data>>

/**
 * Sends what was picked for a writing, and keeps in it how far that is. The member learns of a failure, and may try
 * again. Nothing comes back then, nor when the part was removed or replaced meanwhile.
 */
export function useSending() {
  let isOpen = true
  onBeforeUnmount(() => (isOpen = false))

  return async function <Data>(part: Upload, send: Send<Data>): Promise<Data | undefined> {
    const { local } = part
    if (!local) return undefined
    Object.assign(part, { progress: 0, failed: false })
    const reply = await send(local, percent => (part.progress = percent)).catch(() => false as const)
    if (part.local !== local || !isOpen) return undefined
    if (!isOk(reply)) {
      part.failed = true
      return void toast(infoOf(reply) || '上传失败,请检查网络')
    }
    Object.assign(part, { local: undefined, progress: undefined })
    return reply.data
  }
}
