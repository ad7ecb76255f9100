/*
 * Two walks through the topic pages. The first finds a topic in its class, follows it, writes a
 * post about it and finds that post in the topic again; the second makes sure that the button to
 * publish does not cover the last post's like button.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

test('a topic is found in its class, followed, and written about', async () => {
  const { app } = await openApp('/packageA/topic/topic-class', { uid: 12 })
  const page = frontPage(app)
  await page.getByRole('tab', { name: '节气与城市' }).tap()
  // Reaching one late entry and then a later one makes the list load on, so there is a place to
  // come back to.
  await page.getByText('小雪这一天').scrollIntoViewIfNeeded()
  await page.getByText('大寒这一天').scrollIntoViewIfNeeded()
  await page.getByRole('tab', { name: '官方活动' }).tap()
  await page.getByRole('heading', { name: '热门话题' }).waitFor()
  // The list is where it was left.
  await page.getByRole('tab', { name: '节气与城市' }).tap()
  await page.getByText('大寒这一天').tap()

  await page.getByText('关注：', { exact: false }).waitFor()
  await page.getByRole('button', { name: '关注', exact: true }).tap()
  await page.getByRole('button', { name: '已关注' }).waitFor()

  await tap(app, page.getByLabel('发布'))
  await tap(app, '动态')
  // This label shows that the topic has been filled in for the new post.
  await page.getByLabel('不选话题').waitFor()
  await page.getByRole('textbox').first().fill('海边的风很大')
  await page.getByRole('button', { name: '发 布' }).tap()
  const published = page.getByText('海边的风很大').filter({ visible: true })
  await published.waitFor()
  await app.goBack()
  await page.getByRole('tab', { name: '最新' }).tap()
  await page.getByRole('tabpanel', { name: '最新' }).getByText('海边的风很大').waitFor()
})

test('the last post of a list can be liked: it comes out from under the button to publish', async () => {
  const { app } = await openApp('/packageA/topic/topic-detail?id=1', { uid: 1 })
  const list = frontPage(app).getByRole('tabpanel', { name: '热门' })
  // Scrolls on until it was at the very end before, too.
  const isAtEnd = () =>
    list.evaluate(list => {
      // Measured before scrolling on, so it is true only if the last round already ended at the
      // bottom and nothing has been added since. The 2 pixels allow for rounding.
      const was = list.scrollTop + list.clientHeight > list.scrollHeight - 2
      list.scrollTo(0, list.scrollHeight)
      return was && !!list.textContent?.includes('没有更多了')
    })
  await expect.poll(isAtEnd).toBe(true)
  const isFree = await list
    .getByRole('button', { name: /赞/ })
    .last()
    .evaluate(like => {
      const { x, y, width, height } = like.getBoundingClientRect()
      // Asks what lies on top at the middle of the button; anything covering it would be found
      // instead.
      return like.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
  expect(isFree).toBe(true)
})
