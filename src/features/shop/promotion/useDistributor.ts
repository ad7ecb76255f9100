import { ref, shallowRef } from 'vue'
import { isLost, isOk, isOn, needsLogin, wordsOf } from '@/api/reply'
import { applySell, type DistributorState, howToSeller } from '@/api/promotion'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { orDone } from '@/ui/orDone'
import { singly } from '@/ui/singly'

export const promotionCentre = '/packageB/promotion-center/index'

/** Tells a member that they may no longer sell for the site. */
export async function tellDisabled(cancelText = '确定') {
  const content = '您的账号因违规或其他原因，已被禁用分销权限。'
  // The button that leads on is the other one: "back" counts as a tap on `cancelText`.
  if (await ask({ content, cancelText, confirmText: '联系客服' })) await push('/packageA/set/contact')
}

/** The way into the promotion centre. Members who don't sell for the site yet are told how they can. */
export function useDistributor() {
  const state = shallowRef<DistributorState>()
  const agreed = ref(false)

  return {
    state,
    agreed,

    /** Opens the centre. The state is asked for each time: it may have changed a moment ago. */
    enter: singly(async (invite: () => void, sell: () => unknown = () => push(promotionCentre)) => {
      const reply = await unlessLeft(howToSeller())
      if (!reply || needsLogin(reply)) return
      if (isLost(reply)) return toast(wordsOf(reply))
      if (isOk(reply)) state.value = reply.data
      if (isOn(state.value?.is_disable)) return tellDisabled()
      if (state.value && !isOn(state.value.is_seller)) return invite()
      await sell()
    }),

    apply: singly(async (accepted: () => void) => {
      if (!agreed.value) return toast('请阅读并同意协议')
      const reply = await withSpinner(
        orDone(
          applySell(),
          async () => {
            const now = await howToSeller()
            return isOk(now) && (isOn(now.data.on_apply) || isOn(now.data.is_seller))
          },
          '申请已提交',
        ),
      )
      toast(wordsOf(reply))
      if (isOk(reply)) accepted()
    }),
  }
}
