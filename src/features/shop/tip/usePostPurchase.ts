import { createPayOrder, threadInfo } from '@/api/posts'
import type { Numeric, PostRecord } from '@/api/records'
import { isOk, reasonOf } from '@/api/reply'
import { orderOnce } from '@/features/shop/payment'
import { ask, showLoading, toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { orderIn, type SheetPayment } from './useSheetPayment'

interface Host {
  /** Opens the sheet, where the order is paid. */
  open: () => void
  reload: () => void
}

/** Buys the paid part of a post. */
export function usePostPurchase(post: () => PostRecord, payment: SheetPayment, { open, reload }: Host) {
  const { config } = useInit()

  async function payWithPoints(sum: Numeric) {
    const content = `本次支付将消耗${sum}${config.com_thread_pay_score_name}`
    if (!(await ask({ title: '积分支付', content }))) return
    await showLoading(payment.pay(), '请稍候')
  }

  return () =>
    payment.alone(async () => {
      const tid = post().id
      // The price may have changed since the post was loaded: members pay only what they see.
      const now = await unlessLeft(threadInfo({ thread_id: tid }))
      if (!now) return
      if (!isOk(now)) return toast(reasonOf(now))
      const { pay_type, pay_amount: amount = 0 } = now.data.pay_set ?? {}
      const made = await orderOnce(
        [`post ${tid}`],
        async open => orderIn(await withSpinner(open(createPayOrder)({ tid })), 'post', tid),
        { terms: [pay_type, amount] },
      )
      if (!made) return reload()
      payment.begin()
      payment.bill.value = { order: { ...made, flag: config.com_thread_pay_score }, amount }
      payment.settleKind((['rmb', 'score', 'token'] as const)[Number(pay_type)] ?? 'rmb')
      if (payment.kind.value === 'score') return payWithPoints(amount)
      open()
      void payment.hasWallet()
    })
}
