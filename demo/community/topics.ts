import type { TopicRecord } from '@/api/records'
import { flag } from '../call'
import type { Viewer } from '../members/people'
import { photo } from '../pictures'
import type { Topic } from '../seed'
import { longList } from '../seed/long'
import type { Site } from '../site'
import { isListed } from './posts'

/** The posts about a topic that somebody may read. */
export const postsAbout = (viewer: Viewer, { id }: Pick<Topic, 'id'>) =>
  [...viewer.site.community.posts, ...longList(viewer.site.community)].filter(
    post => post.topics.includes(id) && isListed(viewer, post),
  )

/** The topics of which somebody may know. One that a member has made up comes with a post that they may read. */
export const topicsFor = (viewer: Viewer) =>
  viewer.site.community.topics.filter(
    topic => topic.group || topic.by === viewer.member?.uid || postsAbout(viewer, topic).length,
  )

export const topicsIn = ({ community }: Site, group: string) =>
  community.topics.filter(topic => topic.group === group)

/** A topic as the viewer sees it, in lists and on its own page. */
export function topicRecord(viewer: Viewer, topic: Topic): TopicRecord {
  const { site, member } = viewer
  const { id, title, picture, views, summary, by, followers, others } = topic
  const starter = site.member(by)
  return {
    id,
    title,
    image: picture ? photo(picture, 240, 240, id) : '',
    summary,
    view_count: views,
    post_count: postsAbout(viewer, topic).length,
    follow_count: followers.size + others,
    is_follow: flag(member && followers.has(member.uid)),
    is_me: flag(member?.uid === by),
    uid: by,
    nickname: starter?.nickname ?? '',
    real_name: starter?.staff?.name ?? '',
    is_show_dep: flag(starter?.staff),
  }
}
