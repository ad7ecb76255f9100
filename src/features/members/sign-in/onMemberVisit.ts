import { topPage } from '@/kit/navigation'
import { onPageHide, onVisit, usePage } from '@/kit/page'
import { authority } from '@/store/authority'
import { launched } from '@/store/launched'
import { backOrHome } from '@/store/navigation'
import { useStore } from '@/store/root'

/** Guests who come to the page are sent to the login page; "back" from there leads them past this page. */
export function onMemberVisit(listener: () => unknown) {
  const page = usePage()
  const store = useStore()
  /** Most likely for the login page. */
  let leftAsGuest = false
  onPageHide(() => (leftAsGuest = !store.hasLogin))

  onVisit(async () => {
    await launched
    if (page !== topPage.value) return
    if (leftAsGuest && !store.hasLogin) return backOrHome()
    if (authority(false)) listener()
  })
}
