/*
 * Converts a topic of the community into the record that the app gets, as seen by one viewer. The
 * number of posts is counted afresh from the site's posts.
 */
import type { TopicRecord } from '@/api/records'
import { flag } from './call'
import type { Viewer } from './people'
import { photo } from './pictures'
import type { Topic } from './seed'

/**
 * `others` stands for followers who aren't in the set, so three in the set and 40 others make 43.
 * A guest follows nothing.
 */
export function topicRecord({ site, member }: Viewer, topic: Topic): TopicRecord {
  const { id, title, summary, views, followers, others, by } = topic
  return {
    id,
    title,
    summary,
    image: photo(id % 2 ? 'fields' : 'books', 120, 120, id),
    view_count: views,
    post_count: site.community.posts.filter(({ topics }) => topics.includes(id)).length,
    follow_count: followers.size + others,
    is_follow: flag(member && followers.has(member.uid)),
    is_me: flag(member?.uid === by),
    uid: by,
    nickname: site.member(by)?.nickname,
  }
}
