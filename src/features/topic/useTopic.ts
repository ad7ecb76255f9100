import { ref, watchEffect } from 'vue'
import { topicDetail } from '@/api/com'
import type { TopicRecord } from '@/api/records'
import { type Id, infoOf, isOk } from '@/api/reply'
import { usePage } from '@/kit/page'
import { launched } from '@/store/launched'
import { showTopics } from './useTopicFollow'

/** The topic of a page, or in words why there is none. */
export function useTopic(id: Id) {
  const { bar } = usePage()
  const topic = ref<TopicRecord>()
  const problem = ref('')
  showTopics(() => [topic.value])
  watchEffect(() => topic.value && (bar.title = topic.value.title))

  async function ask() {
    await launched
    const reply = await topicDetail({ id }).catch(() => false as const)
    if (isOk(reply)) topic.value = reply.data
    else problem.value = infoOf(reply) || '网络繁忙'
  }

  let answer = ask()
  return {
    topic,
    problem,
    /** Once it is known whether the topic comes. */
    settled: () => answer,
    reload() {
      problem.value = ''
      answer = ask()
    },
  }
}
