import type { PostRecord } from '@/api/records'
import { markOf } from '@/ui/doOnce'
import { decodeEntities } from '@/ui/texts/richHtml'

/** What the AI gets to read of a post. Cards may know no more than the summary. */
export const textOf = ({ content, summary }: Partial<PostRecord>) => decodeEntities(content || summary || '')

/**
 * Stands for a post's text: what was made of another one is out of date. A payment brings more of it, and no newer time.
 * Addresses in it may be others each time.
 */
export const versionOf = (post: Partial<PostRecord>) =>
  markOf([post.update_time, post.title, textOf(post).replace(/<[^>]*>/g, '')])
