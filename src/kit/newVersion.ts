import { ask } from './dialogs'
import { restartApp } from './history'
import { isSendingFiles, request } from './network'

/** The address of the app's main script: each version has another one. The small one before it may stay the same. */
const mainScript = () =>
  document.querySelector('script[type=module][src]:not([async])')?.getAttribute('src') ?? ''

const isThere = async (url: string) => {
  const answer = await request({ url, fresh: true }).catch(() => {})
  return answer?.statusCode === 200 && answer
}

/** Whether the browser doesn't look for code that is there: older ones never ask again for what once didn't come. */
async function isGivenUp({ message }: Error) {
  const file = /http\S+\.js/.exec(message)?.[0]
  if (!file || !(await isThere(file))) return false
  return import(/* @vite-ignore */ file).then(
    () => false,
    () => true,
  )
}

/** Restarts the app for code that doesn't come otherwise. While files are being sent, the member decides. */
export async function restartForCode() {
  const content = '打开这里要重新加载应用，正在上传的内容会丢失'
  if (!isSendingFiles() || (await ask({ content, confirmText: '重新加载' }))) restartApp()
}

/**
 * Restarts the app when the member taps something whose code is gone, because a new version has taken the place of this
 * one, or can't come any more. All open pages come back, and what is being written.
 */
export const followNewVersion = () =>
  addEventListener('vite:preloadError', async ({ payload }) => {
    // Older browsers don't tell of taps.
    const isTapped = navigator.userActivation?.isActive
    if (isTapped === false) return
    const page = await isThere(location.pathname + location.search)
    if (!page) return
    if (!String(page.data).includes(mainScript()) || (isTapped && (await isGivenUp(payload))))
      void restartForCode()
  })
