import { expect, test } from 'vitest'
import type { EventRecord } from '@/api/activities'
import type { PostRecord } from '@/api/records'
import { knownReading } from './reading'

const post = (fields: Partial<PostRecord>) => ({ id: 1, post_id: 1, title: '', ...fields }) as PostRecord
const activity: EventRecord = { id: 601, title: '夜行', status_value: '报名进行中' }
const whole = { ...activity, user: { uid: 3, nickname: '方圆', avatar: '' }, is_collect: 0 } as const
const card = post({ event: { id: 601, title: '夜行', is_collect: 1 } })

test.each([
  [
    'a text that the card holds',
    post({ content: '新' }),
    post({ content: '旧' }),
    undefined,
    { content: '新' },
  ],
  [
    'a summary, and the text of last time',
    post({ summary: '新' }),
    post({ content: '旧' }),
    undefined,
    { content: '旧' },
  ],
  ['a summary alone', post({ summary: '新' }), undefined, undefined, { summary: '新', rest: 'coming' }],
  ['pictures without a text', post({}), undefined, undefined, { rest: undefined }],
  ['a card of an activity', activity, undefined, 601, { title: '夜行', rest: 'coming' }],
  ['an activity that was read before', activity, whole, 601, { user: whole.user }],
  ['one that was collected since', card, whole, 601, { user: whole.user, is_collect: 1 }],
])('what is known of %s', (_, tapped, copy, eventId, shown) =>
  expect(knownReading(tapped, copy, eventId)).toMatchObject(shown),
)
