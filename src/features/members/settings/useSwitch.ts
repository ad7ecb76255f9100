import { computed, type Ref, ref } from 'vue'
import type { OkReply, Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { tryChange } from '@/ui/tryChange'

/**
 * A setting that the back end keeps. Its switch moves under the finger; after several quick taps the back end hears
 * of the last one.
 */
export function useSwitch(
  setting: Ref<boolean>,
  save: (on: boolean) => Promise<Reply>,
  thanks: (on: boolean, reply: OkReply<unknown>) => string,
) {
  const wish = ref<boolean>()

  async function settle() {
    while (wish.value !== undefined && wish.value !== setting.value) {
      const on = wish.value
      const reply = await tryChange(now => (setting.value = now), on, save(on))
      if (!reply) break
      if (wish.value === on) toast(thanks(on, reply))
    }
    wish.value = undefined
  }

  return computed({
    get: () => wish.value ?? setting.value,
    set(on) {
      const isSettling = wish.value !== undefined
      wish.value = on
      if (!isSettling) void settle()
    },
  })
}
