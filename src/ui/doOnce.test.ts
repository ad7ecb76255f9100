import { beforeEach, expect, test } from 'vitest'
import { lostReply, noReply, okReply, type Reply } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { clearStorage } from '@/kit/storage'
import { createPinia, setActivePinia } from 'pinia'
import { doOnce } from './doOnce'

/** What the back end has, and how often it was asked. */
let entries: number[] = []
let calls = 0
async function draw(what: string, answer: 'lost' | 'lost but done' | 'refused' | 'done') {
  const reply = await doOnce('draw', {
    what,
    traces: async () => okReply([...entries]),
    async send(): Promise<Reply> {
      calls++
      if (answer.includes('done')) entries.push(calls)
      return answer === 'refused' ? noReply('积分不足') : answer === 'done' ? okReply('') : lostReply
    },
  })
  return reply && (reply.yes || reply.msg)
}

beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
  entries = [90]
  calls = 0
})

test('what has arrived is a yes, at once or at the next try, and is not sent again', async () => {
  expect(await draw('a', 'lost but done')).toBe(true)
  expect(await draw('a', 'lost')).toBe('网络繁忙')
  entries.push(91)
  expect(await draw('a', 'done')).toBe(true)
  expect(calls).toBe(2)
  expect(await draw('a', 'refused')).toBe('error')
  expect(await draw('a', 'done')).toBe(true)
  expect(calls).toBe(4)
})

test.each([
  ['the last one may still arrive', false, 'a', '上次提交还没有结果'],
  ['the last one has arrived, and this is another one', true, 'b', '上次提交已经成功'],
])('the member is asked when %s', async (_, arrives, what, told) => {
  await draw('a', 'lost')
  if (arrives) entries.push(91)
  for (const answer of [false, true]) {
    const trying = draw(what, 'lost')
    await expect.poll(() => question.value?.content).toContain(told)
    question.value?.answer(answer)
    expect(await trying).toBe(answer ? '网络繁忙' : undefined)
    if (arrives) break
  }
  expect(calls).toBe(arrives ? 1 : 2)
})
