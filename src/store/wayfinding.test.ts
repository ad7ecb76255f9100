import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { push, startNavigation, switchTab } from '@/kit/navigation'
import { openLink } from './wayfinding'

vi.mock('@/kit/navigation', { spy: true })

const outside = 'https://a.cn/x?b=1&c=2'
const pages = { 'pages/user/index': { title: '', tab: 0 }, 'packageA/post-page/post-page': { title: '' } }
const opened: string[] = []

beforeEach(() => {
  setActivePinia(createPinia())
  opened.length = 0
  startNavigation(pages, '/pages/user/index')
  vi.mocked(switchTab).mockImplementation(async address => void opened.push(`tab ${address}`))
  vi.mocked(push).mockImplementation(async address => void opened.push(address))
})

test.each([
  ['/packageA/post-page/post-page?id=1', {}, ['/packageA/post-page/post-page?id=1']],
  ['/pages/user/index', {}, ['tab /pages/user/index']],
  [outside, {}, [`/packageB/publish/outer-link?url=${encodeURIComponent(outside)}`]],
  [outside, { blank: true }, []],
  ['/pages/x?wxid=1', {}, []],
  ['', {}, []],
])('the link "%s" %j opens %j', async (link, options, pages) => {
  await openLink(link, options)
  expect(opened).toEqual(pages)
})
