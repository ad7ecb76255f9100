/*
 * Drives the video viewer in a real browser, from the tap on a card or from a link to swiping,
 * pausing, liking and recovering from a bad line. The helpers look only at the section in sight,
 * which is the one that isn't inert. Swipes scroll the list by script, so most steps then wait for
 * a film to be marked as playing before they go on.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { knownChannels } from '../../../../demo/seed/known'
import { openApp, says, tap } from '../../../../test/openApp'

const viewer = '/packageC/immersive-browse/immersive-browse'
const inSight = (app: Page) => app.locator('.viewer section:not([inert])')
/**
 * Waits for the classes to be in the page, not for the element to be seen, and the title makes
 * sure that it is the expected post.
 */
const playing = (app: Page, title: string) =>
  inSight(app).filter({ hasText: title }).locator('.playing.visible').waitFor({ state: 'attached' })

const swipe = (app: Page, step = 1) =>
  app.evaluate(step => {
    // One step is the height of the list, thus one video; -1 goes back. The smooth scrolling is
    // still under way when this returns.
    const list = document.querySelector('.viewer .list')
    list?.scrollBy({ top: step * list.clientHeight, behavior: 'smooth' })
  }, step)

const film = (app: Page) =>
  inSight(app)
    .locator('video')
    .evaluate((video: HTMLVideoElement) => ({ time: video.currentTime, paused: video.paused }))

test.each([
  ['a channel', undefined, '混排', '第6个短片', '第7个短片'],
  ['a channel in two columns', 1, '混排双列', '第6个短片', '第7个短片'],
])('from %s the tapped video plays among its neighbours; the list stays where it was', async (...given) => {
  const [, uid, tab, tapped, next] = given
  const { app } = await openApp('/pages/index/index', {
    uid,
    prepare: site => site.post('channels', { ids: [knownChannels.mixed, knownChannels.mixedColumns] }),
  })
  await app.getByRole('article').first().waitFor()
  await app.getByRole('tab', { name: tab, exact: true }).click()
  const pane = app.locator('[role=tabpanel]:not([inert]) .pane')
  const card = pane.getByText(tapped)
  // The card isn't in the page until its part of the list has loaded, so it scrolls on in steps of
  // 600 pixels.
  while (!(await card.count())) {
    await pane.evaluate(pane => pane.scrollBy(0, 600))
    await app.waitForTimeout(100)
  }
  await card.scrollIntoViewIfNeeded()
  // Measured after the card was brought into view, since that may scroll the pane too.
  const place = await pane.evaluate(pane => pane.scrollTop)
  await card.tap()
  await playing(app, tapped)
  await swipe(app)
  await playing(app, next)
  await swipe(app, -1)
  await playing(app, tapped)
  await app.getByRole('button', { name: '返回' }).tap()
  await app.locator('.viewer').waitFor({ state: 'detached' })
  expect(await pane.evaluate(pane => pane.scrollTop)).toBe(place)
})

test('a shared video plays at once and leads on to its list, a withdrawn one to the list alone', async () => {
  const link = `${viewer}?channelId=7&immersiverIndex=4&immersiverPage=3&isShare=1`
  const { app } = await openApp(`${link}&id=50002`)
  await playing(app, '会员一号自己的视频')
  await swipe(app)
  await playing(app, '一分钟学会在板上站起来')
  // The way back from the login leads to the video in sight.
  await inSight(app).getByRole('button', { name: '点赞' }).tap()
  // The `\b` keeps 110 from passing for 11.
  await expect.poll(() => app.evaluate(() => localStorage.getItem('loginRedirectUrl'))).toMatch(/[?&]id=11\b/)

  const { app: other } = await openApp(`${link}&id=38`)
  await says(other, '该帖子已被删除')
  // The same video that follows the shared one above, here reached without a swipe.
  await playing(other, '一分钟学会在板上站起来')
})

