import { computed, watch } from 'vue'
import type { Open } from '@/api/call'
import { amountOf } from '@/api/money'
import { withdrawToWallet } from '@/api/payments'
import { isLost, isOk, isOn, partOf, type Reply, wordsOf } from '@/api/reply'
import { doCashOut, moneyIndex } from '@/api/promotion'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { heldUntilRestart, sending } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { doOnce } from '@/ui/doOnce'
import { withSpinner } from '@/ui/withSpinner'
import { pictureOf, type PictureEntry, storedPaths, unsentPictures } from '@/ui/pictures/usePictureUploads'
import { useGoingOn } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { tellPaid } from '../payment'
import { readAmount } from '../wallet'
import { useSellersOnly } from './sellersOnly'

interface CashOut {
  way: string
  amount: string
  weixin: { account: string; name: string; pictures: PictureEntry[] }
  alipay: { account: string; name: string }
}

/** What a member fills in to take income out of the promotion centre: to WeChat, to Alipay or into the wallet. */
export function useCashOut() {
  const { config } = useInit()
  const ways = computed(() => [
    { id: 'weixin', name: '提现到微信', picture: 'wx' },
    { id: 'alipay', name: '提现到支付宝', picture: 'zfb' },
    ...(isOn(config.withdraw_to_wallet) ? [{ id: 'yue', name: '转到钱包余额', picture: 'tixian-copy' }] : []),
  ])

  const answer = useQuery(useSellersOnly(moneyIndex))
  const settings = computed(() => ifKnown(answer.now))
  /** Each way begins with what the member entered last time. An account and its code belong together. */
  function begin() {
    const { weixin = {}, alipay = {} } = settings.value ?? {}
    return heldUntilRestart('cash-out', (): CashOut => ({
      way: 'weixin',
      amount: '',
      weixin: {
        account: weixin.account ?? '',
        name: weixin.weixin_name ?? '',
        pictures: weixin.image ? [pictureOf(weixin.image)] : [],
      },
      alipay: { account: alipay.account ?? '', name: alipay.image ?? '' },
    }))
  }
  const form = begin()
  watch(settings, begin)

  const has = computed(() => amountOf(settings.value?.has_income))
  const hint = computed(() => {
    const { min_out = 0, max_out = 0 } = settings.value ?? {}
    return `提现金额最低${min_out}元，最高${amountOf(max_out) ? `${max_out}元` : '无上限'}`
  })
  /** Reads the typed amount. When it is more than there is, the field stays as it was. */
  function read(text: string) {
    const amount = readAmount(text)
    if (amountOf(amount) <= has.value) return amount
    toast('不得大于可提现金额')
    return form.amount
  }

  function missing() {
    if (form.way === 'yue') return
    const { account, name } = form.way === 'weixin' ? form.weixin : form.alipay
    if (!account) return form.way === 'weixin' ? '请输入微信号！' : '请输入支付宝账号！'
    if (!name) return '请输入真实姓名！'
    if (form.way !== 'weixin') return
    return form.weixin.pictures.length ? unsentPictures(form.weixin.pictures) : '请上传微信收款码！'
  }

  function send(open: Open<'doOnce'>): Promise<Reply> {
    const { way, weixin, alipay } = form
    const out_num = amountOf(form.amount)
    if (way === 'yue') return open(withdrawToWallet)({ amount: out_num })
    const fields =
      way === 'weixin'
        ? {
            type: 'weixin' as const,
            account: weixin.account,
            image: storedPaths(weixin.pictures)[0] ?? '',
            out_num,
            weixin_name: weixin.name,
          }
        : { type: 'alipay' as const, account: alipay.account, image: alipay.name, out_num }
    return open(doCashOut)(fields)
  }

  const goOn = useGoingOn()
  async function cashOut() {
    const complaint = missing() ?? (amountOf(form.amount) ? undefined : '请输入提现金额')
    if (complaint) return toast(complaint)
    if (!(await useStore().checkLogin())) return
    const { way } = form
    const taken = sending('cash-out')
    const reply = await withSpinner(
      doOnce('cash-out', {
        // It grows once a month, and gets less only by cashing out.
        traces: () => partOf(moneyIndex(), ({ has_income }) => [has_income]),
        send,
      }),
    )
    if (!reply) return
    tellPaid()
    if (isLost(reply)) return toast('没有收到提现结果，请先查看提现记录')
    toast(wordsOf(reply))
    if (!isOk(reply)) return
    if (!taken()) return
    form.amount = ''
    goOn(() => redirect(toAddress('/packageB/promotion-center/cash-success', { type: way })))
  }

  return { ways, form, answer, settings, hint, read, cashOut }
}
