/*
 * Walks through the messages tab in the running app, as member 1 or as a guest. The tests follow
 * unread dots to the pages behind them, a message that arrives while the tab is open, a reply sent
 * from a notice, and the way back from the login page. Most checks poll, because pages and
 * counters change some time after a tap.
 */
import { expect, test } from 'vitest'
import { openApp, says } from '../../../../../test/openApp'

const tab = '/pages/message-page/index'

test('each kind of notice loses its dot and leads to its own place', async () => {
  const { app } = await openApp(tab, { uid: 1 })
  const row = (title: string) =>
    app.getByRole('button').filter({ has: app.getByText(title, { exact: true }) })
  // Counts the unread marks within this row alone, so a dot on another row can't pass for it.
  const dot = (title: string) => row(title).getByRole('img', { name: '有未读' }).count()
  const roads: [title: string, notice: string, address: RegExp][] = [
    ['评论', '深夜不要点进来', /post-page\?id=\d+&comment=1&comment_id=\d+&isReply=0/],
    ['系统通知', '你加入的版块更新了规则', /forum-detail\/index\?fid=1$/],
  ]
  for (const [title, notice, address] of roads) {
    await expect.poll(() => dot(title)).toBe(1)
    await row(title).tap()
    await app.locator('article', { hasText: notice }).first().tap()
    await expect.poll(() => app.url()).toMatch(address)
    // Two steps back: from the opened page to the list of notices, then to the tab, where the dot
    // must be gone.
    await app.goBack()
    await app.goBack()
    await expect.poll(() => app.url()).toContain(tab)
    await expect.poll(() => dot(title)).toBe(0)
  }
})

test('whoever looks at the tab hears at once what somebody writes to them', async () => {
  const { app, site } = await openApp(tab, { uid: 1 })
  // The message server knows the member from now on.
  await expect.poll(() => site.calls('imapi/account/getOpenId')).toHaveLength(1)
  await expect
    .poll(async () => {
      // Written anew in each round, so that a message which went out before the page was listening
      // doesn't settle the outcome.
      await site.post('say', { from: 4, to: 1, content: '到了吗？' })
      return app.getByText('到了吗？').count()
    })
    .toBe(1)
})

test('a reply goes out from the notice, to the comment that it tells of', async () => {
  const { app, site } = await openApp('/user/message/comments', { uid: 1 })
  await app.getByRole('button', { name: '回复' }).first().tap()
  await app.getByRole('textbox', { name: '评论' }).fill('谢谢')
  await app.getByRole('button', { name: '发送', exact: true }).tap()
  await says(app, '评论成功')
  await expect.poll(() => app.getByRole('textbox', { name: '评论' }).count()).toBe(0)
  // The notice's author has to arrive as to_reply_uid, or the reply would hang on nobody's
  // comment.
  expect(await site.calls('vyapi/com/postAdd')).toMatchObject([{ content: '谢谢', to_reply_uid: 4 }])
})

test('a guest who comes back from the login page is not sent there again', async () => {
  const { app } = await openApp('/pages/index/index')
  await app.getByRole('button', { name: '消息', exact: true }).tap()
  await expect.poll(() => app.url()).toContain('login-reg')
  await app.goBack()
  await expect.poll(() => app.url()).toContain(tab)
  // A second redirect would need a moment to happen. Without the wait the last check could pass
  // before it.
  await app.waitForTimeout(1500)
  expect(app.url()).toContain(tab)
})
