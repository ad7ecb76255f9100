/*
 * Checks when a kept answer is asked for again, and whom a late one reaches. Each test mounts a
 * component around the composable and supplies the load function, so it decides how the reply
 * comes.
 */
import { expect, test, vi } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { logIn } from '../../test/site'
import { mount } from '../../test/mount'
import { keptCopy } from './keptCopy'
import { useStore } from './root'
import { type KeptAnswer, useKeptAnswer } from './useKeptAnswer'

function open(load: () => Promise<Reply<string>>) {
  let answer: KeptAnswer<string> | undefined
  mount({ setup: () => ((answer = useKeptAnswer('answer', load)), () => undefined) })
  if (!answer) throw new Error('Not drawn')
  return answer
}

test('an answer that did not come is asked for again when the network is back, and no longer than that', async () => {
  const load = vi.fn().mockResolvedValueOnce(lostReply).mockResolvedValue(okReply('有'))
  const answer = open(load)
  const comeBack = () => dispatchEvent(new Event('online'))
  // Nothing has been asked for and failed yet, so coming back online loads nothing.
  comeBack()
  expect(load).not.toHaveBeenCalled()
  expect(await answer.renew()).toBe(false)
  expect(answer).toMatchObject({ data: undefined, failed: true, reason: '网络繁忙' })
  comeBack()
  await expect.poll(() => answer).toMatchObject({ data: '有', failed: false })
  comeBack()
  expect(load).toHaveBeenCalledTimes(2)
})

test('an answer that comes after its member has logged out is shown to nobody, and kept for nobody', async () => {
  await logIn(1)
  let tell: (reply: Reply<string>) => void = () => {}
  const answer = open(() => new Promise(resolve => (tell = resolve)))
  // The tell function is replaced only when load runs, so the renewal starts before the logout and
  // its reply is held back until member 2 is in.
  const renewal = answer.renew()
  useStore().logout()
  await logIn(2)
  tell(okReply('别人的私信'))
  await renewal
  expect(answer.data).toBeUndefined()
  expect(keptCopy('answer').get()).toBeUndefined()
})
