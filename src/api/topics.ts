import { change, get, list, type Nothing, okList, post, type Rows, withId } from './call'
import type { Named, PostRecord, TopicRecord } from './records'
import { type Id, withUsual } from './reply'

export const topicDetail = post<{ id: Id }, TopicRecord>('/vyapi/com/topic_detail', {
  // Whoever started the topic may have left the site. Pages take a topic without `uid` for one that is still loading.
  complete: (topic, fields) => withId(withUsual({ uid: 0 }, topic), fields),
})
export const topicList = post<Rows & { class_id: Id }, TopicRecord[]>('/vyapi/com/topic_list', list)
export const topicClassList = get<Nothing, Named[]>('/vyapi/com/topic_class_list', list)
/** `type`: "hot" or "new". Each post comes in a list of its own. */
export const topicWeiboList = post<Rows & { id: Id; type: string }, [post?: PostRecord][]>(
  '/vyapi/com/topic_weibo_list',
  list,
)
export interface TopicClass {
  name: string
  topic?: TopicRecord[]
}
export const hotTopicList = post<Nothing, TopicRecord[]>('/vyapi/com/hot_topic_list', list)
/** Topics to write about. */
export const sendTopic = get<Nothing, TopicClass[]>('/vyapi/com/sendTopic', okList)
export const myFollowTopic = post<Rows & { uid: Id }, TopicRecord[]>('/vyapi/user/my_follow_topic', list)
export const mySendTopic = post<Rows & { uid: Id }, TopicRecord[]>('/vyapi/user/my_send_topic', list)
export const followTopic = change<{ oid: Id }>('/vyapi/common/followTopic')
export const followTopicDel = change<{ oid: Id }>('/vyapi/common/followTopicDel')
