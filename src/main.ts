// Imported first: pages load parts of this library later, and their styles must not change what is there already.
import 'vant/es/style/base.css'
import './app/firstCalls'
import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { connectLogin } from '@/api/loginWatch'
import { hasTouch } from '@/kit/device'
import { ignoreSecondTaps } from '@/kit/doubleTap'
import { keepScale } from '@/kit/fonts'
import { markLostPictures } from '@/kit/lostPictures'
import { passOverGone } from '@/kit/members'
import { prepareTab, startNavigation, topPage } from '@/kit/navigation'
import { followNewVersion } from '@/kit/newVersion'
import { lookForWindows } from '@/kit/windowId'
import { hasLaunched } from '@/store/launched'
import { useStore } from '@/store/root'
import { homePage, navToLoginUrl } from '@/store/wayfinding'
import App from './app/App.vue'
import './app/base.css'
import './app/classes.css'
import { launch } from './app/launch'
import { loadPage, pages } from './app/pages'

const app = createApp(App).use(createPinia())
connectLogin({
  isStarting: () => !hasLaunched.value,
  logout: () => useStore().logout({ isExpired: true }),
  navToLoginUrl,
})
passOverGone()
startNavigation(pages, '/pages/index/openadv')
ignoreSecondTaps()
markLostPictures()
keepScale()
followNewVersion()
if (topPage.value?.route === 'pages/index/openadv') {
  void useStore().getOpenAdvStore()
  // The home tab loads while the member sees the entry page.
  prepareTab(homePage)
}
void launch(topPage.value?.query ?? {})
// The start screen stays until the first page can be drawn.
void Promise.allSettled([loadPage(topPage.value?.route ?? ''), lookForWindows()]).then(() =>
  app.mount('#app'),
)
// Sheets, carousels and the picture viewer follow a finger; on a desk the mouse takes its place.
if (!hasTouch) void import('@vant/touch-emulator')
