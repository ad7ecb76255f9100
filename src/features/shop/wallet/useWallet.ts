import { shallowRef } from 'vue'
import { getMyWallet, walletLacks } from '@/api/payments'
import { isOk, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { push, stayed } from '@/kit/navigation'
import type { Address } from '@/kit/route'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { singly } from '@/ui/singly'
import { useQuery } from '@/ui/useQuery'

/** What a member must set up before the wallet can be used. */
const needs = {
  no_phone: { text: '请绑定手机号码', address: '/user/account/rebind?type=phone' },
  no_password: { text: '请设置支付密码', address: '/packageB/wallet/config_code' },
} as const
const isNeed = (code: unknown): code is keyof typeof needs => Object.hasOwn(needs, String(code))

/** The member's wallet, asked for anew at every visit. */
export function useWallet() {
  const store = useStore()
  const missing = shallowRef<(typeof needs)[keyof typeof needs]>()
  const wallet = useQuery(
    async () => {
      const reply = await getMyWallet()
      const lack = walletLacks(reply)
      missing.value = isNeed(lack) ? needs[lack] : undefined
      return reply
    },
    { when: () => store.hasLogin, renews: true },
  )

  /** Goes on once the wallet is ready; otherwise opens the page for what is missing. */
  const withWallet = singly(
    async (next: Address | (() => unknown)) => {
      if (!(await store.checkLogin())) return
      const reply = await unlessLeft(wallet.needed())
      if (!reply) return
      if (!isOk(reply) && !missing.value) return toast(reasonOf(reply))
      if (!missing.value) return typeof next === 'string' ? push(next) : next()
      const { text, address } = missing.value
      toast(text)
      const isHere = stayed()
      await wait(800)
      if (isHere()) await push(address)
    },
    next => next,
  )

  return { wallet, missing, withWallet }
}
