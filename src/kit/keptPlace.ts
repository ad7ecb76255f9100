import { onBeforeUnmount } from 'vue'
import { onAppHide } from './life'

const storage = 'places'
/** How far something is scrolled, in px, and which of a long list's items that is. */
type Place = [top: number, item?: ItemPlace]
interface ItemPlace {
  index: number
  /** How far it is scrolled away, in px. */
  offset: number
}
/** How far what is open is scrolled, by its name. */
const places = new Map<string, () => Place>()
/** How far it was when it was left. */
const left = new Map(placesLeft())

function placesLeft(): [string, Place][] {
  try {
    return JSON.parse(sessionStorage.getItem(storage) ?? '[]') as [string, Place][]
  } catch {
    return []
  }
}
/** For pages that are about to be built anew. */
export function notePlaces() {
  for (const [name, place] of places) left.set(name, place())
}
onAppHide(() => {
  const now = [...places].map(([name, place]) => [name, place()])
  try {
    // What lies below the page that was reloaded, or in another tab, isn't drawn yet.
    sessionStorage.setItem(storage, JSON.stringify([...left, ...now]))
  } catch {
    // Then a reload begins at the top.
  }
})

/** A list that draws only what is in sight: how high the rest is, it learns on the way. */
interface LongList {
  /** Nothing when another part of the page is being read. */
  place: () => ItemPlace | undefined
  /** False when it isn't as long yet. */
  goTo: (place: ItemPlace) => boolean
}
const longLists = new WeakMap<HTMLElement, LongList>()
export const keepItem = (box: HTMLElement, list: LongList) => void longLists.set(box, list)

function placeIn(box?: HTMLElement | null): Place {
  return box ? [Math.round(box.scrollTop), longLists.get(box)?.place()] : [0]
}

/**
 * Whoever reads a long page, or one of its lists, is still there after a reload, which phones make by themselves when
 * they need the room. The name begins with the page's id.
 */
export function keepPlace(name: string, box: () => HTMLElement | null | undefined) {
  places.set(name, () => placeIn(box()))
  const place = left.get(name)
  left.delete(name)
  const stop = place?.[0] ? scrollBackTo(place, box) : undefined
  onBeforeUnmount(() => {
    stop?.()
    places.delete(name)
  })
}

/** The end of what is there already makes a list bring its next page. Whoever touches it goes on from there. */
function scrollBackTo([top, item]: Place, box: () => HTMLElement | null | undefined) {
  let height = 0
  let tries = 0
  const timer = setInterval(() => {
    const element = box()
    const end = element ? element.scrollHeight - element.clientHeight : 0
    tries = end > height ? 0 : tries + 1
    height = end
    const isThere = element && (item ? longLists.get(element)?.goTo(item) : end >= top)
    if (element && !(item && isThere)) element.scrollTop = item ? end : top
    if (isThere || tries > 50) stop()
  }, 100)
  const touches = ['touchstart', 'wheel', 'keydown']
  for (const touch of touches) addEventListener(touch, stop, { passive: true })
  function stop() {
    clearInterval(timer)
    for (const touch of touches) removeEventListener(touch, stop)
  }
  return stop
}
