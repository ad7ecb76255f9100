import type { PostRecord } from '@/api/records'
import { decodeEntities } from '@/ui/texts/richHtml'

/** What the AI gets to read of a post. Cards may know no more than the summary. */
export const textOf = ({ content, summary }: Partial<PostRecord>) => decodeEntities(content || summary || '')
