/*
 * Checks which entries the menu of a comment offers to whom, and in which order. The situations
 * grow out of `reader` by spreading, so that each row shows just what differs from an ordinary
 * reader.
 */
import { expect, test } from 'vitest'
import type { CommentRecord, PostRecord } from '@/api/records'
import { commentMenu } from './commentMenu'

const user = { uid: 1, nickname: '', avatar: '' }
const counts = { reply_count: 0, support_count: 0 }
const comment: CommentRecord = { id: 1, user, nameless_id: 0, content: '', support_count: 0 }
const post: PostRecord = {
  id: 1,
  post_id: 1,
  type: 1,
  user,
  nameless_id: 0,
  title: '',
  summary: '',
  ...counts,
}
/**
 * With 0 no answer is accepted and the question is open. The row with 5 closes it, which takes
 * both "采纳" and "追问" from the asker.
 */
const question: PostRecord = { ...post, type: 12, accept_answer_id: 0 }

const reader = {
  post,
  comment,
  inFloor: false,
  isOwn: false,
  isAdmin: false,
  mayDelete: false,
  isExpired: false,
  canTranslate: false,
}
const own = { ...reader, isOwn: true }
/**
 * Deleting what others wrote needs both flags; a row below takes `mayDelete` away and loses "删除".
 */
const admin = { ...reader, isAdmin: true, mayDelete: true }
const asker = { ...reader, post: { ...question, is_me: 1 as const } }
const answerer = { ...reader, post: { ...question, answer_user: { can_answer: 1 as const } } }

test.each([
  ['a reader', reader, '回复 举报'],
  ['a reader with the AI', { ...reader, canTranslate: true }, '回复 翻译 举报'],
  ['whoever wrote it', own, '回复 删除'],
  ['whoever wrote it long ago', { ...own, isExpired: true }, '回复'],
  ['an administrator', admin, '置顶评论 回复 举报 删除'],
  [
    'an administrator, of a comment on top',
    { ...admin, comment: { ...comment, is_top: 1 as const } },
    '取消置顶 回复 举报 删除',
  ],
  ['an administrator, on a floor', { ...admin, inFloor: true }, '回复 举报 删除'],
  ['an administrator who may not delete', { ...admin, mayDelete: false }, '置顶评论 回复 举报'],
  ['the asker', asker, '采纳 追问 举报'],
  ['the asker, on a floor', { ...asker, inFloor: true }, '追问 举报'],
  [
    'the asker, once an answer is accepted',
    { ...asker, post: { ...asker.post, accept_answer_id: 5 } },
    '举报',
  ],
  ['whoever may answer', answerer, '追答 举报'],
  ['an administrator, below a question', { ...admin, post: question, canTranslate: true }, '举报 删除'],
])('%s is offered', (_, situation, offered) => {
  // `toEqual` compares the order too. The expected names are split at spaces, so a name that
  // contains one could not be written in this table.
  expect(commentMenu(situation).map(({ name }) => name)).toEqual(offered.split(' '))
})
