import { onBeforeUnmount } from 'vue'
import { onAppShow } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { onPageHide, onPageShow, usePage } from '@/kit/page'
import { authority } from '@/store/authority'
import { launched } from '@/store/launched'
import { backOrHome } from '@/store/navigation'
import { useStore } from '@/store/root'

/**
 * Each time a member comes to the page, from another one or another app. Guests are sent to the login page; "back" from
 * there leads them past this page.
 */
export function onVisit(listener: () => unknown) {
  const page = usePage()
  const store = useStore()
  /** Most likely for the login page. */
  let leftAsGuest = false
  onPageHide(() => (leftAsGuest = !store.hasLogin))

  async function visited() {
    await launched
    if (page !== topPage.value) return
    if (leftAsGuest && !store.hasLogin) return backOrHome()
    if (authority(false)) listener()
  }
  onPageShow(visited)
  onBeforeUnmount(onAppShow(visited))
}
