import purifier from 'dompurify'
import type { Picture } from '@/api/records'
import { fileAddress } from '@/api/settings'
import { sandbox } from './richHtml'

/** What members' HTML may hold. */
export const harmless = {
  ALLOWED_TAGS:
    'a abbr b blockquote br caption code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i img ins li mark ol p pre s section small source span strike strong sub sup table tbody td tfoot th thead tr u ul video'.split(
      ' ',
    ),
  ALLOWED_ATTR: 'align alt color colspan height href poster rowspan src start style width'.split(' '),
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
  // The web's own addresses and relative ones.
  ALLOWED_URI_REGEXP: /^(?:https?:|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i,
}
purifier.setConfig({ ...harmless, IN_PLACE: true })

/** A style's value in harmless characters: none of them can end it and begin another style. */
const oneValue = /^[\w\s#%(),./-]+$/

/** What a text may choose for itself: nothing that leaves its flow, loads a file or outgrows it. */
const styles: Record<string, (value: string) => string | false> = {
  color: colour => colour,
  'background-color': colour => colour,
  'font-weight': weight => weight,
  'font-style': style => style,
  'text-decoration-line': line => line,
  'text-align': side => side,
  'text-indent': indent => /^([1-4]em|\d\dpx)$/.test(indent) && indent,
  // In rem, so that it follows the font level.
  'font-size': size => size.endsWith('px') && `${Math.min(32, Math.max(12, parseFloat(size))) / 16}rem`,
}

const cleanStyle = (given: CSSStyleDeclaration) =>
  Object.entries(styles)
    .flatMap(([name, allow]) => {
      const value = given.getPropertyValue(name)
      const kept = oneValue.test(value) && allow(value)
      return kept ? `${name}:${kept}` : []
    })
    .join(';')

/** The address of a file on the web or on the back end; empty for anything else. */
function webFile(address: string) {
  const whole = fileAddress(address)
  return /^(https?:)?\/\//.test(whole) ? whole : ''
}

const withoutQuery = (address: string) => address.replace(/\?.*/, '')

/** A side of a picture, in px; a percentage of the text's width says nothing about the picture. */
const side = (image: HTMLElement, name: 'width' | 'height') =>
  Number(/^(\d+)(\.\d+)?(px)?$/.exec(image.style[name] || (image.getAttribute(name) ?? ''))?.[1])

interface Shown {
  /** Pictures whose sizes are known: their place is kept. */
  pictures?: Picture[]
  /** Part of a line, which shows no pictures and films: nothing is loaded for them. */
  brief?: boolean
}

/** Makes members' and editors' HTML safe to draw. */
export function cleanHtml(html: string, { pictures = [], brief }: Shown = {}) {
  const body = sandbox.createElement('div')
  body.innerHTML = html
  purifier.sanitize(body)
  if (brief) body.querySelectorAll(`video, img:not([src*='/emojistatic/'])`).forEach(file => file.remove())

  for (const file of body.querySelectorAll('[src], [poster]'))
    for (const name of ['src', 'poster'])
      if (file.hasAttribute(name)) file.setAttribute(name, webFile(file.getAttribute(name) ?? ''))

  for (const image of body.querySelectorAll('img')) {
    const address = withoutQuery(image.src)
    const known = pictures.find(picture => withoutQuery(picture.image) === address)
    const width = Number(known?.width) || side(image, 'width')
    const height = Number(known?.height) || side(image, 'height')
    for (const name of ['style', 'width', 'height']) image.removeAttribute(name)
    // No picture is that tall, but its place would be kept all the same.
    if (width && height && height < 20 * width) {
      image.setAttribute('width', String(width))
      image.setAttribute('height', String(height))
    }
    image.setAttribute('loading', 'lazy')
    image.alt ||= ''
  }

  // Editors write a blank line as an empty paragraph: with its margins it would be as high as three.
  for (const block of body.querySelectorAll('p, div, section'))
    if (!block.textContent.trim() && !block.querySelector('img, video, hr, table')) block.replaceChildren()

  for (const styled of body.querySelectorAll<HTMLElement>('[style]'))
    styled.setAttribute('style', cleanStyle(styled.style))

  for (const video of body.querySelectorAll('video')) {
    video.setAttribute('controls', '')
    video.setAttribute('playsinline', '')
    video.setAttribute('preload', 'metadata')
  }
  return body.innerHTML
}
