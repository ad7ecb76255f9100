import { expect, test, vi } from 'vitest'
import { noteSiteTime, siteNow, toldSiteTime } from './siteClock'

test('after a sleep that no clock of the page has noticed, the time is asked for anew', async () => {
  const running = performance.now.bind(performance)
  const clock = vi.spyOn(performance, 'now').mockImplementation(() => running() + 3_600_000)
  noteSiteTime()
  await expect.poll(toldSiteTime).toBeDefined()
  // An hour ago, as far as the page can tell.
  clock.mockRestore()
  const late = () => Math.round((Date.now() - siteNow()) / 60_000)
  expect(late()).toBe(60)
  document.dispatchEvent(new Event('visibilitychange'))
  await expect.poll(late).toBe(0)
})
