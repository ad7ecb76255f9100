import { shallowRef } from 'vue'
import { onPageShow } from '@/kit/page'
import { phoneItem } from '@/kit/storage'

const kept = phoneItem<string[]>('OldKeys')
const stored = () => kept.get() ?? []

/** What the member has searched for, newest first; at most so many words. */
export function useSearchHistory(most: number) {
  const words = shallowRef(stored())
  // The page above may have searched on.
  onPageShow(() => (words.value = stored()))

  return {
    words,
    remember(word: string) {
      words.value = [word, ...stored().filter(other => other !== word)].slice(0, most)
      kept.set(words.value)
    },
    forget() {
      words.value = []
      kept.remove()
    },
  }
}
