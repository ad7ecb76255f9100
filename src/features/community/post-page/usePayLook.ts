import { threadInfo } from '@/api/posts'
import { payLook } from '@/api/questions'
import type { PostRecord } from '@/api/records'
import { isOk, isOn, partOf, reasonOf } from '@/api/reply'
import { type OrderMaker, orderOnce } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { isIos } from '@/kit/device'
import { ask, toast } from '@/kit/dialogs'
import { push, redirect } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { doOnce } from '@/ui/doOnce'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import type { Reading } from './reading'

/** Whether the member has enough to pay; tells them if not. */
async function canPay({ answer_user }: PostRecord) {
  const { pay_type, pay_type_name = '余额', enough } = answer_user?.look ?? {}
  const wallet = typeof enough === 'object' ? enough : undefined
  if (Number(pay_type) === 1 && wallet && !isOn(wallet.isWalletOpen)) {
    const content = '钱包未激活，无法进行围观支付，请先设置支付密码以激活钱包'
    if (await ask({ content, confirmText: '去激活' })) await push('/packageB/wallet/wallet')
    return false
  }
  const has = wallet ? (isIos ? wallet.walletIosEnough : wallet.walletOtherEnough) : enough
  if (!isOn(has)) toast(`${pay_type_name}不足！`)
  return isOn(has)
}

/** Buys a look at the answers to a question. */
export function usePayLook(post: () => Reading) {
  const store = useStore()
  const goOn = useGoingOn()

  /** Opens the page anew, which shows the answers if they are paid for. */
  const reopen = (id: Reading['id']) =>
    goOn(() => redirect(toAddress('/packageA/post-page/post-page', { id })))

  return singly(async () => {
    if (!(await store.checkLogin())) return
    const { id } = post()
    // The price may have changed since the page was opened, and an earlier payment gone through.
    const reply = await unlessLeft(threadInfo({ thread_id: id }))
    if (!reply) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    const now = reply.data
    if (isOn(now.answer_user?.can_look)) return reopen(id)
    if (!(await canPay(now))) return
    const { pay_type, pay_score = 0, pay_type_name = '' } = now.answer_user?.look ?? {}
    const content = `确认支付 ${pay_score}${pay_type_name} 围观该问题吗？围观费用无法退回`
    if (!(await ask({ content, confirmText: '确认支付' }))) return

    const mayLook = () =>
      partOf(threadInfo({ thread_id: id }), ({ answer_user }) => isOn(answer_user?.can_look))
    // While the question stood there, it may have been paid for on another phone.
    const bought = await unlessLeft(mayLook())
    if (!bought) return
    if (!isOk(bought)) return toast(reasonOf(bought))
    if (bought.data) return reopen(id)

    let isPaid = false
    /** Points are taken at once; only tokens have an order that is still to be paid. */
    const order: OrderMaker = async open => {
      const send = () => open(payLook)({ tid: id })
      const traces = () => partOf(mayLook(), isBought => (isBought ? [id] : []))
      const reply = await withSpinner(
        Number(pay_type) === 1 ? send() : doOnce(`look ${id}`, { traces, send }),
      )
      if (!reply) return
      if (!isOk(reply)) return void toast(reasonOf(reply))
      const due = reply.data
      isPaid = !due || !Number(due.needPay ?? 0)
      if (!due || isPaid) return void toast('围观支付成功！')
      const { orderId, title, money, successTip } = due
      const sum = { storeName: title, totalPrice: money, successTip }
      return { orderId, ...sum, fid: id, purchase: 'paidAnswer' }
    }
    const made = await orderOnce([`paidAnswer ${id}`], order, { terms: [pay_score, pay_type_name] })
    if (made) {
      const paying = await unlessLeft(import('@/store/openPay').catch(() => toast('网络繁忙')))
      return paying && paying.openPay(made)
    }
    if (isPaid) reopen(id)
  })
}
