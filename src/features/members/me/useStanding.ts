import { ref, watch } from 'vue'
import { getUserOrderNum, type OrderCounts } from '@/api/ebapi'
import { getMembershipInfo } from '@/api/membership'
import type { Membership } from '@/api/records'
import { isLost, isOk, isOn, type Reply } from '@/api/reply'
import { type Grade, usergrade } from '@/api/user'
import { getItem, setItem } from '@/kit/storage'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { watchMember } from '@/store/member'
import { useStore } from '@/store/root'

interface Standing {
  grade?: Grade
  membership?: Membership
  orders?: OrderCounts
}

const key = 'ownStanding'

/** What a member is to the site. It stands there as it was last seen, until the back end has told what it is now. */
export function useStanding() {
  const store = useStore()
  const { config } = useInit()
  const standing = ref<Standing>(getItem<Standing>(key) || {})
  watch(
    () => store.hasLogin,
    () => (standing.value = {}),
  )

  async function ask<Data>(call: Promise<Reply<Data>>, change: (data?: Data) => Standing | undefined) {
    const isSame = watchMember()
    const reply = await call
    if (isLost(reply) || !isSame()) return
    standing.value = { ...standing.value, ...change(isOk(reply) ? reply.data : undefined) }
    setItem(key, standing.value)
  }

  return {
    standing,

    async refresh() {
      await launched
      if (!store.hasLogin) return
      void ask(usergrade(), data => data && { grade: data.usergrade })
      void ask(getUserOrderNum(), orders => orders && { orders })
      if (isOn(config.membership_is_open)) void ask(getMembershipInfo(), membership => ({ membership }))
    },
  }
}
