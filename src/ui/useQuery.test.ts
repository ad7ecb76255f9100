import { expect, test, vi } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { keptCopy } from '@/store/keptCopy'
import { useStore } from '@/store/root'
import { mount } from '../../test/mount'
import { logIn } from '../../test/site'
import { type Answer, useQuery } from './useQuery'

function open(load: () => Promise<Reply<string>>, copy?: string) {
  let answer: Answer<string> | undefined
  mount({
    setup() {
      if (copy) keptCopy('answer').set(copy)
      answer = useQuery(load, { kept: 'answer' })
      return () => undefined
    },
  })
  if (!answer) throw new Error('Not drawn')
  return answer
}

test('an answer that did not come is asked for again when the network is back, and no longer than that', async () => {
  const load = vi.fn().mockResolvedValueOnce(lostReply).mockResolvedValue(okReply('有'))
  const answer = open(load)
  const comeBack = () => dispatchEvent(new Event('online'))
  comeBack()
  expect(load).not.toHaveBeenCalled()
  expect(await answer.renew()).toBe(false)
  expect(answer).toMatchObject({ now: 'failed', reason: '网络繁忙' })
  comeBack()
  await expect.poll(() => answer.now).toEqual({ data: '有' })
  comeBack()
  expect(load).toHaveBeenCalledTimes(2)
})

test('an answer that comes after its member has logged out is shown to nobody, and kept for nobody', async () => {
  await logIn(1)
  let tell: (reply: Reply<string>) => void = () => {}
  const answer = open(() => new Promise(resolve => (tell = resolve)))
  const renewal = answer.renew()
  useStore().logout()
  await logIn(2)
  tell(okReply('别人的私信'))
  await renewal
  expect(answer.now).toBe('failed')
  expect(keptCopy('answer').get()).toBeUndefined()
})

test('a step waits for what it needs and asks again for what got lost; a copy of last time doesn’t do', async () => {
  const load = vi.fn().mockResolvedValue(lostReply)
  const answer = open(load, '早先')
  void answer.renew()
  expect(await answer.needed()).toEqual(lostReply)
  expect(load).toHaveBeenCalledTimes(1)
  expect(answer.now).toEqual({ data: '早先' })
  load.mockResolvedValue(okReply('有'))
  expect(await answer.needed()).toMatchObject({ data: '有' })
  expect(await answer.needed()).toMatchObject({ data: '有' })
  expect(load).toHaveBeenCalledTimes(2)
})
