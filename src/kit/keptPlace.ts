import { onBeforeUnmount } from 'vue'
import { onAppHide } from './life'

const storage = 'places'
/** How far something is scrolled, in px; in a long list also to which item. */
type Place = [top: number, item?: ItemPlace]
interface ItemPlace {
  index: number
  /** How much of the item is scrolled out of sight, in px. */
  offset: number
}
/** How far everything that is open is scrolled, by the names that `keepPlace` gets. */
const places = new Map<string, () => Place>()
/** How far it was scrolled before a reload, or when `notePlaces` was called. */
const left = new Map(placesLeft())

function placesLeft(): [string, Place][] {
  try {
    return JSON.parse(sessionStorage.getItem(storage) ?? '[]') as [string, Place][]
  } catch {
    return []
  }
}
/** Call it before pages are built anew: they come back as far scrolled as they are now. */
export function notePlaces() {
  for (const [name, place] of places) left.set(name, place())
}
onAppHide(() => {
  const now = [...places].map(([name, place]) => [name, place()])
  try {
    // `left` has the pages that weren't drawn again since a reload: those in other tabs, and below the top one.
    sessionStorage.setItem(storage, JSON.stringify([...left, ...now]))
  } catch {
    // Without storage a reload begins at the top.
  }
})

/** A list that draws only what is in sight, and doesn't know how high the rest is: it finds its place by the item. */
interface LongList {
  /** The uppermost item in sight; nothing when another part of the page is being read. */
  place: () => ItemPlace | undefined
  /** Scrolls to an item; false when the list isn't long enough yet. */
  goTo: (place: ItemPlace) => boolean
}
const longLists = new WeakMap<HTMLElement, LongList>()
export const registerLongList = (box: HTMLElement, list: LongList) => void longLists.set(box, list)

function placeIn(box?: HTMLElement | null): Place {
  return box ? [Math.round(box.scrollTop), longLists.get(box)?.place()] : [0]
}

/**
 * Keeps how far a page, or a list in it, is scrolled: members are still there after a reload, which phones make by
 * themselves when they need memory. The name begins with the page's id.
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

/** Scrolls to the end until the place is there: at its end a list brings its next page. A touch stops it. */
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
