import { computed } from 'vue'
import { forumWord, useInit } from '@/store/init'

/** What the site calls a forum, and so a circle. */
export function useCircleWord() {
  const init = useInit()
  return computed(() => forumWord(init.config))
}
