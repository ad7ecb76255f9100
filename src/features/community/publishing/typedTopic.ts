/**
 * "#早餐#" as a member types it: without blanks, and not right behind a letter or digit, so that "C# 和 F#" and "C#和F#"
 * stay what they are.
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
