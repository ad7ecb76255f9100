/*
 * Drives the app in a browser through the ways members edit their profile: nickname, photos,
 * signature, company, the newcomer's form and a login that expires meanwhile. The tests open the
 * app as a certain member, act on the page in front and steer the back end with `site.post`, whose
 * faults delay, refuse or replace an answer. Where the requests themselves matter, `site.calls`
 * gives what has arrived. The common thread is that typed text must outlive a refusal, a reload or
 * a page that is left.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

/** Covered pages stay where they are, and one that was left is drawn last until it is out of sight. */
const button = (app: Page, name: string) => frontPage(app).getByRole('button', { name, exact: true })
/**
 * Any part of the text will do, so a row is found by its label or by the value it shows. Waiting
 * for a row with the new value is thus a check in itself.
 */
const row = (app: Page, name: string) => frontPage(app).locator('button.row').filter({ hasText: name })
const editor = '/packageA/ucard/ucard-edit'

test('a new name survives a reload and a refusal, and shows at once on the editor and on the own tab', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  // The editor is reached through the hash and not opened directly, so that the own tab lies
  // beneath it and going back leads there at the end.
  await app.evaluate(address => (location.hash = address), editor)
  await row(app, '昵称').click()
  const field = frontPage(app).getByPlaceholder('请输入昵称')
  expect(await button(app, '保存').isDisabled()).toBe(true)
  // Emptied and left, it is there again.
  await field.fill('')
  await app.goBack()
  await row(app, '昵称').click()
  await expect.poll(() => field.inputValue()).toBe('林间小鹿')

  await field.fill('老周爱爬山')
  await button(app, '保存').click()
  await says(app, '用户昵称已存在')
  await app.waitForTimeout(1100)
  await app.reload()
  await expect.poll(() => field.inputValue()).toBe('老周爱爬山')

  await field.fill(' 林间小鹿2 ')
  await button(app, '保存').click()
  // The slow card gives the name time to show from the save itself, before a freshly loaded card
  // could bring it.
  await site.post('fault', { path: 'vyapi/user/userCard', delay: 3000 })
  await row(app, '林间小鹿2').waitFor()
  await app.goBack()
  await app.getByRole('button', { name: '林间小鹿2', exact: true }).waitFor()
})

test('photos and signature are saved one after the other, and neither loses the other', async () => {
  const { app, site } = await openApp(editor, { uid: 1 })
  // The ids of the photos travel as one text with commas; they are split here to be compared one
  // by one.
  const sent = async () => {
    const calls = await site.calls<{ signature: string; picture: string }>('vyapi/user/editCard')
    return calls.map(card => ({ ...card, picture: card.picture.split(',') }))
  }
  // Waits for nine photos first, so the second call also proves that the unsaved removal was
  // undone. `nth(2)` counts from zero and hits 60002, the id that is absent from the list expected
  // below.
  const removeThird = async () => {
    await row(app, '我的照片').click()
    await expect.poll(() => button(app, '删除图片').count()).toBe(9)
    await button(app, '删除图片').nth(2).click()
    await app.getByRole('button', { name: '确定' }).click()
    await expect.poll(() => button(app, '删除图片').count()).toBe(8)
  }
  await removeThird()
  // Not saved, it comes back.
  await app.goBack()
  await removeThird()
  // With the upload slowed down, saving is tapped while the picture is still on its way.
  await site.post('fault', { path: 'vyapi/common/uploadPicture', delay: 1500 })
  // The wait must begin before the tap, or the file chooser could open unnoticed.
  const picking = app.waitForEvent('filechooser')
  await button(app, '添加图片').click()
  const picture = Buffer.from('iVBORw0KGgo=', 'base64')
  await (await picking).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: picture })
  // It waits for the picture.
  await button(app, '保存').click()

  // The signature is changed straight after the photos were sent off, so that the two saves could
  // get into each other's way.
  await row(app, '简介').click()
  await frontPage(app).getByRole('textbox', { name: '简介' }).fill('在山里')
  await button(app, '保存').click()
  await frontPage(app).getByText('在山里').waitFor()
  await row(app, '9/9').waitFor()
  // The photos were saved first, so theirs is the first call. As `editCard` takes both parts, it
  // still carries the old signature.
  const [photos, signature] = await sent()
  expect(photos?.signature).toBe('慢慢走，欣赏啊')
  expect(photos?.picture).toEqual([
    '60000',
    '60001',
    '60003',
    '60004',
    '60005',
    '60006',
    '60007',
    '60008',
    '1',
  ])
  // The second call must repeat the new list of photos. Had it been built from the card as it was
  // before the first save, 60002 would be back and the uploaded 1 gone.
  expect(signature).toEqual({ signature: '在山里', picture: photos?.picture })
})

