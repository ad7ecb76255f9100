import { forumLogo } from '@/api/recordRules'
import type { ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { takeHanded } from '@/store/opened'
import { shownRecords } from '@/ui/lists/shownRecords'

const forums = shownRecords<ForumRecord>()

export const showForums = forums.show

export function updateForum(news: Partial<ForumRecord> & { id: Id }) {
  for (const forum of forums.recordsOf(news.id)) Object.assign(forum, news)
}

/** What is known of a forum at the tap that opens it: all that the page below tells, and what an earlier visit has `left`. */
export function forumAtTap(fid: Id, left?: ForumRecord): ForumRecord {
  const tapped = takeHanded('forum', fid)
  const name = { name: tapped?.name ?? '', logo: tapped ? forumLogo(tapped) : '' }
  // Somebody may have joined or left since that visit.
  return { id: fid, ...name, ...left, is_member: undefined, ...forums.recordsOf(fid).at(-1) }
}
