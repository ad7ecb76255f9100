import { afterEach, expect, test, vi } from 'vitest'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { topPage } from '@/kit/navigation'
import FilePreview from './FilePreview.vue'

afterEach(() => delete window.aliyun)

const access = { WebofficeURL: 'https://docs.cn/1', AccessToken: 'a1' }

test.each([
  ['drawn by the document service', true, access, undefined],
  ['refused by it', true, { status: 0, info: '格式不支持' }, '格式不支持'],
  ['without the service', false, access, '预览地址获取失败，请稍后重试'],
])('a document %s', async (_, hasService, data, words) => {
  await logIn(1)
  await tellSite('fault', { path: 'commonapi/ali_file/viewFile', body: { code: 200, msg: 'ok', data } })
  const preview = { setToken: vi.fn(), destroy: vi.fn() }
  if (hasService) window.aliyun = { config: () => preview }
  mount({ render: () => undefined })
  Object.assign(topPage.value?.query ?? {}, { id: '1', tid: '2', type: 'ali' })
  mount(FilePreview)
  if (words) await told(words)
  else await expect.poll(() => preview.setToken.mock.lastCall).toEqual([{ token: 'a1' }])
})
