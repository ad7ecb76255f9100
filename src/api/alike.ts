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

const comparable = (value: unknown = '') =>
  JSON.stringify(value, (_, part: unknown) =>
    typeof part === 'string' || typeof part === 'number' ? bare(part) : part,
  )

/** Whether two values of any kind say the same, down to their formatting and pictures. */
export const isAlike = (one: unknown, other: unknown) => comparable(one) === comparable(other)
