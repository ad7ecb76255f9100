/*
 * Expects a like noted before a list arrives to show in the list's records, once only.
 */
import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { noteLike } from '@/ui/lateLikes'
import { preparePosts } from './feed'

test('a list that comes late knows what has just been liked', () => {
  const post: PostRecord = {
    id: 1,
    post_id: 7,
    type: 1,
    user: { uid: 1, nickname: '', avatar: '' },
    nameless_id: 0,
    reply_count: 0,
    support_count: 3,
    is_support: 0,
  }
  noteLike('thread/7', true)
  // The first copy lacks the like and has its id as a text; the second has counted it, so 4 must
  // not become 5.
  const [stale, current] = preparePosts([
    { ...post, post_id: '7' },
    { ...post, is_support: 1, support_count: 4 },
  ])
  expect([stale, current]).toMatchObject(Array(2).fill({ is_support: 1, support_count: 4 }))
})
