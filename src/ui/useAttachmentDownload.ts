import { ref } from 'vue'
import { getThreadDownloadUrl } from '@/api/posts'
import { attachmentName } from '@/api/recordRules'
import type { Attachment } from '@/api/records'
import { type Id, isOk, reasonOf } from '@/api/reply'
import { tokenHeaders } from '@/api/session'
import { canDownload } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'

/** Downloads a post's attachments, one at a time; the page shows the progress while `downloadShow` is set. */
export function useAttachmentDownload() {
  const downloadShow = ref(false)
  const downloadPercent = ref(0)

  async function downloadAttachment(file: Attachment, post: Id) {
    if (downloadShow.value) return
    if (!canDownload) return toast('微信里不能下载，请点右上角“…”，在浏览器中打开')
    downloadPercent.value = 0
    downloadShow.value = true
    try {
      const reply = await getThreadDownloadUrl({ id: file.id, thread_id: post })
      if (!isOk(reply)) return toast(reasonOf(reply))
      const url = reply.data.download
      const { downloadFile, saveFile } = await import('@/kit/transfers')
      const address = await downloadFile({
        url,
        headers: tokenHeaders(url),
        onProgress: percent => (downloadPercent.value = percent),
      })
      downloadPercent.value = 100
      const name = attachmentName(file)
      const isSaved = saveFile(address, name)
      // The full circle is seen before it goes.
      await wait(500)
      if (isSaved) toast(`已保存至下载/${name}`)
    } catch {
      toast('下载失败')
    } finally {
      downloadShow.value = false
    }
  }

  return { downloadShow, downloadPercent, downloadAttachment }
}
