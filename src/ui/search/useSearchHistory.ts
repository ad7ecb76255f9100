import { shallowRef } from 'vue'
import { onPageShow } from '@/kit/page'
import { getItem, removeItem, setItem } from '@/kit/storage'

const key = 'OldKeys'
const stored = () => getItem(key) || []

/** What the member has searched for, newest first; at most so many words. */
export function useSearchHistory(most: number) {
  const words = shallowRef(stored())
  // The page above may have searched on.
  onPageShow(() => (words.value = stored()))

  return {
    words,
    remember(word: string) {
      words.value = [word, ...stored().filter(other => other !== word)].slice(0, most)
      setItem(key, words.value)
    },
    forget() {
      words.value = []
      removeItem(key)
    },
  }
}
