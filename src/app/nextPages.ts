import { watchEffect } from 'vue'
import { loginPage } from '@/api/settings'
import { fetchAhead } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { on } from '@/store/events'
import { homePage } from '@/store/navigation'
import { useStore } from '@/store/root'
import { editorOf, writingKinds } from '@/ui/publishing/postKinds'
import { preloadPages } from './pages'

/** Most members go on to one of these from the home tab. */
const fromHome = [
  '/packageA/post-page/post-page',
  '/pages/user/index',
  '/pages/message-page/index',
  '/pages/mix-mall/index/index',
  '/packageA/ucard/ucard',
  '/packageA/forum-detail/normal',
  '/packageA/topic/topic-detail',
  '/packageA/search/search',
]

/** Fetches the pages that the member is likely to open next. `vite.config.ts` puts them into few files. */
export function fetchNextPages() {
  const store = useStore()
  watchEffect(() => `/${topPage.value?.route}` === homePage && fetchAhead(() => preloadPages(fromHome)))
  // Any tap may bring a guest here.
  watchEffect(() => store.hasLogin || fetchAhead(() => preloadPages([loginPage])))
  on('choosesKind', () => fetchAhead(() => preloadPages(writingKinds.map(editorOf))))
}
