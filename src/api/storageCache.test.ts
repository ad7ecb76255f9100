/*
 * Runs the storage helpers and the cache of copies against `localStorage`, with fake timers to
 * reach the moment of expiry. The storage is cleared before each test, since the tests fill it or
 * list its keys.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getItem, setItem, storageKeys } from '@/kit/storage'
import { baseUrl } from './settings'
import { clearStorageKeep, storageCache } from './storageCache'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
})
afterEach(() => vi.useRealTimers())

test('a copy lasts as long as it was given, or until it is removed', () => {
  storageCache.put('/forum', { fid: 1 }, 600)
  storageCache.put('/signnum', 0, 600)
  // Put again without a time, the copy no longer ends after 600 seconds. Its 0 must also stay
  // distinct from the `false` of a missing copy.
  storageCache.put('/signnum', 0)
  vi.advanceTimersByTime(599_999)
  expect(storageCache.get('/forum')).toEqual({ fid: 1 })
  vi.advanceTimersByTime(1)
  expect(storageCache.get('/forum')).toBe(false)
  expect(storageCache.get('/signnum')).toBe(0)
  expect(storageKeys()).toEqual(['/signnum'])
})

test('each wipe takes its own records and no others', () => {
  for (const key of ['userInfo', 'homeSeen', 'pageIndexInfo', 'invite_code', 'fontLevel', 'channelData3'])
    localStorage.setItem(key, '"x"')
  storageCache.put(`${baseUrl}vyapi/common/pageIndex`, 'x', 60)

  storageCache.removeAllListCache()
  expect(storageKeys().sort()).toEqual(['fontLevel', 'homeSeen', 'invite_code', 'userInfo'])
  clearStorageKeep()
  expect(storageKeys().sort()).toEqual(['fontLevel', 'invite_code'])
})

/**
 * Fills the storage to the last characters: sizes halve from 1,000,000 down to 1, and a write that
 * fails moves on to the next size.
 */
function fillStorage(name: string) {
  for (let size = 1_000_000; size >= 1; size = Math.floor(size / 2))
    for (let n = 0; n < 9; n++)
      try {
        localStorage.setItem(`${name}${size}-${n}`, JSON.stringify('x'.repeat(size)))
        // The partner key marks a copy, which may be dropped to make room; records named `other`
        // have none and stay.
        if (name === 'copy') localStorage.setItem(`copy${size}-${n}_expire`, '1')
      } catch {
        break
      }
}

test('copies make room for a login when the storage is full', () => {
  setItem('writing.1.draft', { time: 1, writing: '今天的兰花' })
  fillStorage('copy')
  setItem('token', 'abc'.repeat(20))
  // 60 characters and the two quotes of JSON.
  expect(localStorage.getItem('token')).toHaveLength(62)
  expect(getItem('writing.1.draft')).toEqual({ time: 1, writing: '今天的兰花' })
})

test('what finds no room lasts until the app ends', () => {
  setItem('token', 'old')
  fillStorage('other')
  setItem('token', 'abc'.repeat(20))
  expect(getItem('token')).toHaveLength(60)
  // The old token must be gone as well, or the next start would read it.
  expect(localStorage.getItem('token')).toBeNull()
  clearStorageKeep()
  expect(storageKeys()).toEqual([])
})

test('a damaged record reads as missing', () => {
  localStorage.setItem('userInfo', '{"uid":')
  expect(getItem('userInfo')).toBe('')
})
