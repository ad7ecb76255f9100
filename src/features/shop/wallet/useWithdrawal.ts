import { computed } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { amountOf } from '@/api/money'
import { withdraw } from '@/api/payments'
import { infoOf, isLost, isOk, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { heldUntilRestart, sending } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { backOrHome } from '@/store/wayfinding'
import { doOnce } from '@/ui/doOnce'
import { withSpinner } from '@/ui/withSpinner'
import { uploadOnePicture } from '@/ui/pictures/usePictureUploads'
import { ifKnown } from '@/ui/useQuery'
import { useGoingOn } from '@/ui/useGoingOn'
import { tellPaid } from '../payment'
import { latestWithdrawals } from './bills'
import { useWallet } from './useWallet'
import { readAmount, withdrawalOf } from './withdrawal'

const ways = [
  {
    type: 'wechat',
    name: '微信',
    picture: '/public/static/image/weixin.min.png',
    label: '微信号',
    hint: '请输入微信号',
  },
  {
    type: 'apliay',
    name: '支付宝',
    picture: '/public/static/image/zhifubao.min.png',
    label: '支付宝',
    hint: '请输入支付宝账号',
  },
] as const

/** The form by which members take money out of the wallet, to WeChat or Alipay. */
export function useWithdrawal() {
  const form = heldUntilRestart('withdrawal', () => ({
    way: 0,
    amount: '',
    wechat: { account: '', name: '', code: '' },
    apliay: { account: '', name: '', code: '' },
  }))
  const way = computed(() => ways[form.way] ?? ways[0])
  /** Where the money goes: each way has an account of its own. */
  const payee = computed(() => form[way.value.type])

  const init = useInit()
  const { config } = init
  const { wallet } = useWallet()
  const has = computed(() => ifKnown(wallet.now)?.enable_money)
  /** The most that can be taken out. While the balance isn't known the form takes any amount, but sends nothing. */
  const limit = computed(() => (ifKnown(wallet.now) ? amountOf(has.value) : Infinity))
  const sum = computed(() => withdrawalOf(form.amount, limit.value, config))
  /** What the site keeps, in words; nothing before it has told its terms. */
  const fee = computed(
    () => init.isKnown && `${sum.value.fee}元（${amountOf(config.withdrawal_service_charge)}%）`,
  )

  function missing() {
    const { account, name, code } = payee.value
    if (!account && !name) return `${way.value.hint}或真实姓名`
    if (way.value.type === 'wechat' && !code) return '收款码不能为空'
  }

  /** Waits for the balance and the site's terms; gives the reason when one doesn't come. */
  async function unknown() {
    const [money, terms] = await withSpinner(Promise.all([wallet.needed(), init.needed()]))
    if (!isOk(money)) return reasonOf(money)
    if (!isOk(terms)) return reasonOf(terms)
  }

  /** The money is on its way: another tap must not send it again. */
  let isSent = false
  const goOn = useGoingOn()

  return {
    ways,
    way,
    form,
    payee,
    has,
    sum,
    fee,

    async takeAll() {
      const { amount } = form
      const problem = await unknown()
      if (problem) toast(problem)
      // Whoever has typed a sum meanwhile wants that one.
      else if (form.amount === amount) form.amount = readAmount(String(has.value ?? ''))
    },

    async addCode() {
      const path = await uploadOnePicture()
      if (path) payee.value.code = path
    },

    /** True when everything is there; otherwise the member is told what isn't. */
    async isReady() {
      if (isSent) return false
      const isHere = stayed()
      const hasSeenFee = !!fee.value
      const problem = missing() ?? (await unknown()) ?? sum.value.problem
      if (!isHere()) return false
      if (problem) toast(problem)
      else if (hasSeenFee || !sum.value.fee) return true
      else toast(`手续费：${fee.value}`)
      return false
    },

    /** Takes the money out. Gives the reason of a refusal, so that the member can try another payment password. */
    async send(password: string) {
      // With an expired login nobody would hear whether the money has gone out.
      if (!(await useStore().checkLogin())) return
      // This sum has gone out from here before, and was answered only now.
      if (!form.amount) return void toast('请输入提现金额')
      const { account, name, code } = payee.value
      const { type } = way.value
      const { amount } = form
      const taken = sending('withdrawal')
      const fields = { type, account, name, code: type === 'wechat' ? code : undefined, amount }
      const reply = await doOnce('withdrawal', {
        traces: latestWithdrawals,
        ifTwice: '这次提现被提交了两次，请在提现记录中核对，并联系客服处理',
        send: open => open(withdraw)({ ...fields, password: aesEncrypt(password) }),
      })
      if (!reply) return
      tellPaid()
      if (isLost(reply)) return '没有收到提现结果，请先查看账单明细'
      if (!isOk(reply)) return infoOf(reply) || '提现失败'
      toast(infoOf(reply) || '提现申请已提交')
      isSent = taken()
      if (!isSent) return
      form.amount = ''
      void goOn(backOrHome, { after: 1000 })
    },
  }
}
