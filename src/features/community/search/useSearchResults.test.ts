/*
 * Checks against the test site how the lists of a search share their calls: one request fills them
 * all, whatever the source, and a retry after a failure fills them all again. The lists are made
 * inside a mounted component, as the app would do it.
 */
import { expect, test } from 'vitest'
import { mount } from '../../../../test/mount'
import { tellSite } from '../../../../test/site'
import { type SearchResults, useSearchResults } from './useSearchResults'

function find(keyword: string, source?: string) {
  let results: SearchResults | undefined
  mount({
    setup() {
      results = useSearchResults(keyword, source)
      return () => undefined
    },
  })
  if (!results) throw new Error('Not mounted')
  return results
}

interface SeenCall {
  fields: Record<string, unknown>
}

test.each([
  [
    undefined,
    'search',
    {},
    ['综合', '帖子', '版块', '用户', '资讯', '动态', '话题', '视频', '商品', '学堂商品', '问题', '问卷'],
  ],
  ['os', 'searchkyv', {}, ['帖子', '版块', '用户', '资讯']],
  ['3', 'search', { fid: '3' }, ['']],
])('with the source %s one call fills all tabs', async (source, path, more, names) => {
  // The site's log also holds calls of earlier cases, so only those after `before` count.
  const asked = () => tellSite<SeenCall[]>('calls', { path: `vyapi/common/${path}` })
  const before = (await asked()).length
  const { tabs, posts } = find('的', source)
  expect(tabs.value.map(({ name }) => name)).toEqual(names)
  await expect.poll(() => posts.thread.items.value.length).toBeGreaterThan(3)
  const calls = (await asked()).slice(before)
  // Comparing the whole array proves both the fields and that there was exactly one call.
  expect(calls.map(({ fields }) => fields)).toEqual([{ keyword: '的', page: 1, row: 10, ...more }])
})

test('a search that failed brings everything when it is tried again', async () => {
  await tellSite('fault', { path: 'vyapi/common/search', status: 500, times: 1 })
  const { overview, members } = find('周')
  await expect.poll(() => overview.failed.value).toBe(true)
  // After a failure this starts all lists over, which is why the members arrive too.
  await overview.loadMore()
  expect(overview.items.value.length).toBeGreaterThan(0)
  expect(members.items.value.map(({ nickname }) => nickname)).toContain('老周爱爬山')
})
