/*
 * Starts the app under many conditions and checks what a guest or a member finds: new and
 * returning phones, stored logins, missing storage, slow or failing calls and no network at all.
 * Most tests prepare the site or the phone's storage first, because the launch reads both right
 * away. Init scripts run before the page's own code on each later load, which is why they are
 * followed by a reload. The unread dot serves as proof of a login, as guests never see it.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, logInByPassword, openApp, says } from '../../test/openApp'

const home = '/pages/index/index'

/** On the messages tab: only members are told of what is new. */
const dot = (app: Page) => app.getByRole('img', { name: '有未读' })

test('a guest starts, and is counted once as new', async () => {
  const { app, site } = await openApp(home)
  await app.getByRole('heading', { name: '首页' }).waitFor()
  await expect.poll(() => site.calls('commonapi/system/firstUser')).toHaveLength(1)
  // Message counters are for members; a guest's start must not ask for them.
  expect(await site.calls('vyapi/Commessage/message_index')).toHaveLength(0)
  await app.reload()
  await expect.poll(() => site.calls('commonapi/system/firstUser')).toHaveLength(2)
  const reports = await site.calls('commonapi/system/firstUser')
  // The first start reports a new user. The reload finds the phone known and reports an active
  // one.
  expect(reports.map(({ user_type }) => user_type)).toEqual(['new', 'active'])
})

test.each([
  [home, 'article', 'vyapi/Channel/getChannelDataList'],
  ['/packageA/post-page/post-page?id=1', 'h1 ~ .content', 'vyapi/com/threadInfo'],
])(
  'what a newcomer sees first at %s is asked for once, long before the app is there',
  async (page, content, path) => {
    const { app, site } = await openApp(page)
    const text = frontPage(app).locator(content).first()
    await text.waitFor()
    // Opening the page has already made calls of its own, so only those after this count matter.
    const before = (await site.calls(path)).length
    // Empties the storage before the app's code runs, as only a phone without any records counts
    // as a newcomer's.
    await app.addInitScript(() => localStorage.clear())
    const early = app.waitForRequest(request => request.url().includes(path))
    await app.route('**/assets/index-*.js', async route => {
      // The main script is held until the request has been seen. If only the app itself asked for
      // the content, both would wait for each other and the test would time out.
      await early
      await route.continue()
    })
    await app.reload()
    await text.waitFor()
    // One more call, not two: the page has to take over the early answer. Had it sent other
    // parameters, it would have asked again.
    expect(await site.calls(path)).toHaveLength(before + 1)
  },
)

test.each([
  ['comes back', {}],
  ['comes back without a stored user record', { userInfo: '""' }],
  ['comes back with a broken user record', { userInfo: '{"uid":' }],
])('a stored login %s', async (_how, storage) => {
  const { app } = await openApp(home, { uid: 1, storage })
  await dot(app).waitFor()
})

test('members log in where the phone keeps nothing for the app', async () => {
  const { app } = await openApp('/user/login-reg/ophonelogin')
  await app.addInitScript(() => {
    for (const place of ['localStorage', 'sessionStorage'])
      Object.defineProperty(window, place, { value: null })
  })
  await app.reload()
  await logInByPassword(app)
  await dot(app).waitFor()
})

test('a login in another window counts in this one at once, and ends its own', async () => {
  const { app, site } = await openApp('/packageB/address/address')
  await app.getByRole('heading', { name: '登录后更精彩' }).waitFor()
  const { data } = (await site.post('login', { uid: 1 })) as { data: { user: object; token: string } }
  const other = await app.context().newPage()
  // An empty page of the same origin shares the storage without running a second app. Browsers
  // report a change of storage only to the other windows, so the writing has to happen there.
  await other.route('**/elsewhere', route => route.fulfill({ contentType: 'text/html', body: '' }))
  await other.goto(new URL('/elsewhere', app.url()).href)
  await other.evaluate(({ user, token }) => {
    localStorage.setItem('userInfo', JSON.stringify(user))
    localStorage.setItem('token', JSON.stringify(token))
  }, data)
  // Nothing was tapped or reloaded here, so the address list must have come through the storage
  // event.
  await frontPage(app).getByText('湖东路18号').waitFor()
})

