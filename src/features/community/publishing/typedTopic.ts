/**
 * A topic as members type it, such as "#早餐#". It has no blanks and doesn't follow a letter or digit, so that "C# 和 F#"
 * and "C#和F#" aren't taken for one.
 */
const marked = /(^|\W)[#＃]([^\s#＃]+)[#＃]/

/** The topic that a text names, and the text without it. */
export function takeTopic(text: string) {
  const found = marked.exec(text)
  if (!found) return undefined
  const [stretch, before = '', title = ''] = found
  const place = found.index + before.length
  return { title, text: text.slice(0, place) + text.slice(found.index + stretch.length), place }
}
