/*
 * Plays three journeys through the app: arranging the channels of the home tab, choosing them as a
 * new member, and recommending a post to a channel. The first drags with raw touch events and
 * makes the site delay or refuse the save, to see what the tabs show meanwhile.
 */
import type { Locator, Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

/**
 * The first list on the front page is the member's own row; carry looks for both channels in it.
 */
const own = (app: Page) => frontPage(app).getByRole('list').first()
const tabs = (app: Page) => app.getByRole('tab').allTextContents()

/** A finger that has swiped over the page rests on one channel and carries it to another. */
async function carry(app: Page, from: string, to: string) {
  // Raw touches go through the DevTools protocol, which Playwright offers only for Chromium.
  const devtools = await app.context().newCDPSession(app)
  const middle = async (item: Locator) => {
    const box = await item.boundingBox()
    return { x: (box?.x ?? 0) + (box?.width ?? 0) / 2, y: (box?.y ?? 0) + (box?.height ?? 0) / 2 }
  }
  // Both places are measured before the drag, because the items shift once one of them moves.
  const [start, end] = [
    await middle(own(app).getByText(from, { exact: true })),
    await middle(own(app).getByText(to, { exact: true })),
  ]
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: (typeof start)[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', start)
  // Six moves, from start.y up to start.y - 50, make a swipe and not a long press.
  for (let y = start.y; y > start.y - 60; y -= 10) await touch('touchMove', { x: start.x, y })
  await touch('touchEnd')
  // A finger that only stops a moving page carries nothing.
  await app.waitForTimeout(300)

  await touch('touchStart', start)
  // The finger rests until the item is marked as chosen; only then may the drag begin.
  await own(app).locator('.sortable-chosen').waitFor()
  for (let step = 1; step <= 10; step++) {
    // A tenth of the way per step: from 100 to 200, step 3 is at 130.
    const way = (axis: 'x' | 'y') => start[axis] + ((end[axis] - start[axis]) * step) / 10
    await touch('touchMove', { x: way('x'), y: way('y') })
    await app.waitForTimeout(20)
  }
  const gap = own(app).locator('.sortable-ghost')
  const distance = async () => {
    const { x, y } = await middle(gap)
    return Math.hypot(x - end.x, y - end.y)
  }
  // The gap slides to its new place, so the finger lifts only when it is within 2 pixels of the
  // target.
  await expect.poll(distance).toBeLessThan(2)
  await touch('touchEnd')
}

test('channels stand on the home tab as they were arranged, and as before when the site refuses', async () => {
  const { app, site } = await openApp('/pages/index/index', { uid: 1 })
  await app.getByLabel('编辑频道').tap()
  await frontPage(app).getByRole('button', { name: '编辑', exact: true }).tap()
  await carry(app, '版块', '美食')
  await frontPage(app).getByLabel('移除逛逛').tap()
  await frontPage(app).getByRole('button', { name: '读书' }).tap()

  const path = 'vyapi/Channel/setMyChannel'
  // The save gets no answer for up to a minute, so the tabs checked below must show the new row
  // before the site has confirmed it.
  await site.post('fault', { path, delay: 60_000, times: 1 })
  // Listening starts before the tap, or a quick response could be missed.
  const renewed = app.waitForResponse(/pageIndex/)
  await frontPage(app).getByRole('button', { name: '完成' }).tap()
  await app.goBack()
  // 版块 now follows 美食, 逛逛 is gone, and the added 读书 stands at the end.
  const arranged = '关注 推荐 话题 户外 视频 美食 版块 问答 直播 读书'.split(' ')
  await expect.poll(() => tabs(app)).toEqual(arranged)
  await site.post('answer', { path })
  await renewed
  await app.reload()
  await expect.poll(() => tabs(app)).toEqual(arranged)

  await site.post('fault', { path, refuse: '操作太频繁' })
  await app.getByLabel('编辑频道').tap()
  await frontPage(app).getByRole('button', { name: '数码' }).tap()
  await app.getByText('操作太频繁').waitFor()
  await tap(app, app.getByRole('button', { name: '取消' }))
  // After the refusal 数码 is on offer again, and the tabs below are as they were.
  await frontPage(app).getByRole('button', { name: '数码' }).waitFor()
  await app.goBack()
  await expect.poll(() => tabs(app)).toEqual(arranged)
})

test('a new member chooses channels, then people, and finds both at home', async () => {
  const { app } = await openApp('/packageA/channel/guide-channel', {
    uid: 31,
    prepare: site => site.post('config', { recommend_at: 1 }),
  })
  await frontPage(app).getByRole('button', { name: '取消' }).tap()
  await frontPage(app).getByRole('checkbox', { name: '读书' }).check()
  await frontPage(app).getByRole('checkbox', { name: '户外' }).check()
  await frontPage(app).getByRole('button', { name: '(已 选 2 个 ) 选 好 了' }).tap()
  await frontPage(app).getByRole('heading', { name: '热门用户' }).waitFor()
  await frontPage(app).getByRole('button', { name: '跳过' }).last().tap()
  // The two ticked channels come last, behind three that this test never ticks.
  await expect.poll(() => tabs(app)).toEqual(['关注', '推荐', '视频', '读书', '户外'])
})

test('a post is recommended to a channel out of its menu', async () => {
  const { app } = await openApp('/packageA/post-page/post-page?id=10', { uid: 38 })
  await frontPage(app).getByLabel('更多').first().tap()
  await app.getByText('频道推荐').tap()
  await frontPage(app).getByText('您是该频道管理员，推送内容免审').waitFor()
  await frontPage(app).getByRole('button', { name: '确定' }).tap()
  await app.getByText('推送成功').waitFor()
  await tap(app, app.getByRole('button', { name: '好的' }))
  // The end of the pattern is fixed, so that an id such as 100 doesn't match.
  await app.waitForURL(/post-page\?id=10$/)
})
