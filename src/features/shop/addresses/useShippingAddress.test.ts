import { expect, test } from 'vitest'
import { addressCalls } from '@/api/addresses'
import { isOk } from '@/api/reply'
import { back, pageMounted, push, topPage } from '@/kit/navigation'
import { ifKnown } from '@/ui/useQuery'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { chooseAddress, type Shipping, useShippingAddress } from './useShippingAddress'

const open = () => {
  let shipping: Shipping | undefined
  mount({
    setup() {
      shipping = useShippingAddress('mall', 'cart 1')
      return () => undefined
    },
  })
  if (topPage.value) pageMounted(topPage.value)
  return () => shipping && ifKnown(shipping.address.now)
}

test('an order has the default address, then the chosen one as the book says it by now, and none once it is deleted', async () => {
  await logIn(1)
  const addresses = addressCalls.mall
  const reply = await addresses.list({ page: 1, limit: 20 })
  const [first, second] = isOk(reply) ? reply.data : []
  if (!first || !second) throw new Error('the demo has no addresses')

  const address = open()
  await expect.poll(address).toMatchObject({ id: first.id })

  await push('/packageB/address/address')
  chooseAddress('cart 1', second.id)
  await addresses.change.opened({ ...second, detail: '新家' })
  await back()
  await expect.poll(address).toMatchObject({ id: second.id, detail: '新家' })

  await push('/packageB/address/address')
  await addresses.remove({ addressId: second.id })
  await back()
  await expect.poll(address).toBe(false)
  await expect.poll(open()).toMatchObject({ id: first.id })

  // It was deleted while no order showed it.
  chooseAddress('cart 1', second.id)
  await expect.poll(open()).toMatchObject({ id: first.id })
})

test('sites may refuse to name a default address that nobody has', async () => {
  await logIn(31)
  await tellSite('fault', {
    path: 'ebapi/user_api/user_default_address',
    body: { code: 400, msg: '暂无默认地址' },
  })
  await expect.poll(open()).toBe(false)
})
