import { aesDecrypt } from '@/api/cipher'
import type { OrderObject } from '@/store/openPay'

const oneOf = <Value>(values: readonly Value[], number: unknown) =>
  values.find(value => value === Number(number))

/**
 * The order in a `tokenKey`. Other pages of the site write such keys, too, and numbers may come as texts; nothing for
 * a key that holds no order.
 */
export function handedOrder(tokenKey = ''): OrderObject | undefined {
  try {
    const order = JSON.parse(aesDecrypt(tokenKey)) as Partial<OrderObject> | null
    if (!order?.orderId) return
    return {
      ...order,
      orderId: order.orderId,
      isType: oneOf([1, 2, 3, 4, 5], order.isType) ?? 1,
      toPage: oneOf([1, 2, 4, 9, 10, 12, 13, 20, 21], order.toPage),
    }
  } catch {
    return
  }
}
