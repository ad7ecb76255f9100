import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { effectScope } from 'vue'
import { threadInfo } from '@/api/posts'
import { isOk } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { usePagedList } from '@/ui/lists/usePagedList'
import { mount } from '../../../../../test/mount'
import { logIn, tellSite } from '../../../../../test/site'
import { told } from '../../../../../test/toasts'
import type { PostRecord } from '@/api/records'
import PostList from '../PostList.vue'
import { risesWhenPinned } from '../risesWhenPinned'

const list = usePagedList<PostRecord>({ load: async () => ({ items: [], end: true }) })
const { items } = list

/** Posts of other members, seen by an administrator of the whole site. */
beforeEach(async () => {
  await logIn(2)
  const replies = await Promise.all([2, 33].map(id => threadInfo({ thread_id: id })))
  items.value = replies.flatMap(reply => (isOk(reply) && reply.data) || [])
  mount(PostList, { list })
})

const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()
async function choose(entry: string, place = 0) {
  await page.getByRole('button', { name: '更多操作' }).nth(place).click()
  await tap(entry)
}
const lastCall = async (path: string) =>
  (await tellSite<{ fields: object }[]>('calls', { path: `vyapi/com/${path}` })).at(-1)?.fields
const refuseNext = (path: string, refuse: string) =>
  tellSite('fault', { path: `vyapi/com/${path}`, refuse, times: 1 })

test('what was picked for a top survives a refusal, and is forgotten after a success and for another post', async () => {
  await choose('置顶')
  await tap('置顶')
  await told('置顶失败,请选择置顶方式')
  await page.getByRole('radio', { name: '版块内标题置顶' }).click()
  await page.getByRole('radio', { name: '7天' }).click()
  await refuseNext('management', '今天不能置顶')
  await tap('置顶')
  await told('今天不能置顶')
  await tap('置顶')
  await told('版块内标题置顶成功')
  expect(await lastCall('management')).toMatchObject({ type: 'top', is_on: 1, end_time: 7, custom: 0 })
  expect(items.value.map(({ is_top }) => is_top)).toEqual([1, 0])

  await choose('置顶', 1)
  await expect.element(page.getByRole('radio', { name: '1天' })).toBeChecked()
  expect(page.getByRole('radio', { checked: true }).elements()).toHaveLength(1)
})

test('a pinned post moves to the top of the list that it is pinned in', async () => {
  const scope = effectScope()
  scope.run(() => risesWhenPinned(list, 'detail_top'))
  await choose('置顶', 1)
  await page.getByRole('radio', { name: '版块内列表置顶' }).click()
  await tap('置顶')
  await told('版块内列表置顶成功')
  expect(items.value.map(({ id }) => id)).toEqual([33, 2])
  scope.stop()
})

test('points are given within the quota, and with a reason of their own', async () => {
  await choose('加精')
  await tap('加精并奖励积分')
  await expect.element(page.getByRole('textbox', { name: '说明' })).toHaveValue('版主加精')
  history.back()
  await choose('积分奖励')
  const amount = page.getByRole('spinbutton', { name: '贡献' })
  const before = await lastCall('management')
  for (const [typed, problem] of [
    ['21', '可用值贡献不足'],
    ['-1', '数字不能为负数,重新填写'],
    ['20', '请输入理由说明'],
  ] as const) {
    await amount.fill(typed)
    await tap('确认')
    await told(problem)
  }
  expect(await lastCall('management')).toEqual(before)
  await page.getByRole('textbox', { name: '说明' }).fill('照片很美')
  await tap('确认')
  await told('奖励积分成功')
  expect(await lastCall('management')).toMatchObject({
    type: 'reward',
    reward: '[{"flag":"score2","num":"20"}]',
    reward_explain: '照片很美',
  })
})

test('points that got lost count as given only if they were, whatever another post has got meanwhile', async () => {
  async function give(place: number) {
    await choose('积分奖励', place)
    await page.getByRole('spinbutton', { name: '积分' }).fill('5')
    await page.getByRole('textbox', { name: '说明' }).fill('照片很美')
    await tap('确认')
  }
  await tellSite('fault', { path: 'vyapi/com/management', status: 500, times: 1 })
  await give(0)
  await told('网络繁忙')
  await tap('取消')
  await give(1)
  await told('奖励积分成功')
  await give(0)
  await expect.poll(() => question.value?.content).toContain('上次提交还没有结果')
  question.value?.answer(true)
  await told('奖励积分成功')
  expect(await lastCall('management')).toMatchObject({ id: items.value[0]?.id })
})

test('a refused essence or bold title changes nothing', async () => {
  const { is_essence, high_light } = items.value[0] ?? {}
  await refuseNext('management', '今天不能加粗')
  await choose('标题加粗')
  await told('今天不能加粗')
  await refuseNext('management', '今天不能加精')
  await tap('加精')
  await tap('加精')
  await told('今天不能加精')
  expect(items.value[0]).toMatchObject({ is_essence, high_light })
})

test('words typed for a muting go with no other reason, and it counts though its answer got lost', async () => {
  useInit().config.prohibit = {
    reason: [{ id: 3, name: '冒充他人' }],
    time: [{ id: 2, num: 12, time_type: 1 }],
  }
  await choose('禁言')
  await tap('12小时')
  await page.getByRole('radio', { name: '其他原因' }).click()
  await page.getByRole('textbox', { name: '禁言理由' }).fill('刷屏')
  await page.getByRole('radio', { name: '冒充他人' }).click()
  await tellSite('fault', { path: 'vyapi/com/prohibit', status: 500, done: true, times: 1 })
  await tap('确定')
  await told('提交成功')
  expect(await lastCall('prohibit')).toMatchObject({ prohibit_time: 2, prohibit_reason: 3, other_reason: '' })
})

test('the menu acts on the post that it was opened for, though nobody tells the rights in its forum', async () => {
  // A forum of which the menu knows nothing yet.
  items.value = items.value.map(post => ({ ...post, fid: 99 }))
  await tellSite('fault', { path: 'vyapi/com/isForumAdmin', status: 500, times: 2 })
  await page.getByRole('button', { name: '更多操作' }).first().click()
  await expect.element(page.getByRole('button', { name: '举报' })).toBeVisible()
  await page.getByRole('button', { name: '收起' }).click({ position: { x: 9, y: 9 } })
  await choose('收藏', 1)
  await expect.poll(() => items.value.map(({ is_collect }) => is_collect)).toEqual([0, 1])
  expect(page.getByRole('button', { name: '置顶', exact: true }).elements()).toHaveLength(0)
})
