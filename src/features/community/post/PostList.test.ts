import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { askedAt } from '@/api/asked'
import { threadInfo, eventCollect } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { isOk } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { pageStack, topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { usePagedList } from '@/ui/lists/usePagedList'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { collectActivity } from './collectActivity'
import { sharedPosts } from './feed'
import PostList from './PostList.vue'
import { showCollected, showReplyCount } from './shownPosts'

const list = usePagedList<PostRecord>({ load: async () => ({ items: [], end: true }) })
const { items } = list

async function fill(...ids: number[]) {
  const replies = await Promise.all(ids.map(id => threadInfo({ thread_id: id })))
  items.value = sharedPosts(replies.flatMap(reply => (isOk(reply) && reply.data) || []))
}
async function show(...ids: number[]) {
  await fill(...ids)
  mount(PostList, { list })
  await expect.element(page.getByRole('article').first()).toBeVisible()
}

const likes = () => Number(items.value[0]?.support_count)
const calls = async (path: string) => (await tellSite<unknown[]>('calls', { path })).length

beforeEach(() => logIn(12))

test('a like counts at once and only once, and goes back when it is refused', async () => {
  await show(2)
  const before = likes()
  const button = page.getByRole('button', { name: String(before) })
  const path = 'vyapi/common/doSupport'
  const asked = await calls(path)
  await tellSite('fault', { path, delay: 60_000, refuse: '你已被禁言', times: 1 })
  await button.dblClick()
  await expect.element(page.getByRole('button', { name: String(before + 1) })).toBeVisible()
  await tellSite('answer', { path })
  await told('你已被禁言')
  expect(likes()).toBe(before)
  expect(await calls(path)).toBe(asked + 1)

  await button.click()
  await told('点赞成功')
  expect(likes()).toBe(before + 1)
})

test.each([
  ['the text', () => page.getByText('天空在加班'), 'packageA/post-page/post-page'],
  ['the avatar', () => page.getByRole('button', { name: '头像' }), 'packageA/ucard/ucard'],
  ['the name', () => page.getByText('一颗椰子'), 'packageA/ucard/ucard'],
  ['the forum', () => page.getByText('街头摄影'), 'packageA/forum-detail/normal'],
  ['the topic', () => page.getByText('抬头看云'), 'packageA/topic/topic-detail'],
  ['a reply', () => page.getByText('收藏进我的云朵册了'), 'packageA/post-page/post-page', '1'],
])('a tap on %s opens one page', async (_, target, route, comment?: string) => {
  await show(2)
  useInit().config.community.message_show = 1
  const open = pageStack.value.length
  await target().click()
  await expect.poll(() => pageStack.value.length).toBeGreaterThan(open)
  expect(topPage.value).toMatchObject({ route, query: comment ? { comment } : {} })
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(pageStack.value.length).toBe(open + 1)
})

test('a deleted post leaves every open list, a refused deletion leaves the post', async () => {
  await logIn(1)
  await show(2, 27)
  await tellSite('fault', { path: 'vyapi/com/deleteCom', refuse: '今天不能删除', times: 1 })
  for (const [text, left] of [
    ['今天不能删除', [2, 27]],
    ['删除成功', [2]],
  ] as const) {
    await page.getByRole('button', { name: '更多操作' }).nth(1).click()
    await page.getByRole('button', { name: '删除' }).click()
    await expect.poll(() => question.value?.content).toBe('确定要删除该帖子吗？')
    question.value?.answer(true)
    await told(text)
    expect(items.value.map(({ id }) => id)).toEqual(left)
  }
})

test('a post that somebody else has deleted leaves the list when a like tells it', async () => {
  await show(33, 2)
  const gone = { refuse: '该帖子已被删除', times: 1 }
  for (const path of ['vyapi/common/doSupport', 'vyapi/com/threadInfo'])
    await tellSite('fault', { path, ...gone })
  await page
    .getByRole('button', { name: String(likes()) })
    .first()
    .click()
  await told(gone.refuse)
  await expect.poll(() => items.value.map(({ id }) => id)).toEqual([2])
})

test('a card that has stood there for a while can be liked by whoever may not read its post', async () => {
  await show(5)
  Object.assign(items.value[0] ?? {}, { [askedAt]: 0 })
  await tellSite('fault', { path: 'vyapi/com/threadInfo', refuse: '没有访问权限', times: 1 })
  await page.getByRole('button', { name: String(likes()) }).click()
  await told('点赞成功')
})

test('what happens to an activity on its own page, its card tells too', async () => {
  await show(21, 2)
  const [card] = items.value
  if (!card?.event) throw new Error('No activity')
  // Addresses name it by a text.
  showCollected(String(card.event.id), true)
  showReplyCount(String(card.event.id), 77)
  // The post itself may be collected, too.
  expect(card).toMatchObject({ is_collect: 0, event: { is_collect: 1 } })
  expect(items.value.map(({ reply_count }) => reply_count)).toEqual([77, 3])
})

test('an activity that was collected on another phone shows that a tap has taken it out', async () => {
  await show(21)
  const [card] = items.value
  if (!card?.event) throw new Error('No activity')
  await eventCollect.opened({ event_id: card.event.id })
  await collectActivity(card, false)
  await told('取消收藏成功')
  expect(card).toMatchObject({ is_collect: 0, event: { is_collect: 0 } })
})

test('an activity leaves the collection where the site says no more than that it was done', async () => {
  await show(22)
  const [card] = items.value
  if (!card?.event) throw new Error('No activity')
  showCollected(card.event.id, true)
  const body = { code: 200, msg: 'ok', data: { info: '操作成功' } }
  await tellSite('fault', { path: 'vyapi/event/collect', body, times: 1 })
  await collectActivity(card, true)
  expect(card).toMatchObject({ is_collect: 0, event: { is_collect: 0 } })
})
