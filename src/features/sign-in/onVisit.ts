import { onBeforeUnmount } from 'vue'
import { onAppShow } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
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
  let wasAsked = false

  async function visited() {
    await launched
    if (page !== topPage.value) return
    if (wasAsked && !store.hasLogin) return backOrHome()
    wasAsked = !authority(false)
    if (!wasAsked) listener()
  }
  onPageShow(visited)
  onBeforeUnmount(onAppShow(visited))
}
