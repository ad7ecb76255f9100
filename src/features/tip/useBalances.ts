import { ref } from 'vue'
import { myScore } from '@/api/commonapi'
import { getMyWallet } from '@/api/payapi'
import { isOk } from '@/api/reply'
import { systemName } from '@/kit/device'
import { useInit } from '@/store/init'
import type { Kind } from './tipRules'

/** What the member can pay with; missing until it is known. */
export function useBalances() {
  const balances = ref<Partial<Record<Kind, number>>>({})

  async function readWallet() {
    const reply = await getMyWallet()
    if (isOk(reply)) {
      const { enable_money, token_ios, token_other } = reply.data
      const token = Number(systemName === 'ios' ? token_ios : token_other)
      Object.assign(balances.value, { rmb: Number(enable_money), token })
    }
    return reply
  }

  /** The one kind of points that tips are paid in. */
  async function readScore() {
    const reply = await myScore()
    const { reward_score_type_name } = useInit().config
    const score = isOk(reply) && reply.data.find(({ name }) => name === reward_score_type_name)
    if (score) balances.value.score = Number(score.value)
  }

  return { balances, readWallet, readScore }
}
