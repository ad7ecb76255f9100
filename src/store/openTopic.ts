import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver, type KnownTopic } from './opened'

/** Opens the page of a topic, which shows at once what the caller knows of it. */
export function openTopic(topic: KnownTopic) {
  handOver('topic', topic)
  return push(toAddress('/packageA/topic/topic-detail', { id: topic.id }))
}
