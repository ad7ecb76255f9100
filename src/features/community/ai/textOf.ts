import { contentOrSummary } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { decodeEntities } from '@/ui/texts/richHtml'

/** What the AI gets to read of a post. */
export const textForAi = (post: Partial<PostRecord>) => decodeEntities(contentOrSummary(post))

/** Stands for a post's text: what was made of another one is old. A payment brings more of it, but no newer time. */
export const versionOf = (post: Partial<PostRecord>) =>
  [post.update_time, textForAi(post).replace(/<[^>]*>/g, '').length].join()
