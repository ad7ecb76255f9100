/*
 * Drives the running app in a browser and checks what navigation leaves behind: the page shown,
 * the address, the way back and the place in a long list. Each test opens its own app with
 * `openApp`, so none builds on another. New versions are staged by intercepting requests: script
 * files answer 404 until a navigation request shows that the app has restarted. After a change of
 * the hash, the tests wait for a heading, text or button, since the new address alone doesn't say
 * that its page is drawn.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { doubleTap, frontPage, openApp } from '../../test/openApp'

test('tabs, pages above them, back, reload and a copied address', async () => {
  const { app } = await openApp('/pages/index/index', { uid: 1 })
  await app.getByRole('button', { name: '消息' }).click()
  await app.getByRole('heading', { name: '消息' }).waitFor()
  expect(app.url()).toContain('#/pages/message-page/index')

  // `%25` is an encoded percent sign, so the keyword is "100%". Decoding it twice would throw, and
  // the reload below has to read it from the address again.
  await app.evaluate(() => (location.hash = '/packageA/search/search?keyword=100%25'))
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  await app.reload()
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  await app.goBack()
  await app.getByRole('heading', { name: '消息' }).waitFor()

  await app.evaluate(() => (location.hash = '/no/such-page'))
  await app.getByText('请检查地址是否正确').waitFor()
  expect(app.url()).toContain('#/no/such-page')
  // Playwright refuses to click when several buttons match, so `last` picks the one that comes
  // last in the document.
  await app.getByRole('button', { name: '返回' }).last().click()
  await app.getByRole('heading', { name: '消息' }).waitFor()
})

test('a sheet that a reload has closed costs no step back', async () => {
  const { app } = await openApp('/pages/message-page/index', { uid: 1 })
  await app.getByRole('heading', { name: '消息' }).waitFor()
  await app.evaluate(() => (location.hash = '/packageA/post-page/post-page?id=1'))
  await app.getByRole('button', { name: '更多操作' }).click()
  await app.getByRole('dialog').waitFor()
  // The dialog is still open here. The single `goBack` below has to reach the messages, so no
  // entry for the sheet may use up that step.
  await app.reload()
  await app.getByText('四年前的秋天').waitFor()
  await app.goBack()
  await app.getByRole('heading', { name: '消息' }).waitFor()
})

test('a long text is read on where it was after a reload', async () => {
  const { app } = await openApp('/packageA/post-page/post-page?id=1')
  const heading = app.getByText('五、常用的几个地方')
  await heading.scrollIntoViewIfNeeded()
  await app.reload()
  // Runs in the browser, where `innerHeight` is the height of the window. In one of 800 pixels, a
  // heading at 2400 is out of sight and one at 500 is in sight.
  const isInSight = (text: HTMLElement) => text.getBoundingClientRect().top < innerHeight
  await expect.poll(() => heading.evaluate(isInSight)).toBe(true)
})

test('a page whose code a new version has replaced opens after all', async () => {
  const { app } = await openApp('/packageA/search/search')
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  let restarted = false
  // Stays true from the first load of a document on. A change of the hash sends no navigation
  // request, so it doesn't count as a restart.
  app.on('request', request => (restarted ||= request.isNavigationRequest()))
  await app.route('**/LicenseCenter*.js', route =>
    restarted ? route.continue() : route.fulfill({ status: 404 }),
  )
  // The script of this page is refused until a restart, so the button awaited below can only
  // appear once the app has loaded anew.
  await app.evaluate(() => (location.hash = '/packageA/about-us/license-center'))
  await app.getByText('点击重试').click()
  await app.getByRole('button', { name: '查看大图' }).first().waitFor()
  // The way back has to survive the restart: the search page was opened before it.
  await app.getByRole('button', { name: '返回' }).click()
  await app.getByRole('heading', { name: '搜索' }).waitFor()
})

/** As a new version does that takes the place of these files, until the app restarts. */
async function replaceFiles(app: Page, files: string) {
  // One object that the handlers change and the test reads. Returning the bare values would give
  // the test a copy that stays at false and 0.
  const update = { restarted: false, looks: 0 }
  app.on('request', request => (update.restarted ||= request.isNavigationRequest()))
  await app.route(files, route => (update.restarted ? route.continue() : route.fulfill({ status: 404 })))
  await app.route(/\?site=[^/]+$/, async route => {
    // Whoever navigates gets the true page. Only a look at it by script gets the changed one
    // below.
    if (update.restarted || route.request().isNavigationRequest()) return route.continue()
    // Only the first match is replaced: "index-a1B2.js" becomes "index-new.js", which is how the
    // page looks different from the one that is running.
    const page = await (await route.fetch()).text()
    // The other scripts of the page may be the same as before.
    await route.fulfill({ contentType: 'text/html', body: page.replace(/index-[\w-]+\.js/, 'index-new.js') })
    // Counted after the answer is handed over, so a look that is still under way doesn't count.
    update.looks += 1
  })
  return update
}

