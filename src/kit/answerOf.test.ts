/*
 * Plays through seconds on a fake clock to see when `answerOf` still takes a late answer, and
 * checks that a change of member drops it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { answerOf, type Manner } from './answerOf'
import { members } from './members'

/**
 * Put back by hand: the last test assigns `watch` directly, which `restoreAllMocks` doesn't undo.
 */
const { watch } = members
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  members.watch = watch
})

const touch = () => document.body.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
function turn(hidden: boolean) {
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(hidden)
  document.dispatchEvent(new Event('visibilitychange'))
}
const leave = () => turn(true)
const comeBack = () => turn(false)

/** What happens in which second; the other app answers in the tenth. */
test.each<[string, Manner, Record<number, () => void>, string | undefined]>([
  ['nobody is back yet', {}, {}, 'yes'],
  ['a second tap', {}, { 1: touch }, 'yes'],
  ['a touch of who is back', {}, { 3: touch }, undefined],
  ['an impatient touch before the other app covers this one', {}, { 3: touch, 4: leave }, 'yes'],
  ['back from an app that takes the whole screen', { leavesApp: true }, { 1: leave, 2: comeBack }, undefined],
  ['a look at another app, with a sheet open here', {}, { 1: leave, 2: comeBack }, 'yes'],
])('%s: a late answer counts, or no more', async (_, manner, happens, expected) => {
  // Comes before `answerOf`, which reads the clock at once. A touch at 3 s is past the 2 s
  // opening, so patience ends at 8 s, before the answer at 10 s; leaving at 4 s stops that timer.
  vi.useFakeTimers()
  const answer = answerOf(() => new Promise<string>(resolve => setTimeout(resolve, 10_000, 'yes')), manner)
  for (let second = 0; second <= 10; second++) {
    happens[second]?.()
    await vi.advanceTimersByTimeAsync(1000)
  }
  expect(await answer).toBe(expected)
})

test('neither an answer nor an error reaches somebody else', async () => {
  // Says that the member has changed: an error is then swallowed, not thrown.
  members.watch = () => () => false
  expect(await answerOf(async () => 'token')).toBeUndefined()
  expect(await answerOf(() => Promise.reject(new Error('token')))).toBeUndefined()
})
