/*
 * Walks through the channels of followed members and of forums on the home page, in a browser.
 * Each test opens the app as a member, acts as they would, and checks the lists on the screen or
 * the calls that reached the site. A fault with `times: 1` is used up by the next call to its
 * path, so it is set right before the step that should meet it.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, says } from '../../../../test/openApp'

const home = '/pages/index/index'
const channel = (app: Page, name: string) => app.getByRole('tab', { name }).click()

test("a followed member's posts: page after page, and a failed one again", async () => {
  const { app, site } = await openApp(home, { uid: 1 })
  await channel(app, '关注')
  const tile = app.getByRole('listitem').filter({ hasText: '木木夕' })
  const dot = tile.getByRole('img', { name: '有新动态' })
  await dot.waitFor()
  await tile.getByRole('button').click()

  const sheet = app.getByRole('dialog')
  await sheet.getByRole('heading', { name: '木木夕的最新动态' }).waitFor()
  await sheet.getByRole('article').first().waitFor()
  // The first page is on the screen already, so the failure meets page 2, which therefore shows up
  // twice below.
  await site.post('fault', { path: 'vyapi/user/myPost', status: 500, times: 1 })
  const askedPages = async () => {
    // Going to the top first makes each round a new arrival at the end, even if the list already
    // stood there.
    for (const place of [0, 1e6]) {
      await sheet.locator('.posts').evaluate((list, place) => list.scrollTo(0, place), place)
      await app.waitForTimeout(100)
    }
    const calls = await site.calls('vyapi/user/myPost')
    // Later rounds may ask for more pages, so only the first four calls are compared.
    return calls.map(({ page }) => page).slice(0, 4)
  }
  await expect.poll(askedPages).toEqual([1, 2, 2, 3])

  await app.goBack()
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(() => dot.count()).toBe(0)
})

test('whoever is followed on the page of a post stands among the followed ones', async () => {
  const { app } = await openApp(home, { uid: 31 })
  await channel(app, '关注')
  // This member follows nobody yet, so the name found at the end can only come from the tap below.
  await app.getByText('还没有关注的人哦').waitFor()
  await app.getByText('它把我的早会开完了').last().click()
  await app.getByRole('button', { name: '关注', exact: true }).click()
  await says(app, '关注成功')
  await app.goBack()
  await app.getByRole('listitem').filter({ hasText: '橘猫有十斤' }).waitFor()
})

test('a joined forum stands among the joined ones; a refused one says why and does not', async () => {
  const { app, site } = await openApp(home, { uid: 1 })
  await channel(app, '版块')
  const places = (forum: string) => app.getByRole('listitem').filter({ hasText: forum })
  const join = (forum: string) => places(forum).getByRole('button', { name: '加入' }).click()

  await join('数码有问必答')
  await says(app, '加入成功')
  // The forum now stands in two places: among the joined ones and where it was before.
  await expect.poll(() => places('数码有问必答').count()).toBe(2)
  await app.reload()
  await channel(app, '版块')
  // Waits until the forums are drawn. Before that, a count of 0 would prove nothing.
  await places('旧书新读').waitFor()
  expect(await places('数码有问必答').getByRole('button', { name: '加入' }).count()).toBe(0)

  await site.post('fault', { path: 'vyapi/com/addToForum', refuse: '今天加入的版块太多了', times: 1 })
  await join('旧书新读')
  await says(app, '今天加入的版块太多了')
  await places('旧书新读').getByRole('button', { name: '加入', exact: true }).waitFor()
  expect(await places('旧书新读').count()).toBe(1)

  await join('手作工坊')
  // This forum wants an application, and the channel leads to its home for that.
  await expect.poll(() => app.url()).toContain('/packageA/forum-detail/normal?fid=9')
})
