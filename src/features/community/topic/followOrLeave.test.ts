/*
 * Checks that following a topic changes all its rows and its count at once, and that a refusal
 * takes the change back and tells the reason.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { sharedRecords } from '@/store/records'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import TopicRow from './TopicRow.vue'

test('a topic is followed in every list at once, unless the back end refuses', async () => {
  await logIn(12)
  // Id 2 stands here twice, so one tap has to change two rows, while 3 must stay as it is.
  const topics = sharedRecords(
    'topic',
    [2, 2, 3].map(id => ({ id, title: `第${id}个`, follow_count: 7 })),
  )
  mount({ render: () => topics.map(topic => h(TopicRow, { topic })) })
  const followers = () => topics.map(({ follow_count }) => follow_count)
  const texts = () =>
    page
      .getByRole('button', { name: '关注' })
      .elements()
      .map(button => button.textContent?.trim())

  // The second click of the pair must neither undo the follow nor count it twice: 7 becomes 8, not
  // 9.
  await page.getByRole('button', { name: '关注' }).first().dblClick()
  await told('关注成功')
  expect(texts()).toEqual(['已关注', '已关注', '关注'])
  expect(followers()).toEqual([8, 8, 7])

  const path = 'vyapi/common/followTopic'
  // The long delay keeps the answer back, so the row can be seen as followed before the refusal
  // arrives.
  await tellSite('fault', { path, delay: 60_000, refuse: '操作太频繁', times: 1 })
  await page.getByRole('button', { name: '关注' }).last().click()
  await expect.poll(texts).toEqual(['已关注', '已关注', '已关注'])
  await tellSite('answer', { path })
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
  expect(followers()).toEqual([8, 8, 7])
  await told('操作太频繁')
})
