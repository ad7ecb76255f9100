/*
 * Carries news of a forum into each of its shown records; fields the news lacks stay unchanged.
 */
import type { ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { shownRecords } from '@/ui/lists/shownRecords'

const forums = shownRecords<ForumRecord>()

export const showForums = forums.show

export function updateForum(news: Partial<ForumRecord> & { id: Id }) {
  for (const forum of forums.recordsOf(news.id)) Object.assign(forum, news)
}
