/** "#早餐#" as a member types it: without blanks, so that "C# 和 F#" stays what it is. */
const marked = /[#＃]([^\s#＃]+)[#＃]/

/** The topic that a text names, and the text without it. */
export function takeTopic(text: string) {
  const found = marked.exec(text)
  if (!found?.[1]) return undefined
  const [stretch, title] = found
  return { title, text: text.replace(stretch, ''), place: found.index }
}
