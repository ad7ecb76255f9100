import type { ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { sharedRecord } from '@/store/records'

/** What is known of a forum when it is tapped: what other pages have told, and what an earlier visit has `left`. */
export const forumAtTap = (id: Id, left?: ForumRecord): ForumRecord =>
  // Somebody may have joined or left since that visit.
  sharedRecord('forum', { name: '', ...left, id, is_member: undefined }, 'copy')
