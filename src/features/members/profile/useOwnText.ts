import { computed, onBeforeUnmount, watch } from 'vue'
import { useWritingUntilSent } from '@/store/keptWriting'

/**
 * The member's name or signature, while they change it. An unsaved text is kept when they leave the page or the app, or
 * when the login expires. An empty one isn't: the saved text comes back.
 */
export function useOwnText(name: 'nickname' | 'signature', saved: () => string) {
  const { writing, open, drop } = useWritingUntilSent<{ text: string }>()
  const record = () => ({ text: saved() })
  watch(saved, () => open(name, record()), { immediate: true })

  const text = computed({
    get: () => writing.value?.text ?? saved(),
    set: text => (writing.value = { text }),
  })
  onBeforeUnmount(() => text.value || drop(name))
  return {
    writing,
    record,
    text,
    isChanged: computed(() => text.value !== saved()),
    forget: () => drop(name),
  }
}
