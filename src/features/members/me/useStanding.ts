import { computed } from 'vue'
import { getUserOrderNum } from '@/api/mall'
import { getMembershipInfo } from '@/api/members'
import { isOn } from '@/api/reply'
import { usergrade } from '@/api/signIn'
import { useInit } from '@/store/init'
import { seenGrade } from '@/store/member'
import { useStore } from '@/store/root'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** The member's level and membership; nothing for a guest. */
export function useStanding() {
  const store = useStore()
  const init = useInit()
  const asks = { when: () => store.hasLogin, renews: true }
  const grade = useQuery(usergrade, { ...asks, kept: seenGrade })
  const orders = useQuery(getUserOrderNum, { ...asks, kept: 'orderCounts' })
  // The kept answer may be older than a membership that the member has just bought.
  const membership = useQuery(getMembershipInfo, {
    when: () => store.hasLogin && isOn(init.config.membership_is_open),
    renews: true,
  })
  return computed(() =>
    store.hasLogin
      ? {
          grade: ifKnown(grade.now)?.usergrade,
          orders: ifKnown(orders.now),
          membership: ifKnown(membership.now),
        }
      : {},
  )
}
