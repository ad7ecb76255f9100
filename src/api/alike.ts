/*
 * Whether something is what the app has sent, or seen before. Sites trim and encode texts, write their lines as HTML and
 * numbers as texts, store files elsewhere under their own name, and sign their addresses anew in each answer.
 */

/** The address of a picture, film or recording, as a whole text or between quotes: only its name stays the same. */
const file =
  /(^|["(])(?:[\w:.%~@-]*\/)*([^\s"()/?]+\.(?:png|jpe?g|gif|webp|bmp|heic|svg|mp[34]|m4a|mov|webm|m3u8))(?:[?!][^\s"()]*)?(?=$|[\s")])/gi

const bare = (part: unknown) =>
  `${part}`
    .replace(/&amp;/g, '&')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/&(?:quot|#0?39);|'/g, '"')
    .replace(file, '$1$2')
    .replace(/<\/?(?:br|p|div)\b[^<>]*>|&nbsp;|\s/gi, '')

/** Whether two texts have the same words, whatever their markup. */
export const hasSameWords = (one = '', other = '') => wordsIn(one) === wordsIn(other)
const wordsIn = (text: string) => bare(text).replace(/<[^<>]*>/g, '')

/** Sites say "none" as 0, false, an empty text or list, or not at all, and write 5 as "5.00". */
function plain(part: unknown) {
  if (part === true) return '1'
  if (!part || (Array.isArray(part) && !part.length)) return undefined
  if (typeof part !== 'string' && typeof part !== 'number') return part
  const text = bare(part)
  if (/^(0|\[\])?$/.test(text)) return undefined
  return /^\d+\.\d+$/.test(text) ? `${Number(text)}` : text
}
const comparable = (value: unknown) => JSON.stringify(value, (_, part: unknown) => plain(part))

/** Whether two values of any kind say the same, down to their formatting and pictures. */
export const isAlike = (one: unknown, other: unknown) => comparable(one) === comparable(other)

/** Texts with their pictures, but without their formatting, which sites tidy when they store it. */
const unformatted = (value: unknown) =>
  typeof value === 'string'
    ? bare(value)
        .replace(/<(?!img)[^<>]*>/g, '')
        .replace(/<img[^<>]*?src="([^"]*)"[^<>]*>/g, '[$1]')
    : value

/** Whether something that the app has sent is what the back end has now. */
export const hasBecome = (sent: unknown, told: unknown) => isAlike(unformatted(sent), unformatted(told))
