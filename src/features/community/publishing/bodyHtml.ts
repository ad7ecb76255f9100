import createPurifier from 'dompurify'
import { fileAddress } from '@/api/settings'
import { harmless } from '@/ui/texts/cleanHtml'
import { withCodes, withNames } from '@/ui/texts/emoji'
import { sandbox } from '@/ui/texts/richHtml'

const purifier = createPurifier()

/** Allows more than this app draws: an edit must keep what other clients have put into a post. */
const config = {
  ...harmless,
  IN_PLACE: true as const,
  // Picked pictures have local addresses until they are stored.
  ALLOWED_URI_REGEXP: new RegExp(`${harmless.ALLOWED_URI_REGEXP.source}|^blob:`, 'i'),
  ALLOWED_TAGS: [...harmless.ALLOWED_TAGS, 'audio', 'iframe'],
  ALLOWED_ATTR: [
    ...harmless.ALLOWED_ATTR,
    ...'allowfullscreen bgcolor border cellpadding cellspacing class controls data-player face size title valign'.split(
      ' ',
    ),
  ],
}

const players = 'video, audio, iframe'
const stillOf = (poster: string) =>
  `background:#333 ${poster && `url(${JSON.stringify(poster)})`} center/cover;aspect-ratio:16/9`
const playSign = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><circle cx="80" cy="45" r="14" fill="#0008"/><path d="M76 38v14l11-7z" fill="#fff"/></svg>',
)}`

const read = (html: string) => Object.assign(sandbox.createElement('div'), { innerHTML: html })

function clean(html: string) {
  const body = read(html)
  purifier.sanitize(body, config)
  return body
}

/**
 * Makes a stored body safe to edit in the page. The editor can't hold players: a picture stands in for each, until
 * `fromEditable` puts them back.
 */
export function toEditable(html: string) {
  const body = clean(withNames(html))
  for (const player of body.querySelectorAll(players)) {
    const image = sandbox.createElement('img')
    const poster = player.getAttribute('poster')
    image.src = playSign
    image.alt = '视频'
    image.style.cssText = stillOf(fileAddress(poster ?? ''))
    image.dataset.player = player.outerHTML
    player.replaceWith(image)
  }
  // Nothing in the text may move out of its place and cover the editor.
  for (const { style } of body.querySelectorAll<HTMLElement>('[style]')) {
    style.removeProperty('position')
    style.removeProperty('transform')
  }
  for (const image of body.querySelectorAll('img'))
    image.setAttribute('src', fileAddress(image.getAttribute('src') ?? ''))
  for (const font of body.querySelectorAll('font[color]')) {
    const span = sandbox.createElement('span')
    span.style.color = font.getAttribute('color') ?? ''
    font.removeAttribute('color')
    span.append(...font.childNodes)
    font.append(span)
  }
  // The editor finds sizes and colours by these classes, and removes the whole element with them: each needs its own.
  for (const span of body.querySelectorAll('span')) {
    const { fontSize, color } = span.style
    if (fontSize && color) {
      const inner = sandbox.createElement('span')
      inner.className = 'color'
      inner.style.color = color
      span.style.color = ''
      inner.append(...span.childNodes)
      span.append(inner)
    }
    if (fontSize || color) span.className = fontSize ? 'size' : 'color'
  }
  return body
}

/** The edited body as the back end gets it. Empty when there is nothing to read or see. */
export function fromEditable(html: string) {
  const body = read(html)
  for (const image of body.querySelectorAll<HTMLElement>('img[data-player]')) {
    image.replaceWith(...clean(image.dataset.player ?? '').childNodes)
  }
  return body.textContent.trim() || body.querySelector(`img, hr, table, ${players}`)
    ? withCodes(body.innerHTML)
    : ''
}
