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

test('a comment whose last reply is gone has none any more', async () => {
  setActivePinia(createPinia())
  const source = postComments(33)
  const user = { uid: 5, nickname: '阿布', avatar: '' }
  const tell = async (comment: object[] | null) => {
    const data = { list: [{ id: 1, user, comment }], totalCount: 1 }
    await tellSite('fault', { path: 'vyapi/com/threadReply', body: { code: 200, msg: 'ok', data }, times: 1 })
    return (await source.list({ page: 1, type: 1, lord: 0 }))?.list[0]?.comment
  }
  expect(await tell([{ id: 2, user }])).toHaveLength(1)
  expect(await tell(null)).toBeUndefined()
})
