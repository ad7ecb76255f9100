/*
 * Lists topics by class, by views, by follower or by maker, and shows the posts about one of them.
 * Topics are turned into records for the calling member, and most lists are then cut into pages.
 * Following changes the topic's own set of followers, which the list of followed topics reads
 * back. In the list of posts each record stands in an array of its own.
 */
import { type Call, type Paths, loggedIn, ok, pageOf, refuse } from '../call'
import { postRecord } from '../community/posts'
import type { Topic } from '../seed'
import { topicClasses } from '../seed/topics'
import { postsAbout, topicRecord, topicsFor, topicsIn } from '../community/topics'

const records = (call: Call, topics: Topic[]) => topics.map(topic => topicRecord(call, topic))

function sortedPosts(call: Call) {
  const posts = postsAbout(call, { id: Number(call.fields.id) })
  // Only "hot" sorts by likes, highest first; any other type, or none, puts the newest first.
  if (call.fields.type === 'hot') posts.sort((one, other) => other.likes - one.likes)
  else posts.sort((one, other) => other.time - one.time)
  return posts
}

/** Follows or unfollows a topic. These calls always answer with a text. */
const follow = (follows: boolean) => (call: Call) => {
  const { uid } = loggedIn(call)
  const topic = topicsFor(call).find(({ id }) => id === Number(call.fields.oid))
  if (!topic) return { code: 200, msg: 'error', data: '话题不存在' }
  // Followers are a set, so following twice or unfollowing a topic that isn't followed changes
  // nothing and still reports success.
  if (follows) topic.followers.add(uid)
  else topic.followers.delete(uid)
  return ok(follows ? '关注成功' : '已取消关注')
}

/** Topics, and the posts about them. */
export const topic: Paths = {
  'vyapi/com/topic_class_list': () => ok(topicClasses.map((name, index) => ({ id: index + 1, name }))),
  'vyapi/com/topic_list': call => {
    // Class ids start at 1, as `topic_class_list` numbers them, so id 1 reads place 0. An id
    // outside the list, or none, falls back to an empty class name.
    const topics = topicsIn(call.site, topicClasses[Number(call.fields.class_id) - 1] ?? '')
    return ok(pageOf(records(call, topics), call.fields))
  },
  'vyapi/com/hot_topic_list': call => {
    const topics = topicsFor(call).sort((one, other) => other.views - one.views)
    // Cut to eight before the records are built, as this list has no pages.
    return ok(records(call, topics.slice(0, 8)))
  },

  'vyapi/com/topic_detail': call => {
    const found = topicsFor(call).find(({ id }) => id === Number(call.fields.id))
    return found ? ok(topicRecord(call, found)) : refuse('话题不存在或已被删除')
  },
  'vyapi/com/topic_weibo_list': call =>
    ok(pageOf(sortedPosts(call), call.fields).map(post => [postRecord(call, post)])),

  'vyapi/common/followTopic': follow(true),
  'vyapi/common/followTopicDel': follow(false),

  'vyapi/user/my_follow_topic': call => {
    const { uid } = loggedIn(call)
    const followed = topicsFor(call).filter(({ followers }) => followers.has(uid))
    return ok(pageOf(records(call, followed), call.fields))
  },
  'vyapi/user/my_send_topic': call => {
    const { uid } = loggedIn(call)
    // `by` holds the uid of the topic's maker.
    const own = topicsFor(call).filter(({ by }) => by === uid)
    return ok(pageOf(records(call, own), call.fields))
  },
}
