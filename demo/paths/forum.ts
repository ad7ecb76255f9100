import { type Call, type Paths, flag, loggedIn, ok, refuse } from '../call'
import { forumById, forumRecord, mayVisit } from '../forums'
import type { Forum } from '../seed'
import { knownForums } from '../seed/known'

/** Kinds of content that a forum takes, as post types; 2 stands for short posts. */
const kinds = { 1: '1,2,6,11,12', 2: '2', 4: '', 6: '6' }

/** Some forums are divided once more. */
const classes: Record<number, string[]> = {
  [knownForums.hiking]: ['路线分享', '装备', '约伴'],
  [knownForums.kitchen]: ['家常菜', '烘焙', '探店'],
  [knownForums.digital]: ['提问', '评测', '二手'],
}

function toPublishIn(call: Call) {
  const uid = call.member?.uid ?? 0
  const open = call.site.community.forums.filter(forum => kinds[forum.publishes] && mayVisit(call, forum))
  const group = (name: string, forums: Forum[]) => ({
    name,
    child_list: forums.map(forum => ({
      ...forumRecord(call, forum),
      type: kinds[forum.publishes],
      is_follow: flag(forum.members.has(uid)),
    })),
  })
  const joined = open.filter(({ members }) => members.has(uid))
  const groups = [group('最近使用', joined.slice(0, 3)), group('我加入的', joined), group('全部', open)]
  return ok({ list: groups.filter(({ child_list }) => child_list.length) })
}

/** Choosing a forum to publish in, and applying to join one. */
export const forum: Paths = {
  'vyapi/com/forumSend': toPublishIn,
  'vyapi/com/forumSendClass': ({ fields }) =>
    ok({
      list: (classes[Number(fields.forum_id)] ?? []).map((name, index) => ({
        id: Number(fields.forum_id) * 10 + index,
        name,
        is_anonymous: 1,
      })),
    }),

  'vyapi/com/applyJoinForum': call => {
    const { uid } = loggedIn(call)
    const { fid, reason, image } = call.fields
    const found = forumById(call, fid)
    if (!found) return refuse('版块已被禁用或删除')
    if (found.members.has(uid)) return refuse('你已经是成员了')
    const { applications } = call.site
    if (applications.some(application => application.uid === uid && application.fid === found.id))
      return refuse('已提交过申请，请等待审核')
    applications.push({ uid, fid: found.id, reason: String(reason ?? ''), image: String(image ?? '') })
    return ok({ info: '申请已提交，请等待审核' })
  },
}
