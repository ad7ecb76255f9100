import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

/** Opens a second window, in which the same member is logged in. */
async function openBeside(app: Page) {
  const window = await app.context().newPage()
  await window.goto(app.url())
  return window
}

/** Waits until the phone has stored what was typed. */
const keeps = (window: Page, text: RegExp) =>
  expect.poll(async () => text.test(await window.evaluate(() => JSON.stringify(localStorage)))).toBe(true)

test('two windows that write: each has its own text after a reload, and what one has sent goes from the other', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const textIn = (window: Page) => frontPage(window).getByPlaceholder('分享这一刻的想法')
  const reads = (window: Page, text: string) => expect.poll(() => textIn(window).inputValue()).toBe(text)
  await textIn(app).fill('山顶起雾了')
  await tap(app, '户外徒步')
  await keeps(app, /山顶起雾了/)

  const other = await openBeside(app)
  await reads(other, '山顶起雾了')
  await textIn(other).fill('海边放晴了')
  await other.reload()
  await app.reload()
  await reads(app, '山顶起雾了')
  await reads(other, '海边放晴了')

  const last = await openBeside(app)
  await reads(last, '海边放晴了')
  await tap(last, '发 布')
  await last.getByRole('article').getByText('海边放晴了').waitFor()
  await reads(other, '')
  await other.reload()
  await reads(other, '')
  await reads(app, '山顶起雾了')
  await tap(app, '发 布')
  await app.getByRole('article').getByText('山顶起雾了').waitFor()
  const sent = await site.calls('vyapi/com/sendThread')
  expect(sent.map(({ content }) => content)).toEqual(['海边放晴了', '山顶起雾了'])
})

test('a question that two windows have open is paid for once', async () => {
  const { app, site } = await openApp('/packageE/publish/quiz', { uid: 1 })
  const titleIn = (window: Page) => frontPage(window).getByPlaceholder('请输入标题')
  await titleIn(app).fill('哪条路有树荫？')
  await frontPage(app).getByPlaceholder('具体描述').fill('带着孩子')
  await tap(app, '户外徒步')
  await tap(app, frontPage(app).getByText('悬赏设置'))
  await frontPage(app).getByPlaceholder('请输入', { exact: true }).fill('20')
  await tap(app, '确 定')
  await frontPage(app).getByText('积分+20').waitFor()
  await keeps(app, /积分\W+score\W+20/)

  const other = await openBeside(app)
  await expect.poll(() => titleIn(other).inputValue()).toBe('哪条路有树荫？')
  await tap(other, '发布')
  await other.getByRole('article').getByText('哪条路有树荫？').waitFor()
  await expect.poll(() => titleIn(app).inputValue()).toBe('')
  await tap(app, '发布')
  await says(app, '请输入')
  const sent = await site.calls('vyapi/answer/sendQuestion')
  expect(sent.map(({ title }) => title)).toEqual(['哪条路有树荫？', ''])
})
