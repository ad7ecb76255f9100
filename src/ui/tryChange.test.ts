/*
 * Taps through `tryChange` against a made-up back end and compares what the page shows with what
 * is stored. Each test sets up a new Pinia and logs in first, as guests get no further than the
 * login. Doubts about lost answers outlive a single call and are kept by member and name, so each
 * test switches a post of its own.
 */
import { forAsker, getUserId, ignoreGone, loginToken } from '@/api/session'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { lostReply, noReply, okReply, type Reply } from '@/api/reply'
import { phoneItem } from '@/kit/storage'
import { logIn } from '../../test/site'
import { nextTap, tapAt } from '../../test/taps'
import { tryChange } from './tryChange'

test('the answer may come between the halves of a double tap: the like stays', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  let isOn = false
  const like = () =>
    tryChange('post 1', {
      isOn: () => isOn,
      show: on => (isOn = on),
      call: async () => okReply({}),
      look: undefined,
    })
  const start = performance.now()
  // The call answers at once, so no pending answer holds back the tap at 200 ms: it must be
  // dropped as the second half of a double tap. The one at 1000 ms takes the like back.
  for (const [time, liked] of [
    [0, true],
    [200, true],
    [1000, false],
  ] as const) {
    await tapAt(start + time, like)
    expect(isOn).toBe(liked)
  }
})

test('an answer that comes after a logout marks nothing as the member had it', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const shown: boolean[] = []
  const call = () => forAsker(async () => (loginToken.remove(), okReply({})))
  const isOn = () => true
  await tryChange('post 2', { isOn, show: on => shown.push(on), call, look: undefined }).catch(ignoreGone)
  // The first entry is the tap, the second the reset for a guest. Had the answer been used, there
  // would be a third.
  expect(shown).toEqual([false, false])
})

test('what only turns over is asked for first where the page may be wrong, and no words count', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  let stored = false
  let isOn = false
  let answer: Reply | undefined = lostReply
  const call = vi.fn(async () => {
    // Turns over whatever is stored, even when the answer is lost, so a blind second call would
    // undo the first.
    stored = !stored
    return answer
  })
  const look = vi.fn<() => Promise<Reply<boolean>>>(async () => okReply(stored))
  const change = (isOld = false) => {
    nextTap()
    return tryChange('post 3', { isOn: () => isOn, show: on => (isOn = on), call, look, isOld: () => isOld })
  }
  // The answer got lost, though the call has done it.
  await change()
  // The page counts as fresh, so nothing was asked before the call.
  expect([isOn, stored, look.mock.calls.length]).toEqual([false, true, 0])
  // Nobody knows: it isn't turned over.
  for (const reply of [lostReply, noReply('该帖子已被删除')]) {
    look.mockResolvedValueOnce(reply)
    await change()
    expect([isOn, stored]).toEqual([false, true])
  }
  await change()
  // The back end says it is on already, which is what was wanted: no second call is made, and the
  // doubt is gone.
  expect([isOn, stored, call.mock.calls.length]).toEqual([true, true, 1])

  answer = okReply({ info: '取消成功，可在“我的关注”中解除' })
  await change()
  // The answer's text isn't read for the state, as `isOnAfter` isn't given.
  expect([isOn, stored, look.mock.calls.length]).toEqual([false, false, 3])
  stored = true
  await change(true)
  expect([isOn, stored, call.mock.calls.length]).toEqual([true, true, 2])
  // What can't be opened can be given up.
  look.mockResolvedValueOnce(noReply('用户已被禁用'))
  await change(true)
  expect([isOn, stored, call.mock.calls.length]).toEqual([false, false, 3])
  // Unless that may have been done.
  isOn = stored = true
  answer = lostReply
  await change()
  look.mockResolvedValueOnce(noReply('用户已被禁用'))
  await change()
  // The lost call has switched it off already. After the refusal another call would switch it on
  // again, so the count stays at 4.
  expect([isOn, stored, call.mock.calls.length]).toEqual([true, false, 4])
  await change()
  expect([isOn, stored, call.mock.calls.length]).toEqual([false, false, 4])
  // Another window has just switched it on.
  stored = true
  // The page isn't old and no answer is in doubt here; the other window's note alone makes
  // `tryChange` ask first.
  phoneItem('switched').set([{ whose: `${getUserId()} post 3`, window: 'other', time: Date.now() }])
  await change()
  expect([isOn, stored, call.mock.calls.length]).toEqual([true, true, 4])
})
