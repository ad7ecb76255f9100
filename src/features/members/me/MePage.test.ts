import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { back, topPage } from '@/kit/navigation'
import { clearStorage, getItem } from '@/kit/storage'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import MePage from './MePage.vue'

const tap = async (name: string, index = 0) => {
  await page.getByRole('button', { name }).nth(index).click()
  const opened = topPage.value?.route
  await back()
  return opened
}

test('lists of orders begin where the tapped entry says, and nowhere else', async () => {
  await logIn(1)
  mount(MePage)
  expect(await tap('待评价')).toBe('packageB/order/order')
  expect(getItem('routerParam')).toEqual({ state: 4 })
  expect(await tap('优惠券', 1)).toBe('packageC/coupon-page/mycoupon')
  expect(getItem('routerParam')).toBe('')
})

test('a guest logs in for what is a member’s own, and may open the rest', async () => {
  clearStorage()
  mount(MePage)
  expect(await tap('待付款')).toMatch(/login/)
  expect(await tap('全部订单')).toBe('packageB/order/order')
})
