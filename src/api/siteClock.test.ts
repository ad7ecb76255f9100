/*
 * Checks that the site's time is measured anew after the phone's clock has jumped.
 */
import { expect, test, vi } from 'vitest'
import { knowsSiteTime, noteSiteTime, siteNow } from './siteClock'

test('a phone whose clock is set while the app is open learns the time anew, also when its back end hides it', async () => {
  const clock = Date.now
  const isRight = () => Math.abs(siteNow() - clock()) < 10_000
  noteSiteTime()
  await expect.poll(knowsSiteTime).toBe(true)
  // The offset measured before now leaves `siteNow` 3,600,000 ms out, far beyond the 10,000
  // allowed.
  vi.spyOn(Date, 'now').mockImplementation(() => clock() + 3_600_000)
  expect(isRight()).toBe(false)
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(isRight).toBe(true)
})
