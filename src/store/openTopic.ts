import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import type { KnownTopic } from './handover'
import { useStore } from './root'

/** Opens the page of a topic, which shows at once what is known here. */
export function openTopic(topic: KnownTopic) {
  useStore().nextTopic = topic
  return push(toAddress('/packageA/topic/topic-detail', { id: topic.id }))
}
