import { watch, watchEffect } from 'vue'
import { loginPage } from '@/api/settings'
import { parseAddress } from '@/kit/address'
import { fetchAhead, whenIdle } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { canFetchAhead, canFetchPage } from '@/kit/network'
import { on } from '@/store/events'
import { useStore } from '@/store/root'
import { preloadPages } from './pages'

async function pagesBeside(route: string) {
  const { tables } = await import('./allPages')
  return Object.keys(tables.find(table => route in table) ?? {})
}

/**
 * Fetches the pages that the member is likely to open next: those that a page says it leads to, and then those of the
 * same feature. `vite.config.ts` puts the first of them into few files.
 */
export function fetchNextPages() {
  const store = useStore()
  const preload = (addresses: string[]) => preloadPages(addresses.map(address => parseAddress(address).route))
  on('leadsTo', addresses =>
    whenIdle(() => canFetchPage() && void preload(canFetchAhead() ? addresses : addresses.slice(0, 1))),
  )
  watch(
    () => topPage.value?.route ?? '',
    route => fetchAhead(async () => preloadPages(await pagesBeside(route))),
    { immediate: true },
  )
  // Any tap may bring a guest to the login page.
  watchEffect(() => store.hasLogin || fetchAhead(() => preload([loginPage])))
}