test('a company is found in a long list or typed in; a refused one is still there to be changed', async () => {
  const { app, site } = await openApp(editor, { uid: 1 })
  await row(app, '工作单位').click()
  await frontPage(app).getByRole('searchbox').fill('人民医院')
  await button(app, '杭州市第20人民医院').scrollIntoViewIfNeeded()
  await button(app, '杭州市第25人民医院').click()
  await button(app, '确认').click()
  await says(app, '保存成功')
  await row(app, '杭州市第25人民医院').click()

  await button(app, '搜索').click()
  await button(app, '其他单位(请填写)').click()
  await frontPage(app).getByText('杭州市第25人民医院').waitFor()
  await frontPage(app).getByPlaceholder('请输入...').fill('山里的小店')
  // Only one call is refused, so confirming the same name again goes through.
  await site.post('fault', { path: 'vyapi/user/updateOtherUserInfo', refuse: '单位不存在', times: 1 })
  await button(app, '确认').click()
  await says(app, '单位不存在')
  // After the refusal the row shows the card's own company again, while the typed name is still
  // kept for the next try.
  await row(app, '杭州市第25人民医院').click()
  await expect.poll(() => frontPage(app).getByPlaceholder('请输入...').inputValue()).toBe('山里的小店')
  await button(app, '确认').click()
  await row(app, '山里的小店').waitFor()
})

test('a new member keeps a name that was refused, gives another, and follows nobody twice', async () => {
  const { app, site } = await openApp('/user/login-reg/perfect-userinfo?reg=1', {
    uid: 31,
    // Without `recommend_at`, a newcomer would not be led to the recommended members after saving.
    prepare: site => site.post('config', { recommend_at: 1 }),
  })
  const name = app.getByRole('textbox')
  await name.fill('半糖去冰')
  await tap(app, '完成')
  await says(app, '用户昵称已存在')
  await app.reload()
  await expect.poll(() => name.inputValue()).toBe('半糖去冰')
  await name.fill('半糖')
  await tap(app, '完成')

  await app.getByRole('checkbox', { name: '老周爱爬山' }).uncheck()
  // One of ten is unchecked, which leaves nine. The double click tries to send them twice: nine
  // calls must arrive, not eighteen.
  await app.getByRole('button', { name: '（已选 9 名）进入社区' }).dblclick()
  await app.waitForURL(/pages\/index\/index/)
  await expect.poll(() => site.calls('vyapi/user/follow')).toHaveLength(9)
})

test('a login that ends while the profile is filled in leads back to it, and to what was typed', async () => {
  const { app, site } = await openApp('/user/login-reg/perfect-userinfo', { uid: 1 })
  const name = app.getByRole('textbox')
  await name.fill('林间的小鹿')
  // The expired login comes with code 200 as well; `need_login` in the data is what tells it
  // apart.
  const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
  await site.post('fault', { path: 'vyapi/user/updateUserInfo', body, times: 1 })
  await tap(app, '完成')
  await app.waitForURL(/ophonelogin/)
  await tap(app, '账号密码登录')
  await frontPage(app).getByPlaceholder('手机号').fill('13800000001')
  await frontPage(app).getByPlaceholder('密码').fill('demo1234')
  await tap(app, '登录')
  await tap(app, '同意并登录')
  await app.waitForURL(/perfect-userinfo$/)
  // A page that was just left is drawn last for a moment, so `last()` may find another field at
  // first; polling gets past that.
  await expect.poll(() => name.last().inputValue()).toBe('林间的小鹿')
})

test('a change that was on its way is no unsent one any more once it is saved', async () => {
  const { app, site } = await openApp(editor, { uid: 1 })
  const path = 'vyapi/user/updateUserInfo'
  // Holds the save back until `answer` lets it go further down.
  await site.post('fault', { path, delay: 60_000 })
  await row(app, '昵称').click()
  await frontPage(app).getByPlaceholder('请输入昵称').fill('林间小鹿2')
  await tap(app, '保存')
  // The call must have left before the page does, or the text would simply be an unsent one.
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await app.goBack()
  await tap(app, row(app, '昵称'))
  const notice = frontPage(app).getByText('未提交的修改')
  await notice.waitFor()
  await site.post('answer', { path })
  await notice.waitFor({ state: 'detached' })
})
