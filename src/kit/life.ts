import { canFetchAhead, isAsking } from './network'

function onVisibility(hidden: boolean, listener: () => void) {
  const changed = () => document.hidden === hidden && listener()
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** Calls back each time the app goes to the background or is closed. Gives a function that stops this. */
export const onAppHide = (listener: () => void) => onVisibility(true, listener)

/** Calls back each time the app returns to the foreground, not at its start. Gives a function that stops this. */
export const onAppShow = (listener: () => void) => onVisibility(false, listener)

/** Calls back whenever the member taps or types something. */
export function onTouch(listener: () => void) {
  for (const touch of ['pointerdown', 'click', 'input']) addEventListener(touch, listener, true)
}

/** Waits until the app is in the foreground. */
export const whenShown = () =>
  new Promise<void>(resolve => {
    if (!document.hidden) return resolve()
    const stop = onAppShow(() => {
      stop()
      resolve()
    })
  })

/** The app is idle after so many ms without a call: between an answer and the next call it only seems so. */
const pause = 500

/** Does something once the app has nothing else to do and no answer to wait for. */
export function whenIdle(task: () => void) {
  let wasQuiet = false
  const look = () => {
    if (wasQuiet && !isAsking()) return task()
    wasQuiet = !isAsking()
    setTimeout(lookWhenFree, pause)
  }
  const lookWhenFree = () =>
    'requestIdleCallback' in window ? requestIdleCallback(look) : setTimeout(look, pause)
  lookWhenFree()
}

const waiting = new Set<() => void>()
const tellBack = () => waiting.forEach(listener => listener())
addEventListener('online', tellBack)
// Phones cut the connections of an app in the background, though the network was never lost. What was under way fails
// only when the member is back.
onAppShow(() => whenIdle(tellBack))

/** Calls back each time when what got lost can be asked for again. Gives a function that stops this. */
export function onNetworkBack(listener: () => void) {
  waiting.add(listener)
  return () => waiting.delete(listener)
}

export const missedAhead = new WeakSet<Error>()
/** For code that nobody needs yet: members go on without it. `missedAhead` knows why it didn't come. */
export const ahead = (code: Promise<unknown>) => code.catch((why: Error) => missedAhead.add(why))

/** Fetches code that the member will probably need soon, unless the network is slow or costs money. */
export const fetchAhead = (load: () => Promise<unknown>) =>
  whenIdle(() => canFetchAhead() && void ahead(load()))

/** For so many ms. */
export const wait = (time = 0) => new Promise(resolve => setTimeout(resolve, time))

/** Does something once what has just been drawn is on the screen. */
export const afterPaint = (task: () => void) => void requestAnimationFrame(() => setTimeout(task))
