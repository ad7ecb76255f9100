import type { EventRecord } from '@/api/activities'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** What the list knows of an activity stands on its page at once. */
export function openActivity(activity: EventRecord) {
  handOver('activity', activity)
  return push(toAddress('/packageA/post-page/post-page', { activityId: activity.id }))
}
