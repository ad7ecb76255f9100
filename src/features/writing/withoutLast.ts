import { fluentEmojis } from '@/ui/emoji'

const signs = new Intl.Segmenter('zh')

/** A text after the delete key: it takes a whole emoji at once, also one that is written as a code. */
export function withoutLast(text: string) {
  const [code = ''] = /\[[^[\]]+\]$/.exec(text) ?? []
  const last = code in fluentEmojis ? code : [...signs.segment(text.slice(-40))].at(-1)?.segment
  return text.slice(0, text.length - (last?.length ?? 0))
}
