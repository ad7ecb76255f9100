const waiting = new Map<Element, () => void>()
let observer: IntersectionObserver | undefined

const observe = () =>
  new IntersectionObserver(
    entries => entries.forEach(({ isIntersecting, target }) => isIntersecting && waiting.get(target)?.()),
    // The first margin widens the screen, the second one the page that scrolls in it.
    { rootMargin: '10px', scrollMargin: '10px' },
  )

/** Calls back once, as soon as the element comes within 10px of the screen. Gives the way to stop waiting. */
export function whenNear(element: Element, callback: () => void) {
  const near = (observer ??= observe())
  const stop = () => {
    waiting.delete(element)
    near.unobserve(element)
  }
  waiting.set(element, () => {
    stop()
    callback()
  })
  near.observe(element)
  return stop
}
