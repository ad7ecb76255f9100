import { restartApp } from './history'
import { request } from './network'

/** Each version of the app names it anew. */
const mainScript = () => document.querySelector('script[type=module][src]')?.getAttribute('src') ?? ''

/**
 * A new version has taken the code of this one away: where the member has tapped something that needs it, only a restart
 * brings it. All pages come back with it, and what is being written.
 */
export const followNewVersion = () =>
  addEventListener('vite:preloadError', async () => {
    // Older browsers don't tell of taps.
    const isTapped = navigator.userActivation?.isActive ?? true
    if (!isTapped) return
    const page = await request({ url: location.pathname + location.search, fresh: true }).catch(() => {})
    if (page?.statusCode === 200 && !String(page.data).includes(mainScript())) restartApp()
  })
