import { type Call, loggedIn, ok, type Paths } from '../call'

/** Follows a topic or gives it up; these calls answer with a text in any case. */
const follow = (follows: boolean) => (call: Call) => {
  const { uid } = loggedIn(call)
  const topic = call.site.community.topics.find(({ id }) => id === Number(call.fields.oid))
  if (!topic) return { code: 200, msg: 'error', data: '话题不存在' }
  if (follows) topic.followers.add(uid)
  else topic.followers.delete(uid)
  return ok(follows ? '关注成功' : '已取消关注')
}

export const topic: Paths = {
  'vyapi/common/followTopic': follow(true),
  'vyapi/common/followTopicDel': follow(false),
}
