import { isAsking, isLineFree } from './network'

function onVisibility(hidden: boolean, listener: () => void) {
  const changed = () => document.hidden === hidden && listener()
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** Each move of the app to the background, closing it included. Gives the way to stop listening. */
export const onAppHide = (listener: () => void) => onVisibility(true, listener)

/** Each return to the foreground; not the start. Gives the way to stop listening. */
export const onAppShow = (listener: () => void) => onVisibility(false, listener)

/** Between an answer and the next question the app only seems to be done. */
const pause = 500

/** Once the app has nothing else to do and no answer to wait for. */
export function whenIdle(task: () => void, wasQuiet = false) {
  const look = () => {
    if (wasQuiet && !isAsking()) task()
    else setTimeout(() => whenIdle(task, !isAsking()), pause)
  }
  if ('requestIdleCallback' in window) requestIdleCallback(look)
  else setTimeout(look, pause)
}

/** Brings code that the member will probably need soon, unless the line has no room for it. */
export const fetchAhead = (load: () => Promise<unknown>) =>
  whenIdle(() => isLineFree() && void load().catch(() => {}))

/** Once what has just been drawn is on the screen. */
export const afterPaint = (task: () => void) => void requestAnimationFrame(() => setTimeout(task))
