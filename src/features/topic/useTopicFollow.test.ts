/*
 * Mounts real topic rows over one reactive list and taps their buttons, first with the site
 * accepting, then refusing. `showTopics` gets the same objects that the rows draw, so the texts
 * and counts show what a follow has changed.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h, reactive } from 'vue'
import type { TopicRecord } from '@/api/records'
import { dialogs } from '@/kit/dialogs'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import TopicRow from './TopicRow.vue'
import { showTopics } from './useTopicFollow'

test('a topic is followed in every list at once, unless the back end refuses', async () => {
  await logIn(12)
  const topics = reactive<TopicRecord[]>([2, 2, 3].map(id => ({ id, title: `第${id}个`, follow_count: 7 })))
  mount({
    setup() {
      showTopics(() => topics)
      return () => topics.map(topic => h(TopicRow, { topic }))
    },
  })
  const followers = () => topics.map(({ follow_count }) => follow_count)
  // The name also matches as a part, so a button is still found once it reads 已关注.
  const texts = () =>
    page
      .getByRole('button', { name: '关注' })
      .elements()
      .map(button => button.textContent?.trim())

  // Two quick taps count as one follow: 7 becomes 8.
  await page.getByRole('button', { name: '关注' }).first().dblClick()
  await expect.poll(() => dialogs.toast?.text).toBe('关注成功')
  expect(texts()).toEqual(['已关注', '已关注', '关注'])
  expect(followers()).toEqual([8, 8, 7])

  // The delay leaves time to see the early 已关注 before the refusal takes it back.
  await tellSite('fault', { path: 'vyapi/common/followTopic', delay: 300, refuse: '操作太频繁', times: 1 })
  await page.getByRole('button', { name: '关注' }).last().click()
  await expect.poll(texts).toEqual(['已关注', '已关注', '已关注'])
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
  expect(followers()).toEqual([8, 8, 7])
  expect(dialogs.toast?.text).toBe('操作太频繁')
})
