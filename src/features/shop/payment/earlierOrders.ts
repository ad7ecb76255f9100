import type { Id } from '@/api/reply'
import { keptOrders, type Payable, type Thing } from '@/store/keptOrders'
import { keptRecord, keptRecords } from '@/store/keptRecord'

/** What an earlier version of the app called the things that an order buys, such as "courses 1,2" or "look 5". */
function thingsNamed(name: string): Thing[] {
  const [kind, id = ''] = name.split(' ')
  if (kind === 'membership' || kind === 'tokens' || kind === 'luck') return [kind]
  if (kind === 'courses') return id.split(',').map(one => `school ${one}` as const)
  if (kind === 'look') return [`paidAnswer ${id}`]
  return kind === 'forum' || kind === 'post' || kind === 'box' || kind === 'tip' ? [`${kind} ${id}`] : []
}

interface EarlierOrder {
  order: Omit<Payable, 'buys'>
  buys: string
  payment?: 'sent' | 'told'
}

/** Takes over the payments that were on their way when this version of the app came, and courses not yet delivered. */
export function takeOverOrders() {
  const now = { paidAt: Date.now() }
  for (const { order, buys, payment } of keptRecords<EarlierOrder>('order.')) {
    if (payment)
      keptOrders.keep(
        { ...order, buys: thingsNamed(buys) },
        { ...now, state: 'waits', isTold: payment === 'told' },
      )
    keptRecord(`order.${order.orderId}`).drop()
  }
  const undelivered = keptRecord<{ ids: Id[] }>('courses to deliver')
  for (const orderId of undelivered.get()?.ids ?? [])
    keptOrders.keep({ orderId, purchase: 'school' }, { ...now, state: 'coming', method: 'zero' })
  undelivered.drop()
}
