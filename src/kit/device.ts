import { phoneItem } from './storage'

const agent = navigator.userAgent

export const isIos = /iPhone|iPad|iPod/.test(agent)
/** WeChat's own browser downloads nothing, and says nothing. */
export const canDownload = !/MicroMessenger/.test(agent)
/** The back end knows only these two. */
export const systemName = isIos ? 'ios' : 'android'
/** Neither a phone nor a tablet. An iPad calls itself a Mac, too, but takes several fingers. */
export const isComputer = /Windows/.test(agent) || (/Macintosh/.test(agent) && navigator.maxTouchPoints < 2)
export const deviceModel = /\(([^;)]+)/.exec(agent)?.[1] ?? 'browser'

/** Not `crypto.randomUUID`: it is missing without HTTPS, as on a phone that tries out a developer's machine. */
export const randomId = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), byte => byte.toString(16).padStart(2, '0')).join('')

const id = phoneItem<string>('kit.deviceId')
/** Stays the same for this installation of the app. */
export function deviceId() {
  const known = id.get()
  if (known) return known
  const made = randomId()
  id.set(made)
  return made
}

export const hasTouch = 'ontouchstart' in window

/** Kept here: asking the window makes it lay out the page, which is too slow while a list scrolls. */
let windowWidth = innerWidth
addEventListener('resize', () => (windowWidth = innerWidth))

/** On a wide screen the app stands in a phone-size frame. */
export const screenWidth = () => Math.min(windowWidth, 430)

/** The app's root element: layers over the whole app are placed in it, not in the document. */
export const frame = '#app'

/** Sizes as pages and the back end write them ("28rpx", "16rpx 0 0", "50%", 14), for a style binding. */
export const cssSize = (size: string | number) =>
  isNaN(Number(size)) ? String(size).replace(/(-?[\d.]+)rpx\b/g, 'calc(var(--rpx) * $1)') : `${size}px`

/** Gives the browser's tab, and so each bookmark, a name and a picture. */
export function nameTab(name: string, picture: string) {
  if (name) document.title = name
  if (picture) document.querySelector('link[rel=icon]')?.setAttribute('href', picture)
}

/** Opens a web address outside the app; its page learns nothing of ours. */
export const openBrowser = (url: string) => void window.open(url, '_blank', 'noopener,noreferrer')

/**
 * Copies in the old way where the clipboard is missing: in old web views, and without HTTPS. Gives whether it has worked.
 */
export async function copyText(text: string) {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    const field = Object.assign(document.createElement('textarea'), { value: text })
    document.body.append(field)
    field.select()
    const isCopied = document.execCommand('copy')
    field.remove()
    return isCopied
  }
}
