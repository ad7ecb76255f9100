const watched = new Map<Element, (entry: IntersectionObserverEntry) => void>()
let observer: IntersectionObserver | undefined

const observe = () =>
  new IntersectionObserver(
    entries => entries.forEach(entry => watched.get(entry.target)?.(entry)),
    // The first margin widens the screen, the second one the page that scrolls in it.
    { rootMargin: '10px', scrollMargin: '10px' },
  )

/** Tells where an element lies once it has its layout, and whenever it comes near the screen or leaves it. */
function watchPlace(element: Element, heard: (entry: IntersectionObserverEntry) => void) {
  const near = (observer ??= observe())
  watched.set(element, heard)
  near.observe(element)
  return () => {
    watched.delete(element)
    near.unobserve(element)
  }
}

/** Calls back each time the element comes within 10px of the screen. Gives a function that stops this. */
export const eachTimeNear = (element: Element, callback: () => void) =>
  watchPlace(element, ({ isIntersecting }) => isIntersecting && callback())

type Sized = (size: DOMRectReadOnly) => void

function once(element: Element, callback: Sized, suits: (entry: IntersectionObserverEntry) => boolean) {
  const stop = watchPlace(element, entry => {
    if (!suits(entry)) return
    stop()
    callback(entry.boundingClientRect)
  })
  return stop
}

/** Calls back once the element comes near the screen, with its size. */
export const whenNear = (element: Element, callback: Sized) =>
  once(element, callback, ({ isIntersecting }) => isIntersecting)

/** Calls back with the element's size. Asking for it directly would make the browser lay out a half-built page. */
export const whenLaidOut = (element: Element, callback: Sized) => once(element, callback, () => true)
