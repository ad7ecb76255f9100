import { onBeforeUnmount, ref, shallowRef, watchEffect } from 'vue'
import { topicDetail } from '@/api/topics'
import type { TopicRecord } from '@/api/records'
import { type Id, isLost, isOk, reasonOf } from '@/api/reply'
import { onNetworkBack } from '@/kit/network'
import { usePage } from '@/kit/page'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { takeHanded } from '@/store/opened'
import { sharedRecord } from '@/store/records'

/** The topic of a page, or in words why there is none. At first it is what the page below or an earlier visit knows. */
export function useTopic(id: Id) {
  const { bar } = usePage()
  const copy = keptUntilLogout<TopicRecord | undefined>(`topic-${id}`)
  const seen = copy.get()
  const tapped = takeHanded('topic', id)
  const first = tapped ? { ...seen, ...tapped, id } : seen
  const topic = shallowRef(first && sharedRecord('topic', first, 'copy'))
  /** All of the topic is known, or why it can't be shown. */
  const isWhole = ref(!!seen)
  const problem = ref('')
  watchEffect(() => topic.value && (bar.title = topic.value.title))

  async function ask() {
    await launched
    const reply = await topicDetail({ id })
    isWhole.value = true
    if (!isOk(reply)) problem.value = reasonOf(reply)
    // Without an answer, what is known stays.
    if (isLost(reply)) return
    topic.value = isOk(reply) ? sharedRecord('topic', reply.data, 'page') : undefined
    copy.set(topic.value)
  }

  let answer = ask()
  function reload() {
    problem.value = ''
    answer = ask()
  }
  onBeforeUnmount(onNetworkBack(() => problem.value && reload()))
  return {
    topic,
    isWhole,
    problem,
    /** Resolves when the answer has come or got lost. */
    settled: () => answer,
    reload,
  }
}
