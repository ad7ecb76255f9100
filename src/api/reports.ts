/*
 * Fetches the reasons to choose from and sends reports on posts, comments or members, with the
 * chosen reason's id as `reason`.
 */
import { get, type Nothing, send } from './call'
import type { Named } from './records'
import type { Id } from './reply'

interface ReportFields {
  to_uid: Id
  /** The post or comment. */
  content: Id
  /** 0: one of the member's own. */
  reason: Id
  other_reason?: string
}
export const getReportReason = get<Nothing, { data: Named[] }>('/vyapi/com/getReportReason', {
  empty: { data: [] },
})
export const reportForum = send<ReportFields>('/vyapi/com/reportForum', { yes: 'ok', csrf: true })
export const reportComment = send<ReportFields>('/vyapi/com/reportComment', { yes: 'ok' })
/**
 * Takes no `content`: what is reported is the member in `to_uid`.
 */
export const reportUser = send<{ to_uid: Id; reason: Id; other_reason?: string }>('/vyapi/user/reportUser', {
  yes: 'ok',
  csrf: true,
})
