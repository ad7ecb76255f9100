const waiting = new Map<Element, () => void>()
let observer: IntersectionObserver | undefined

const observe = () =>
  new IntersectionObserver(
    entries => entries.forEach(({ isIntersecting, target }) => isIntersecting && waiting.get(target)?.()),
    // The first margin widens the screen, the second one the page that scrolls in it.
    { rootMargin: '10px', scrollMargin: '10px' },
  )

/** Calls back each time the element comes within 10px of the screen. Gives the way to stop. */
export function eachTimeNear(element: Element, callback: () => void) {
  const near = (observer ??= observe())
  waiting.set(element, callback)
  near.observe(element)
  return () => {
    waiting.delete(element)
    near.unobserve(element)
  }
}

/** Calls back once. */
export function whenNear(element: Element, callback: () => void) {
  const stop = eachTimeNear(element, () => {
    stop()
    callback()
  })
  return stop
}
