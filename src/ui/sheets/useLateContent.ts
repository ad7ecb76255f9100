import { type Ref, shallowRef } from 'vue'
import { toast } from '@/kit/dialogs'

/** For a layer that opens at the tap, while its content is still on its way. */
export function useLateContent<Content extends object>(
  popup: Ref<{ open: () => unknown; close: () => unknown } | null>,
) {
  const content = shallowRef<Content>()
  /** Counts the openings: content for an earlier one comes too late. */
  let opening = 0
  return {
    content,
    closed: () => void opening++,
    /** `find` gives the content, or the words that say why there is none. */
    async open(find: () => Promise<Content | string>) {
      const current = ++opening
      content.value = undefined
      popup.value?.open()
      const found = await find()
      if (current !== opening) return
      if (typeof found !== 'string') return void (content.value = found)
      toast(found)
      popup.value?.close()
    },
  }
}
