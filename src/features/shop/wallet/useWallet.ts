import { onBeforeUnmount, ref, shallowRef } from 'vue'
import { getMyWallet, walletLacks } from '@/api/payments'
import { isOk, type OkReply, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { onVisit } from '@/kit/page'
import { on } from '@/store/events'
import { launched } from '@/store/launched'
import { watchMember } from '@/store/member'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { singly } from '@/ui/singly'

type Wallet =
  Awaited<ReturnType<typeof getMyWallet>> extends infer Reply
    ? Reply extends OkReply<infer Data>
      ? Data
      : never
    : never

/** What a wallet needs before money may move. */
const needs = {
  no_phone: ['请绑定手机号码', '/user/account/rebind?type=phone'],
  no_password: ['请设置支付密码', '/packageB/wallet/config_code'],
} as const
const isNeed = (code: unknown): code is keyof typeof needs => Object.hasOwn(needs, String(code))

/** The member's wallet, asked for anew at every visit. */
export function useWallet() {
  const store = useStore()
  const wallet = shallowRef<Wallet>()
  const missing = ref<keyof typeof needs>()
  /** Why nobody can tell what is in it. */
  const problem = ref('')

  async function load() {
    await launched
    if (!store.hasLogin) return
    const isSame = watchMember()
    const reply = await getMyWallet()
    if (!isSame()) return
    const lack = walletLacks(reply)
    missing.value = isNeed(lack) ? lack : undefined
    if (isOk(reply)) wallet.value = reply.data
    problem.value = isOk(reply) || wallet.value || missing.value ? '' : reasonOf(reply)
    return reply
  }
  onVisit(load)
  onBeforeUnmount(on('paymentArrived', load))

  /** Takes the member on, or to where they get what is missing. */
  const withWallet = singly(async (next: () => unknown) => {
    if (!(await store.checkLogin())) return
    if (!wallet.value || missing.value) {
      const reply = await answered(load())
      if (reply && !isOk(reply) && !missing.value) return toast(reasonOf(reply))
    }
    if (!missing.value) return next()
    const [text, address] = needs[missing.value]
    toast(text)
    await new Promise(resolve => setTimeout(resolve, 800))
    await push(address)
  })

  return { wallet, missing, problem, load, withWallet }
}
