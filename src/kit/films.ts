let ready: HTMLVideoElement[] | undefined

const makeFilms = () =>
  Array.from({ length: 3 }, () =>
    Object.assign(document.createElement('video'), { playsInline: true, preload: 'none' }),
  )

/**
 * Call it in the tap that opens the film viewer, even before the viewer's code has come: phones let a video element
 * play with sound only if it was loaded by a tap.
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

/** Calls back once the first frame of the film that the element is loading is about to show. */
export function onFirstFrame(film: HTMLVideoElement, listener: () => void) {
  // This callback comes for paused films out of sight, too.
  if (tellsFrames) film.requestVideoFrameCallback(listener)
  else film.addEventListener('loadeddata', listener, { once: true })
}
