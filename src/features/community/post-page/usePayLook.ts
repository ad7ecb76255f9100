import { payLook } from '@/api/questions'
import { infoOf, isOk, isOn } from '@/api/reply'
import { inTime, tellNoResult } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { systemName } from '@/kit/device'
import { ask, hideLoading, showLoading, toast } from '@/kit/dialogs'
import { push, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import type { Reading } from './reading'

/** Buys a look at the answers to a question. */
export function usePayLook(post: () => Reading) {
  const store = useStore()
  const page = usePage()

  /** What the member has may not do. */
  async function canPay() {
    const { pay_type, pay_type_name, enough } = post().answer_user?.look ?? {}
    const wallet = typeof enough === 'object' ? enough : undefined
    if (Number(pay_type) === 1 && wallet && !isOn(wallet.isWalletOpen)) {
      const content = '钱包未激活，无法进行围观支付，请先设置支付密码以激活钱包'
      if (await ask({ content, confirmText: '去激活' })) await push('/packageB/wallet/wallet')
      return false
    }
    const has = wallet ? (systemName === 'ios' ? wallet.walletIosEnough : wallet.walletOtherEnough) : enough
    if (!isOn(has)) toast(`${pay_type_name}不足！`)
    return isOn(has)
  }

  return singly(async () => {
    if (!(await store.checkLogin()) || !(await canPay())) return
    const { id, answer_user } = post()
    const { pay_score, pay_type_name } = answer_user?.look ?? {}
    const content = `确认支付 ${pay_score}${pay_type_name} 围观该问题吗？围观费用无法退回`
    if (!(await ask({ content, confirmText: '确认支付' }))) return

    showLoading('请稍候')
    const reply = await inTime(payLook({ tid: id })).finally(hideLoading)
    if (reply && !isOk(reply)) return toast(infoOf(reply))
    if (!reply?.data) return tellNoResult()
    const { needPay, orderId, title, money, successTip } = reply.data
    if (needPay && needPay !== '0') {
      const order = { orderId, midKey: orderId, storeName: title, totalPrice: money, successTip, fid: id }
      return openPay({ ...order, type: 'question_look', isType: 3, toPage: 13 })
    }
    toast('围观支付成功！')
    // Anew, with the answers.
    if (topPage.value === page) await redirect(toAddress('/packageA/post-page/post-page', { id }))
  })
}
