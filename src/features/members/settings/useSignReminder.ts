import { computed } from 'vue'
import { isOn } from '@/api/reply'
import { getSignRemind, setSignRemind } from '@/api/signIn'
import { onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'
import { useKeptAnswer } from '@/store/useKeptAnswer'
import { useSwitch } from './useSwitch'

/** Whether the member is reminded of signing in, on sites that do so. */
export function useSignReminder() {
  const store = useStore()
  let saving: Promise<unknown> | undefined
  const reminder = useKeptAnswer('signReminder', async () => {
    await saving
    return getSignRemind()
  })
  onPageShow(() => store.hasLogin && void reminder.renew())

  const setting = computed({
    get: () => isOn(reminder.data?.open),
    set: on => reminder.change({ ...reminder.data, open: on ? 1 : 0 }),
  })

  return {
    isOffered: computed(() => store.hasLogin && isOn(reminder.data?.site_open)),
    time: computed(() => reminder.data?.remind_time || '20:00'),
    reminds: useSwitch(
      setting,
      on => (saving = setSignRemind(on ? 1 : 0)),
      on => (on ? '签到提醒已开启' : '签到提醒已关闭'),
    ),
  }
}
