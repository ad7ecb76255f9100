import type { PostRecord } from '@/api/records'
import { decodeEntities } from '@/ui/texts/richHtml'

/** What the AI gets to read of a post. Cards may know no more than the summary. */
export const textForAi = ({ content, summary }: Partial<PostRecord>) =>
  decodeEntities(content || summary || '')

/** Stands for a post's text: what was made of another one is old. A payment brings more of it, but no newer time. */
export const versionOf = (post: Partial<PostRecord>) =>
  [post.update_time, textForAi(post).replace(/<[^>]*>/g, '').length].join()
