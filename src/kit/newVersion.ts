import { restartApp } from './history'
import { request } from './network'

/** The address of the app's main script: each version has another one. The small one before it may stay the same. */
const mainScript = () =>
  document.querySelector('script[type=module][src]:not([async])')?.getAttribute('src') ?? ''

/**
 * Restarts the app when the member taps something whose code is gone, because a new version has taken the place of this
 * one. All open pages come back, and what is being written.
 */
export const followNewVersion = () =>
  addEventListener('vite:preloadError', async () => {
    // Older browsers don't tell of taps.
    const isTapped = navigator.userActivation?.isActive ?? true
    if (!isTapped) return
    const page = await request({ url: location.pathname + location.search, fresh: true }).catch(() => {})
    if (page?.statusCode === 200 && !String(page.data).includes(mainScript())) restartApp()
  })
