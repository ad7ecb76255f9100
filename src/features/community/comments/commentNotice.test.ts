/*
 * Checks the text and the button that stand below a post's comments when there is nothing to show.
 * Each row changes `empty` in a few places and gives the expected text and button, where undefined
 * means that there must be none.
 */
import { expect, test } from 'vitest'
import type { PostRecord } from '@/api/records'
import { commentNotice } from './commentNotice'

const user = { uid: 1, nickname: '', avatar: '' }
const post: PostRecord = {
  id: 1,
  post_id: 1,
  type: 1,
  user,
  nameless_id: 0,
  title: '',
  summary: '',
  reply_count: 0,
  support_count: 0,
}
const closed = { ...post, is_close_comment: 0 as const }
const question = { ...post, type: 12 as const }
/**
 * Both zeros are needed: "未开启围观" appears when looking is off and `pay_type` is 0. The rows with
 * `hidden` also set `answerCount` to 2, since with 0 the notice about unaccepted answers would
 * come first.
 */
const hidden = { ...question, answer_user: { can_look: 0 as const, look: { pay_type: 0 } } }

const empty = {
  post,
  status: 'empty' as const,
  lord: false,
  shown: 0,
  answerCount: 0,
  hasSuggestions: false,
}

test.each([
  ['none yet', empty, /快来开始交流/, '立即评论'],
  ['none yet, with suggestions', { ...empty, hasSuggestions: true }, /点击一下建议评论/, undefined],
  ['none of the author', { ...empty, lord: true }, /楼主还没有评论过/, undefined],
  ['closed', { ...empty, post: closed }, /评论已关闭/, undefined],
  ['closed, still loading', { ...empty, post: closed, status: 'loading' as const }, undefined, undefined],
  ['closed, with comments', { ...empty, post: closed, shown: 2 }, undefined, undefined],
  ['the first page is lost', { ...empty, status: 'failed' as const }, /网络繁忙/, '点击重试'],
  ['a later page is lost', { ...empty, status: 'failed' as const, shown: 9 }, undefined, undefined],
  ['an unanswered question', { ...empty, post: question }, /还未采纳任何回答/, '我来回答'],
  ['as many additions as answers', { ...empty, post: question, shown: 2 }, undefined, undefined],
  ['one’s own question', { ...empty, post: { ...question, is_me: 1 as const } }, undefined, undefined],
  ['answers that nobody may see', { ...empty, answerCount: 2, post: hidden }, /未开启围观/, undefined],
  ['some that everybody sees', { ...empty, answerCount: 2, post: hidden, shown: 1 }, undefined, undefined],
])('%s', (_, situation, text, button) => {
  const notice = commentNotice(situation)
  // A row without a text expects no notice at all, not one with an empty text.
  if (text) expect(notice?.text).toMatch(text)
  else expect(notice).toBeUndefined()
  expect(notice?.button?.text).toBe(button)
})
