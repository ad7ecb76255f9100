import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { frame } from './device'

/** How far below the top of the scrolled content an element begins, in px. It follows whatever grows above. */
export function useScrollPlace(element: Ref<HTMLElement | null>, scroller: () => HTMLElement | undefined) {
  const place = ref(0)
  const measure = () => {
    const box = scroller()
    if (!element.value || !box) return
    const top = (element: Element) => element.getBoundingClientRect().top
    place.value = Math.round(top(element.value) - top(box) + box.scrollTop)
  }
  // The observer calls after the layout: measuring costs nothing then.
  const observer = new ResizeObserver(measure)
  onMounted(() => {
    const content = scroller()?.firstElementChild
    if (content) observer.observe(content)
  })
  onBeforeUnmount(() => observer.disconnect())
  return place
}

const scrolls = (box: HTMLElement) =>
  box.scrollHeight > box.clientHeight && /auto|scroll/.test(getComputedStyle(box).overflowY)

/** Scrolls until all of an element stands above the lowest `covered` px of the app. */
export function scrollAbove(element: HTMLElement, covered: number) {
  let box = element.parentElement
  while (box && !scrolls(box)) box = box.parentElement
  const end = document.querySelector(frame)?.getBoundingClientRect().bottom ?? 0
  const hidden = element.getBoundingClientRect().bottom - (end - covered)
  if (hidden > 0) box?.scrollBy({ top: hidden, behavior: 'smooth' })
}

/** Glides back to the top. The browser's own smooth scrolling stops when anything else moves the list meanwhile. */
export function scrollToTop(box: HTMLElement) {
  // From far below it begins nearer: it would pass all items otherwise.
  let top = Math.min(box.scrollTop, 2 * box.clientHeight)
  const step = () => {
    top = Math.floor(top * 0.8)
    box.scrollTop = top
    if (top) requestAnimationFrame(step)
  }
  step()
}
