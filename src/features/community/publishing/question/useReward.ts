/*
 * Keeps the kind and amount of a bounty in local refs while the member tries them out. The kinds
 * come from has(), and the selected kind, its limit and the change text are computed from them.
 * Confirming checks the kind, the wallet, the amount and the limit in that order, then puts the
 * reward into the shared writing and goes back.
 */
import { computed, ref, watch } from 'vue'
import type { UserScore } from '@/api/questions'
import { isOn, isSameId } from '@/api/reply'
import { systemName } from '@/kit/device'
import { ask, toast } from '@/kit/dialogs'
import { back, push } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { backOrHome } from '@/store/wayfinding'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { useOpenWriting } from '../useWriting'
import { changeOf, inTokens, mostBounty, rewardKinds } from './rewardRules'

/** The form in which the asker chooses a bounty from what they have. Nothing changes until it is confirmed. */
export function useReward(has: () => UserScore) {
  const { writing } = useOpenWriting()
  const { selectedReward: before, promised } = writing
  const init = useInit()
  const kinds = computed(() => rewardKinds(has(), init.config.token_name, systemName))
  if (!kinds.value.length) {
    toast('暂不支持悬赏设置')
    useGoingOn()(backOrHome)
  }

  const chosen = ref(before?.id)
  // Falls back to the first kind when nothing was chosen or the chosen one isn't offered. Without
  // kinds it is undefined, which confirm and the computed values below allow for.
  const kind = computed(() => kinds.value.find(({ id }) => isSameId(id, chosen.value)) ?? kinds.value[0])
  const isToken = computed(() => kind.value?.id === inTokens)
  // The old amount only counts for the same kind, which the site may no longer offer.
  const goesOn = isSameId(kind.value?.id, before?.id)
  // A score of 0, or one that isn't a number, leaves the amount undefined.
  const amount = ref((goesOn && Number(before?.score)) || undefined)
  watch(isToken, isToken => {
    // Other kinds take whole amounts: on a switch away from tokens 2.5 becomes 2, while 0.5
    // becomes 0 and so undefined.
    if (!isToken) amount.value = Math.trunc(amount.value ?? 0) || undefined
  })

  const needsWallet = () => isToken.value && !isOn(has().isWalletOpen)
  async function activate() {
    const content = `钱包未激活，无法使用${kind.value?.name}设置悬赏`
    if (await ask({ content, confirmText: '去激活' })) await push('/packageB/wallet/wallet')
  }
  // Also runs at once, so a member whose bounty is in tokens from the start is asked without
  // switching first.
  watch(isToken, () => needsWallet() && activate(), { immediate: true })

  return {
    kinds,
    kind,
    isToken,
    amount,
    choose: (id: typeof chosen.value) => void (chosen.value = id),
    most: computed(() => (kind.value ? mostBounty(kind.value, promised) : 0)),
    change: computed(() => (kind.value ? changeOf(promised, kind.value, amount.value) : '')),

    confirm: singly(async () => {
      if (!kind.value) return
      const { id, name } = kind.value
      if (needsWallet()) return activate()
      if (!amount.value) return toast(`${name}不足，请先前往钱包充值`)
      if (amount.value > mostBounty(kind.value, promised)) {
        if (!isToken.value) return toast(`${name}不足！`)
        const wanted = await ask({ content: `${name}不足，请先充值`, confirmText: '去充值' })
        return wanted ? push('/packageB/wallet/recharge') : undefined
      }
      writing.selectedReward = { id, name, score: amount.value }
      await back()
    }),
  }
}
