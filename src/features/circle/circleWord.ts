import { computed } from 'vue'
import { useInit } from '@/store/init'

/** What the site calls a forum, and so a circle. */
export function useCircleWord() {
  const init = useInit()
  return computed(() => init.config.community.forum_name || '版块')
}
