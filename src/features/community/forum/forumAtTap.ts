import type { ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { lay } from '@/store/records'

/** What is known of a forum at the tap that opens it: all that other pages tell, and what an earlier visit has `left`. */
export const forumAtTap = (id: Id, left?: ForumRecord): ForumRecord =>
  // Somebody may have joined or left since that visit.
  lay('forum', { name: '', ...left, id, is_member: undefined }, 'copy')
