import { type Ref, shallowRef, watch } from 'vue'

/** How far beyond the screen posts are drawn, in px. */
const margin = 600
/** The part changes only every so many px, so that little is drawn anew while the page scrolls. */
const step = 200

/** The part of an element that is in sight or may soon be, in px from its top. */
export function useSeenPart(element: Ref<HTMLElement | null>, scroller: () => HTMLElement | undefined) {
  const part = shallowRef({ from: 0, to: 1500 })

  watch(
    scroller,
    (box, _, onCleanup) => {
      if (!box) return
      const look = () => {
        if (!element.value) return
        const passed = box.getBoundingClientRect().top - element.value.getBoundingClientRect().top
        const from = Math.floor(passed / step) * step - margin
        if (from !== part.value.from) part.value = { from, to: from + box.clientHeight + step + 2 * margin }
      }
      look()
      box.addEventListener('scroll', look, { passive: true })
      onCleanup(() => box.removeEventListener('scroll', look))
    },
    { immediate: true, flush: 'post' },
  )
  return part
}
