/*
 * Checks how server messages merge into a chat's lines, and until when one's own message can be
 * taken back. Small builders make server messages, lines with ids, and lines just sent or heard.
 * Times are counted from one fixed moment, so the real clock doesn't decide the recall cases.
 */
import { expect, test } from 'vitest'
import type { ImMessage } from '@/api/messageServer'
import { fileAddress } from '@/api/settings'
import { parseTime } from '@/kit/format'
import { type ChatLine, joinNewest, mayRecall, newLine, saidIn } from './chatLines'

const message = (id: number, self: 0 | 1 = 0): ImMessage => ({
  id,
  content: `text ${id}`,
  contentType: 'text',
  self,
  avatar: '',
  date: '',
})
const line = (id: number): ChatLine => ({ ...message(id), key: `key ${id}` })
const sent = (content: string) =>
  newLine({ content, contentType: 'text', self: 1, avatar: '', unsent: 'new' })
const heard = (content: string, id?: number) =>
  newLine({ id, content, contentType: 'text', self: 0, avatar: '' })

test('the newest messages join a chat: each once, in the order of the server, without those taken back', () => {
  // Texts are heard without their ids: one of them has been taken back.
  const lines = [line(1), line(2), line(3), line(4), heard('text 5'), heard('a mistake'), sent('text 6')]
  const said = saidIn(lines)
  // Asked for by then, these came before the answer.
  const later = [sent('on its way'), heard('new'), heard('newer', 8)]
  const joined = joinNewest(
    [...lines, ...later],
    [message(2), message(4), message(5), message(5), message(6, 1)],
    said,
  )
  expect(joined.map(({ id, content }) => [id, content])).toEqual([
    [1, 'text 1'],
    [2, 'text 2'],
    [4, 'text 4'],
    [5, 'text 5'],
    [6, 'text 6'],
    [undefined, 'on its way'],
    [undefined, 'new'],
    [8, 'newer'],
  ])
  expect(joined[1]?.key).toBe('key 2')
})

test('a picture without an answer has arrived when it comes back, whether with its whole address or a path', () => {
  const own = (content: string) => ({ ...message(1, 1), content, contentType: 'img' })
  for (const address of ['upload/1.png', fileAddress('upload/1.png')]) {
    // Made anew for each address, since `joinNewest` writes the id into the line itself.
    const line = { ...sent('/upload/1.png'), contentType: 'img' }
    expect(joinNewest([line], [own(address)], new Set())).toEqual([{ ...line, id: 1, unsent: undefined }])
  }
})

test('a text that was heard before one’s own answer stands there once', () => {
  // The line without an id marks where the new part starts. If it started at id 2, "text 1" would
  // stand among the older lines and again among the joined ones.
  const lines = [heard('text 1'), { ...sent('text 2'), id: 2 }]
  const joined = joinNewest(lines, [message(1), message(2, 1)], saidIn(lines))
  expect(joined.map(({ id }) => id)).toEqual([1, 2])
})

const now = parseTime('2025-03-08 09:10')
const ago = (seconds: number) => now - seconds * 1000
// The limit is 300 seconds. An unreadable field gives way to the next, and a bare hour means
// today: "9:06" is 240 seconds before 09:10, "09:04:59" is 301.
test.each<[boolean, Partial<ChatLine>]>([
  [true, { sendTime: ago(299) }],
  [false, { sendTime: ago(301) }],
  [true, { sendTime: Math.floor(ago(200) / 1000) }],
  [true, { sendTime: String(ago(299)) }],
  [true, { sendTime: '', date: '9:06' }],
  [false, { date: '09:04:59' }],
  [true, { time: '刚刚', date: '2025-03-08 09:08:00' }],
  [false, { date: '刚刚' }],
  [false, { sendTime: ago(1), self: 0 }],
  [false, { sendTime: ago(1), id: undefined }],
])('whether it is %s that %j can be taken back', (may, fields) => {
  expect(mayRecall({ ...line(1), self: 1, ...fields }, now)).toBe(may)
})
