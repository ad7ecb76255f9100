import { onBeforeUnmount } from 'vue'
import { onAppShow } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import { authority } from '@/store/authority'
import { launched } from '@/store/launched'

/** Each time a member comes to the page, from another one or another app. Guests are sent to the login page. */
export function onVisit(listener: () => unknown) {
  const page = usePage()
  const visited = async () => {
    await launched
    if (page === topPage.value && authority()) listener()
  }
  onPageShow(visited)
  onBeforeUnmount(onAppShow(visited))
}
