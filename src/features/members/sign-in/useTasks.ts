import { computed } from 'vue'
import { renwuLeixing } from '@/api/signIn'
import { siteNow } from '@/api/siteClock'
import { useStore } from '@/store/root'
import { secondsOfDay, secondsOfWeek } from '@/api/siteDays'
import { isListed } from './task'
import { ifKnown, useQuery } from '@/ui/useQuery'

const day = 86_400_000
const daysAsNewcomer = 15

/** The kinds of tasks that the member is offered, each with its list. */
export function useTasks() {
  const store = useStore()
  const isNewcomer = computed(() => {
    const registered = Number(store.userInfo.add_time) * 1000
    return Boolean(registered) && Math.floor((siteNow() - registered) / day) <= daysAsNewcomer
  })
  const kind = (
    id: number,
    name: string,
    options: { lifetime?: () => number; when?: () => boolean } = {},
  ) => ({
    id,
    name,
    list: useQuery(() => renwuLeixing(id), { ...options, kept: `renwulist${id}`, renews: true }),
  })
  // These tasks begin anew each day or week: their copy is kept no longer.
  const daily = kind(1, '每日任务', { lifetime: secondsOfDay })
  const weekly = kind(2, '每周任务', { lifetime: secondsOfWeek })
  const forNewcomers = kind(3, '新手任务', { when: () => isNewcomer.value })
  const advanced = kind(4, '进阶任务')
  /** Whether the site has tasks of this kind. */
  const exists = ({ list: { now } }: typeof weekly) => now === 'failed' || ifKnown(now, []).some(isListed)
  const names = computed(() =>
    [daily, exists(weekly) && weekly, isNewcomer.value && forNewcomers, exists(advanced) && advanced]
      .map(kind => kind && kind.name)
      .join(),
  )
  // Computed from the names, so that the tabs don't change with every new list.
  const tabs = computed(() =>
    [daily, weekly, forNewcomers, advanced].filter(({ name }) => names.value.includes(name)),
  )

  return {
    tabs,
    async renew() {
      const kinds = [daily, weekly, forNewcomers, advanced]
      const outcomes = await Promise.all(kinds.map(({ list }) => list.renew()))
      return outcomes.every(Boolean)
    },
  }
}
