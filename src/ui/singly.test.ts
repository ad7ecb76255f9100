import { expect, test } from 'vitest'
import { nextTap, tapAt } from '../../test/taps'
import { singly } from './singly'

test.each([
  ['the second half of a double tap', 200, 1],
  ['another tap', 500, 2],
])('%s counts as such on a phone that gets to it late', async (_, pause, count) => {
  let begun = 0
  const tapped = singly(async () => void begun++)
  const start = performance.now()
  for (const time of [start, start + pause]) await tapAt(time, tapped)
  expect(begun).toBe(count)
})

test('a row waits for its own answer only', async () => {
  const begun: string[] = []
  const tapped = singly(
    (row: string) => new Promise(() => begun.push(row)),
    row => row,
  )
  for (const row of ['first', 'second', 'first']) {
    void tapped(row)
    nextTap()
  }
  expect(begun).toEqual(['first', 'second'])
})
