import { onBeforeUnmount, shallowReactive, useId, watch, watchEffect } from 'vue'
import type { PostRecord } from '@/api/records'
import { onFirstFrame, takeFilms } from '@/kit/films'
import { onAppHide, onAppShow, onNetworkBack } from '@/kit/life'
import { topPage } from '@/kit/navigation'
import { onPageHide, onPageShow, usePage } from '@/kit/page'
import { useStore } from '@/store/root'
import { countViews } from './countViews'

export interface Film {
  readonly element: HTMLVideoElement
  /** The post whose film the element plays. */
  post?: PostRecord
  countView?: ReturnType<typeof countViews>
  /** The element has the film's address and loads it. */
  isAsked: boolean
  /** The first frame is there, so the cover can go. */
  isVisible: boolean
  state: 'waiting' | 'playing' | 'paused' | 'failed'
  /** The film has stopped because too little of it has loaded. */
  isStalled: boolean
  /** In seconds. */
  time: number
  duration: number
}

interface Screen {
  /** The posts in sight, after and before it, in this order. */
  around: () => (PostRecord | undefined)[]
  loops: (post: PostRecord) => boolean
}

const newState = {
  isAsked: false,
  isVisible: false,
  state: 'waiting',
  isStalled: false,
  time: 0,
  duration: 0,
} as const

/** How many seconds have loaded beyond the present one. */
function secondsAhead({ buffered, currentTime, duration }: HTMLVideoElement) {
  for (let part = 0; part < buffered.length; part++) {
    const end = buffered.end(part)
    if (buffered.start(part) <= currentTime && currentTime <= end)
      return end > duration - 0.5 ? Infinity : end - currentTime
  }
  return 0
}

/**
 * Plays the film in sight and prepares those beside it. Three elements serve all posts in turn. So no more than three
 * films are in memory, and each element keeps the phone's permission to play with sound.
 */
