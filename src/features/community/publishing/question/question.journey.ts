/*
 * Plays the asker, a moderator and a paying reader in a browser, and checks that questions,
 * payments, answers and invitations survive lost replies and early exits. Each test opens the app,
 * gets a `site` along with it, and plans failures there with `fault` before the tap that runs into
 * them. With `done: true` the site does the work although its reply is an error; without it the
 * work is left undone. What the pages show is then compared with the requests from `site.calls`.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { knownMembers, knownPosts } from '../../../../../demo/seed/known'
import {
  enterPassword,
  frontPage,
  goTo,
  openApp,
  type OpenOptions,
  says,
  tap,
} from '../../../../../test/openApp'

test('a bounty is paid once; who comes back without having paid has lost nothing', async () => {
  const { app, site } = await openApp('/packageE/publish/quiz', { uid: 1 })
  const top = frontPage(app)
  const button = (name: string) => top.getByRole('button', { name, exact: true })
  const title = top.getByPlaceholder('请输入标题')
  await title.fill('C#和F#，先学哪个？')
  await top.getByPlaceholder('具体描述').fill('会一点#python#')
  await button('户外徒步').tap()

  await top.getByText('悬赏设置').tap()
  await top.getByRole('radio', { name: '兰币' }).check()
  await top.getByPlaceholder('请输入', { exact: true }).fill('12.345')
  await button('确 定').tap()
  // The third decimal is cut off, not rounded up: 12.345 becomes 12.34, and the same 12.34 is
  // expected in every request below.
  await top.getByText('兰币+12.34').waitFor()

  const pay = top.getByRole('button', { name: '确认支付' })
  // Leaving the payment has to be confirmed. The title is polled because `inputValue` reads once
  // and would not wait for the text to return.
  const back = async () => {
    await app.goBack()
    await app.getByRole('button', { name: '确认', exact: true }).tap()
    await expect.poll(() => title.inputValue()).toBe('C#和F#，先学哪个？')
  }
  await button('发布').tap()
  await pay.waitFor()
  await back()

  // Whoever leaves while it goes out hears that nobody can read it yet.
  const path = 'vyapi/answer/sendQuestion'
  // The long delay holds the request, so that the progress bar can be seen and the page left while
  // it is still under way. Posting `answer` below ends the wait.
  await site.post('fault', { path, delay: 60_000, times: 1 })
  await button('发布').tap()
  await top.getByRole('progressbar', { name: '正在发送' }).waitFor()
  await app.goBack()
  await app.waitForURL(/index\/index$/)
  await site.post('answer', { path })
  await says(app, '问题尚未发布')
  await goTo(app, '/packageE/publish/quiz')
  await expect.poll(() => title.inputValue()).toBe('C#和F#，先学哪个？')

  // The bounty is taken, but nobody hears of it.
  await site.post('fault', { path: 'payapi/index/pay_order', status: 500, done: true, times: 1 })
  // Without `times` this fault lasts until it is posted again with no status. Until then the app
  // can't learn that the order was paid.
  await site.post('fault', { path: 'payapi/index/queryOrder', status: 500 })
  await button('发布').tap()
  await pay.tap()
  await enterPassword(app)
  await top.getByText('正在确认支付结果').waitFor()
  await app.goBack()
  await site.post('fault', { path: 'payapi/index/queryOrder' })
  // No payment is confirmed this time: the order is already paid, so the question has to come out
  // straight away.
  await button('发布').tap()

  const published = app.getByRole('article').filter({ hasText: 'C#和F#，先学哪个？' })
  await published.waitFor()
  expect(await published.count()).toBe(1)
  const sent = await site.calls(path)
  const question = { type: 12, fid: 1, content: '会一点#python#', topic: '' }
  const bounty = { award_score: 12.34, award_score_type: 10000 }
  // `toMatchObject` also compares the length of arrays, so this demands exactly four requests: one
  // before the first payment was left, the one that was held, one before the payment that went
  // through, and the last one.
  expect(sent).toMatchObject(Array(4).fill({ ...question, ...bounty }))
  // Only the request after the payment carries an id. The three before it must not, as nothing had
  // been paid by then.
  expect(sent.map(({ id }) => !!id)).toEqual([false, false, false, true])
})

// The first question leaves an order whose outcome stays unknown to the end, as the query keeps
// failing. `bountyOf` names the order of a new question after its own writing, so the second
// question, which has no bounty, must appear without waiting for it.
test('a question waits for no payment but its own', async () => {
  const { app, site } = await openApp('/packageE/publish/quiz', { uid: 1 })
  const write = async (title: string) => {
    await frontPage(app).getByPlaceholder('请输入标题').fill(title)
    await frontPage(app).getByPlaceholder('具体描述').fill('急')
  }
  await write('谁捡到一副手套？')
  await tap(app, frontPage(app).getByText('悬赏设置'))
  await frontPage(app).getByRole('radio', { name: '兰币' }).check()
  await frontPage(app).getByPlaceholder('请输入', { exact: true }).fill('5')
  await tap(app, '确 定')
  await tap(app, '发布')
  await tap(app, '确认支付')
  await site.post('fault', { path: 'payapi/index/pay_order', status: 500, times: 1 })
  await site.post('fault', { path: 'payapi/index/queryOrder', status: 500 })
  await enterPassword(app)
  await frontPage(app).getByText('正在确认支付结果').waitFor()
  await app.goBack()
  await frontPage(app).getByText('兰币+5').waitFor()
  await app.goBack()
  // Dropping the draft makes the next visit start an empty question instead of bringing back the
  // one with the bounty.
  await tap(app, '不保存')

  await goTo(app, '/packageE/publish/quiz')
  await write('几点开门？')
  await tap(app, '发布')
  await app.getByRole('article').filter({ hasText: '几点开门？' }).waitFor()
})

test('a moderator who corrects a question leaves its bounty and its hidden name alone', async () => {
  const { app: asker, site } = await openApp('/packageE/publish/quiz', { uid: 1 })
  const fill = (app: Page, field: string, text: string) =>
    frontPage(app).getByPlaceholder(field, { exact: true }).fill(text)
  await fill(asker, '请输入标题', '谁家的猫？')
  await fill(asker, '具体描述', '在楼下叫了一夜')
  await tap(asker, '户外徒步')
  await tap(asker, frontPage(asker).getByText('悬赏设置'))
  await fill(asker, '请输入', '100')
  await tap(asker, '确 定')
  await tap(asker, '更多设置')
  await asker.getByRole('switch', { name: '匿名发布' }).tap()
  await asker.goBack()
  await tap(asker, '发布')
  const title = (app: Page, text: string) => frontPage(app).getByRole('article').getByText(text).first()
  await tap(asker, title(asker, '谁家的猫？'))
  await frontPage(asker).getByText('100积分').waitFor()

  // Keeps the route behind the `#`, so that the moderator can open the same question. Further down
  // its digits alone serve as the id in the name of the writing.
  const question = asker.url().replace(/.*#/, '')
  // `on: site` puts the second member on the same site, where the asker's question exists.
  const { app } = await openApp(question, { uid: knownMembers.admin, on: site })
  const edit = async () => {
    await tap(app, frontPage(app).getByRole('button', { name: '更多操作' }).first())
    await tap(app, '编辑')
  }
  await edit()
  await fill(app, '请输入标题', '谁家的橘猫？')
  expect(
    await frontPage(app)
      .getByText(/悬赏|更多设置/)
      .count(),
  ).toBe(0)
  // Where the bounty is set, "forward" may still lead.
  await goTo(app, `/packageB/publish/select-reward?writing=12-edit-${question.replace(/\D+/g, '')}`)
  // The 3 entered here must not reach the question: after publishing it still has to show the
  // asker's 100 points.
  await fill(app, '请输入', '3')
  await tap(app, '确 定')
  await tap(app, '发布')
  await tap(app, title(app, '谁家的橘猫？'))
  await frontPage(app).getByText('100积分').waitFor()

  // From now on names can be hidden in some forums only.
  await site.post('config', { only_nameless_send: 1 })
  await edit()
  // Without a forum the name could no longer stay hidden. The change has to be refused then, and
  // the question must go on showing an anonymous author.
  await tap(app, '不选版块')
  await tap(app, '发布')
  await says(app, '作者是匿名发布的')
  await app.goBack()
  await frontPage(app).getByText('匿名用户').waitFor()
})

test('answers that were paid for come as soon as the payment is known', async () => {
  const { app: asker, site } = await openApp(
    `/packageB/publish/post-circusee?fid=${knownPosts.ownAcceptedQuestion}`,
    { uid: 1 },
  )
  await frontPage(asker).getByRole('radio', { name: '兰币' }).check()
  await frontPage(asker).getByRole('textbox').fill('3')
  await tap(asker, '确 定')
  await says(asker, '设置成功')

  const { app } = await openApp(`/packageA/post-page/post-page?id=${knownPosts.ownAcceptedQuestion}`, {
    uid: 4,
    on: site,
  })
  const queryOrder = 'payapi/index/queryOrder'
  // The reader's payment is taken, but its reply is an error, and the failing query below keeps
  // the outcome unknown.
  await site.post('fault', { path: 'payapi/index/pay_order', status: 500, done: true, times: 1 })
  await tap(app, '我要围观')
  await tap(app, '确认支付')
  await frontPage(app).getByText('订单金额').waitFor()
  await tap(app, '确认支付')
  await site.post('fault', { path: queryOrder, status: 500 })
  await enterPassword(app)
  await frontPage(app).getByText('正在确认支付结果').waitFor()
  await app.goBack()
  await frontPage(app).getByText('正在确认支付结果').waitFor()
  // No tap follows. Once the query works again, the page has to find out by itself that the order
  // is paid and show the answer.
  await site.post('fault', { path: queryOrder })
  await frontPage(app).getByText('护膝只是').waitFor()
})

// A shifted clock or a rewritten text makes it harder to recognise a post whose reply was lost,
// since its time or words may not match what was typed.
test.each<[string, OpenOptions]>([
  ['with a clock that is an hour ahead', { ahead: 1 }],
  ['where the site rewrites texts', { prepare: site => site.post('config', { rewrites: 1 }) }],
])('%s nothing stands there twice either, and one bounty is taken', async (_, options) => {
  const { app, site } = await openApp('/packageE/publish/quiz', { uid: 1, ...options })
  // The site stores the post but answers 502. The app has to find what it sent; sending again
  // would create a second one.
  const lose = (path: string) => site.post('fault', { path, status: 502, done: true, times: 1 })
  await lose('vyapi/answer/sendQuestion')
  const top = frontPage(app)
  // Quotes, `&` and the line breaks below are characters that may come back in another form than
  // they were typed.
  await top.getByPlaceholder('请输入标题').fill('"Q&A"现在几点了？')
  await top.getByPlaceholder('具体描述').fill('手机说的\n不对')
  await tap(app, top.getByText('悬赏设置'))
  await top.getByPlaceholder('请输入', { exact: true }).fill('10')
  await tap(app, '确 定')
  await tap(app, '发布')
  await app.getByRole('article').filter({ hasText: '现在几点了？' }).waitFor()
  expect(await site.calls('vyapi/answer/sendQuestion')).toHaveLength(1)

  await lose('vyapi/com/postAdd')
  await app.goto(app.url().replace(/#.*/, '#/packageA/post-page/post-page?id=33'))
  await tap(app, frontPage(app).getByRole('button', { name: '回复', exact: true }).first())
  await app.getByRole('textbox').fill('我的表快了 & 停了\n再说')
  await tap(app, '发送')
  await says(app, '评论成功')
  await app.getByRole('button', { name: '我的表快了' }).first().waitFor()
  expect(await site.calls('vyapi/com/postAdd')).toHaveLength(1)
})

test('whom the asker has picked stays picked until they are invited', async () => {
  const { app, site } = await openApp(`/packageB/publish/post-invite?fid=${knownPosts.ownQuestion}`, {
    uid: 1,
  })
  const picked = app.getByRole('status')
  const member = app.getByRole('checkbox')
  await member.first().tap()
  await app.getByPlaceholder('搜索全站').fill('青柠')
  // Waits until the search has narrowed the list to one member. `tap` fails when its locator
  // matches several checkboxes.
  await expect.poll(() => member.count()).toBe(1)
  await member.tap()
  // The choice has to outlast both the search and a reload of the page.
  await app.reload()
  await picked.getByText('已选 2 位用户').waitFor()

  const path = 'vyapi/answer/inviteAnswer'
  // Fails only once: the first attempt must keep both members picked, so that the second can
  // invite them without a new choice.
  await site.post('fault', { path, status: 500, times: 1 })
  const confirm = app.getByRole('button', { name: '确定' })
  await confirm.tap()
  await says(app, '网络繁忙')
  await picked.getByText('已选 2 位用户').waitFor()
  await tap(app, confirm)
  await says(app, '已邀请2位用户')
})
