/*
 * Walks through the whole app in a browser, mostly between the home page and a post's page,
 * against a demo site that each test can bend. A fault set with `site.post` decides how a path
 * answers and has to be in place before the step that calls it. With a long delay it holds the
 * answer, until 'answer' lets it go; that gives the tests time to look at what the page shows in
 * between.
 */
import type { Page, Route } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, goTo, openApp, says, tap } from '../../../../test/openApp'
import { knownMembers, knownPosts } from '../../../../demo/seed/known'

const home = '/pages/index/index'
const page = (id: number) => `/packageA/post-page/post-page?id=${id}`
const heading = (app: Page, name: string) => app.getByRole('heading', { level: 1, name }).waitFor()

const noodles = '你吃过最好吃的一碗面'
const threadInfo = 'vyapi/com/threadInfo'

test('from a card and back to the same place, without waiting for the back end', async () => {
  const { app, site } = await openApp(home, { uid: 1 })
  const card = app.getByRole('article').filter({ hasText: noodles }).first()
  await card.scrollIntoViewIfNeeded()
  // Rounded, because a fraction of a pixel is no move.
  const place = () => card.evaluate(card => Math.round(card.getBoundingClientRect().top))
  const before = await place()

  // The record is held back for a minute, so the text has to come from what the phone already
  // knows of the post.
  await site.post('fault', { path: threadInfo, delay: 60_000 })
  await card.getByText(noodles).click()
  await app.getByRole('paragraph').filter({ hasText: '毕业那天他多给了我一个卤蛋' }).waitFor()
  await app.getByRole('tab', { name: '70 评论' }).click()
  await app.goBack()
  // The card is measured only after the post's page has left the document.
  await app.getByRole('heading', { level: 1, name: noodles }).waitFor({ state: 'detached' })
  expect(await place()).toBe(before)
})

test('a card counts and shows the comment that was written on its page', async () => {
  const { app } = await openApp(home, { uid: 1 })
  const card = app.getByRole('article').filter({ hasText: noodles }).first()
  // The count is the button's name, so the same button is found as 71 once the comment has been
  // added.
  await card.getByRole('button', { name: '70' }).click()
  await app.getByText('友善的评论是交流的起点').click()
  await app.getByRole('textbox').fill('明天就去吃')
  await app.getByRole('button', { name: '发送' }).click()
  await says(app, '评论成功')
  await app.goBack()
  await card.getByRole('button', { name: '71' }).waitFor()
  await card.getByText('明天就去吃').waitFor()
})

test('a post that is deleted on a page above its own leaves nobody on an empty one', async () => {
  const { app } = await openApp(home, { uid: knownMembers.admin })
  const card = app.getByRole('article').filter({ hasText: noodles }).first()
  await card.getByText(noodles).click()
  await heading(app, noodles)
  await frontPage(app).getByRole('button', { name: '更多操作' }).first().click()
  await app.getByText('删帖').click()
  await frontPage(app).getByRole('radio').first().click()
  await frontPage(app).getByRole('button', { name: '提交' }).click()
  // Both the page for deleting and the post's page below it have to go; going back one step would
  // end on a post that no longer exists.
  await expect.poll(() => app.url()).toContain(home)
  await expect.poll(() => card.count()).toBe(0)
})

test('what an asker adds to their question stands in it at once', async () => {
  const { app } = await openApp(page(50), { uid: 1 })
  await app.getByRole('button', { name: '问题补充' }).click()
  await app.getByRole('textbox').fill('已经换过锅了')
  await app.getByRole('button', { name: '追问' }).click()
  // Looks inside the article, because the words were also typed into a field.
  await app.getByRole('article').getByText('已经换过锅了').waitFor()
})

test('whoever has answered a question can go on at once', async () => {
  const { app } = await openApp(page(18), { uid: 1 })
  await app.getByRole('button', { name: '我来回答' }).first().click()
  await app.getByRole('textbox').fill('少浇一点')
  // Names match by part unless `exact` is set, and 我来回答 contains 回答 too.
  await app.getByRole('button', { name: '回答', exact: true }).click()
  await app.getByRole('button', { name: '追答' }).waitFor()
})

test('a like and a collection show at once and are taken back when refused', async () => {
  const { app, site } = await openApp(page(35), { uid: 1 })
  for (const [name, path] of [
    ['点赞', 'vyapi/common/doSupport'],
    ['收藏', 'vyapi/common/collect'],
  ] as const) {
    // The refusal is held back, so the pressed state read after the click can't owe anything to
    // the site.
    await site.post('fault', { path, refuse: `今天不能${name}`, delay: 60_000 })
    const button = app.locator('footer').last().getByRole('button', { name })
    await button.click()
    // Read once and without polling: the button has to change with the click itself.
    expect(await button.getAttribute('aria-pressed')).toBe('true')
    // Now the refusal arrives, and the button has to go back to what it was.
    await site.post('answer', { path })
    await says(app, `今天不能${name}`)
    expect(await button.getAttribute('aria-pressed')).toBe('false')
  }
})

// Two answers are on their way at once. The record was asked for before the like and knows nothing
// of it, so taking it over as it is would wipe the like out.
test('a like stays when the record that was on its way comes, and goes when it is refused after that', async () => {
  const { app, site } = await openApp(page(35), { uid: 1 })
  // The post has to be read once before the reload, so that the button is there while the new
  // record is held.
  await heading(app, noodles)
  await site.post('fault', { path: threadInfo, delay: 60_000 })
  await site.post('fault', { path: 'vyapi/common/doSupport', refuse: '今天不能点赞', delay: 60_000 })
  await app.reload()
  const button = app.locator('footer').last().getByRole('button', { name: '点赞' })
  // Listening starts before the answer is let go, or the response could pass unnoticed.
  const fresh = app.waitForResponse(response => response.url().includes(threadInfo))
  await button.click()
  await site.post('answer', { path: threadInfo })
  await fresh
  // Nothing visible should change here, so there is no sign to wait for; the pause gives the page
  // time to take the record in.
  await app.waitForTimeout(200)
  expect(await button.getAttribute('aria-pressed')).toBe('true')
  await site.post('answer', { path: 'vyapi/common/doSupport' })
  await says(app, '今天不能点赞')
  expect(await button.getAttribute('aria-pressed')).toBe('false')
})

