import { loginToken } from '@/api/tokens'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { logIn } from '../../test/site'
import { tryChange } from './tryChange'

test('the answer may come between the halves of a double tap: the like stays', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  let isOn = false
  const like = () =>
    tryChange('post 1', { isOn: () => isOn, show: on => (isOn = on), call: async () => okReply({}) })
  const start = performance.now()
  for (const [time, liked] of [
    [0, true],
    [200, true],
    [1000, false],
  ] as const) {
    const tap = new MouseEvent('click')
    Object.defineProperty(tap, 'timeStamp', { value: start + time })
    document.addEventListener('click', like, { once: true })
    document.dispatchEvent(tap)
    await new Promise(resolve => setTimeout(resolve))
    expect(isOn).toBe(liked)
  }
})

test('an answer that comes after a logout marks nothing as the member had it', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const shown: boolean[] = []
  const call = async () => (loginToken.remove(), lostReply)
  await tryChange('post 2', { isOn: () => true, show: on => shown.push(on), call })
  expect(shown).toEqual([false, false])
})

test.each([
  ['on', ['取消点赞成功', '点赞成功'], 2],
  ['on', ['操作成功'], 1],
  ['off', ['关注成功', '已取消关注'], 2],
  ['off', ['已不再关注该用户'], 1],
])('what is to be %s is that after %j', async (wanted, answers, calls) => {
  setActivePinia(createPinia())
  await logIn(1)
  const call = vi.fn<() => Promise<Reply<{ info?: string }>>>()
  for (const info of answers) call.mockResolvedValueOnce(okReply({ info }))
  let isOn = wanted === 'off'
  await tryChange(`${wanted} ${answers.join()}`, { isOn: () => isOn, show: on => (isOn = on), call })
  expect(isOn).toBe(wanted === 'on')
  expect(call).toHaveBeenCalledTimes(calls)
})
