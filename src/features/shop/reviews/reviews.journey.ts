/*
 * Reviews a product from an order and then a course, while the test site is told to refuse a
 * review, to hold uploads back or to lose an answer. Each test sets such a fault before the tap
 * that meets it, and afterwards reads the calls that the site has noted.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('a refused review keeps its words, and goes with the pictures that it has waited for', async () => {
  const { app, site } = await openApp('/packageB/order/detail?id=1007', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '评价', exact: true }).first().tap()
  const text = top.getByRole('textbox', { name: '评价' })
  await text.fill('锅很沉，也很好用')
  await top.getByRole('radiogroup', { name: '服务态度' }).getByRole('radio', { name: '4颗' }).tap()
  // With `times: 1` the fault is used up by the first review, so the same form can be sent again
  // below.
  await site.post('fault', {
    path: 'ebapi/user_api/user_comment_product',
    times: 1,
    body: { code: 400, msg: '系统繁忙' },
  })
  await top.getByRole('button', { name: '提交评价' }).tap()
  await says(app, '系统繁忙')
  expect(await text.inputValue()).toBe('锅很沉，也很好用')

  const upload = 'vyapi/common/uploadPicture'
  // The uploads are held back so that the second tap on "提交评价" comes while both pictures are still
  // on their way.
  await site.post('fault', { path: upload, delay: 60_000 })
  const picker = app.waitForEvent('filechooser')
  await tap(app, '添加图片')
  const buffer = Buffer.from('iVBORw0KGgo=', 'base64')
  const files = ['1.png', '2.png'].map(name => ({ name, mimeType: 'image/png', buffer }))
  await (await picker).setFiles(files)
  await tap(app, top.getByRole('button', { name: '提交评价' }))
  await site.post('answer', { path: upload })
  await says(app, '评价成功')
  await top.getByRole('button', { name: '已评价' }).waitFor()
  const calls = await site.calls('ebapi/user_api/user_comment_product')
  // Two paths joined by a comma prove that the review was sent after both uploads. The product
  // score of 5 was never tapped, unlike the 4 for service.
  const pics = expect.stringMatching(/^\/.+\.png,\/.+\.png$/)
  expect(calls.at(-1)).toMatchObject({ product_score: '5', service_score: '4', pics })
})

test('a course is reviewed in the school, once, though the answer gets lost', async () => {
  const { app, site } = await openApp('/packageC/columnsOrder/detail?id=1', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '评价', exact: true }).tap()
  await top.getByRole('textbox', { name: '评价' }).fill('讲得很清楚')
  const path = 'columnapi/user_api/user_comment_product'
  await site.post('fault', { path, status: 500, done: true })
  await top.getByRole('button', { name: '提交评价' }).tap()
  await says(app, '评价成功')
  const calls = await site.calls(path)
  // A list must match in length, too: a second call after the lost answer would fail here.
  expect(calls).toMatchObject([{ comment: '讲得很清楚' }])
})
