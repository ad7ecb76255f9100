import { beforeEach, expect, test } from 'vitest'
import { lostReply, noReply, okReply, type Reply } from '@/api/reply'
import { dialogs, question } from '@/kit/dialogs'
import { clearStorage } from '@/kit/storage'
import { createPinia, setActivePinia } from 'pinia'
import { endWriting } from '@/store/keptWriting'
import { doOnce } from './doOnce'

/** What the back end has, and how often it was asked. */
let entries: number[] = []
let calls = 0
async function draw(
  answer: 'lost' | 'lost but done' | 'refused' | 'refused but done' | 'done' | 'done twice',
) {
  const reply = await doOnce('draw', {
    traces: async () => okReply([...entries]),
    ifTwice: '参与了两次',
    async send(): Promise<Reply> {
      calls++
      if (answer.includes('done')) entries.push(calls)
      if (answer.includes('twice')) entries.push(-calls)
      if (answer.includes('refused')) return noReply('积分不足')
      return answer.startsWith('done') ? okReply('') : lostReply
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

test('what has arrived is a yes, though its answer got lost or was for a second one; the next one goes out', async () => {
  expect(await draw('lost but done')).toBe(true)
  expect(await draw('refused but done')).toBe(true)
  expect(await draw('refused')).toBe('error')
  expect(await draw('done')).toBe(true)
  expect(calls).toBe(4)
})

test.each([
  ['may still arrive', false, '上次提交还没有结果'],
  ['has arrived since', true, '上次提交已经成功'],
])('the member is asked when the last one %s, also after a logout', async (_, arrives, told) => {
  await draw('lost')
  if (arrives) entries.push(91)
  endWriting()
  for (const answer of [false, true]) {
    const trying = draw('lost')
    await expect.poll(() => question.value?.content).toContain(told)
    question.value?.answer(answer)
    expect(await trying).toBe(answer ? '网络繁忙' : undefined)
    if (arrives) break
  }
  expect(calls).toBe(arrives ? 1 : 2)
})

test('the member hears when one sending was taken twice, but not when they have sent two', async () => {
  await draw('done')
  await draw('done')
  await new Promise(resolve => setTimeout(resolve))
  expect(dialogs.toast).toBeUndefined()
  await draw('done twice')
  await expect.poll(() => dialogs.toast?.text).toBe('参与了两次')
})

test('a refused second try doesn’t hide that the first has arrived', async () => {
  await draw('lost')
  const second = draw('refused')
  await expect.poll(() => question.value?.content).toContain('上次提交还没有结果')
  question.value?.answer(true)
  expect(await second).toBe('error')
  entries.push(91)
  const third = draw('done')
  await expect.poll(() => question.value?.content).toContain('上次提交已经成功')
  question.value?.answer(false)
  await third
  expect(calls).toBe(2)
})
