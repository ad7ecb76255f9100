import { expect, test, vi } from 'vitest'
import { noReply, okReply } from '@/api/reply'
import { useAttachmentDownload } from './useAttachmentDownload'

const { getThreadDownloadUrl, downloadFile, saveFile, toast } = vi.hoisted(() => ({
  getThreadDownloadUrl: vi.fn(),
  downloadFile: vi.fn(),
  saveFile: vi.fn(),
  toast: vi.fn(),
}))
vi.mock('@/api/posts', () => ({ getThreadDownloadUrl }))
vi.mock('@/api/tokens', () => ({ tokenHeaders: vi.fn() }))
vi.mock('@/kit/network', () => ({ downloadFile }))
vi.mock('@/kit/files', () => ({ saveFile }))
vi.mock('@/kit/dialogs', () => ({ toast }))

const found = okReply({ download: 'https://store.cn/1' })
test.each([
  [found, true, '已保存至下载/a.pdf'],
  [found, false, '下载失败'],
  [noReply('付费后可下载'), true, '付费后可下载'],
])('%j, file there: %s, says %s', async (reply, there, text) => {
  saveFile.mockClear()
  getThreadDownloadUrl.mockResolvedValue(reply)
  downloadFile.mockImplementation(() =>
    there ? Promise.resolve('blob:1') : Promise.reject(new Error('404')),
  )
  const { downloadShow, downloadAttachment } = useAttachmentDownload()
  await downloadAttachment({ id: 1, name: 'a.pdf' }, 2)
  expect(toast).toHaveBeenLastCalledWith(text)
  expect(saveFile.mock.calls).toEqual(text.includes('a.pdf') ? [['blob:1', 'a.pdf']] : [])
  expect(downloadShow.value).toBe(false)
})
