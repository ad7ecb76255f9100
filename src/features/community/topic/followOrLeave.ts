/*
 * Leaves the change of the record to `tryMark` and only supplies the call for following or
 * leaving, and the words to show.
 */
import { followTopic, followTopicDel } from '@/api/topics'
import type { TopicRecord } from '@/api/records'
import { wordsOf } from '@/api/reply'
import { tryMark } from '@/ui/tryMark'

/** Follows a topic, or gives it up. */
export const followOrLeave = (topic: TopicRecord) =>
  tryMark('follow', 'topic', topic, {
    call: (on, open) => open(on ? followTopic : followTopicDel)({ oid: topic.id }),
    words: wordsOf,
  })