test('one tap pauses, two like; a paused film stays paused at its second while its comments are read', async () => {
  const { app } = await openApp(`${viewer}?id=50007&channelId=7&immersiverPage=2`, { uid: 1 })
  await playing(app, '第7个短片')
  const like = inSight(app).getByRole('button', { name: '点赞' })
  // Both are sent at once, so that a slow machine puts no pause between them.
  await Promise.all([1, 2].map(() => app.touchscreen.tap(180, 300)))
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  // The first of the two taps must not have paused the film.
  expect((await film(app)).paused).toBe(false)

  await tap(app, inSight(app).filter({ hasText: '第7个短片' }))
  await expect.poll(() => film(app)).toMatchObject({ paused: true })
  const before = await film(app)
  await inSight(app).getByRole('button', { name: '评论' }).tap()
  await app.getByText('全部评论').first().waitFor()
  await app.goBack()
  // Gives a film that wrongly went on the time to move, which the comparison of its second would
  // show.
  await app.waitForTimeout(500)
  expect(await film(app)).toEqual(before)

  // A tap just before a swipe does nothing to the next video.
  await app.touchscreen.tap(180, 300)
  await swipe(app)
  await playing(app, '第8个短片')
  // A pause from the earlier tap could come late, so the state is read only after a while.
  await app.waitForTimeout(400)
  expect((await film(app)).paused).toBe(false)
})

test('what a bad line holds back comes where the member waits for it: a film, and the next video', async () => {
  const path = 'vyapi/Channel/getChannelDataList'
  const { app, site } = await openApp(`${viewer}?id=50001&channelId=7`, { uid: 1 })
  await playing(app, '第1个短片')
  await app.context().setOffline(true)
  const failure = inSight(app).getByText('视频暂时无法播放')
  // Films loaded before the line broke may still play, so it swipes until one is reached that
  // can't.
  while (!(await failure.count())) {
    await swipe(app)
    await app.waitForTimeout(800)
  }
  await app.context().setOffline(false)
  // No tap here: the film has to start by itself once the network is back.
  await inSight(app).locator('.playing.visible').waitFor({ state: 'attached' })

  await site.post('fault', { path, status: 502 })
  const retry = app.getByRole('button', { name: '重试' })
  const sections = app.locator('.viewer section')
  // Without a button or a box this gives NaN, which is not below 800, so the poll goes on.
  const isInSight = async () =>
    Number((await retry.boundingBox({ timeout: 100 }).catch(() => undefined))?.y) < 800
  await expect
    .poll(async () => {
      // Scrolled anew at each try, because the list may have grown since the last one.
      await app.locator('.viewer .list').evaluate(list => (list.scrollTop = list.scrollHeight))
      return isInSight()
    })
    .toBe(true)
  // Taken before the retry: of 12 sections, `nth(11)` is the last, and what loads in that place
  // must be in sight without another swipe.
  const count = await sections.count()
  await site.post('fault', { path })
  await retry.tap()
  const next = sections.nth(count - 1).getByRole('button', { name: '点赞' })
  await expect.poll(async () => Number((await next.boundingBox())?.y)).toBeLessThan(800)
})

test('after many quick swipes there are still three films, of which one plays', async () => {
  const { app } = await openApp(`${viewer}?id=50001&channelId=7`)
  await playing(app, '第1个短片')
  // Twenty swipes forward and ten back, at intervals too short to wait for each film to start.
  for (let step = 0; step < 30; step++) {
    await swipe(app, step < 20 ? 1 : -1)
    await app.waitForTimeout(120)
  }
  // Lets the viewer settle first; in the midst of a swipe the number of playing films says
  // nothing.
  await inSight(app).locator('.playing.visible').waitFor({ state: 'attached' })
  expect(await app.locator('video').count()).toBe(3)
  expect(
    await app
      .locator('video')
      .evaluateAll(films => films.filter(film => !(film as HTMLVideoElement).paused).length),
  ).toBe(1)
})