test('what a tap needs comes with a restart when a new version has replaced it', async () => {
  const { app } = await openApp('/pages/index/index', { uid: 1 })
  // Nothing is fetched ahead then.
  await app.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { saveData: true } }))
  // The script added above runs only when a document loads, hence this reload. It has to come
  // before `replaceFiles`, or it would itself be taken for the restart.
  await app.reload()
  const update = await replaceFiles(app, '**/assets/next-*.js')
  await frontPage(app).getByRole('button', { name: '发布', exact: true }).tap()
  await expect.poll(() => update.restarted).toBe(true)
})

test('nothing restarts while somebody types, though a new version has replaced what comes next', async () => {
  // Nothing is fetched ahead before this answer has come.
  const path = 'commonapi/system/get_common_config'
  const { app, site } = await openApp('/user/login-reg/ophonelogin', {
    prepare: site => site.post('fault', { path, delay: 60_000, times: 1 }),
  })
  const phone = app.getByPlaceholder('手机号')
  await phone.waitFor()
  // The page is drawn by now, so its own files have come. The replacing must be in place before
  // the answer below lets the fetching ahead begin.
  const update = await replaceFiles(app, '**/assets/*')
  await site.post('answer', { path })
  // Leaves something in the field that a restart could lose.
  await phone.fill('13800000001')
  // Each time, the app has looked whether there is a new version.
  while (update.looks < 2) await phone.tap()
  // That nothing happens can't be waited for, so a restart gets half a second to show itself.
  await app.waitForTimeout(500)
  expect(update.restarted).toBe(false)
})

test('a page that a lost network has kept away opens when it is back', async () => {
  const { app } = await openApp('/packageA/search/search')
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  await app.context().setOffline(true)
  await app.evaluate(() => (location.hash = '/packageB/coupon-page/coupon'))
  await app.getByText('点击重试').waitFor()
  await app.context().setOffline(false)
  // Nobody taps the retry button here: the page has to open by itself once the network is back.
  await app.getByText('新人见面礼').waitFor()
})

test('a double tap on "back" leaves one page', async () => {
  const { app } = await openApp('/packageA/about-us/license-center')
  await app.getByRole('heading', { name: '证照中心' }).waitFor()
  // Puts two pages above the first, one after the other. Going back once leads to `notice`, going
  // back twice would lead to the license page.
  for (const page of ['packageB/notice/notice', 'packageB/bastList/bastList'])
    await app.evaluate(page => (location.hash = `/${page}`), page)
  await app.getByRole('heading', { name: '精品推荐' }).first().waitFor()
  await doubleTap(app, frontPage(app).getByRole('button', { name: '返回' }))
  await app.waitForURL(/notice/)
  // The address also matches when a second step back is still on its way, so it is checked again
  // after a pause.
  await app.waitForTimeout(500)
  expect(app.url()).toContain('notice')
})

// Each row gives a name for the title, the route, the box that scrolls, and the selector of one
// entry in it.
test.each([
  ['orders', '/packageB/order/order', '[role=tabpanel]:not([inert])', '.list > * > *'],
  ['comments', '/packageA/post-page/post-page?id=36&comment=1', '.row > section:not([inert])', 'article'],
])('%s of many pages are read on at the same one after a reload', async (_, route, pane, item) => {
  const { app } = await openApp(route, { uid: 1 })
  // Takes the entry at a fixed point of the window and compares by its text, so the test notices
  // when another entry stands there after the reload.
  const seen = () =>
    app.evaluate(item => document.elementFromPoint(200, 400)?.closest<HTMLElement>(item)?.innerText, item)
  await expect.poll(seen).toBeTruthy()
  // Each poll scrolls up to 1000 further and returns where the box really is. If the entries
  // loaded so far allow only 1400, asking for 2000 gives 1400, and polling goes on until more have
  // come and 6000 is reached.
  const readOn = () =>
    app.locator(pane).evaluate(box => (box.scrollTop = Math.min(box.scrollTop + 1000, 6000)) && box.scrollTop)
  await expect.poll(readOn).toBe(6000)
  await app.waitForTimeout(300)
  const read = await seen()
  // Without this, finding no entry both before and after the reload would pass as the same place.
  expect(read).toBeTruthy()
  await app.reload()
  await expect.poll(seen).toBe(read)
})