test('settings that a bad line has lost come later, and with them what the site offers', async () => {
  const { app } = await openApp('/packageA/adminsafe/index', {
    uid: 1,
    // Only the first call fails. The launch asks again after three seconds, and the button appears
    // with the settings.
    prepare: site =>
      site.post('fault', { path: 'commonapi/system/get_common_config', status: 502, times: 1 }),
  })
  await app.getByRole('button', { name: '修改密码' }).waitFor()
})

test('settings that never come hold up neither posts nor what belongs to a member', async () => {
  const { app } = await openApp(home, {
    uid: 1,
    // The delay of ten minutes outlasts the test, so the settings never arrive in it.
    prepare: site => site.post('fault', { path: 'commonapi/system/get_common_config', delay: 600_000 }),
  })
  await frontPage(app).getByRole('article').first().waitFor()
  await app.goto(app.url().replace(/#.*/, '#/packageB/address/address'))
  await frontPage(app).getByText('湖东路18号').waitFor()
})

test('a start without a network shows what there is, and all of it once the network is back', async () => {
  const { app } = await openApp(home, { uid: 1 })
  await dot(app).waitFor()
  await app.context().route('**/site/**', route => route.abort())
  await app.addInitScript(() => {
    // Reads the flag at each call, so the state survives the reload and can be changed without
    // another one.
    Object.defineProperty(navigator, 'onLine', { get: () => !localStorage.getItem('offline') })
  })
  await app.evaluate(() => localStorage.setItem('offline', '1'))
  await app.reload()
  await app.getByRole('heading', { name: '首页' }).waitFor()

  // The calls get through again before the flag is taken away: the app restarts soon after it
  // notices the network, and must then reach the site.
  await app.context().unroute('**/site/**')
  await app.evaluate(() => localStorage.removeItem('offline'))
  await dot(app).waitFor()
})

test("whom the app doesn't reach is told so, and may load it anew", async () => {
  const { app } = await openApp(home)
  await app.getByRole('heading', { name: '首页' }).waitFor()
  // What an old page asks for is gone.
  await app.route('**/assets/index-*.js', route => route.fulfill({ status: 404 }))
  await app.reload()
  const again = app.getByRole('button', { name: '重新加载' })
  await again.waitFor()
  // Lifted before the tap, or the new load would fail in the same way.
  await app.unroute('**/assets/index-*.js')
  await again.tap()
  await app.getByRole('heading', { name: '首页' }).waitFor()
})

test('a shared post waits for no advert', async () => {
  const delayed = ['user/getUniAdList', 'adv/get_open_adv', 'adv/get_open_list']
  const { app } = await openApp('/packageA/post-page/post-page?id=1', {
    prepare: site =>
      Promise.all(delayed.map(path => site.post('fault', { path: `vyapi/${path}`, delay: 60_000 }))),
  })
  await app.getByText('四年前的秋天').waitFor()
})

test('a login that the back end no longer knows leads to one login page', async () => {
  const { app } = await openApp('', {
    uid: 1,
    storage: { token: '"gone"' },
    // The first page waits for its answer, which comes once the login has ended.
    prepare: site => site.post('fault', { path: 'vyapi/adv/get_open_adv', delay: 1500 }),
  })
  await says(app, '登录态过期，请重新登录')
  await app.waitForURL(/ophonelogin/)
  await app.goBack()
  await app.getByRole('heading', { name: '首页' }).waitFor()
  // Gives the held answer time to arrive, in case it would still lead the member away from the
  // home page.
  await app.waitForTimeout(1500)
  expect(app.url()).toContain(home)
})

test('an unfinished outside login ends, and the app goes on for a guest', async () => {
  const { app, site } = await openApp(home, { uid: 1, storage: { thirdLoginType: '"wx"' } })
  // The launch counts the user after it has dealt with the stored login, so by this call the token
  // must be gone.
  await expect.poll(() => site.calls('commonapi/system/firstUser')).toHaveLength(1)
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
  expect(app.url()).toContain(home)
})
