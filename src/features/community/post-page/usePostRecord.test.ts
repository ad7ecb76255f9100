import { beforeEach, expect, test } from 'vitest'
import type { EventRecord } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { usePage } from '@/kit/page'
import { handOver } from '@/store/opened'
import { forgetRecords, sharedRecord } from '@/store/records'
import { mount } from '../../../../test/mount'
import { leaveCopy } from '../../../../test/site'
import { usePostRecord } from './usePostRecord'

const post = (fields: Partial<PostRecord>) => ({ id: 1, post_id: 1, title: '', ...fields }) as PostRecord

beforeEach(() => {
  localStorage.clear()
  forgetRecords()
})

/** What the page shows before the back end has answered. */
function atFirst(query: Record<string, string>) {
  let shown: PostRecord | undefined
  mount({
    setup() {
      Object.assign(usePage().query, { id: '', activityId: '' }, query)
      shown = { ...usePostRecord().reading.value } as PostRecord
      return () => undefined
    },
  })
  return shown
}

test.each([
  ['a text that the card holds', { content: '新' }, '旧', { content: '新', rest: undefined }],
  ['a summary, and the text of last time', { summary: '新' }, '旧', { content: '旧', rest: undefined }],
  ['a summary, while the text is on its way', { summary: '新' }, '', { summary: '新', rest: 'coming' }],
])('what is known of a post: %s', (_, card, copy, shown) => {
  // Lists leave empty what they don't tell.
  sharedRecord('post', post({ content: undefined, ...card }))
  if (copy) leaveCopy('postRecord-1', post({ content: copy }))
  expect(atFirst({ id: '1' })).toMatchObject(shown)
})

const activity: EventRecord = { id: 601, title: '夜行', status_value: '报名进行中' }
const card = post({ event: { id: 601, title: '夜行', is_collect: 1 } })
const user = { uid: 3, nickname: '方圆', avatar: '' }
const copy = post({ id: 601, title: '夜行', user, is_collect: 0 })

test.each([
  ['a card', activity, undefined, { title: '夜行', rest: 'coming' }],
  ['one that was read before', activity, copy, { user, rest: undefined }],
  ['one that was collected since', card, copy, { user, is_collect: 1 }],
])('what is known of an activity: %s', (_, tapped, copy, shown) => {
  if (copy) leaveCopy('activity-601', copy)
  handOver('activity', tapped, 601)
  expect(atFirst({ activityId: '601' })).toMatchObject(shown)
})
