/*
 * Likes a comment while the site holds its answer back, and loads the same list meanwhile, to see
 * that the fresh data leaves the mark alone.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { isMarked } from '@/api/recordRules'
import { logIn, tellSite } from '../../../../test/site'
import { postComments } from './commentSource'
import { useCommentLike } from './useCommentLike'

test.each([undefined, '操作失败'])(
  'a list that comes during a like does not turn it over: refused with %s',
  async refuse => {
    setActivePinia(createPinia())
    await logIn(1)
    const source = postComments(33)
    const load = async () => (await source.list({ page: 1, type: 1, lord: 0 }))?.list[0]
    const comment = await load()
    if (!comment) throw new Error('Nobody has commented')
    const before = isMarked(comment, 'support')
    // The long delay keeps the like open until the test itself asks for the answer below.
    await tellSite('fault', { path: 'vyapi/common/doSupport', refuse, delay: 60_000 })
    // A tap that comes sooner after another one only goes on with that.
    await new Promise(resolve => setTimeout(resolve, 300))
    const liking = useCommentLike(source)(comment)
    await load()
    expect(isMarked(comment, 'support')).toBe(!before)
    await tellSite('answer', { path: 'vyapi/common/doSupport' })
    await liking
    // Without a refusal the turned mark stays; with one it goes back to what it was before the
    // tap.
    expect(isMarked(comment, 'support')).toBe(refuse ? before : !before)
  },
)
