/*
 * Plays one member editing the same post on two phones that share one site. The phones take turns
 * to change and send, so each sending is what the other phone runs into next, and the steps can't
 * be reordered. The titles of the calls that reached the site show how often something was really
 * sent.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

test('an edit on two phones: each keeps what it has changed, and nobody overwrites the other unseen', async () => {
  const post = '/packageA/post-page/post-page?id=35'
  const { app, site } = await openApp(post, { uid: 1 })
  const { app: other } = await openApp(post, { uid: 1, on: site })
  const edit = async (phone: Page) => {
    await frontPage(phone).getByRole('button', { name: '更多操作' }).first().click()
    await phone.getByText('编辑', { exact: true }).click()
  }
  const title = (phone: Page) => frontPage(phone).getByPlaceholder('请输入标题')
  const text = (phone: Page) => frontPage(phone).locator('[contenteditable=true], textarea').last()
  const sent = async () => (await site.calls('vyapi/com/sendThread')).map(({ title }) => title)

  await edit(app)
  await text(app).fill('路上多了一座桥')
  await app.goBack()

  await edit(other)
  await title(other).fill('新的路线')
  await tap(other, '重新发布')
  await expect.poll(sent).toEqual(['新的路线'])

  await edit(app)
  // The title was sent by the other phone and the text is this phone's unsent change. They touch
  // different fields, so the editor has to show both.
  await expect.poll(() => title(app).inputValue()).toBe('新的路线')
  await expect.poll(() => text(app).textContent()).toContain('路上多了一座桥')

  await other.goto(other.url().replace(/#.*/, `#${post}`))
  await edit(other)
  await text(other).fill('桥又封了')
  await tap(other, '重新发布')
  await expect.poll(sent).toHaveLength(2)

  await tap(app, '重新发布')
  await tap(app, '取消')
  await tap(app, '重新发布')
  await tap(app, '用最新内容')
  await expect.poll(() => text(app).textContent()).toContain('桥又封了')
  await text(app).fill('桥又开了')
  await tap(app, '重新发布')
  // Two calls came from the other phone, so the third is this phone's first: neither the cancelled
  // try nor taking the newest content sent anything.
  await expect.poll(sent).toHaveLength(3)
})
