import { createPayOrder, threadInfo } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { isOk, reasonOf } from '@/api/reply'
import { orderOnce, payOrder, tellOutcome } from '@/features/shop/payment'
import { ask, showLoading, toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { type Bill, orderIn } from './useSheetPayment'

interface Host {
  /** Opens the sheet, where the order is paid. */
  open: (due: Bill) => void
  reload: () => void
}

/** Buys the paid part of a post. */
export function usePostPurchase(post: () => PostRecord, { open, reload }: Host) {
  const init = useInit()
  return singly(async () => {
    const tid = post().id
    // The price may have changed since the post was loaded: members pay only what they see.
    const answers = await unlessLeft(Promise.all([threadInfo({ thread_id: tid }), init.needed()]))
    if (!answers) return
    const [now, site] = answers
    if (!isOk(now)) return toast(reasonOf(now))
    if (!isOk(site)) return toast(reasonOf(site))
    const { com_thread_pay_score: flag, com_thread_pay_score_name: points } = site.data
    const { pay_type, pay_amount: amount = 0 } = now.data.pay_set ?? {}
    const made = await orderOnce(
      [`post ${tid}`],
      async open => orderIn(await withSpinner(open(createPayOrder)({ tid })), 'post', tid),
      { terms: [pay_type, amount] },
    )
    if (!made) return reload()
    const order = { ...made, flag }
    const kind = (['rmb', 'score', 'token'] as const)[Number(pay_type)] ?? 'rmb'
    if (kind !== 'score') return open({ order, amount, kind })

    const content = `本次支付将消耗${amount}${points}`
    if (!(await ask({ title: '积分支付', content }))) return
    const { state, info } = await showLoading(payOrder(order, 'integral'), '请稍候')
    void tellOutcome(info)
    if (state === 'owned') reload()
  })
}
