import { isArticle } from '@/api/recordRules'
import { textOf } from '@/ui/texts/richHtml'
import type { Writing } from './writing'

/** The text of a body as its length is counted: without emoji codes and line breaks. */
export const bodyText = (html: string) => textOf(html).replace(/\[[a-z]+\]|[\r\n]/gi, '')

/** The text that the AI gets to read. */
export const plainText = (writing: Writing) =>
  isArticle(writing) ? bodyText(writing.content) : writing.content.trim()
