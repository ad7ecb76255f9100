/*
 * Plays whole chats between browsers that share one demo site, and breaks the line in between. The
 * site can fail, delay or refuse a call and can speak for other members, so the tests reach the
 * moments when a text is sent but not confirmed. What they guard is that a text appears once, in
 * order and for its own member, also after a reload. A bubble is pale while its text is
 * unconfirmed, and a retry button marks one that failed.
 */
import { fileURLToPath } from 'node:url'
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { type DemoSite, openApp, says, tap } from '../../../../../test/openApp'

const picture = fileURLToPath(new URL('../../../../ui/pictures/logo.png', import.meta.url))
/**
 * The chat's id follows from the partner: member 12 is met in chat 70012.
 */
const chat = (uid: number) => `/packageA/im/chat?id=${70_000 + uid}&uid=${uid}`
async function say(app: Page, text: string) {
  await app.getByLabel('发消息').fill(text)
  await tap(app, '发送')
}
const texts = (app: Page) => app.locator('.bubble').allTextContents()
/**
 * The second browser joins the site of the first, and each one opens the chat with the other's
 * member.
 */
const openTwo = async () => {
  const { app: one, site } = await openApp(chat(12), { uid: 1 })
  const { app: other } = await openApp(chat(1), { uid: 12, on: site })
  return { one, other, site }
}
/**
 * A fault without times lasts until another is set for the same path; an empty one puts the call
 * right again.
 */
const fault = (site: DemoSite, path: string, how: object) =>
  site.post('fault', { path: `im/public/api/${path}`, ...how })

test('two members chat, and a third one is not heard', async () => {
  const { one, other, site } = await openTwo()
  await say(one, '在吗[Heart]')
  await expect.poll(() => other.locator('.bubble img').count()).toBe(1)
  // Member 5 writes to 12 while 12 has the chat with 1 open, so the text must not show in either
  // window.
  await site.post('say', { from: 5, to: 12, content: '面包好了' })
  await say(other, '在')
  await say(other, '怎么啦')
  // The emoji is drawn as a picture and so is missing from the text of the first bubble.
  await expect.poll(() => texts(one)).toEqual(['在吗', '在', '怎么啦'])
  expect(await texts(other)).toEqual(['在吗', '在', '怎么啦'])
})

test('a phone whose login to the message server got lost is logged in by itself, and hears what comes', async () => {
  const path = 'imapi/account/getOpenId'
  // Set before the app opens, so that its very first request for the id fails.
  const prepare = (site: DemoSite) => site.post('fault', { path, status: 500, times: 1 })
  const { app, site } = await openApp(chat(12), { uid: 1, prepare })
  // The second call is the app's own new try; nobody has tapped anything.
  await expect.poll(() => site.calls(path)).toHaveLength(2)
  // Only what is said after the history has come has to be heard.
  await expect.poll(() => app.getByRole('status', { name: '加载中' }).count()).toBe(0)
  await app.waitForTimeout(1500)
  await site.post('say', { from: 12, to: 1, content: '听得到吗' })
  await expect.poll(() => texts(app)).toEqual(['听得到吗'])
})

test('what was said while the network was away stands there once, in its order', async () => {
  const { one, other, site } = await openTwo()
  await say(one, '第一句')
  await expect.poll(() => texts(other)).toEqual(['第一句'])

  await other.context().setOffline(true)
  // Sent while the other phone is offline, so these have to be fetched later rather than heard.
  for (let count = 1; count <= 25; count++)
    await site.post('say', { from: 1, to: 12, content: `第${count}条` })
  await say(other, '没发出去')
  const again = other.getByRole('button', { name: '重试', exact: true })
  await again.waitFor()
  await other.context().setOffline(false)
  const missed = Array.from({ length: 25 }, (_, index) => `第${index + 1}条`)
  // The unsent text stays last, although it was written before the missed ones arrived.
  await expect.poll(() => texts(other)).toEqual(['第一句', ...missed, '没发出去'])
  await tap(other, again)
  await expect.poll(() => texts(one).then(all => all.at(-1))).toBe('没发出去')
})

