import type { EventRecord } from '@/api/activities'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'

/** What the list knows of an activity stands on its page at once. */
export function openActivity(activity: EventRecord) {
  useStore().nextPost = activity
  return push(toAddress('/packageA/post-page/post-page', { activityId: activity.id }))
}
