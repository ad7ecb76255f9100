import type { SitePower, UserPower } from '@/api/records'
import type { Member } from '../seed'
import { knownMembers } from '../seed/known'
import type { Site } from '../site'

/** A guest gets a member's rights: the app offers everything and asks for the login at the tap. */
export function powerOf(site: Site, member?: Member) {
  const writes = member?.muted ? 0 : 1
  const manages = member?.admin ? 1 : 0
  const isModerator = site.community.forums.some(({ admins }) => admins.some(uid => uid === member?.uid))
  const moderates = manages || member?.superModerator || isModerator ? 1 : 0
  const power: UserPower = {
    send_thread: writes,
    send_weibo: writes,
    send_video: writes,
    sendQuestion: writes,
    sendAnswer: writes,
    questionnaire_power: {
      send: writes,
      audit: writes,
      result_see: writes,
      result_edit: writes,
      anonymous: writes,
      submit_remind: writes,
    },
    upload_file: writes,
    create_circle: writes,
    edit_my_thread: writes,
    edit_thread: manages,
    delete_thread: moderates,
    height_line: moderates,
    add_digest: moderates,
    recommend: manages,
    set_top: manages,
    group_manage: moderates,
    audit_visit: moderates,
    audit_content: moderates,
    forum_prohibit: moderates,
  }
  const writesWithAi = member?.uid === knownMembers.staff ? 1 : 0
  return {
    power,
    ai_power: {
      reply_suggestions: writes,
      long_text: 1,
      translation: 1,
      title: writesWithAi,
      picture: writesWithAi,
      tag: writesWithAi,
    },
  }
}

/** What a member may do with posts of a kind: 1 posts, 2 short posts, 3 videos, 12 questions. */
export const sitePowerOf = ({ uid, muted, admin }: Member, kind: number): SitePower => {
  const writes = muted ? 0 : 1
  return {
    at_friend: writes,
    at_friend_all: admin || uid === knownMembers.forumAdmin ? 1 : 0,
    nameless_send: writes,
    nameless_comment: writes,
    nameless_comment_dominate: writes,
    close_comment: writes,
    visit_jurisdiction: writes,
    upload_file: writes,
    set_pay_thread: writes,
    message_push: admin ? 1 : 0,
    set_send_voice: kind === 1 ? writes : undefined,
    // False: posts can be deleted only within the hours that the site allows.
    delete_window_info: { del_thread_window: !!admin, del_comment_window: !!admin },
  }
}
