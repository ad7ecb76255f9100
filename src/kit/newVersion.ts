import { ask } from './dialogs'
import { restartApp } from './history'
import { missedAhead } from './life'
import { isSendingFiles, sendRequest } from './network'

/** The address of the app's main script: each version has another one. The small one before it may stay the same. */
const mainScript = () =>
  document.querySelector('script[type=module][src]:not([async])')?.getAttribute('src') ?? ''

const isThere = async (url: string) => {
  const answer = await sendRequest({ url, fresh: true }).catch(() => {})
  return answer?.statusCode === 200 && answer
}
const appPage = () => isThere(location.pathname + location.search)

/** Whether the browser doesn't look for code that is there: older ones never ask again for what once didn't come. */
async function isGivenUp({ message }: Error) {
  const file = /http\S+\.js/.exec(message)?.[0]
  if (!file || !(await isThere(file))) return false
  const code = import(/* @vite-ignore */ file)
  return code.then(() => false).catch(() => true)
}

async function restart() {
  // Without an answer, the browser would show nothing but that.
  if (!(await appPage())) return
  const content = '打开这里要重新加载应用，正在上传的内容会丢失'
  if (!isSendingFiles() || (await ask({ content, confirmText: '重新加载' }))) restartApp()
}
let restarting: Promise<void> | undefined
/**
 * Restarts the app for code that doesn't come otherwise: a new version has taken the place of this one, or the browser
 * has given it up. All open pages come back, and what is being written. While files are being sent, the member decides.
 */
export const restartForCode = () => (restarting ??= restart().finally(() => (restarting = undefined)))

/** Restarts the app when the member taps something whose code is gone. */
export const followNewVersion = () =>
  addEventListener('vite:preloadError', async ({ payload }) => {
    // Older browsers don't tell of taps.
    const isTapped = navigator.userActivation?.isActive
    const page = isTapped !== false && (await appPage())
    // Only by now has whoever fetched it ahead heard of it.
    if (!page || missedAhead.has(payload)) return
    if (!String(page.data).includes(mainScript()) || (isTapped && (await isGivenUp(payload))))
      void restartForCode()
  })