test('what was sent has arrived once, though its answer was lost; what the member types meanwhile stays theirs', async () => {
  const { one, other, site } = await openTwo()
  // The site takes the message and then answers with an error, so the sender can't tell from the
  // answer that it has arrived.
  const lost = { status: 500, done: true, times: 1 }
  await fault(site, 'chat/onMessage_three_zero', lost)
  await fault(site, 'chat/onmessage', lost)
  await say(one, '在吗')
  const picker = one.waitForEvent('filechooser')
  await tap(one, '发送图片')
  await (await picker).setFiles(picture)
  const said = (app: Page) => app.locator('.bubble, button.picture').count()
  // One text and one picture. A blind second sending would make more of them.
  for (const app of [one, other]) await expect.poll(() => said(app)).toBe(2)
  await expect.poll(() => one.locator('.pale').count()).toBe(0)

  // Nobody can tell now whether the next one has arrived.
  await fault(site, 'chat/onMessage_three_zero', { status: 500, times: 1 })
  // The history fails as well, so the app can't look up whether the text is there.
  await fault(site, 'Message/getChatMessage', { status: 500 })
  await say(one, '在吗')
  const again = one.getByRole('button', { name: '重试', exact: true })
  await again.waitFor()
  // Typed before the retry, to show that sending the old text again doesn't empty the box.
  await one.getByLabel('发消息').fill('我')
  await fault(site, 'Message/getChatMessage', {})
  await tap(one, again)
  // The same words were said twice, so the second text must neither be taken for the first nor be
  // doubled.
  for (const app of [one, other]) await expect.poll(() => texts(app)).toEqual(['在吗', '在吗'])
  expect([await said(one), await said(other)]).toEqual([3, 3])
  expect(await one.getByLabel('发消息').inputValue()).toBe('我')
})

test('a text that never went out waits after a restart, too, though the same was said before', async () => {
  const { app, site } = await openApp(chat(12), { uid: 1 })
  await say(app, '在吗')
  await expect.poll(() => app.locator('.pale').count()).toBe(0)
  await fault(site, 'chat/onMessage_three_zero', { status: 500 })
  await say(app, '在吗')
  const again = app.getByRole('button', { name: '重试', exact: true })
  await again.waitFor()
  // After the reload the text and its retry button can come only from what the phone has kept.
  await app.reload()
  await again.waitFor()
  // Leaves time for the history to come, whose equal text must not swallow the waiting one.
  await app.waitForTimeout(1500)
  expect(await texts(app)).toEqual(['在吗', '在吗'])
})

test('a refused text is back in the box; a picture on its way holds up nothing', async () => {
  const { app, site } = await openApp(chat(12), { uid: 1 })
  // Holds the picture's upload for a minute, far longer than the text needs to be refused.
  await site.post('fault', { path: 'vyapi/common/uploadPicture', delay: 60_000 })
  const picker = app.waitForEvent('filechooser')
  await tap(app, '发送图片')
  await (await picker).setFiles(picture)
  await fault(site, 'chat/onMessage_three_zero', { body: { status: 1, data: { info: '您已经被拉黑' } } })
  await say(app, '听得到吗')
  await says(app, '您已经被拉黑')
  expect(await app.getByLabel('发消息').inputValue()).toBe('听得到吗')
  // A refused text leaves the chat, since it is back in the box; the picture still stands there.
  expect(await texts(app)).toEqual([])
  await app.getByRole('button', { name: '查看图片' }).waitFor()
})

test('texts go on while their chat is closed, and each arrives once', async () => {
  const { app, site } = await openApp('/packageA/im/index', { uid: 1 })
  const open = () => tap(app, app.getByRole('button', { name: '老周爱爬山' }))
  await open()
  const path = 'im/public/api/chat/onMessage_three_zero'
  // Keeps the first text without an answer while the chat is closed and opened again.
  await fault(site, 'chat/onMessage_three_zero', { delay: 60_000 })
  await say(app, '第一句')
  await say(app, '第二句')
  await app.goBack()
  await open()
  // The chat already has older texts, so only its end is compared.
  const last = () => texts(app).then(all => all.slice(-2))
  await expect.poll(last).toEqual(['第一句', '第二句'])
  expect(await app.getByLabel('发消息').inputValue()).toBe('')
  // Ends the wait, so that both texts can be confirmed.
  await site.post('answer', { path })
  await expect.poll(() => app.locator('.bubble.pale').count()).toBe(0)
  expect(await last()).toEqual(['第一句', '第二句'])
  // One call for each text: opening the chat again has sent nothing twice.
  expect(await site.calls(path)).toHaveLength(2)
})

