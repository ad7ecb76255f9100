import { expect, test } from 'vitest'
import { getCartList, getDetails } from '@/api/mall'
import { isOk } from '@/api/reply'
import { useSpecification } from '@/features/shop/buying'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { nextTap } from '../../../../test/taps'
import { told } from '../../../../test/toasts'
import { useOrdering } from './useOrdering'

async function piecesInCart() {
  const cart = await getCartList()
  const lines = (isOk(cart) && cart.data.valid) || []
  return lines.reduce((sum, { cart_num }) => sum + Number(cart_num), 0)
}

test('goods lie in the cart as often as they were put there, though an answer got lost', async () => {
  await logIn(1)
  const details = await getDetails({ id: 3 })
  if (!isOk(details)) throw new Error('The demo lacks these goods')
  let order: ReturnType<typeof useOrdering> | undefined
  mount({
    setup() {
      const specification = useSpecification(() => details.data)
      order = useOrdering(3, specification, () => {})
      return () => undefined
    },
  })
  const had = await piecesInCart()
  const lost = { path: 'ebapi/auth_api/set_cart', status: 500, times: 1 }
  await tellSite('fault', { ...lost, done: true })
  await order?.('cart')
  await told('加入购物车成功')
  expect(await piecesInCart()).toBe(had + 1)

  await tellSite('fault', lost)
  for (const words of ['网络繁忙', '加入购物车成功']) {
    nextTap()
    await order?.('cart')
    await told(words)
  }
  expect(await piecesInCart()).toBe(had + 2)
})
