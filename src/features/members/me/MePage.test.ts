/*
 * Taps entries on the mounted page and compares the page that opens with the one expected, first
 * as a member and then as a guest.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { back, topPage } from '@/kit/navigation'
import { clearStorage } from '@/kit/storage'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import MePage from './MePage.vue'

/**
 * The top page has to be read before going back, which would replace it. Going back lets the next
 * tap start from the same tab.
 */
const tap = async (name: string, index = 0) => {
  await page.getByRole('button', { name }).nth(index).click()
  const { route, query } = topPage.value ?? {}
  await back()
  return [route, query?.tab]
}

test('lists of orders begin where the tapped entry says, and nowhere else', async () => {
  await logIn(1)
  mount(MePage)
  expect(await tap('待评价')).toEqual(['packageB/order/order', '4'])
  // Two entries have this name. Index 1 is the school's, and its address carries no tab.
  expect(await tap('优惠券', 1)).toEqual(['packageC/coupon-page/mycoupon', undefined])
})

test('a guest logs in for what is a member’s own, and may open the rest', async () => {
  clearStorage()
  mount(MePage)
  expect((await tap('待付款'))[0]).toMatch(/login/)
  expect(await tap('全部订单')).toEqual(['packageB/order/order', '0'])
})
