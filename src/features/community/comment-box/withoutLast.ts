import { withCodes } from '@/ui/texts/emoji'

/** The last visible character: a flag, or a character with its modifiers and all that is joined to it. */
const lastSign = /(?:\p{RI}{2}|.(?:[\p{M}\p{Emoji_Modifier}]|\u200d.)*)$/su

/** A text after the delete key: it takes a whole emoji at once, also one that is written as a name. */
export function withoutLast(text: string) {
  const [name = ''] = /\[[^[\]]+\]$/.exec(text) ?? []
  return withCodes(name) !== name ? text.slice(0, -name.length) : text.replace(lastSign, '')
}
