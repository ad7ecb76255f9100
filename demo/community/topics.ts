import type { TopicRecord } from '@/api/records'
import { flag } from '../call'
import type { Viewer } from '../members/people'
import { photo } from '../pictures'
import type { Topic } from '../seed'
import type { Site } from '../site'

export const topicsIn = ({ community }: Site, group: string) =>
  community.topics.filter(topic => topic.group === group)

/** A topic as the viewer sees it, in lists and on its own page. */
export function topicRecord({ site, member }: Viewer, topic: Topic): TopicRecord {
  const { id, title, picture, views, summary, by, followers, others } = topic
  const starter = site.member(by)
  return {
    id,
    title,
    image: picture ? photo(picture, 240, 240, id) : '',
    summary,
    view_count: views,
    post_count: site.community.posts.filter(({ topics }) => topics.includes(id)).length,
    follow_count: followers.size + others,
    is_follow: flag(member && followers.has(member.uid)),
    is_me: flag(member?.uid === by),
    uid: by,
    nickname: starter?.nickname ?? '',
    real_name: starter?.staff?.name ?? '',
    is_show_dep: flag(starter?.staff),
  }
}
