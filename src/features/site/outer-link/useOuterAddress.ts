import { ref } from 'vue'
import type { Query } from '@/kit/address'
import { isTab, redirect, switchTab } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { backOrHome, isOpenedBySite, pageAt } from '@/store/wayfinding'
import { useGoingOn } from '@/ui/useGoingOn'
import { mayLeaveFor } from '@/ui/texts/openTextLink'
import { outerAddress } from './outerAddress'

/**
 * The outside address in a page's `query`, for pages that show it. Anybody can write such a link, so it opens once the
 * visitor has agreed, unless it came from the site itself. The bar names the host. `shown` is called when the visitor has
 * got there: one of the app's own pages has taken the place of this one by then.
 */
export function useOuterAddress(query: Query, shown = (_address: string) => {}) {
  const page = usePage()
  const goOn = useGoingOn()
  const named = outerAddress(query)
  if (named) page.bar.title = new URL(named).host
  const address = ref<string>()
  const isReady = ref(!named)

  async function open() {
    if (!named) return
    // In a frame the app can't start.
    const own = pageAt(named)
    if (own)
      return goOn(async () => {
        await (isTab(own) ? switchTab(own) : redirect(own))
        shown(named)
      })
    if (isOpenedBySite(page) || (await mayLeaveFor(named))) {
      address.value = named
      isReady.value = true
      shown(named)
    } else goOn(backOrHome)
  }
  void open()
  return { address, isReady }
}