test('the next member sees and hears nothing of the last one’s chats', async () => {
  const { app, site } = await openApp('/packageA/im/index', { uid: 1 })
  const chats = app.getByRole('button', { name: '老周爱爬山' })
  await chats.waitFor()
  // Tells the app that the login has expired, which takes it to the login page.
  const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
  await site.post('fault', { path: 'imapi/account/getOpenId', body, times: 1 })
  await chats.tap()
  await app.waitForURL(/ophonelogin/)
  expect(await chats.count()).toBe(0)
  // The app comes back from the background, and somebody writes to the one who has left.
  await app.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await site.post('say', { from: 12, to: 1, content: '只给小鹿' })
  await app.waitForTimeout(500)
  // Looks into the storage as well, where neither the old chats nor the new text may be left for
  // the next member.
  expect(await app.evaluate(() => JSON.stringify({ ...localStorage }))).not.toMatch(/老周爱爬山|只给小鹿/)
})

test('chats that didn’t come aren’t gone', async () => {
  const { app, site } = await openApp('/packageA/im/index', { uid: 1 })
  const chat = app.getByRole('button', { name: '老周爱爬山' })
  await chat.waitFor()
  await fault(site, 'login/chatInit', { status: 500 })
  await app.reload()
  await app.getByRole('button', { name: '重试' }).waitFor()
  // The list still shows the chat it knew, next to the button for another try.
  expect(await chat.count()).toBe(1)
  await fault(site, 'login/chatInit', {})
  await app.getByRole('button', { name: '重试' }).tap()
  await expect.poll(() => app.getByText('网络繁忙').count()).toBe(0)
})

test('a new chat has its partner’s name and its box also after a reload, or when its address opens it', async () => {
  const { app } = await openApp('/packageA/ucard/ucard?id=14', { uid: 1 })
  await tap(app, '私信')
  const title = app.getByRole('heading', { name: '一颗椰子' })
  await title.waitFor()
  await app.getByLabel('发消息').waitFor()
  await app.reload()
  await title.waitFor()
  await app.getByLabel('发消息').waitFor()
  // A fresh browser has nothing kept, so the name has to be found from the address alone.
  const { app: other } = await openApp(chat(14), { uid: 1 })
  await other.getByRole('heading', { name: '一颗椰子' }).waitFor()
})

test('a long chat opens at its end and is read upwards without a gap', async () => {
  const { app } = await openApp(chat(3), { uid: 1 })
  await app.getByText('我出门啦').waitFor()
  const list = app.locator('.messages')
  // The list is scrolled from its end: 0 is the newest text, and older ones lie at negative
  // values.
  expect(await list.evaluate(box => box.scrollTop)).toBe(0)
  const lines = app.locator('.bubble, button.picture')
  await expect
    .poll(async () => {
      // Goes beyond the top and is held there by the browser. Repeated until the older texts have
      // come and 45 stand in the list.
      await list.evaluate(box => (box.scrollTop = -box.scrollHeight))
      return lines.count()
    })
    .toBe(45)
})

test('what one window sends stands in the other at once, which keeps its own unsent text', async () => {
  const { app } = await openApp(chat(12), { uid: 1 })
  const box = (window: Page) => window.getByLabel('发消息')
  await box(app).fill('下周见')
  // The draft has to be stored before the second window opens, as both share one storage.
  await expect.poll(() => app.evaluate(() => JSON.stringify(localStorage).includes('下周见'))).toBe(true)
  const other = await app.context().newPage()
  await other.goto(app.url())
  await box(other).fill('到家了')
  await tap(other, '发送')
  await expect.poll(() => texts(app)).toEqual(['到家了'])
  // The other window's draft and its sending must not touch what was typed here.
  expect(await box(app).inputValue()).toBe('下周见')
})

test('a deleted chat shows nowhere again, also while the server is away', async () => {
  const { app, site } = await openApp('/packageA/im/index', { uid: 1 })
  const row = app.locator('.van-swipe-cell', { hasText: '阿布的面包房' })
  await row.tap()
  // Opening the chat first gives the phone a chance to keep its texts, which the deletion then has
  // to cover.
  await app.locator('.bubble', { hasText: '高筋粉' }).waitFor()
  await app.goBack()
  // The button is hidden until the row is swiped, so the click is sent to it directly.
  await row.getByText('删除').dispatchEvent('click')
  await expect.poll(() => row.count()).toBe(0)
  await fault(site, 'Message/getChatMessage', { status: 500 })
  // Changing the hash opens the chat in the running app, without a reload.
  await app.evaluate(address => (location.hash = address), `#${chat(5)}`)
  const failure = app.getByText('网络繁忙')
  await failure.waitFor()
  expect(await texts(app)).toEqual([])
  // The second look, after a reload, shows that nothing comes back from the storage either.
  await app.reload()
  await failure.waitFor()
  expect(await texts(app)).toEqual([])
})
