import type { EventRecord } from '@/api/activities'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** Opens an activity. Its page shows at once what the list knows. */
export function openActivity(activity: EventRecord) {
  handOver('activity', activity)
  return push(toAddress('/packageA/post-page/post-page', { activityId: activity.id }))
}