export function useFilms({ around, loops }: Screen) {
  const store = useStore()
  const page = usePage()
  const viewer = useId()
  const films = takeFilms().map(element => shallowReactive<Film>({ element, ...newState }))
  let isAway = false
  let isMuted = false

  const filmOf = ({ id }: PostRecord) => films.find(({ post }) => post?.id === id)
  const filmAt = (place: number) => {
    const post = around()[place]
    return post && filmOf(post)
  }
  const isShown = (film: Film) => filmAt(0) === film

  function unload(film: Film) {
    Object.assign(film, newState)
    film.element.removeAttribute('src')
    film.element.load()
  }

  function lend(film: Film, post: PostRecord) {
    unload(film)
    Object.assign(film, { post, countView: countViews(post.id) })
  }

  function ask(film: Film, preload: 'auto' | 'metadata') {
    const { element, post } = film
    element.preload = preload
    if (film.isAsked) return
    film.isAsked = true
    if (!post?.video_url) return void (film.state = 'failed')
    element.src = post.video_url
    onFirstFrame(element, () => {
      if (film.post !== post || !film.isAsked) return
      film.isVisible = true
      takeTurns()
    })
  }

  /** Loads the film in sight alone until it shows, then the first frames of the others, the next one first. */
  function takeTurns() {
    const [shown, next, before] = [filmAt(0), filmAt(1), filmAt(2)]
    const isSettled = (film?: Film) => !film || film.isVisible || film.state === 'failed'
    if (!shown || !isSettled(shown)) return
    if (next && !next.isAsked) ask(next, 'metadata')
    if (before && !before.isAsked && isSettled(next)) ask(before, 'metadata')
    if (next && secondsAhead(shown.element) > 4) next.element.preload = 'auto'
  }

  async function play(film: Film) {
    const { state, time } = film
    if (state === 'failed') unload(film)
    ask(film, 'auto')
    if (film.state === 'failed') return
    // A film that a bad connection has stopped goes on where it was.
    if (state === 'failed') film.element.currentTime = film.time = time
    store.videoUniqueStr = viewer
    film.state = 'playing'
    try {
      await film.element.play()
    } catch (error) {
      // Only a refusal matters here. A quick swipe may have stopped the film, and failures come by `onerror`.
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError'
      if (!isRefused || !isShown(film) || !film.element.paused) return
      // Without a tap, browsers let films play only in silence.
      if (isMuted) return void (film.state = 'paused')
      mute(true)
      await play(film)
    }
  }

  function mute(on: boolean) {
    isMuted = on
    for (const { element } of films) element.muted = on
  }

  function stop(film: Film) {
    const { element } = film
    element.pause()
    element.preload = 'metadata'
    // A film that hasn't begun stops loading, which leaves the connection to the next one.
    if (!film.isVisible || film.state === 'failed') return unload(film)
    film.state = 'waiting'
    if (element.currentTime) element.currentTime = film.time = 0
  }

  function rest() {
    isAway = true
    filmAt(0)?.element.pause()
  }
  function goOn() {
    if (topPage.value !== page) return
    isAway = false
    const film = filmAt(0)
    if (film?.state === 'playing') void play(film)
  }

  for (const film of films) {
    const { element } = film
    element.onpause = () => {
      if (isShown(film) && !isAway && element.paused && film.state === 'playing') film.state = 'paused'
    }
    element.onplay = () => (film.state = 'playing')
    element.onwaiting = () => (film.isStalled = true)
    element.onplaying = () => (film.isStalled = false)
    element.onerror = () => {
      film.state = 'failed'
      takeTurns()
    }
    element.onprogress = takeTurns
    element.ondurationchange = () => (film.duration = element.duration || 0)
    element.ontimeupdate = () => {
      film.time = element.currentTime
      if (!isShown(film) || element.paused) return
      film.countView?.(film.time, film.duration)
      takeTurns()
    }
  }

  watch(
    () => around().map(post => post?.id),
    ([now], before) => {
      const wanted = around().filter(post => post !== undefined)
      const free = films.filter(film => !wanted.some(({ id }) => id === film.post?.id))
      const left = before && now !== before[0] && films.find(({ post }) => post?.id === before[0])
      if (left) stop(left)
      for (const post of wanted) {
        const film = filmOf(post) ?? free.pop()
        if (film && film.post?.id !== post.id) lend(film, post)
      }
      const film = filmAt(0)
      if (film && now !== before?.[0]) {
        if (isAway) film.state = 'playing'
        else void play(film)
      }
      takeTurns()
    },
    { immediate: true },
  )
  watchEffect(() => {
    for (const { element, post } of films) element.loop = !!post && loops(post)
  })
  // In the whole app one video plays at a time.
  watch(
    () => store.videoUniqueStr,
    current => current !== viewer && filmAt(0)?.element.pause(),
  )

  onPageHide(rest)
  onPageShow(goOn)
  function retry() {
    const film = filmAt(0)
    if (film?.state === 'failed' && !isAway) void play(film)
  }
  const stopListening = [onAppHide(rest), onAppShow(goOn), onNetworkBack(retry)]
  onBeforeUnmount(() => {
    stopListening.forEach(stop => stop())
    films.forEach(unload)
    if (store.videoUniqueStr === viewer) store.videoUniqueStr = ''
  })

  return {
    filmOf,
    toggle() {
      const film = filmAt(0)
      if (!film) return
      if (film.state === 'playing') return film.element.pause()
      void play(film)
    },
    seek(seconds: number) {
      const film = filmAt(0)
      if (film) film.element.currentTime = film.time = seconds
    },
    /**
     * To be called in each tap: the first one turns on the sound that the browser had refused. True when the tap should
     * do nothing else, as the film is already playing.
     */
    allowSound() {
      if (!isMuted) return false
      mute(false)
      return filmAt(0)?.state === 'playing'
    },
  }
}
