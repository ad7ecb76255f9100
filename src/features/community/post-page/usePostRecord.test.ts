import { beforeEach, expect, test } from 'vitest'
import type { EventRecord } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { usePage } from '@/kit/page'
import { handOver } from '@/store/opened'
import { forgetRecords, sharedRecord } from '@/store/records'
import { mount } from '../../../../test/mount'
import { leaveCopy, tellSite } from '../../../../test/site'
import { usePostRecord } from './usePostRecord'

const post = (fields: Partial<PostRecord>) => ({ id: 1, post_id: 1, title: '', ...fields }) as PostRecord

beforeEach(() => {
  localStorage.clear()
  forgetRecords()
})

function open(query: Record<string, string>) {
  let shown: ReturnType<typeof usePostRecord>['reading'] | undefined
  mount({
    setup() {
      Object.assign(usePage().query, { id: '', activityId: '' }, query)
      shown = usePostRecord().reading
      return () => undefined
    },
  })
  return () => shown?.value
}

/** What the page shows before the back end has answered. */
const atFirst = (query: Record<string, string>) => ({ ...open(query)() })

test('an activity is one by its address, though its answer names its post', async () => {
  const data = { id: 501, post_id: 7, title: '换书市集' }
  await tellSite('fault', { path: 'vyapi/event/get_event', body: { code: 200, msg: 'ok', data } })
  const shown = open({ activityId: '501' })
  await expect.poll(shown).toMatchObject({ id: 501, post_id: 501, type: 13, event: data })
})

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
const user = { uid: 3, nickname: '方圆', avatar: '' }
const card = post({ user, event: { id: 601, title: '夜行', is_collect: 1 } })
const copy = post({ id: 601, title: '夜行', user, is_collect: 0 })

test.each([
  ['a card', activity, undefined, { title: '夜行', rest: 'coming' }],
  ['one that was read before', activity, copy, { user, rest: undefined }],
  ['one that was collected since', card, copy, { user, is_collect: 1 }],
  ['the card of its post', { ...card, post_id: 7 }, undefined, { post_id: 601, event: { id: 601 } }],
])('what is known of an activity: %s', (_, tapped, copy, shown) => {
  if (copy) leaveCopy('activity-601', copy)
  handOver('activity', tapped, 601)
  expect(atFirst({ activityId: '601' })).toMatchObject(shown)
})
