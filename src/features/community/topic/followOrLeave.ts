import { followTopic, followTopicDel } from '@/api/topics'
import { isMarked } from '@/api/recordRules'
import type { TopicRecord } from '@/api/records'
import { wordsOf } from '@/api/reply'
import { noteMark } from '@/store/records'
import { tryChange } from '@/ui/tryChange'

/** Follows a topic, or gives it up. */
export const followOrLeave = (topic: TopicRecord) =>
  tryChange(`followed topic ${topic.id}`, {
    isOn: () => isMarked(topic, 'follow'),
    show: on => noteMark('topic', topic, 'follow', on),
    call: (on, open) => open(on ? followTopic : followTopicDel)({ oid: topic.id }),
    words: wordsOf,
  })
