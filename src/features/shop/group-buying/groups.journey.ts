import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

test('the last buyer joins and pays, and the leader sees by themselves that the group is full', async () => {
  const leader = await openApp('/packageB/group/orderDetail?id=12', { uid: 26 })
  await frontPage(leader.app).getByRole('button', { name: '邀请好友参团' }).waitFor()

  const { app } = await openApp('/packageB/group/orderDetail?id=12', { uid: 1, on: leader.site })
  const top = frontPage(app)
  await top.getByRole('button', { name: '加入拼团' }).tap()
  await top.getByText('￥5.90').first().waitFor()
  await top.getByRole('button', { name: '立即支付' }).tap()
  await top.getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await top.getByText('查看订单').waitFor()

  await frontPage(leader.app).getByText('2人已满，拼团成功').waitFor()
  expect(await frontPage(leader.app).getByRole('button', { name: '邀请好友参团' }).count()).toBe(0)
})

test('what is out of stock alone can still be bought in a group', async () => {
  const { app } = await openApp('/packageB/group/detail?id=2', { uid: 1 })
  const sheet = app.getByRole('dialog')
  const done = sheet.getByRole('button', { name: '完成' })
  await tap(app, '原价购买')
  await tap(app, sheet.getByRole('radio', { name: '深灰' }))
  await sheet.getByText('暂时无货').waitFor()
  expect(await done.isDisabled()).toBe(true)

  await app.goBack()
  await tap(app, '立即开团')
  await sheet.getByText('库存：40件').waitFor()
  await tap(app, done)
  await frontPage(app).getByText('深灰 600毫升').waitFor()
})
