import { computed, onBeforeUnmount } from 'vue'
import { useWritingUntilSent } from '@/store/keptWriting'

/**
 * A text of the member's own, as they change it. What isn't saved outlives the page, the app and the login; but whoever
 * leaves an emptied field finds again what was in it.
 */
export function useOwnText(name: 'nickname' | 'signature', saved: () => string) {
  const { writing, open, drop } = useWritingUntilSent<typeof name>()
  open(name, {})

  const text = computed({
    get: () => writing.value?.text ?? saved(),
    set: text => (text === saved() ? drop(name) : (writing.value = { text })),
  })
  onBeforeUnmount(() => text.value || drop(name))
  /** Once it is saved. What was typed meanwhile stays. */
  const forget = () => void (text.value === saved() && drop(name))
  return { text, isChanged: computed(() => text.value !== saved()), forget }
}
