import { followTopic, followTopicDel } from '@/api/topics'
import type { TopicRecord } from '@/api/records'
import { type Id, isOn, wordsOf } from '@/api/reply'
import { countOn } from '@/kit/format'
import { shownRecords } from '@/ui/lists/shownRecords'
import { tryChange } from '@/ui/tryChange'

const topics = shownRecords<TopicRecord>()

/** For lists and pages of topics: what the member follows meanwhile shows in them. */
export const showTopics = topics.show

function showFollowed(id: Id, on: boolean) {
  for (const topic of topics.recordsOf(id)) {
    if (isOn(topic.is_follow) === on) continue
    topic.is_follow = on ? 1 : 0
    topic.follow_count = countOn(topic.follow_count, on ? 1 : -1)
  }
}

/** Follows a topic, or gives it up; `showTopics` has told of its record. */
export const followOrLeave = (topic: TopicRecord) =>
  tryChange(`followed topic ${topic.id}`, {
    isOn: () => isOn(topic.is_follow),
    show: on => showFollowed(topic.id, on),
    call: on => (on ? followTopic : followTopicDel)({ oid: topic.id }),
    words: wordsOf,
  })
