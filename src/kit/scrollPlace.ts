import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { frame } from './device'
import { onAppHide } from './life'
import type { Page } from './navigation'

/** How far below the top of what it scrolls in an element begins, in px, whatever grows above it. */
export function useScrollPlace(element: Ref<HTMLElement | null>, scroller: () => HTMLElement | undefined) {
  const place = ref(0)
  const measure = () => {
    const box = scroller()
    if (!element.value || !box) return
    const top = (element: Element) => element.getBoundingClientRect().top
    place.value = Math.round(top(element.value) - top(box) + box.scrollTop)
  }
  // It is told after the layout: measuring costs nothing then.
  const observer = new ResizeObserver(measure)
  onMounted(() => {
    const content = scroller()?.firstElementChild
    if (content) observer.observe(content)
  })
  onBeforeUnmount(() => observer.disconnect())
  return place
}

const storage = 'places'
/** How far each open page is scrolled, by its id. */
const places = new Map<string, () => number>()
/** How far they were when the app was left. */
const left = new Map(placesLeft())

function placesLeft(): [string, number][] {
  try {
    return JSON.parse(sessionStorage.getItem(storage) ?? '[]') as [string, number][]
  } catch {
    return []
  }
}
onAppHide(() => {
  const now = [...places].map(([id, top]) => [id, top()])
  try {
    // Pages below the one that was reloaded aren't drawn yet.
    sessionStorage.setItem(storage, JSON.stringify([...left, ...now]))
  } catch {
    // Then a reload begins at the top.
  }
})

/** Whoever reads a long page is still there after a reload, which phones make by themselves when they need the room. */
export function keepPlace({ id }: Page, box: () => HTMLElement | null | undefined) {
  places.set(id, () => Math.round(box()?.scrollTop ?? 0))
  const top = left.get(id)
  left.delete(id)
  const stop = top ? scrollOnceLong(box, top) : undefined
  onBeforeUnmount(() => {
    stop?.()
    places.delete(id)
  })
}

/** A page takes a moment to be as long as it was. Whoever has begun to read anew by then goes on there. */
function scrollOnceLong(box: () => HTMLElement | null | undefined, top: number) {
  let tries = 50
  const timer = setInterval(() => {
    const element = box()
    const isLong = element && element.scrollHeight - element.clientHeight >= top
    if (isLong && !element.scrollTop) element.scrollTop = top
    if (isLong || !--tries) stop()
  }, 100)
  const stop = () => clearInterval(timer)
  return stop
}

const scrolls = (box: HTMLElement) =>
  box.scrollHeight > box.clientHeight && /auto|scroll/.test(getComputedStyle(box).overflowY)

/** Scrolls what an element lies in until all of it stands above the lowest `covered` px of the app. */
export function scrollAbove(element: HTMLElement, covered: number) {
  let box = element.parentElement
  while (box && !scrolls(box)) box = box.parentElement
  const end = document.querySelector(frame)?.getBoundingClientRect().bottom ?? 0
  const hidden = element.getBoundingClientRect().bottom - (end - covered)
  if (hidden > 0) box?.scrollBy({ top: hidden, behavior: 'smooth' })
}

/** Glides back to the top. The browser's own way there ends at whatever else moves the list meanwhile. */
export function scrollToTop(box: HTMLElement) {
  // A long way would pass all items.
  let top = Math.min(box.scrollTop, 2 * box.clientHeight)
  const step = () => {
    top = Math.floor(top * 0.8)
    box.scrollTop = top
    if (top) requestAnimationFrame(step)
  }
  step()
}
