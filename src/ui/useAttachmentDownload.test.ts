import { expect, test, vi } from 'vitest'
import { getThreadDownloadUrl } from '@/api/posts'
import { noReply, okReply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { downloadFile, saveFile } from '@/kit/transfers'
import { useAttachmentDownload } from './useAttachmentDownload'

vi.mock('@/api/posts', { spy: true })
vi.mock('@/kit/transfers', { spy: true })
vi.mock('@/kit/dialogs', { spy: true })

const found = okReply({ download: 'https://store.cn/1' })
test.each([
  [found, true, '已保存至下载/a.pdf'],
  [found, false, '下载失败'],
  [noReply('付费后可下载'), true, '付费后可下载'],
])('%j, file there: %s, says %s', async (reply, there, text) => {
  vi.mocked(saveFile).mockReset().mockReturnValue(true)
  vi.mocked(getThreadDownloadUrl).mockResolvedValue(reply)
  vi.mocked(downloadFile).mockImplementation(() =>
    there ? Promise.resolve('blob:1') : Promise.reject(new Error('404')),
  )
  const { downloadShow, downloadAttachment } = useAttachmentDownload()
  await downloadAttachment({ id: 1, name: 'a.pdf' }, 2)
  expect(toast).toHaveBeenLastCalledWith(text)
  expect(vi.mocked(saveFile).mock.calls).toEqual(text.includes('a.pdf') ? [['blob:1', 'a.pdf']] : [])
  expect(downloadShow.value).toBe(false)
})
