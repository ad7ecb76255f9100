import { computed, type Ref, shallowRef } from 'vue'
import { isOk, type OkReply, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/**
 * A setting that the back end keeps, such as a switch, or an order that members drag. What they choose shows at once, also
 * on a page that opens meanwhile. One change is sent at a time, and of those made until then only the last.
 */
export function useSetting<Value>(
  setting: Ref<Value>,
  save: (value: Value) => Promise<Reply>,
  thanks: (value: Value, reply: OkReply<unknown>) => string,
) {
  const wish = shallowRef<Value>()

  async function settle() {
    let taken = setting.value
    let sent: Value | undefined
    try {
      while (wish.value !== undefined && wish.value !== sent) {
        setting.value = sent = wish.value
        const reply = await save(sent)
        if (isOk(reply)) taken = sent
        if (wish.value === sent) toast(isOk(reply) ? thanks(sent, reply) : wordsOf(reply))
      }
    } finally {
      if (setting.value !== taken) setting.value = taken
      wish.value = undefined
    }
  }

  return computed({
    get: () => wish.value ?? setting.value,
    set(value) {
      const isSettling = wish.value !== undefined
      wish.value = value
      if (!isSettling) void settle()
    },
  })
}
