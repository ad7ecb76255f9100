import { computed, ref } from 'vue'
import { getUserOrderNum } from '@/api/mall'
import { getMembershipInfo } from '@/api/membership'
import { isOn } from '@/api/reply'
import { usergrade } from '@/api/signIn'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** What a member is to the site; nothing for a guest. */
export function useStanding() {
  const store = useStore()
  const { config, known } = useInit()
  const grade = useQuery(usergrade, { kept: 'grade' })
  const orders = useQuery(getUserOrderNum, { kept: 'orderCounts' })
  const membership = useQuery(getMembershipInfo, { kept: 'membership' })
  /** What the phone remembers is older than what somebody may have bought since. */
  const isNew = ref(false)

  return {
    standing: computed(() =>
      store.hasLogin
        ? {
            grade: ifKnown(grade.now)?.usergrade,
            orders: ifKnown(orders.now),
            membership: isNew.value ? ifKnown(membership.now) : undefined,
          }
        : {},
    ),

    async refresh() {
      await launched
      if (!store.hasLogin) return
      void grade.renew()
      void orders.renew()
      await known
      if (isOn(config.membership_is_open)) void membership.renew().then(came => came && (isNew.value = true))
    },
  }
}
