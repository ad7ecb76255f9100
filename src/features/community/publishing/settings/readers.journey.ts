import { expect, test } from 'vitest'
import { openApp, tap } from '../../../../../test/openApp'
import { knownMembers } from '../../../../../demo/seed/known'

test('a post is open to whom its settings name, and to nobody else when nobody was picked', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', {
    uid: knownMembers.staff,
    storage: { ai: '{"tabRecommend":false}' },
  })
  const button = (name: string) => app.getByRole('button', { name, exact: true })
  const readers = app.getByRole('button', { name: '访问权限' })
  const choose = async (name: string) => {
    await readers.tap()
    await tap(app, button(name))
  }
  const pick = async (...places: number[]) => {
    await choose('指定部门和成员可见')
    for (const place of places) await app.getByRole('checkbox').nth(place).tap()
    await tap(app, button('确定'))
  }
  /** How many are picked when the readers are opened again. */
  const picked = async () => {
    await choose('指定部门和成员可见')
    await app.getByRole('checkbox').nth(1).waitFor()
    const count = await app.getByRole('checkbox', { checked: true }).count()
    await app.goBack()
    return count
  }
  const path = 'vyapi/com/sendThread'
  await site.post('fault', { path, refuse: '稍后再试' })
  const sent = async (time: number) => {
    await app.goBack()
    await button('发 布').tap()
    await expect.poll(() => site.calls(path)).toHaveLength(time)
    return (await site.calls(path)).at(-1)
  }

  await app.getByPlaceholder('分享这一刻的想法').fill('只说给几个人听')
  await app.getByRole('button', { name: '更多设置' }).tap()
  await choose('我的粉丝')
  await pick()
  await readers.getByText('我的粉丝').waitFor()
  expect(await sent(1)).toMatchObject({ is_see: 1, look_jurisdiction: 1, see_user: '', see_department: '' })

  await app.getByRole('button', { name: '更多设置' }).tap()
  await pick(0, 1)
  await readers.getByText('指定部门和成员可见').waitFor()
  expect(await picked()).toBe(2)
  expect(await sent(2)).toMatchObject({
    is_see: 1,
    look_jurisdiction: 0,
    see_user: String(knownMembers.staff),
    see_department: expect.stringMatching(/^\d+$/),
  })
})
