/*
 * Checks `phoneItem` against the browser's real `localStorage`, emptied before each test, while
 * the clock is a fake one that moves only when told.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clearStorage, phoneItem, storageKeys } from './storage'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

const text = phoneItem<string>('text')

test('an item lasts as long as it was given, or until it is removed', () => {
  const forum = phoneItem('/forum')
  const count = phoneItem('count')
  forum.set({ fid: 1 }, 600)
  count.set(0, 600)
  // Set again without seconds, the item loses its end, so it outlives the 600 s of the call
  // before.
  count.set(0)
  vi.advanceTimersByTime(599_999)
  expect(forum.get()).toEqual({ fid: 1 })
  vi.advanceTimersByTime(1)
  expect([forum.get(), count.get()]).toEqual([undefined, 0])
  expect(storageKeys()).toEqual(['count'])
})

function fillStorage(name: string) {
  // Halving the size down to 1 fills even the small gaps that longer texts leave.
  for (let size = 1_000_000; size >= 1; size = Math.floor(size / 2))
    for (let n = 0; n < 9; n++)
      try {
        localStorage.setItem(`${name}${size}-${n}`, JSON.stringify('x'.repeat(size)))
        // The end beside it is what lets `write` throw the record out.
        if (name === 'copy') localStorage.setItem(`copy${size}-${n}_expire`, '1')
      } catch {
        break
      }
}

test('copies make room when the storage is full, and nothing else does', () => {
  const draft = phoneItem('draft')
  draft.set('今天的兰花')
  fillStorage('copy')
  text.set('abc'.repeat(20))
  // 60 letters and the two quotes of JSON.
  expect(localStorage.getItem('text')).toHaveLength(62)
  expect(draft.get()).toBe('今天的兰花')
})

test('what finds no room lasts until the app ends', () => {
  text.set('old')
  fillStorage('other')
  text.set('abc'.repeat(20))
  expect(text.get()).toHaveLength(60)
  expect(localStorage.getItem('text')).toBeNull()
  // `localStorage.clear()` doesn't reach what is held in memory: without this, the next test would
  // read the 60 letters instead of its damaged record.
  clearStorage()
  expect(storageKeys()).toEqual([])
})

test.each(['{"uid":', '""'])('a record that was damaged or emptied reads as missing: %s', record => {
  localStorage.setItem('text', record)
  expect(text.get()).toBeUndefined()
})
