/*
 * Tells the app what the caller may do in one forum. The forum is looked up first, then its rights
 * are worked out as flags and sent in one of two shapes, chosen by how many actions the call
 * names.
 */
import { type Call, type Paths, flag, ok } from '../call'
import {
  askedToJoin,
  forumById,
  forumRecord,
  isPaid,
  isReviewed,
  mayBrowse,
  mayPublish,
  mayVisit,
} from '../community/forums'

/** A call for one right gets its plain value, a call for several gets a record for each. */
function access(call: Call) {
  const forum = forumById(call, call.fields.fid)
  if (!forum) return { code: 200, msg: 'error', data: '版块已被禁用或删除' }
  // "visit" gives one part and the flat answer, "audit,visit" two and the nested one. A missing
  // action becomes one text and so gets the flat answer too.
  const asked = String(call.fields.action).split(',')
  const fid = forumRecord(call, forum)
  const audit = flag(!isReviewed(forum))
  const visit = flag(mayVisit(call, forum))
  const browse = flag(mayBrowse(call, forum))
  // The message goes out only when the forum is reviewed, as `audit` is raised for one that isn't.
  const audit_message = audit ? '' : askedToJoin
  if (asked.length === 1) return ok({ audit, audit_message, browse_power: browse, visit, fid })
  // Each right is sent whichever were named; `user` is added for paid forums only.
  return ok({
    audit: { audit, audit_message, fid },
    visit: { visit },
    browse_power: { browser_power: browse },
    send_thread: { send_thread: flag(mayPublish(call, forum)) },
    ...(isPaid(forum) && { user: { is_user: !!visit } }),
  })
}

export const visitAudit: Paths = {
  'vyapi/visit_audit/get_fid_power': access,
  'vyapi/visit_audit/get_forum_power': access,
}
