import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('a circle is asked for once, with all that was typed, whatever was refused or lost on the way', async () => {
  const { app, site } = await openApp('/packageA/circle/my-circle', { uid: 1 })
  const page = frontPage(app)
  const create = page.getByRole('button', { name: '立即创建' })
  await page.getByRole('button', { name: '创建版块' }).tap()

  await page.getByLabel('版块名称').fill('慢读会')
  await create.tap()
  await says(app, '请输入版块标语')
  await expect
    .poll(() => page.getByLabel('版块标语').evaluate(field => field === document.activeElement))
    .toBe(true)
  await page.getByLabel('版块标语').fill('一起读书')
  await page.getByRole('radio', { name: '学习打卡' }).tap()
  await page.getByLabel('版块简介').fill('每月一本')
  await page.getByLabel('已阅读并同意').check()
  await tap(app, create)
  await says(app, '名称已被使用，请换一个')

  await page.getByLabel('版块名称').fill('快读会')
  await site.post('fault', { path: 'vyapi/com/createUpdateCircle', status: 500, times: 1 })
  await tap(app, create)
  await says(app, '网络繁忙')
  await app.reload()
  await expect.poll(() => page.getByLabel('版块简介').inputValue()).toBe('每月一本')
  await create.dblclick()

  // The list has taken the place of the form, and there is one of it.
  await page.getByRole('button', { name: '快读会' }).waitFor()
  expect(await page.getByRole('button', { name: '快读会' }).count()).toBe(1)
  await page.getByRole('button', { name: '创建版块' }).tap()
  expect(await page.getByLabel('版块名称').inputValue()).toBe('')
})

test('a refused circle can be given up', async () => {
  const { app } = await openApp('/packageA/circle/my-circle', { uid: 1 })
  const page = frontPage(app)
  await page.getByRole('button', { name: '慢读会' }).tap()
  await page.getByRole('button', { name: '放弃创建' }).tap()
  await app.getByRole('button', { name: '确定' }).tap()
  await page.getByRole('button', { name: '清晨遛狗团' }).waitFor()
  await page.getByRole('button', { name: '慢读会' }).waitFor({ state: 'detached' })
})
