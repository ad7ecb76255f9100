import { post } from './call'
import type { ForumAccessRecord } from './records'
import type { Id } from './reply'

/** `action`: one right, or several joined with commas. */
export const getFidPower = post<{ fid: Id; action: string }, ForumAccessRecord>(
  '/vyapi/visit_audit/get_fid_power',
  { empty: {} },
)
export const getForumPower = post<{ fid: Id; action: string }, ForumAccessRecord>(
  '/vyapi/visit_audit/get_forum_power',
  { empty: {} },
)
