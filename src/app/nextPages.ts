import { watch, watchEffect } from 'vue'
import { loginPage } from '@/api/settings'
import { parseAddress } from '@/kit/address'
import { fetchAhead } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { on } from '@/store/events'
import { useStore } from '@/store/root'
import { editorOf, writingKinds } from '@/ui/publishing/postKinds'
import { preloadPages } from './pages'

/** Where most members go on to. From any other page they go to those of the same feature. */
const next: Record<string, string[] | undefined> = {
  'pages/index/index': [
    'packageA/post-page/post-page',
    'pages/user/index',
    'pages/message-page/index',
    'pages/mix-mall/index/index',
    'packageA/ucard/ucard',
    'packageA/forum-detail/normal',
    'packageA/topic/topic-detail',
    'packageA/search/search',
  ],
  'pages/user/index': [
    'packageB/order/order',
    'packageB/wallet/wallet',
    'packageA/circle/my-circle',
    'packageA/ucenter-list/page-collect',
    'user/sign-in/sign-in',
    'packageA/set/set',
  ],
}

async function pagesBeside(route: string) {
  const { features } = await import('./allPages')
  return Object.keys(features.find(pages => route in pages) ?? {})
}

/** Fetches the pages that the member is likely to open next. `vite.config.ts` puts the first of them into few files. */
export function fetchNextPages() {
  const store = useStore()
  const fetch = (routes: string[]) => fetchAhead(() => preloadPages(routes))
  watch(
    () => topPage.value?.route ?? '',
    route => fetchAhead(async () => preloadPages(next[route] ?? (await pagesBeside(route)))),
    { immediate: true },
  )
  // Any tap may bring a guest here.
  watchEffect(() => store.hasLogin || fetch([parseAddress(loginPage).route]))
  on('choosesKind', () => fetch(writingKinds.map(kind => parseAddress(editorOf(kind)).route)))
}
