import { computed, ref, shallowRef } from 'vue'
import { myScore } from '@/api/signIn'
import { amountOf } from '@/api/money'
import { getMyWallet, getRechargeMeal, walletLacks } from '@/api/payments'
import { infoOf, isLost, isOk } from '@/api/reply'
import { isIos } from '@/kit/device'
import { hasPayApps } from '@/kit/otherApps'
import { useInit } from '@/store/init'
import { type PayUnit, methodsForPost } from './methods'

const wallet = '/packageB/wallet/wallet'
const code = '/packageB/wallet/config_code'

/** The member's balances, and the ways to pay with them. */
export function useBalances() {
  const init = useInit()
  /** Missing until it is known. */
  const balances = ref<Partial<Record<PayUnit, number>>>({})

  /** Why the wallet can't pay, and the page that helps. Missing while nothing is known to be wrong. */
  const lack = shallowRef<{ info: string; page: typeof wallet | typeof code }>()

  async function readWallet() {
    const reply = await getMyWallet()
    if (isOk(reply)) {
      const { enable_money, token_ios, token_other, status = 1 } = reply.data
      const token = amountOf(isIos ? token_ios : token_other)
      Object.assign(balances.value, { rmb: amountOf(enable_money), token })
      lack.value = Number(status) ? undefined : { info: '', page: wallet }
    } else if (!isLost(reply)) {
      const page = walletLacks(reply) === 'no_password' ? code : wallet
      lack.value = { info: infoOf(reply) ?? '', page }
    }
    return reply
  }

  /** Loads the tokens of a guest, who has no wallet. */
  async function readTokens() {
    const reply = await getRechargeMeal()
    const [money] = (isOk(reply) && reply.data.money) || []
    if (money) balances.value.token = amountOf(money.token_ios)
  }

  /** Loads the points that tips can be paid in: the site's settings say which. */
  async function readScore() {
    const [reply, site] = await Promise.all([myScore(), init.needed()])
    if (!isOk(site)) return site
    const score = isOk(reply) && reply.data.find(({ name }) => name === site.data.reward_score_type_name)
    if (score) balances.value.score = amountOf(score.value)
    return reply
  }

  const methodsOf = (kind: PayUnit, apps = hasPayApps) => methodsForPost(kind, init.config, apps && !isIos)

  /** What tips can be paid in: money, tokens or points. */
  const kinds = computed(() => {
    const allowed = init.config.reward_type_other?.split(',') ?? []
    const known: [PayUnit, string | undefined, boolean][] = [
      ['rmb', '现金', methodsOf('rmb').length > 0],
      ['token', init.config.token_name, true],
      ['score', init.config.reward_score_type_name, balances.value.score !== undefined],
    ]
    return known.flatMap(([kind, name, has]) => (has && allowed.includes(kind) ? { kind, name } : []))
  })

  return { balances, lack, readWallet, readTokens, readScore, methodsOf, kinds }
}
