import { computed } from 'vue'
import { renwuLeixing } from '@/api/signIn'
import { siteNow } from '@/api/siteClock'
import { useStore } from '@/store/root'
import { secondsOfDay, secondsOfWeek } from './siteDays'
import { isListed } from './task'
import { ifKnown, useQuery } from '@/ui/useQuery'

const day = 86_400_000
const daysAsNewcomer = 15

/** The kinds of tasks that the member is offered, each with its list. */
export function useTasks() {
  const store = useStore()
  /** What begins anew each day or week isn't kept for longer. */
  const kind = (id: number, name: string, lifetime?: () => number) => ({
    id,
    name,
    list: useQuery(() => renwuLeixing(id), { kept: `renwulist${id}`, lifetime }),
  })
  const daily = kind(1, '每日任务', secondsOfDay)
  const weekly = kind(2, '每周任务', secondsOfWeek)
  const forNewcomers = kind(3, '新手任务')
  const advanced = kind(4, '进阶任务')

  const isNewcomer = computed(() => {
    const registered = Number(store.userInfo.add_time) * 1000
    return Boolean(registered) && Math.floor((siteNow() - registered) / day) <= daysAsNewcomer
  })
  /** Not every site has these. */
  const exists = ({ list: { now } }: typeof weekly) => now === 'failed' || ifKnown(now, []).some(isListed)
  const names = computed(() =>
    [daily, exists(weekly) && weekly, isNewcomer.value && forNewcomers, exists(advanced) && advanced]
      .map(kind => kind && kind.name)
      .join(),
  )
  // Renewed lists leave the tabs alone.
  const tabs = computed(() =>
    [daily, weekly, forNewcomers, advanced].filter(({ name }) => names.value.includes(name)),
  )

  return {
    tabs,
    async renew() {
      const asked = [daily, weekly, advanced, ...(isNewcomer.value ? [forNewcomers] : [])]
      const outcomes = await Promise.all(asked.map(({ list }) => list.renew()))
      return outcomes.every(Boolean)
    },
  }
}
