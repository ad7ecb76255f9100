/*
 * Checks in a browser what two windows of one member do to each other's writings. The windows
 * share one browser context and so its storage: the tests type, wait until the text is stored,
 * then open, reload or close windows to see which gets what. In the end they count what reached
 * the back end.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

/** Opens a second window, in which the same member is logged in. */
async function openBeside(app: Page) {
  const window = await app.context().newPage()
  await window.goto(app.url())
  return window
}

/** Waits until the phone has stored what was typed. */
const keeps = (window: Page, text: RegExp) =>
  expect.poll(async () => text.test(await window.evaluate(() => JSON.stringify(localStorage)))).toBe(true)

test('each of two windows has its own text, and what is sent in one goes out from no other', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const textIn = (window: Page) => frontPage(window).getByPlaceholder('分享这一刻的想法')
  const reads = (window: Page, text: string) => expect.poll(() => textIn(window).inputValue()).toBe(text)
  await textIn(app).fill('山顶起雾了')
  await tap(app, '户外徒步')
  // The next window reads the storage when it opens, so the text has to be there by then.
  await keeps(app, /山顶起雾了/)

  const other = await openBeside(app)
  // A text in use elsewhere isn't handed out: this editor begins empty.
  await reads(other, '')
  await textIn(other).fill('海边放晴了')
  await keeps(other, /海边放晴了/)
  await other.reload()
  await app.reload()
  await reads(app, '山顶起雾了')
  await reads(other, '海边放晴了')
  await other.close()

  // The closed window has left its text behind, and a new one goes on with it.
  const last = await openBeside(app)
  await reads(last, '海边放晴了')
  await textIn(last).fill('看，海边')
  await tap(last, '户外徒步')
  await tap(last, '发 布')
  await last.getByRole('article').getByText('看，海边').waitFor()

  await tap(app, '发 布')
  await app.getByRole('article').getByText('山顶起雾了').waitFor()
  const sent = await site.calls('vyapi/com/sendThread')
  expect(sent.map(({ content }) => content)).toEqual(['看，海边', '山顶起雾了'])
  await last.close()
  // Both texts are sent, so nothing may be left for a new editor.
  const after = await openBeside(app)
  await after.goto(after.url().replace(/#.*/, '#/packageE/publish/weibo'))
  await reads(after, '')
})

test('a draft that two windows have open becomes one post', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const other = await openBeside(app)
  // Both windows must hold the draft before one sends it, or the clash wouldn't arise.
  for (const window of [app, other]) {
    await tap(window, '草稿箱')
    await tap(window, window.getByRole('dialog').getByText('动态', { exact: true }))
    await tap(window, window.getByRole('dialog').getByText('楼下的桂花开了'))
    await expect.poll(() => frontPage(window).getByRole('textbox').first().inputValue()).toContain('桂花')
  }
  await tap(app, '发 布')
  await app.getByRole('article').getByText('楼下的桂花开了').waitFor()
  await tap(other, '发 布')
  await other.getByText('这份草稿已在别处发布或删除').waitFor()
  expect(await site.calls('vyapi/com/sendThread')).toHaveLength(1)
})
