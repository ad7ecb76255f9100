import { fluentEmojis } from '@/ui/texts/emoji'

/** The last visible character: a flag, or a character with its modifiers and all that is joined to it. */
const lastSign = /(?:\p{RI}{2}|.(?:[\p{M}\p{Emoji_Modifier}]|\u200d.)*)$/su

/** A text after the delete key: it takes a whole emoji at once, also one that is written as a code. */
export function withoutLast(text: string) {
  const [code = ''] = /\[[^[\]]+\]$/.exec(text) ?? []
  return code in fluentEmojis ? text.slice(0, -code.length) : text.replace(lastSign, '')
}
