import { aesEncrypt } from '@/api/cipher'
import type { Numeric } from '@/api/records'
import type { Id } from '@/api/reply'
import { push } from '@/kit/navigation'
import { toAddress } from '@/kit/address'

/** An order as the pay page takes it over. */
export interface OrderObject {
  orderId: Id
  /** What WeChat knows the order by. */
  midKey: Id
  type: string | number
  /** Allowed methods: 1 any, 2 no balance, 3 tokens, 4 money, 5 payment apps. */
  isType: number
  storeName: string
  totalPrice: Numeric
  /** Where the member gets back to. */
  toPage: number
  fid?: Id
  successTip?: string
  questionId?: Id
  /** What was written for it, by its name in `useKeptWriting`: it goes once the order is paid. */
  writing?: string
}

/** Enciphers the order: the address of a page stays in the phone's history. */
export const openPay = (order: OrderObject) =>
  push(toAddress('/packageB/pay/pay', { tokenKey: aesEncrypt(JSON.stringify(order)) }))
