import { aesEncrypt } from '@/api/cipher'
import { payOrderTwo } from '@/api/payapi'
import { type Id, infoOf, isOk } from '@/api/reply'
import { ask } from '@/kit/dialogs'
import { payWith } from '@/kit/otherApps'
import type { Outcome } from '@/kit/shell'
import type { Method } from './tipRules'

interface Payment {
  outcome: Outcome
  /** For the member. */
  info: string
}

/** Longer than any answer takes. Without one the money may be gone all the same. */
const patience = 30_000
export const inTime = <Answer>(call: Promise<Answer>) =>
  Promise.race([
    call.catch(() => undefined),
    new Promise<undefined>(resolve => setTimeout(() => resolve(undefined), patience)),
  ])

/** `flag`: the kind of points. "unknown": nobody can say whether it is paid. */
export async function payOrder(
  order_id: Id,
  paytype: Method,
  { password = '', flag }: { password?: string; flag?: string },
): Promise<Payment> {
  if (paytype === 'weixin_app' || paytype === 'alipay') return payInApp(order_id, paytype)
  const how = paytype === 'integral' ? { flag } : { password: aesEncrypt(password) }
  const reply = await inTime(payOrderTwo({ order_id, paytype, ...how }))
  if (!reply) return { outcome: 'unknown', info: '' }
  return isOk(reply)
    ? { outcome: 'done', info: '支付成功' }
    : { outcome: 'failed', info: infoOf(reply) || '支付失败' }
}

async function payInApp(order_id: Id, paytype: 'weixin_app' | 'alipay'): Promise<Payment> {
  const isWeixin = paytype === 'weixin_app'
  const reply = await inTime(payOrderTwo({ order_id, paytype, body: isWeixin ? '打赏' : undefined }))
  // No app has been opened, so nothing is paid.
  if (!reply) return { outcome: 'failed', info: '网络繁忙' }
  if (!isOk(reply))
    return { outcome: 'failed', info: infoOf(reply) || (isWeixin ? '未绑定微信' : '支付失败') }
  const { data, result } = reply.data ?? {}
  const order = isWeixin ? (data ?? result)?.appConfig : data?.order_info
  if (!order) return { outcome: 'failed', info: '支付失败' }
  const outcome = await payWith(isWeixin ? 'weixin' : 'alipay', order)
  return {
    outcome,
    info: { done: '支付成功', cancelled: '已取消支付', failed: '支付失败', unknown: '' }[outcome],
  }
}

export const tellNoResult = () =>
  ask({
    title: '没有收到支付结果',
    content: '请先在钱包账单中确认是否已经扣款，不要重复支付。',
    confirmText: '知道了',
    showCancel: false,
  })
