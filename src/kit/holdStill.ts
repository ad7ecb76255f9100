import { toast } from './dialogs'
import { followTaps } from './doubleTap'

/** Whoever taps again because nothing seems to happen needs no words. */
const impatience = 600

/**
 * Keeps what a member sends as they see it, until the function that this gives is called: in the page or sheet of the
 * form that was just submitted, or of the tapped button with `data-sends`, no tap and no letter changes anything. "Back",
 * scrolling and the keyboard stay free, and so does all of a part with `data-open`, such as the box of a chat.
 * `data-back` marks buttons that only lead back.
 */
export function holdStill() {
  const { type, target } = window.event ?? {}
  const tapped = target instanceof Element ? target : undefined
  const sends = type === 'submit' || tapped?.closest('[data-sends]')
  const area = sends && tapped?.closest('[data-area], [data-open]')
  if (!area || !area.matches('[data-area]')) return () => {}

  const held = new AbortController()
  const follows = followTaps()
  follows()
  const options = { capture: true, signal: held.signal }
  const stop = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
    // Letters always follow each other fast.
    if (!follows(impatience) || event.type === 'beforeinput') toast('正在提交，请稍候')
  }
  let text = ''
  area.addEventListener(
    'click',
    event => event.target instanceof Element && !event.target.closest('[data-back]') && stop(event),
    options,
  )
  area.addEventListener(
    'beforeinput',
    event => {
      if (isText(event.target)) text = event.target.value
      stop(event)
    },
    options,
  )
  // Letters that a keyboard is still putting together come all the same.
  area.addEventListener(
    'input',
    event => {
      event.stopPropagation()
      if (isText(event.target)) event.target.value = text
    },
    options,
  )
  return () => held.abort()
}

const isText = (field: unknown) => field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement
