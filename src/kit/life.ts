import { isAsking } from './network'

/** Each move of the app to the background, closing it included. */
export const onAppHide = (listener: () => void) =>
  document.addEventListener('visibilitychange', () => document.hidden && listener())

/** Each return to the foreground; not the start. */
export const onAppShow = (listener: () => void) =>
  document.addEventListener('visibilitychange', () => document.hidden || listener())

/** Once the app has nothing else to do and no answer to wait for. */
export function whenIdle(task: () => void) {
  const look = () => (isAsking() ? setTimeout(() => whenIdle(task), 200) : task())
  if ('requestIdleCallback' in window) requestIdleCallback(look)
  else setTimeout(look, 1000)
}

/** Once what has just been drawn is on the screen. */
export const afterPaint = (task: () => void) => void requestAnimationFrame(() => setTimeout(task))
