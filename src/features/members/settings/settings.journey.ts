/*
 * Follows settings in a running app through what the phone stores: what must outlast a reload,
 * what a logout must remove in every window, and what must stay gone once the cache is cleared.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('what is set holds after a restart, and logging out takes no time', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  const popups = frontPage(app).getByRole('switch', { name: '站内消息弹窗提示' })
  const size = frontPage(app).getByRole('button', { name: /^字体大小/ })
  await frontPage(app).getByRole('button', { name: '设置' }).click()
  await popups.click()
  await says(app, '设置成功')
  await size.click()
  await frontPage(app).getByRole('slider').fill('2')
  await app.goBack()
  await app.reload()
  // The label 字体大小 has a 大 of its own, so only the `$` ties the match to the chosen size.
  await expect.poll(() => size.textContent()).toMatch(/大$/)
  await expect.poll(() => popups.isChecked()).toBe(false)

  // A page of the same context shares `localStorage`, like a second window.
  const other = await app.context().newPage()
  await other.goto(app.url().replace(/#.*/, '#/pages/user/index'))
  await frontPage(other).getByText('待付款').waitFor()
  // The logout gets no answer for a minute, so the guest's page can't be waiting for one.
  await site.post('fault', { path: 'vyapi/user/logout', delay: 60_000 })
  await frontPage(app).getByRole('button', { name: '退出登录' }).click()
  await app.getByRole('button', { name: '确定' }).click()
  await frontPage(app).getByText('游客，未登录').waitFor()
  expect(app.url()).toContain('pages/user/index')
  // What another window has seen is gone, too: nobody else may find it.
  await frontPage(other).getByText('游客，未登录').waitFor()
  expect(await other.evaluate(() => JSON.stringify(localStorage).includes('orderCounts'))).toBe(false)
  // Where the built app keeps the styles that all pages share must not make them win over a page's own.
  const figure = frontPage(app).locator('header .nobody')
  expect(await figure.evaluate(({ clientWidth }) => clientWidth)).toBeGreaterThan(60)
})

test('what was cleared is not written again by whatever is still open', async () => {
  const { app } = await openApp('/pages/index/index', { uid: 1 })
  const stored = () => app.evaluate(() => Object.keys(localStorage))
  const leave = () =>
    app.evaluate(() => {
      // The page never really goes into the background: an own property covers the read-only
      // `hidden`, and the event is sent by hand.
      Object.defineProperty(document, 'hidden', { value: true, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    })
  await frontPage(app).getByRole('article').first().waitFor()
  await leave()
  // Leaving does write the key. Without this check, its absence at the end would prove nothing.
  expect(await stored()).toContain('homeSeen')
  // Changing the hash leaves the home page open underneath, where it could write its record again.
  await app.evaluate(() => (location.hash = '#/packageA/set/set'))
  await frontPage(app).getByRole('button', { name: '清除缓存' }).tap()
  await tap(app, '确定')
  await says(app, '清除成功')
  await leave()
  expect(await stored()).not.toContain('homeSeen')
  expect(await app.evaluate(() => localStorage.getItem('cache'))).toBe('[]')
})
