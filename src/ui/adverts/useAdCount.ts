import { ref } from 'vue'
import { onPageHide, onPageShow } from '@/kit/page'

/** Whether the page is on screen, for the `loadAdCount` of its adverts. */
export function useAdCount() {
  const loadAdCount = ref(false)
  onPageShow(() => (loadAdCount.value = true))
  onPageHide(() => (loadAdCount.value = false))
  return loadAdCount
}
