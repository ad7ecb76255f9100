import { followTopic, followTopicDel } from '@/api/topics'
import type { TopicRecord } from '@/api/records'
import { type Id, isOn, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { countOn } from '@/kit/format'
import { useStore } from '@/store/root'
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

const underWay = new Set<Id>()

/** Follows a topic, or gives it up; `showTopics` has told of its record. */
export function useTopicFollow() {
  const store = useStore()

  return async function toggleFollow({ id, is_follow }: TopicRecord) {
    if (underWay.has(id) || !(await store.checkLogin())) return
    underWay.add(id)
    const follows = !isOn(is_follow)
    const call = follows ? followTopic : followTopicDel
    const reply = await tryChange(on => showFollowed(id, on), follows, call({ oid: id }))
    underWay.delete(id)
    if (!reply) return
    // Lists that came in the meantime don't know of it.
    showFollowed(id, follows)
    toast(wordsOf(reply))
  }
}
