import type { TopicRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { sharedRecord } from './records'

/** Opens the page of a topic, which shows at once what the caller knows of it. */
export function openTopic({ id, ...topic }: Omit<TopicRecord, 'id'> & { id?: Id }) {
  if (id) sharedRecord('topic', { id, ...topic })
  return push(toAddress('/packageA/topic/topic-detail', { id }))
}
