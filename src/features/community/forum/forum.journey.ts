import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../test/openApp'

const directory = '/pages/forum-page/classify-first'
/** Covered pages stay in the document: only the front one counts. */
const row = (app: Page, forum: string) =>
  frontPage(app).getByRole('article').filter({ hasText: forum }).first()

test('joining on one page shows on all that lie below it, and a double tap joins once', async () => {
  const { app, site } = await openApp(directory, { uid: 9 })
  await row(app, '街头摄影').getByRole('button').first().click()
  const join = frontPage(app).getByRole('button', { name: '加入', exact: true })
  // The page that is left offers more of them.
  const arrival = () => expect.poll(() => join.count()).toBe(1)
  await arrival()
  await frontPage(app).getByRole('button', { name: '街头摄影' }).first().click()

  await frontPage(app).getByText('版块介绍').waitFor()
  await arrival()
  await join.dblclick()
  await says(app, '加入成功')
  await app.waitForTimeout(700)
  await frontPage(app).getByRole('button', { name: '进入版块' }).click()

  await frontPage(app).getByRole('button', { name: '已加入' }).waitFor()
  await app.goBack()
  await row(app, '街头摄影').getByRole('button', { name: '已加入' }).waitFor()
  expect(await site.calls('vyapi/com/addToForum')).toHaveLength(1)
})

test('a forum is bought with points once, and a search is found again on the way back', async () => {
  const { app, site } = await openApp(directory, { uid: 9 })
  await app.getByRole('searchbox').fill('胶片')
  await app.keyboard.press('Enter')
  await row(app, '胶片暗房').getByRole('button', { name: '付费' }).click()
  await frontPage(app).getByText('200积分').waitFor()
  await frontPage(app).getByRole('button', { name: '付费加入' }).dblclick()
  await app.getByRole('button', { name: '确定' }).click()
  await frontPage(app).getByRole('button', { name: '进入版块' }).waitFor()
  expect(await site.calls('payapi/index/pay_order')).toHaveLength(1)

  await app.goBack()
  await row(app, '胶片暗房').getByText('已加入').waitFor()
  await expect.poll(() => app.getByRole('searchbox').inputValue()).toBe('胶片')
})
