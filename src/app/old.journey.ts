/*
 * Checks that what the site has confirmed isn't undone on screen by older copies in the cache. The
 * test first keeps a copy of the cache, then comments are deleted, a post is liked, a member
 * followed, pictures paid for and the day signed in. It then puts the old cache back and holds up
 * the answers that would correct it. Repeated taps must not reach the site again, and at last the
 * true answers are let through.
 */
import { expect, test } from 'vitest'
import { frontPage, goTo, openApp, says, tap } from '../../test/openApp'

const posts = '/user/message/new-dynamic'
const followers = '/user/message/new-follow'
const paid = '/packageA/post-page/post-page?id=29'
const discussion = '/packageA/post-page/post-page?id=34&comment=1'
const signIn = '/user/sign-in/sign-in'

test('what was done stays done, though the app ends before it has kept anything of it', async () => {
  const { app, site } = await openApp(discussion, { uid: 1 })
  const top = frontPage(app)
  // Leaves out articles inside an `inert` part, which can't be used at the moment.
  const comment = top.locator('article:not([inert] *)', { hasText: '这条马上就删' })
  const like = top.getByRole('article').first().locator('[aria-pressed]')
  const follower = top.locator('.follower').first()
  const buy = top.getByRole('button', { name: '支付 50 积分解锁全部付费图片' })

  await tap(app, top.getByText('友善的评论是交流的起点'))
  await app.getByRole('textbox').fill('这条马上就删')
  await tap(app, '发送')
  await comment.waitFor()
  // Opens each page before anything is done on it, so that the copies taken below show the earlier
  // state.
  for (const [page, sign] of [
    [posts, like],
    [followers, follower],
    [paid, buy],
  ] as const) {
    await goTo(app, page)
    await sign.waitFor()
  }
  await app.reload()
  await buy.waitFor()
  const copies = await app.evaluate(() => localStorage.getItem('cache') ?? '')

  await tap(app, buy)
  await tap(app, '确定')
  // The button has to disappear; the default would wait for it to be visible.
  await buy.waitFor({ state: 'detached' })
  await goTo(app, posts)
  await tap(app, like)
  await says(app, '点赞成功')
  await goTo(app, followers)
  await tap(app, follower.getByRole('button', { name: '回粉' }))
  await says(app, '关注成功')
  await goTo(app, discussion)
  await comment.getByLabel('更多操作').tap()
  await tap(app, '删除')
  await tap(app, '确认')
  await says(app, '删除成功')
  await goTo(app, signIn)
  await tap(app, '点击签到')
  await tap(app, '关闭')

  // Runs at the start of each document from here on, before the app's own scripts, so the app
  // finds the old copies after the reload.
  await app.addInitScript(copies => localStorage.setItem('cache', copies), copies)
  const asked = [
    'vyapi/commessage/messageNewSend',
    'vyapi/Commessage/messageInteraction',
    'vyapi/com/threadReply',
    'vyapi/user/infoGet',
  ]
  // Has to come before the reload: a fresh answer would replace the old copies and hide what the
  // test is after.
  for (const path of asked) await site.post('fault', { path, delay: 60_000 })
  await app.reload()
  await top.getByRole('button', { name: '已签到' }).waitFor()
  await goTo(app, posts)
  // The old copy shows this post without the like. Were it believed, the tap would send a second
  // like, and the count of calls at the end would be two.
  await tap(app, like)
  await goTo(app, followers)
  await tap(app, follower.getByRole('button', { name: '回粉' }))
  await goTo(app, discussion)
  // Another comment has to be there first, or a list still empty would pass for one without the
  // deleted comment.
  await top.locator('article:not([inert] *)', { hasText: '难怪我的链条' }).waitFor()
  expect(await comment.count()).toBe(0)
  await goTo(app, paid)
  await buy.waitFor({ state: 'detached' })

  for (const path of asked) await site.post('answer', { path })
  await goTo(app, posts)
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  await goTo(app, followers)
  await follower.getByRole('button', { name: '已关注' }).waitFor()
  for (const path of ['vyapi/common/doSupport', 'vyapi/user/follow', 'vyapi/com/createPayOrder'])
    expect(await site.calls(path)).toHaveLength(1)

  // The next day begins without a sign-in.
  await site.post('day', {})
  await goTo(app, signIn)
  await top.getByRole('button', { name: '点击签到' }).waitFor()
})
