let ready: HTMLVideoElement[] | undefined

const makeFilms = () =>
  Array.from({ length: 3 }, () =>
    Object.assign(document.createElement('video'), { playsInline: true, preload: 'none' }),
  )

/**
 * Called by the tap that opens a viewer of films, whose code may still have to come: phones let an element play with
 * sound only when a tap has touched it.
 */
export function readyFilms() {
  ready ??= makeFilms()
  for (const film of ready) film.load()
}

/** Three elements, enough for the film in sight and its neighbours. */
export function takeFilms() {
  const films = ready ?? makeFilms()
  ready = undefined
  return films
}

const tellsFrames = 'requestVideoFrameCallback' in HTMLVideoElement.prototype

/** Once the first frame of what the element is loading is on its way to the screen. */
export function onFirstFrame(film: HTMLVideoElement, listener: () => void) {
  // It comes for paused films out of sight, too.
  if (tellsFrames) film.requestVideoFrameCallback(listener)
  else film.addEventListener('loadeddata', listener, { once: true })
}
