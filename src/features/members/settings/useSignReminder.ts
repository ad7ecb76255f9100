import { computed } from 'vue'
import { isOn } from '@/api/reply'
import { getSignRemind, setSignRemind } from '@/api/signIn'
import { useStore } from '@/store/root'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useSetting } from '@/ui/useSetting'

/** Whether the member is reminded of signing in, on sites that do so. */
export function useSignReminder() {
  const store = useStore()
  let saving: Promise<unknown> | undefined
  const reminder = useQuery(
    async () => {
      await saving
      return getSignRemind()
    },
    { kept: 'signReminder', when: () => store.hasLogin, renews: true },
  )

  const told = computed(() => ifKnown(reminder.now))
  const setting = computed({
    get: () => isOn(told.value?.open),
    // The phone keeps it: after a logout the next member would find it.
    set: on => void (store.hasLogin && reminder.change({ ...told.value, open: on ? 1 : 0 })),
  })

  return {
    isOffered: computed(() => store.hasLogin && isOn(told.value?.site_open)),
    time: computed(() => told.value?.remind_time || '20:00'),
    reminds: useSetting(
      setting,
      on => (saving = setSignRemind({ status: on ? 1 : 0 })),
      on => (on ? '签到提醒已开启' : '签到提醒已关闭'),
    ),
  }
}
