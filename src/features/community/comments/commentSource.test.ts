/*
 * Runs the comment source of a post against answers prepared on the test site, and checks what
 * reaches the shared records. Each test activates a new Pinia first, so that no store carries
 * state over from the test before.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { isMarked } from '@/api/recordRules'
import { isOk } from '@/api/reply'
import { logIn, tellSite } from '../../../../test/site'
import { nextTap } from '../../../../test/taps'
import { type CommentSource, postComments } from './commentSource'

async function firstPage(source: CommentSource) {
  const reply = await source.list({ page: 1, type: 1, lord: 0 })
  return isOk(reply) ? reply.data : undefined
}

test('where nobody has said anything, the list may be missing', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const body = { code: 200, msg: 'ok', data: { totalCount: 0 } }
  await tellSite('fault', { path: 'vyapi/com/threadReply', body, times: 1 })
  // The source passes the list to `Object.values`, which throws on undefined, so an empty list
  // must have taken its place by then.
  expect(await firstPage(postComments(33))).toMatchObject({ totalCount: 0, list: [] })
})

test('a comment whose last reply is gone has none any more', async () => {
  setActivePinia(createPinia())
  const source = postComments(33)
  const user = { uid: 5, nickname: '阿布', avatar: '' }
  const tell = async (comment: object[] | null) => {
    const data = { list: [{ id: 1, user, comment }], totalCount: 1 }
    await tellSite('fault', { path: 'vyapi/com/threadReply', body: { code: 200, msg: 'ok', data }, times: 1 })
    return (await firstPage(source))?.list[0]?.comment
  }
  // Both answers carry id 1 and so concern the same record. The second one has to clear the reply
  // that the first one left there.
  expect(await tell([{ id: 2, user }])).toHaveLength(1)
  expect(await tell(null)).toBeUndefined()
})

test.each([undefined, '操作失败'])(
  'a list that comes during a like does not turn it over: refused with %s',
  async refuse => {
    setActivePinia(createPinia())
    await logIn(1)
    const source = postComments(33)
    const load = async () => (await firstPage(source))?.list[0]
    const comment = await load()
    if (!comment) throw new Error('Nobody has commented')
    const before = isMarked(comment, 'support')
    // The long delay holds the like back until "answer" is told below, which leaves time for a
    // list to arrive in between.
    await tellSite('fault', { path: 'vyapi/common/doSupport', refuse, delay: 60_000 })
    nextTap()
    const liking = source.like(comment)
    // This list still tells the state from before the like, and must not overwrite it.
    await load()
    expect(isMarked(comment, 'support')).toBe(!before)
    await tellSite('answer', { path: 'vyapi/common/doSupport' })
    await liking
    expect(isMarked(comment, 'support')).toBe(refuse ? before : !before)
  },
)
