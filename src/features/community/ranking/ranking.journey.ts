/*
 * Drives the ranking pages in a browser, looking at scroll positions, late answers and the chosen
 * time of each tab. The locators are looked up anew on each use, so they follow the tabs as they
 * move.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp } from '../../../../test/openApp'

/** Covered pages stay in the document: only the front one counts. */
const tab = (app: Page, name: string) => frontPage(app).getByRole('tab', { name })
const pane = (app: Page, name = '') => frontPage(app).getByRole('tabpanel', { name, exact: true })

test('another board may move its tabs among the others, but not from under the finger; it opens whole', async () => {
  const { app } = await openApp('/packageA/ranking/index')
  const height = async () => (await tab(app, '动态').boundingBox())?.y ?? 0
  const before = await height()
  await tab(app, '动态').tap()
  await expect.poll(() => pane(app).evaluate(box => box.scrollTop)).toBeGreaterThan(300)
  // The pane has scrolled by more than 300 pixels, yet the tapped tab must be where it was, to
  // within half a pixel.
  await expect.poll(height).toBeCloseTo(before, 0)

  await frontPage(app)
    .locator('section', { has: app.getByRole('tab') })
    .last()
    .getByText('查看更多')
    .tap()
  const posts = pane(app, '动态').locator('.post')
  await posts.nth(8).scrollIntoViewIfNeeded()
  // Noted just before the post is opened, since going back must restore exactly this position.
  const place = await pane(app, '动态').evaluate(box => box.scrollTop)
  await posts.nth(8).tap()
  await app.waitForURL(/post-page/)
  await app.goBack()
  await expect.poll(() => pane(app, '动态').evaluate(box => box.scrollTop)).toBe(place)
})

test('each tab counts the comments of its own time; a late answer for another time changes nothing', async () => {
  const { app, site } = await openApp('/packageA/ranking/forum?type=1')
  const posts = pane(app, '帖子').locator('.post')
  await posts.nth(5).waitFor()
  const path = 'commonapi/rank/ThreadRankList'
  // Holds back one answer, the one for the weekly ranking, so that the 24-hour ranking chosen
  // after it is shown first.
  await site.post('fault', { path, delay: 60_000, times: 1 })
  await app.getByText('时间').tap()
  await app.getByText('总排行').waitFor()
  await app.getByText('周排行').tap()
  await app.getByText('24小时排行').tap()
  await pane(app, '帖子').getByText('没有更多了').waitFor()
  const count = await posts.count()
  // The wait starts before the held answer is released, or the response could slip by unseen.
  const late = app.waitForResponse(/ThreadRankList/)
  await site.post('answer', { path })
  await late
  // Gives the page time to handle the late answer; without this the count would be compared too
  // early to prove anything.
  await app.waitForTimeout(200)
  expect(await posts.count()).toBe(count)
  await app.getByText('取消').tap()
  await tab(app, '视频').tap()
  await app.getByText('时间').tap()
  // The choice of 24 hours belonged to the posts, so the videos still stand at the total ranking.
  // After the reload the posts must have theirs back.
  await app.getByRole('button', { name: '总排行', pressed: true }).waitFor()
  await app.reload()
  await tab(app, '帖子').tap()
  await app.getByText('时间').tap()
  await app.getByRole('button', { name: '24小时排行', pressed: true }).waitFor()
})
