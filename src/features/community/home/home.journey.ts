/*
 * Drives the home page in a browser and checks what its feed keeps, loads again or drops through
 * reloads, failures, logins, pulls, swipes and changes of channel. The helpers start from `feed`,
 * the panel that isn't inert, and look it up anew at each use, so the same locator means another
 * channel's posts once the channel has changed. Faults and blocked routes have to be in place
 * before the step that should meet them.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { knownChannels } from '../../../../demo/seed/known'
import { logInByPassword, openApp, says } from '../../../../test/openApp'

const home = '/pages/index/index'
const feed = (app: Page) => app.locator('[role=tabpanel]:not([inert])')
const posts = (app: Page) => feed(app).getByRole('article')
const pane = (app: Page) => feed(app).locator('.pane')
const scroll = (app: Page, to: number) => pane(app).evaluate((pane, to) => pane.scrollTo(0, to), to)

/** A finger's way over the feed. */
async function drag(app: Page, from: [x: number, y: number], to: [x: number, y: number]) {
  // Touches go through Chromium's devtools protocol, since mouse moves would not arrive as touch
  // events.
  const devtools = await app.context().newCDPSession(app)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: [number, number][]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: points.map(([x, y]) => ({ x, y })) })
  await touch('touchStart', from)
  // Ten moves make it a drag and not a jump: the pull below goes from 300 to 560, so 26 pixels at
  // a time.
  for (let step = 1; step <= 10; step++)
    await touch('touchMove', [
      from[0] + ((to[0] - from[0]) * step) / 10,
      from[1] + ((to[1] - from[1]) * step) / 10,
    ])
  // The protocol wants no points at the end of a touch.
  await touch('touchEnd')
}
const pullDown = (app: Page) => drag(app, [195, 300], [195, 560])

test('the next start shows the same posts at once, liked ones as liked, without a network too', async () => {
  const { app } = await openApp(home, { uid: 1 })
  const liked = (is: boolean) => posts(app).first().locator(`button[aria-pressed=${is}]`)
  await liked(false).click()
  await says(app, '点赞成功')
  // Blocked before the reload, so the posts and the like can only come from what the app has kept.
  await app.context().route('**/site/**', route => route.abort())
  await app.reload()
  await liked(true).waitFor()
})

test('after a failed start, another try brings posts and channels', async () => {
  const { app } = await openApp(home, {
    async prepare(site) {
      // Each of the two calls fails once, so a single tap on the button has to repeat both.
      for (const path of ['vyapi/common/pageIndex', 'vyapi/Channel/getChannelDataList'])
        await site.post('fault', { path, status: 502, times: 1 })
    },
  })
  await app.getByRole('button', { name: '重试' }).click()
  await posts(app).first().waitFor()
  await app.getByRole('tab', { name: '视频' }).waitFor()
})

test('a member whose login has ended leaves no posts behind', async () => {
  const { app, site } = await openApp(home, { uid: 1 })
  await posts(app).first().waitFor()
  await app.getByRole('tab', { name: '关注' }).click()
  // The status and code look like success; only `need_login` tells that the login has ended.
  const body = { code: 200, msg: 'error', data: { need_login: 1 } }
  await site.post('fault', { path: 'vyapi/common/doSupport', body, times: 1 })
  await posts(app).first().locator('[aria-pressed]').click()
  await app.waitForURL(/login-reg/)
  await app.reload()
  // Looks for the key itself, so even an empty value would count as left behind.
  expect(await app.evaluate(() => 'homeSeen' in localStorage)).toBe(false)
})

test('a pull brings posts on top, and the feed goes on below; without a network it says so', async () => {
  const { app, site } = await openApp(home)
  await posts(app).first().waitFor()
  const asked = async () => {
    const calls = await site.calls('vyapi/Channel/getChannelDataList')
    // A call without a page number is listed as 'picked', which tells it apart from the numbered
    // pages.
    return calls.map(({ page = 'picked' }) => page)
  }
  await pullDown(app)
  await expect.poll(asked).toContain('picked')
  await expect
    .poll(async () => {
      // Each round scrolls to the end again, as every page that arrives moves the end further
      // down.
      await scroll(app, 1e6)
      return asked()
    })
    .toContain(3)
  await scroll(app, 0)
  // No second pull can begin while the page still says how the first one ended.
  await feed(app).locator('.pull > [role=status]').waitFor({ state: 'detached' })
  // Only the pull's own call gets lost: if the cards' replies failed too, their message would cover this one.
  await app.route('**/getChannelDataList*', route => route.abort())
  await pullDown(app)
  await says(app, '网络繁忙')
  await posts(app).first().waitFor()
})

test('whoever comes back from a post finds the feed where it was', async () => {
  const { app } = await openApp(home)
  await posts(app).first().waitFor()
  await scroll(app, 2500)
  const post = posts(app).getByText('周六龙门古道').first()
  await post.click()
  await app.waitForURL(/post-page/)
  await app.goBack()
  await app.waitForURL(new RegExp(home))
  // `boundingBox` gives null for a post that isn't drawn, so a number means that it is back on the
  // screen.
  await expect.poll(() => post.boundingBox()).toMatchObject({ y: expect.any(Number) })
})

