import { computed, watchEffect } from 'vue'
import { topicDetail } from '@/api/topics'
import type { Id } from '@/api/reply'
import { onPullDown, usePage } from '@/kit/page'
import { known, sharedRecord } from '@/store/records'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** The topic of a page. Until the answer comes, it is what the page below or an earlier visit knows. */
export function useTopic(id: Id) {
  const { bar } = usePage()
  const card = known('topic', id)
  const answer = useQuery(() => topicDetail({ id }), {
    kept: `topic-${id}`,
    share: topic => sharedRecord('topic', topic),
  })
  onPullDown(answer.renew)
  const topic = computed(() => ifKnown(answer.now) ?? (answer.refusal ? undefined : card))
  watchEffect(() => topic.value && (bar.title = topic.value.title))
  return { topic, answer }
}
