import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { receiptsKey } from '@/api/storageCache'
import { getItem, setItem } from '@/kit/storage'
import { logIn } from '../../../../test/site'
import { deliverReceipts } from './storePurchase'

test('what somebody else has paid for waits until they are back', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const receipts = [3, 1, false].map(uid => ({ orderId: 1, receipt: `of ${uid}`, uid }))
  setItem(receiptsKey, receipts)
  expect(await deliverReceipts()).toBe(true)
  expect(getItem(receiptsKey)).toEqual([receipts[0]])
})
