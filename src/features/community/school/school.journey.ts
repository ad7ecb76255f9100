/*
 * Plays a purchase through to the end: the app's own success message does not yet give the member
 * the course, which shows up only after the site hears that the order was paid.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../test/openApp'

test('a course that was paid in another app is the member’s as soon as the back end has heard of it', async () => {
  const { app, site } = await openApp('/packageC/columnsDetails/columnsDetails?id=14&type=0', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '立即订阅' }).tap()
  await top.getByRole('button', { name: '立即支付' }).tap()
  const number = await top.getByText(/^\d{12,}$/).innerText()
  // Answered in the browser, so the site learns nothing of the payment until it is told below.
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await top.getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await says(app, '支付成功')
  await top.getByText('一页纸的家庭账本').waitFor()
  expect(await top.getByText('面包的第一个月').count()).toBe(0)
  await site.post('paid', { order_id: number })
  await top.getByText('面包的第一个月').waitFor()
})
