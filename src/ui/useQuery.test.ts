import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { readAllMessage } from '@/api/notices'
import { lostReply, noReply, okReply, type Reply } from '@/api/reply'
import { topPage } from '@/kit/navigation'
import { emit } from '@/store/events'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { mount } from '../../test/mount'
import { tellSite } from '../../test/site'
import { type QueryResult, isBehind, useQuery } from './useQuery'

function open(load: () => Promise<Reply<string>>, copy?: string, when?: () => boolean, renews = false) {
  let answer: QueryResult<string> | undefined
  mount({
    setup() {
      if (copy) keptUntilLogout('rules-1').set(copy)
      answer = useQuery(load, { kept: 'rules-1', when, renews })
      return () => undefined
    },
  })
  if (!answer) throw new Error('Not drawn')
  return answer
}

test('asks by itself, as soon as it may; what got lost is asked for again when the member or the network is back', async () => {
  const load = vi.fn().mockResolvedValue(lostReply)
  const mayAsk = ref(false)
  const answer = open(load, undefined, () => mayAsk.value)
  const comeBack = () => dispatchEvent(new Event('online'))
  comeBack()
  expect(await answer.renew()).toBe(true)
  expect(load).not.toHaveBeenCalled()
  mayAsk.value = true
  await expect.poll(() => answer).toMatchObject({ now: 'failed', reason: '网络繁忙' })
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(() => load.mock.calls.length).toBe(2)
  await expect.poll(() => answer.now).toBe('failed')
  load.mockResolvedValue(okReply('有'))
  comeBack()
  await expect.poll(() => answer.now).toEqual({ data: '有' })
  comeBack()
  expect(load).toHaveBeenCalledTimes(3)
})

test('what was paid for is asked for until it comes; the page knows that it is behind, for that order alone', async () => {
  const load = vi.fn().mockResolvedValueOnce(okReply('未付')).mockResolvedValueOnce(lostReply)
  const answer = open(load, undefined, undefined, true)
  await expect.poll(() => answer.now).toEqual({ data: '未付' })
  const behind = () => [7, 8].map(order => topPage.value && isBehind(topPage.value, order))
  load.mockResolvedValue(okReply('已付'))
  emit('paid', { orderId: 7 })
  expect(behind()).toEqual([true, false])
  await expect.poll(() => answer.now).toEqual({ data: '已付' })
  await expect.poll(behind).toEqual([false, false])
  expect(load).toHaveBeenCalledTimes(3)
})

test('a step waits for what it needs and asks again for what got lost; a copy of last time doesn’t do', async () => {
  const load = vi.fn().mockResolvedValue(lostReply)
  const answer = open(load, '早先')
  expect(await answer.needed()).toEqual(lostReply)
  expect(load).toHaveBeenCalledTimes(1)
  expect(answer.now).toEqual({ data: '早先' })
  load.mockResolvedValue(okReply('有'))
  expect(await answer.needed()).toMatchObject({ data: '有' })
  expect(await answer.needed()).toMatchObject({ data: '有' })
  expect(load).toHaveBeenCalledTimes(2)
})

test('what only the phone remembers goes with a no, unless a login would change that', async () => {
  const login = { ...noReply(''), data: { need_login: 1 } }
  const load = vi.fn().mockResolvedValueOnce(login).mockResolvedValue(noReply('课程不存在'))
  const answer = open(load, '早先')
  await answer.needed()
  expect(answer.now).toEqual({ data: '早先' })
  await answer.renew()
  expect(answer).toMatchObject({ now: 'failed', reason: '课程不存在' })
  expect(keptUntilLogout('rules-1').get()).toBeUndefined()
})

test('a page asks anew when something on it is refused, and what is gone by then goes from the page', async () => {
  await tellSite('fault', { path: 'vyapi/commessage/readAllMessage', refuse: '商品已售罄' })
  const load = vi.fn().mockResolvedValueOnce(okReply('还剩1件')).mockResolvedValueOnce(okReply('已售罄'))
  const answer = open(load)
  await answer.needed()
  const buy = () => {
    dispatchEvent(new Event('click'))
    return readAllMessage()
  }
  await buy()
  await expect.poll(() => answer.now).toEqual({ data: '已售罄' })
  load.mockResolvedValueOnce(lostReply).mockResolvedValue(noReply('商品已下架'))
  await buy()
  await answer.asking
  expect(answer.now).toEqual({ data: '已售罄' })
  await buy()
  await expect.poll(() => answer).toMatchObject({ now: 'failed', reason: '商品已下架' })
})

test('a page whose own calls are refused each time doesn’t ask in a circle', async () => {
  await tellSite('fault', { path: 'vyapi/commessage/readAllMessage', refuse: '系统繁忙' })
  const load = vi.fn(async () => {
    await readAllMessage()
    return okReply('有')
  })
  dispatchEvent(new Event('click'))
  const answer = open(load)
  await expect.poll(() => load.mock.calls).toHaveLength(2)
  await answer.asking
  await readAllMessage()
  expect(answer.asking).toBeUndefined()
})
