import { computed, shallowRef } from 'vue'
import { ahead } from '@/kit/life'
import { parseEmotion, systemEmoji } from './emoji'

/** A document without a window: HTML that is read into it loads nothing and runs nothing. One serves all texts. */
export const sandbox = new DOMParser().parseFromString('', 'text/html')

type Clean = typeof import('./cleanHtml').cleanHtml

const clean = shallowRef<Clean>()
/** Whether texts with markup can be drawn. */
export const hasCleaner = computed(() => !!clean.value)
let requested = false

/**
 * Loads the code that makes HTML safe: call it while a page's text is still on its way. Without a network a text shows
 * without its markup, until another text asks again.
 */
export function loadCleaner() {
  if (requested) return
  requested = true
  import('./cleanHtml').then(
    ({ cleanHtml }) => (clean.value = cleanHtml),
    () => {
      clean.value = withoutTags
      requested = false
    },
  )
}

// The first page's texts are mostly plain; those of the next ones shall not have to wait.
setTimeout(() => ahead(import('./cleanHtml').then(loadCleaner)), 2000)

const withoutTags = (html: string) => html.replace(/<[^<>]*>/g, '').replace(/</g, '&lt;')

const tag = /<(?:!--|\/[a-z][^<>]*>|([a-z][a-z\d:-]*)(?:\s*\/?>|(\s+[a-z][\w:-]*\s*=[^<>]*>)))?/gi

/** Where a text was written as HTML: a tag with attributes, or one that is closed after a word; or nothing but tags. */
const markup =
  /<[a-z][^\s<>]*\s+[a-z][\w:-]*\s*=[^<>]*>|(?:[^\s>]|<br\s*\/?>)<\/[a-z]|^(?:\s|<[^<>]*>)*<\/[a-z]+>\s*$/i
/** A blank before the closing tag counts only where the text begins with one: "用 <div> 和 </div>" is a sentence. */
const closedLater = /(?:[^\s>]|<br\s*\/?>)\s+<\/[a-z]/i

/** "如果a<b 并且 c>d", "List<String>" and "用 <div> 还是 <span>？" were typed: they hold no tags, but speak of some. */
function escapeTyped(text: string) {
  const isHtml = markup.test(text) || (/^\s*</.test(text) && closedLater.test(text))
  return text.replace(tag, (found, name?: string, attribute?: string) => {
    const isTag = found !== '<' && (isHtml ? !name || attribute || isKnown(name) : /^<br\b/i.test(found))
    return isTag ? found : `&lt;${found.slice(1)}`
  })
}

const isKnown = (name: string) =>
  name.includes(':') || !(sandbox.createElement(name) instanceof HTMLUnknownElement)

/** The text as HTML that is safe to draw; empty until the cleaner is there, if it needs one. */
export function richHtml(text: string, shown?: Parameters<Clean>[1]) {
  const plain = escapeTyped(systemEmoji(text))
  const html = parseEmotion(plain)
  // Without these two characters nothing is markup.
  if (!/[<&]/.test(plain)) return html
  loadCleaner()
  return clean.value?.(html, shown) ?? ''
}

const entities: [RegExp, string][] = [
  [/&lt;/g, '<'],
  [/&gt;/g, '>'],
  [/&quot;/g, '"'],
  [/&#39;/g, "'"],
  [/&amp;/g, '&'],
  [/&nbsp;/g, ' '],
]

/** The words of a text with markup. */
export const textOf = (html: string) =>
  Object.assign(sandbox.createElement('div'), { innerHTML: escapeTyped(html) }).textContent

/**
 * Posts and comments may come with all their markup encoded. What it holds is still cleaned before it is drawn. Where
 * tags aren't encoded, the others were typed, to be read.
 */
export const decodeEntities = (text: string) =>
  entities
    .slice(/<[a-z/]/i.test(text) ? 4 : 0)
    .reduce((decoded, [entity, character]) => decoded.replace(entity, character), text)
