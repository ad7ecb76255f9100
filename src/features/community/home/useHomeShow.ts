import { ref, watch } from 'vue'
import { whenIdle } from '@/kit/life'
import { push } from '@/kit/navigation'
import { onPageHide, onPageShow } from '@/kit/page'
import { useStore } from '@/store/root'
import { updateBackPath } from '@/store/wayfinding'

/** What the home tab looks after whenever it comes up. */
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
    () => isShown.value && store.tableOpenList.is_show && store.tableOpenList.data,
    due => {
      if (!due) return
      setTimeout(() => {
        // Over another page it would only be in the way: it comes when the member is back.
        if (!isShown.value || !store.tableOpenList.is_show) return
        store.tableOpenList.is_show = false
        void push('/packageB/openadv/tableadv')
      }, 300)
    },
    { immediate: true },
  )

  // Who has gone on before the answer is told when they are back.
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