test('a guest who logs in for a like finds the post where it was, as liked as it is', async () => {
  const { app } = await openApp(home, { uid: 1 })
  const like = posts(app).filter({ hasText: '菜市场阿姨' }).locator('[aria-pressed]')
  const reachPost = async () => {
    await posts(app).first().waitFor()
    // Scrolls only as far as posts are drawn, so that it skips none.
    while (!(await like.count())) {
      await pane(app).evaluate(pane => pane.scrollBy(0, 500))
      await app.waitForTimeout(100)
    }
    await like.scrollIntoViewIfNeeded()
  }
  await reachPost()
  await like.click()
  await says(app, '点赞成功')

  // This ends the login in the browser only. The like stays at the site, so the guest taps a post
  // that the account already likes, and that tap must not take the like away.
  await app.evaluate(() => localStorage.clear())
  await app.reload()
  await reachPost()
  let place: number | undefined
  const rests = async () => {
    const before = place
    place = (await like.boundingBox())?.y
    return place === before
  }
  // The post is at rest once two looks, 500 ms apart, find it at the same height. The first look
  // has nothing to compare with and gives false.
  await expect.poll(rests, { interval: 500 }).toBe(true)
  await like.click()
  await logInByPassword(app)
  await app.waitForURL(new RegExp(home))
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  // `place` is still the height from before the login, and the post has to return to exactly that.
  await expect.poll(async () => (await like.boundingBox())?.y).toBe(place)
})

test('each tab stays where it was scrolled to, however often they are changed', async () => {
  const { app } = await openApp(home)
  await posts(app).first().waitFor()
  await scroll(app, 900)
  for (const tab of ['商城', '首页', '商城', '首页'])
    await app.getByRole('navigation').getByRole('button', { name: tab, exact: true }).last().click()
  await expect.poll(() => pane(app).evaluate(pane => pane.scrollTop)).toBe(900)
})

test('each channel keeps its own posts and place, however fast they are changed', async () => {
  const { app, site } = await openApp(home)
  await posts(app).first().waitFor()
  // Both channels wait a second for their posts, so the answer for the first one comes when the
  // second is already chosen, and must not end up there.
  await site.post('fault', { path: 'vyapi/Channel/getChannelDataList', delay: 1000, times: 2 })
  const video = posts(app).getByText('一分钟学会在板上站起来')
  await app.getByRole('tab', { name: '问答' }).click()
  await app.getByRole('tab', { name: '视频' }).click()
  await video.waitFor()
  await app.getByRole('tab', { name: '问答' }).click()
  await posts(app).first().waitFor()
  // `video` is looked up in the panel that shows now, so this finds a video post that got into the
  // wrong channel.
  expect(await video.count()).toBe(0)
})

test('a swipe past the first channel stays in the app', async () => {
  const { app } = await openApp(home, { uid: 1 })
  await app.getByRole('tab', { name: '关注' }).click()
  await posts(app).first().waitFor()
  // The finger moves right, towards what would come before the first channel, and starts at three
  // heights, from near the top to far down. The pause gives a page change time to happen.
  for (const height of [70, 150, 650]) {
    await drag(app, [50, height], [340, height])
    await app.waitForTimeout(300)
  }
  await posts(app).first().waitFor()
})

test('a channel that is tapped while a swipe still moves the row is the one that shows', async () => {
  const { app } = await openApp(home)
  await posts(app).first().waitFor()
  // Nothing waits after the swipe, so the tap meets the row while it still moves.
  await drag(app, [340, 650], [50, 650])
  await app.getByRole('tab', { name: '话题' }).click()
  const shown = app.getByRole('tabpanel', { name: '话题' })
  await expect.poll(() => shown.boundingBox()).toMatchObject({ x: 0 })
  // The panel may pass x = 0 and move on, so it has to be there half a second later too.
  await app.waitForTimeout(500)
  expect(await shown.boundingBox()).toMatchObject({ x: 0 })
  expect(await app.getByRole('tab', { selected: true }).textContent()).toContain('话题')
})

test('a post that another app names opens above the home tab, if it can be one', async () => {
  const { app } = await openApp(home, { installed: true })
  const start = async (pid: string) => {
    await app.evaluate(pid => sessionStorage.setItem('arguments', JSON.stringify({ pid })), pid)
    await app.reload()
  }
  // This is more than a bare id, so no post may open and the address stays that of the home page.
  await start('12&edit=1')
  await posts(app).first().waitFor()
  expect(app.url()).toMatch(/index$/)
  await start('12')
  await app.waitForURL(/post-page\?id=12$/)
  await app.goBack()
  await posts(app).first().waitFor()
})

test('a first start ends in the channel that the site wants, also when the channels come late', async () => {
  const channel = (id: number, title: string, is_index = 0) => ({ id, title, is_index })
  const channel_list = [channel(knownChannels.video, '视频', 1), channel(knownChannels.recommend, '推荐')]
  const { app, site } = await openApp(home, {
    // The delay of a minute holds the site's channels back until the test lets them go, so the app
    // has to start without them.
    prepare: site =>
      site.post('fault', {
        path: 'vyapi/common/pageIndex',
        body: { code: 200, msg: 'ok', data: { nav: [], channel_list } },
        delay: 60_000,
      }),
  })
  await app.getByRole('tab', { name: '推荐' }).waitFor()
  // Only now do the site's channels arrive, with `is_index` set on the video channel, while
  // another one is already showing.
  await site.post('answer', { path: 'vyapi/common/pageIndex' })
  const video = app.getByRole('tab', { name: '视频', selected: true })
  await video.waitFor()
  // A row that still moves comes to rest within this time, and would take the member along.
  await app.waitForTimeout(500)
  expect(await video.count()).toBe(1)
})