test('without a network a post read before is there, and any other can be tried again', async () => {
  const { app, site } = await openApp(page(35))
  await heading(app, noodles)
  await site.post('fault', { path: threadInfo, status: 500 })
  await app.reload()
  // The site answers with an error now, so this heading comes from the copy kept on the phone.
  await heading(app, noodles)

  // Changing the hash moves within the running app, without loading it again.
  await app.evaluate(address => (location.hash = address), page(28))
  const retry = app.getByRole('button', { name: '重试' })
  await retry.waitFor()
  // A fault with nothing but a path lifts the earlier one, so the retry gets a proper answer.
  await site.post('fault', { path: threadInfo })
  await retry.click()
  await heading(app, '一条河为什么会改道')
  await app.getByRole('button', { name: '支付￥ 3 元解锁全部付费内容' }).waitFor()
})

test('a post that is gone says so, leads back and does not come up again', async () => {
  const { app, site } = await openApp(home)
  const open = (address: string) => app.evaluate(address => (location.hash = address), address)
  await open(page(35))
  await heading(app, noodles)
  await app.goBack()
  // The call succeeds but brings no record, which is how the site says that a post is gone.
  await site.post('fault', { path: threadInfo, body: { code: 200, msg: 'ok', data: null } })
  // The post was read before, so a copy was kept. The second round shows that the first refusal
  // removed it as well; otherwise the text would come up again.
  for (let time = 0; time < 2; time++) {
    await open(page(35))
    await says(app, '该帖子已被删除')
    await app.getByRole('tab', { name: '推荐' }).waitFor()
    await expect.poll(() => app.url()).toContain(home)
  }
  expect(await app.getByRole('heading', { level: 1, name: noodles }).count()).toBe(0)
})

test('a guest is asked to log in for what only members read', async () => {
  const { app } = await openApp(page(39))
  await app.waitForURL(/login-reg/)
  // Going back from the login must not lead into it again; the page stays and says what is needed.
  await app.goBack()
  await frontPage(app).getByText('请登录后查看').waitFor()
})

test("links in a text lead to the site's own posts, and elsewhere when the reader agrees", async () => {
  const { app } = await openApp(page(1), { uid: 1 })
  await app.getByRole('link', { name: '社区医院' }).click()
  // The question shows the full address, so the reader sees where the link leads before agreeing.
  const warning = app.getByText('安全性未知，是否继续https://example.com/hospital')
  await warning.waitFor()
  await app.getByRole('button', { name: '取消' }).click()
  await warning.waitFor({ state: 'detached' })
  // This link names a post of the site, so it opens within the app and no question comes first.
  await app.getByRole('link', { name: '等高线入门' }).click()
  await app.waitForURL(/post-page\?id=103/)
})

test('a look at the answers costs once, though the question stands on two phones', async () => {
  const route = page(knownPosts.questionPaidLook)
  const { app, site } = await openApp(route, { uid: 1 })
  // The second phone shares the site and the member of the first.
  const { app: other } = await openApp(route, { uid: 1, on: site })
  // Both phones open the payment before either confirms, so the second still offers a look that
  // has been paid for by then.
  for (const phone of [app, other]) await tap(phone, '我要围观')
  for (const phone of [app, other]) {
    await tap(phone, '确认支付')
    await frontPage(phone).getByText('已采纳').waitFor()
  }
  // The second phone shows the answers as well, but without a payment of its own.
  expect(await site.calls('vyapi/answer/payLook')).toHaveLength(1)
})

test('a post comes with its text, so that nothing below it jumps', async () => {
  const { app } = await openApp(page(35))
  const text = frontPage(app).getByText('店去年关了')
  await text.waitFor()
  // Texts with markup wait for this file. The post itself is on the phone by now.
  const held = new Promise<Route>(resolve => void app.route(/cleanHtml/, resolve))
  // Returns as soon as the new document begins to arrive; waiting for it to load fully could hang
  // on the file that is held.
  await app.reload({ waitUntil: 'commit' })
  const file = await held
  await app.waitForTimeout(300)
  // While the text waits, the line with the views has to wait too, or the text would push it down
  // on arrival.
  expect(await frontPage(app).getByText('浏览').count()).toBe(0)
  await file.continue()
  await text.waitFor()
})

// Opened directly, the film has no page to return to and its arrow leads home; reached from
// another page, it leads back there.
test.each([
  ['返回', '/packageA/about-us/about-us'],
  ['首页', home],
])(
  'a film plays and pauses by a tap on its middle, and the arrow over it leads away: %s',
  async (way, to) => {
    const { app } = await openApp(way === '首页' ? page(12) : to)
    if (way === '返回') await goTo(app, page(12))
    const film = frontPage(app).locator('video')
    // The first tap starts the film, the second pauses it.
    for (const paused of [false, true]) {
      // The tap goes to the element around the film.
      await tap(app, film.locator('..'))
      await expect.poll(() => film.evaluate((film: HTMLVideoElement) => film.paused)).toBe(paused)
    }
    await tap(app, way)
    await expect.poll(() => app.url()).toContain(to)
  },
)
