import { computed, type Ref, ref } from 'vue'
import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/**
 * The switch of a setting that the back end keeps. It moves at once; after several quick taps only the last state is
 * sent.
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
      setting.value = on
      const reply = await save(on)
      if (!isOk(reply)) {
        setting.value = !on
        toast(wordsOf(reply))
        break
      }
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
