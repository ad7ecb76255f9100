/*
 * Checks which title a topic page shows as answers come in: the known card outlasts a failed call,
 * a good answer replaces it, and a refusal removes it.
 */
import { expect, test } from 'vitest'
import { sharedRecord } from '@/store/records'
import { mount } from '../../../../test/mount'
import { tellSite } from '../../../../test/site'
import { useTopic } from './useTopic'

test('a topic stands as the page below knows it, until the back end says otherwise', async () => {
  const path = 'vyapi/com/topic_detail'
  await tellSite('fault', { path, status: 500, times: 1 })
  const card = sharedRecord('topic', { id: 2, title: '今天吃' })
  let opened: ReturnType<typeof useTopic> | undefined
  mount({
    setup() {
      opened = useTopic(2)
      return () => undefined
    },
  })
  const title = () => opened?.topic.value?.title
  // The very same shared record, not a copy, and there before any answer.
  expect(opened?.topic.value).toBe(card)
  await opened?.answer.asking
  expect(title()).toBe('今天吃')

  await opened?.answer.renew()
  expect(title()).toBe('今天吃什么')

  await tellSite('fault', { path, refuse: '话题已被删除', times: 1 })
  await opened?.answer.renew()
  // Unlike the error 500 above, a refusal means the topic is gone, so nothing known earlier may
  // remain.
  expect(title()).toBeUndefined()
  expect(opened?.answer).toMatchObject({ now: 'failed', reason: '话题已被删除' })
})
