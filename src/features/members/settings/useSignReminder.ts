import { computed, ref } from 'vue'
import { isOk, isOn } from '@/api/reply'
import { getSignRemind, setSignRemind, type SignRemind } from '@/api/user'
import { onPageShow } from '@/kit/page'
import { useCache } from '@/store/cache'
import { useStore } from '@/store/root'
import { useSwitch } from './useSwitch'

const kept = 'sign-reminder'

/** Whether the member is reminded of signing in, on sites that do so. */
export function useSignReminder() {
  const store = useStore()
  const cache = useCache()
  const reminder = ref<SignRemind>((store.hasLogin && cache.get<SignRemind>(kept)) || {})

  /** An answer that was under way while the member changed the setting may not know of it. */
  let changes = 0
  let saving: Promise<unknown> | undefined
  async function refresh() {
    await saving
    const before = changes
    const reply = await getSignRemind()
    if (!isOk(reply) || before !== changes) return
    reminder.value = reply.data
    cache.set({ name: kept, value: reply.data })
  }
  onPageShow(() => store.hasLogin && void refresh())

  const setting = computed({
    get: () => isOn(reminder.value.open),
    set(on) {
      changes += 1
      reminder.value = { ...reminder.value, open: on ? 1 : 0 }
      cache.set({ name: kept, value: reminder.value })
    },
  })

  return {
    isOffered: computed(() => store.hasLogin && isOn(reminder.value.site_open)),
    time: computed(() => reminder.value.remind_time || '20:00'),
    reminds: useSwitch(
      setting,
      on => (saving = setSignRemind(on ? 1 : 0)),
      on => (on ? '签到提醒已开启' : '签到提醒已关闭'),
    ),
  }
}
