import { onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'

/**
 * Each time the page comes up, for what only members may read. A guest is sent to the login page by it: once, not
 * again when they come back from there.
 */
export function onMemberShow(load: () => unknown) {
  const store = useStore()
  let wasAsked = false
  onPageShow(() => {
    if (store.hasLogin || !wasAsked) void load()
    wasAsked = true
  })
}
