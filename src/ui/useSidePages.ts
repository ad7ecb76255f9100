import { onMounted, type Ref, watch } from 'vue'

/**
 * Pages side by side in a row that snaps to them: a finger moves it, or a change of `shown`, the place of the page
 * in view. Gives the listeners of the row.
 */
export function useSidePages(
  row: Ref<HTMLElement | null>,
  shown: () => number,
  select: (place: number) => void,
) {
  /** Where a tap on a tab has sent the row: it passes others, and only the member takes it elsewhere. */
  let target: number | undefined

  function moveTo(place: number) {
    const box = row.value
    if (!box || place < 0) return
    const distance = Math.abs(place - box.scrollLeft / box.clientWidth)
    if (distance < 0.5) return
    target = place
    // A neighbour slides in, all others are there at once.
    box.scrollTo({ left: place * box.clientWidth, behavior: distance < 1.5 ? 'smooth' : 'instant' })
  }
  /** Puts the row right before it is seen; by then the page has its layout, and measuring costs nothing. */
  const settle = () =>
    requestAnimationFrame(() => {
      if (row.value) row.value.scrollLeft = shown() * row.value.clientWidth
    })
  onMounted(settle)
  watch(shown, place => requestAnimationFrame(() => moveTo(place)))

  return {
    settle,
    scrolled() {
      const box = row.value
      if (!box?.clientWidth || target !== undefined) return
      const place = Math.round(box.scrollLeft / box.clientWidth)
      if (place !== shown()) select(place)
    },
    touched: () => void (target = undefined),
  }
}
