import { toast } from './dialogs'
import { followTaps } from './doubleTap'

/** Whoever taps again because nothing seems to happen needs no words. */
const impatience = 600

/**
 * Keeps what a member sends as they see it, until the function that this gives is called: in the page or sheet of the
 * button that they have tapped, no tap and no letter changes anything. "Back", scrolling and the keyboard stay free, and
 * so does all of a part with `data-open`, such as the box of a chat. `data-back` marks buttons that only lead back.
 */
function holdStill() {
  const tapped = window.event?.target
  const area = tapped instanceof Element ? tapped.closest('[data-area], [data-open]') : undefined
  const held = new AbortController()
  if (area?.matches('[data-area]')) {
    const follows = followTaps()
    follows()
    const options = { capture: true, signal: held.signal }
    const stop = (event: Event) => {
      event.preventDefault()
      event.stopPropagation()
      if (!follows(impatience)) toast('正在提交，请稍候')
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
  }
  return () => held.abort()
}
/** The same for a form that was just submitted, or a button with `data-sends`; another tap holds nothing. */
export function holdSubmitted() {
  const { type, target } = window.event ?? {}
  const sends = type === 'submit' || (target instanceof Element && target.closest('[data-sends]'))
  return sends ? holdStill() : () => {}
}
const isText = (field: unknown) => field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement
