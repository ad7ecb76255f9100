import { ref, watch } from 'vue'
import { wait, whenIdle } from '@/kit/life'
import { push } from '@/kit/navigation'
import { onPageHide, onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'
import { updateBackPath } from '@/store/wayfinding'
import { canDraw, pictureAddress } from '@/ui/pictures/picture'

/** What the home tab does whenever it is shown: new messages, the site's advert and news of a newer version. */
export function useHomeShow() {
  const store = useStore()
  const isShown = ref(false)
  onPageHide(() => (isShown.value = false))
  onPageShow(() => {
    isShown.value = true
    updateBackPath()
    if (store.hasLogin) void store.getMessage()
  })

  // The advert over the page comes once, whenever the site has answered.
  watch(
    () => isShown.value && store.homeAdvert.is_show && store.homeAdvert.data,
    async due => {
      if (!due) return
      const [isThere] = await Promise.all([canDraw(pictureAddress(due.cover)), wait(300)])
      // The advert needs its picture, and never covers another page: it waits until the member is back.
      if (!isThere || !isShown.value || !store.homeAdvert.is_show) return
      store.homeAdvert.is_show = false
      void push('/packageB/openadv/tableadv')
    },
    { immediate: true },
  )

  // A member who has left the tab before the answer is told on return.
  const isOutdated = ref(false)
  whenIdle(() => store.checkAppUpdate().then(() => (isOutdated.value = !!store.newerVersion)))
  watch(
    () => isShown.value && isOutdated.value,
    due => {
      if (!due) return
      isOutdated.value = false
      void push('/packageA/popup/popup')
    },
  )
}
