import { getItem, setItem } from './storage'

const agent = navigator.userAgent

/** The back end knows only these two. */
export const systemName: 'android' | 'ios' = /iPhone|iPad|iPod/.test(agent) ? 'ios' : 'android'
export const deviceModel = /\(([^;)]+)/.exec(agent)?.[1] ?? 'browser'

/** Stays the same for this installation of the app. */
export function deviceId() {
  const known = getItem('kit.deviceId')
  if (known) return known
  const made = crypto.randomUUID()
  setItem('kit.deviceId', made)
  return made
}

/** On a wide screen the app stands in a phone-size frame. */
export const screenWidth = () => Math.min(innerWidth, 430)

/** The app's root element: layers over the whole app are placed in it, not in the document. */
export const frame = '#app'

/** A size as pages and the back end write it ("28rpx", "14px", 14), for a style binding. */
export function cssSize(size: string | number) {
  const text = String(size)
  return text.endsWith('rpx') ? `calc(var(--rpx) * ${parseFloat(text)})` : `${parseFloat(text)}px`
}

export const restartApp = () => location.reload()
