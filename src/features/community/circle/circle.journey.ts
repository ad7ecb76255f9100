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

test('what was typed in an earlier version is still there', async () => {
  const kept = (slogan: string, attribute: string) => ({ name: '慢读会', slogan, attribute })
  const form = { time: Date.now(), first: kept('', '0'), writing: kept('每周一本', '2') }
  const { app } = await openApp('/packageA/circle/create-circle', {
    uid: 1,
    storage: { 'writing.1.packageA/circle/create-circle-new@a': JSON.stringify(form) },
  })
  await expect.poll(() => app.getByLabel('版块标语').inputValue()).toBe('每周一本')
  expect(await app.getByLabel('私密（邀请加入）').isChecked()).toBe(true)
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

test('a circle whose access somebody nearly changed says so the next time, and goes out as it was', async () => {
  const { app, site } = await openApp('/packageA/circle/my-circle', { uid: 1 })
  const page = frontPage(app)
  const open = () => tap(app, page.getByRole('button', { name: '慢读会' }))
  const isReviewed = () => page.getByLabel('公开（审核加入）').isChecked()
  await open()
  await page.getByLabel('公开（自由加入）').check()
  expect(await page.getByText('未提交的修改').count()).toBe(0)
  await app.goBack()
  await open()
  await page.getByText('未提交的修改').waitFor()
  expect(await isReviewed()).toBe(false)

  await tap(app, '恢复原样')
  await tap(app, app.getByRole('dialog').getByRole('button', { name: '恢复原样' }))
  await expect.poll(isReviewed).toBe(true)
  await page.getByLabel('版块简介').fill('每月一本')
  await tap(app, '再次提交')
  await says(app, '修改成功')
  const [sent] = await site.calls('vyapi/com/createUpdateCircle')
  expect(sent).toMatchObject({ summary: '每月一本', property: '1' })
})

test('an old form changes only what was changed in it, not what others have written since', async () => {
  const form = '/packageA/circle/create-circle?editId=21'
  const { app, site } = await openApp(form, { uid: 1 })
  const { app: other } = await openApp(form, { uid: 1, on: site })
  await frontPage(app).getByLabel('版块标语').fill('走慢一点')

  await frontPage(other).getByLabel('版块标语').fill('走远一点')
  await frontPage(other).getByLabel('版块简介').fill('只走熟路')
  await frontPage(other).getByLabel('私密').check()
  await tap(other, '保存更改')
  await says(other, '修改成功')

  // Only the slogan was changed in both. That it is saved shows, though the answer gets lost.
  await site.post('fault', { path: 'vyapi/com/createUpdateCircle', status: 500, done: true, times: 1 })
  await tap(app, '保存更改')
  await tap(app, '用我的内容')
  await says(app, '修改成功')
  const changes = await site.calls('vyapi/com/createUpdateCircle')
  expect(changes[1]).toEqual({ ...changes[0], title: '走慢一点' })
})

test('a new icon goes out unasked where addresses are signed anew, and is told as saved only when it is', async () => {
  const { app, site } = await openApp('/packageA/circle/create-circle?editId=21', {
    uid: 1,
    prepare: site => site.post('config', { rewrites: 1 }),
  })
  await frontPage(app).getByLabel('版块标语').fill('走慢一点')
  const picker = app.waitForEvent('filechooser')
  await tap(app, '图标')
  await (await picker).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: await app.screenshot() })
  await tap(app, '上传')
  const path = 'vyapi/com/createUpdateCircle'
  await site.post('fault', { path, refuse: '图片违规', times: 1 })
  await tap(app, '保存更改')
  await says(app, '图片违规')
  await tap(app, '保存更改')
  await says(app, '修改成功')
  expect(await site.calls(path)).toHaveLength(2)
})
