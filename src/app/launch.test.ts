/*
 * Checks parts of the launch without a browser journey: invite codes, outdated copies, page view
 * reports and polling. Storage, store and the mocked `fetch` are reset before each test, so counts
 * start from nothing.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearStorage, phoneItem } from '@/kit/storage'
import { useStore } from '@/store/root'
import { outdated } from './cacheFlush'
import { startForegroundLife } from './foreground'
import { inviteCodeIn } from './launch'
import { countPageView } from './usage'

const fetch = vi.spyOn(window, 'fetch')

beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
  // The promise never settles: calls can be counted, but no answer sets off anything further.
  fetch.mockReset().mockReturnValue(new Promise(() => {}))
})

test.each([
  ['LT00001', 'LT00001'],
  ['"LT00001"', 'LT00001'],
  ['123456789', '123456789'],
  ['LT000001', ''],
  ['', ''],
])('the invite code in %s is "%s"', (text, code) => {
  expect(inviteCodeIn(text)).toBe(code)
})

test('copies that changed on the back end are found whatever the order of the list', () => {
  const before = [
    { name: 'mall', update_time: 1 },
    { name: 'grade', update_time: 1 },
  ]
  const now = [
    { name: 'announce', update_time: 1 },
    { name: 'grade', update_time: 1 },
    { name: 'mall', update_time: 2 },
  ]
  // `mall` went from 1 to 2 and `announce` is new, which counts as changed. `grade` has only
  // moved.
  expect(outdated(before, now)).toEqual(['announce', 'mall'])
})

test('every hundred page views are reported at once', () => {
  for (let view = 1; view <= 98; view++) countPageView()
  expect(fetch).not.toHaveBeenCalled()
  // The 99th call sends the report and sets the count back to 0.
  countPageView()
  expect(fetch).toHaveBeenCalledOnce()
  expect(phoneItem('viewCount').get()).toBe(0)
})

test('message counters stay fresh for whoever is logged in, while the app is looked at', () => {
  // The clock itself stays real, so the hourly advert isn't due when the app is shown again.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const store = useStore()
  const getMessage = vi.spyOn(store, 'getMessage').mockResolvedValue()
  // Returns the total so far, not the calls of these ten minutes.
  const tenMinutesLater = () => (vi.advanceTimersByTime(600_000), getMessage.mock.calls.length)
  startForegroundLife()
  expect(tenMinutesLater()).toBe(0)
  store.hasLogin = true
  expect(tenMinutesLater()).toBe(1)

  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  // Still 1, as polling stops while the app is hidden.
  expect(tenMinutesLater()).toBe(1)
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  // Showing the app starts a new interval, so ten minutes bring exactly one call more.
  expect(tenMinutesLater()).toBe(2)
  vi.useRealTimers()
})
