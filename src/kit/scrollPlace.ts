import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'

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
