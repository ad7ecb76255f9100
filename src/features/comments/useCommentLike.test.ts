import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { CommentRecord } from '@/api/records'
import type { CommentSource } from './commentSource'
import { useCommentLike } from './useCommentLike'

test.each([
  { msg: 'ok', counts: { is_support: 1, support_count: 6 } },
  { msg: 'error', counts: { is_support: 0, support_count: 5 } },
])('a list that comes during a like does not turn it over: $msg', async ({ msg, counts }) => {
  const before = { is_support: 0, support_count: 5 } as const
  const user = { uid: 1, nickname: '', avatar: '' }
  const comment: CommentRecord = { id: 1, user, nameless_id: 0, content: '', ...before }
  const like: CommentSource['like'] = async () => {
    await nextTick()
    expect(comment).toMatchObject({ is_support: 1, support_count: 6 })
    Object.assign(comment, before)
    return { code: 200, msg, data: { info: '操作成功', support_count: 6 } }
  }
  await useCommentLike({ like })(comment)
  expect(comment).toMatchObject(counts)
})
