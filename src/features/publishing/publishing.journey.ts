/*
 * Plays one member's way through the short post editor in the running app: writing, leaving,
 * reloading, publishing against two failures, then editing. The steps build on each other, since
 * the text typed at the start is the one that is published and later changed.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/openApp'

interface Sent {
  data: { fields: { id?: number; content: string; fid: unknown } }[]
}

test('a short post outlives "back", a reload, a refusal and a lost answer, and stands in its forum once', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const tap = (name: string) => app.getByRole('button', { name, exact: true }).click()
  const text = app.getByPlaceholder('分享这一刻的想法')
  const toast = (words: string) => app.getByText(words).waitFor()

  await text.fill('山顶起雾了')
  await tap('户外徒步')
  await app.goBack()
  await tap('取消')
  await app.reload()
  expect(await text.inputValue()).toBe('山顶起雾了')

  const path = 'vyapi/com/sendThread'
  // One refusal only, so that the next attempt reaches the back end.
  await site.post('fault', { path, refuse: '发得太快了', times: 1 })
  await tap('发 布')
  await toast('发得太快了')

  // The back end takes it, but the answer gets lost.
  await app.route(`**/${path}`, async route => {
    // The request is carried through first and only then aborted towards the app; aborting alone
    // would leave nothing published.
    await route.fetch()
    await route.abort()
  })
  await tap('发 布')
  await toast('网络繁忙')
  await app.unroute(`**/${path}`)
  await app.getByRole('button', { name: '发 布' }).dblclick()

  const published = app.getByRole('article').filter({ hasText: '山顶起雾了' })
  // `count` does not wait, so the post has to be there before it is counted.
  await published.waitFor()
  expect(await published.count()).toBe(1)
  const { data: calls } = (await site.post('calls', { path })) as Sent
  // The button was pressed four times, counting the double click, yet just two calls may have been
  // made, both with the same text and forum.
  expect(calls.map(({ fields }) => [fields.content, fields.fid])).toEqual(Array(2).fill(['山顶起雾了', 1]))

  // An edit that was left goes on where it was, and shows in the list without a reload.
  const edit = async () => {
    await published.getByRole('button', { name: '更多' }).click()
    await app.getByText('编辑', { exact: true }).click()
  }
  await edit()
  await text.fill('山顶起雾了，又散了')
  await app.goBack()
  await edit()
  expect(await text.inputValue()).toBe('山顶起雾了，又散了')
  await tap('重新发布')
  await app.getByRole('article').getByText('山顶起雾了，又散了').waitFor()
})
