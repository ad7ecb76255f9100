/*
 * Runs hand-ended promises through `withSpinner` and watches the shared `loading` value, first for
 * two overlapping calls, then for one that follows at once.
 */
import { expect, test } from 'vitest'
import { loading } from '@/kit/dialogs'
import { withSpinner } from './withSpinner'

test('whoever waits sees it, until the last answer is there', async () => {
  const ends: (() => void)[] = []
  const calls = [1, 2].map(() => withSpinner(new Promise<void>(end => ends.push(end))))
  expect(loading.value).toBeUndefined()
  await expect.poll(() => loading.value?.title).toBe('请稍候')
  ends[0]?.()
  await calls[0]
  expect(loading.value).toBeDefined()
  ends[1]?.()
  await calls[1]

  // A task that asks for several things shows one indicator.
  let end = () => {}
  const next = withSpinner(new Promise<void>(resolve => (end = resolve)))
  // Longer than the 100 ms pause, shorter than the 600 ms that an unrelated call would wait.
  await new Promise(resolve => setTimeout(resolve, 200))
  expect(loading.value).toBeDefined()
  end()
  await next
  await expect.poll(() => loading.value).toBeUndefined()
})
