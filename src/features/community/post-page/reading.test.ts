import { expect, test } from 'vitest'
import type { EventRecord } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { forgetRecords, sharedRecord } from '@/store/records'
import { knownActivity, knownPost } from './reading'

const post = (fields: Partial<PostRecord>) => ({ id: 1, post_id: 1, title: '', ...fields }) as PostRecord
const activity: EventRecord = { id: 601, title: '夜行', status_value: '报名进行中' }
const whole = { ...activity, user: { uid: 3, nickname: '方圆', avatar: '' }, is_collect: 0 } as const
const card = post({ event: { id: 601, title: '夜行', is_collect: 1 } })

test.each([
  ['a text that the card holds', { content: '新' }, { content: '新', rest: undefined }],
  ['a summary, and the text of last time', { summary: '新' }, { content: '旧', rest: undefined }],
  ['pictures without a text', {}, { rest: undefined }],
])('what is known of %s', (_, card, shown) => {
  forgetRecords()
  sharedRecord('post', post(card))
  expect(knownPost(1, post({ content: '旧' }))).toMatchObject(shown)
})

test('what a summary leaves out is on its way', () => {
  forgetRecords()
  sharedRecord('post', post({ summary: '新' }))
  expect(knownPost(1)).toMatchObject({ summary: '新', rest: 'coming' })
})

test.each([
  ['a card', activity, undefined, { title: '夜行', rest: 'coming' }],
  ['one that was read before', activity, whole, { user: whole.user }],
  ['one that was collected since', card, whole, { user: whole.user, is_collect: 1 }],
])('what is known of an activity: %s', (_, tapped, copy, shown) => {
  forgetRecords()
  expect(knownActivity(601, tapped, copy)).toMatchObject(shown)
})
