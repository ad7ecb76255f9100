import { test } from 'vitest'
import { frontPage, openApp } from '../../../../test/openApp'

test('an order whose buyer has no address yet gets the one that they add, however the site writes it', async () => {
  const { app } = await openApp('/packageB/product/product?id=1', {
    uid: 31,
    prepare: site => site.post('config', { rewrites: 1 }),
  })
  const page = () => frontPage(app)
  const button = (name: string) => page().getByRole('button', { name }).last()
  await button('立即购买').click()
  await button('完成').click()
  await page().getByText('请选择收货地址').click()
  await page().getByText('还没有添加收货地址').waitFor()
  await button('添加新地址').click()
  await page().getByLabel('联系人').fill('小明 & 小红')
  await page().getByLabel('手机号').fill('13811112222')
  // The list of all places is large, and comes only now.
  await app.route('**/*.js', route => setTimeout(() => route.continue(), 1500))
  await page().getByText('选择地区').click()
  await button('确定').click()
  await page().getByLabel('详细地址').fill('一号楼 101 ')
  await button('提交').click()
  await app.waitForURL(/createOrder/)
  await page().getByText('一号楼 101').waitFor()
})
