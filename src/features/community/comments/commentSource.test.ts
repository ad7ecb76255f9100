import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { logIn, tellSite } from '../../../../test/site'
import { postComments } from './commentSource'

test('where nobody has said anything, the list may be missing', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const body = { code: 200, msg: 'ok', data: { totalCount: 0 } }
  await tellSite('fault', { path: 'vyapi/com/threadReply', body, times: 1 })
  expect(await postComments(33).list({ page: 1, type: 1, lord: 0 })).toEqual({ totalCount: 0, list: [] })
})
