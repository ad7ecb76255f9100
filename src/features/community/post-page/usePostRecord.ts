import { computed, onBeforeUnmount, provide, watch, watchEffect } from 'vue'
import { threadInfo } from '@/api/posts'
import { getEvent } from '@/api/activities'
import { askToLogin } from '@/api/loginWatch'
import { fieldOf, type Id, infoOf, isForMembers, isOk, type NoReply, partOf, reasonOf } from '@/api/reply'
import { forgetLists } from '@/api/wipes'
import { pageNameKey } from '@/features/community/ai'
import { seenPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { on } from '@/store/events'
import { handed } from '@/store/opened'
import { drop, known, sharedRecord } from '@/store/records'
import { backOrHome } from '@/store/wayfinding'
import { hasCleaner, loadCleaner } from '@/ui/texts/richHtml'
import { useGoingOn, useTurningAway } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { isUnpaid } from './postDisplay'
import { activityReading, type Reading, tappedActivity } from './reading'

const whole = (text: string | undefined) => parseInt(text ?? '') || 0

/**
 * The post or activity that the page's address names: what is known of it at once, and then as it is now.
 * `ofActivity`: the `id` in the address is an activity's.
 */
export function usePostRecord({ ofActivity = false } = {}) {
  const { query } = usePage()
  const id: Id = whole(query.id) || whole(query.scene)
  const eventId: Id | undefined =
    query.activityId || whole(query.scene) || (ofActivity && query.id) || undefined
  provide(pageNameKey, eventId ? `post-activity-${eventId}` : `post-${id}`)

  /** Whoever has tapped a card sees at once what that knows. */
  const isTapped = !!(eventId ? handed('activity', eventId) : known('post', id))
  const answer = useQuery<Reading>(
    async () => {
      const wasUnpaid = reading.value && isUnpaid(reading.value)
      if (eventId) return partOf(getEvent({ id: eventId }), activityReading)
      const reply = await threadInfo({ thread_id: id })
      // The stored lists still hide what is now paid for.
      if (isOk(reply) && wasUnpaid && !isUnpaid(reply.data)) forgetLists()
      return reply
    },
    {
      kept: eventId ? `activity-${eventId}` : () => seenPost(id),
      share: post => sharedRecord(eventId ? 'activity' : 'post', post),
      renews: eventId ? true : 'when paid',
    },
  )
  const card: Reading | undefined = eventId ? tappedActivity(eventId) : known('post', id)
  const reading = computed(() => {
    // Without its text a post would grow under the reader's thumb.
    if (!isTapped && !hasCleaner.value) return undefined
    return ifKnown(answer.now) ?? (answer.refusal ? undefined : card)
  })
  watchEffect(() => {
    if (reading.value) reading.value.rest = typeof answer.now === 'string' ? answer.now : undefined
  })
  loadCleaner()

  const goOn = useGoingOn()
  const turnAway = useTurningAway()
  /** Leads to where the member can do something about it. */
  function leave(refusal: NoReply) {
    const text = infoOf(refusal)
    const fid = fieldOf(refusal, 'fid')
    if (isForMembers(refusal)) askToLogin()
    else if (text === '没有访问权限') void goOn(() => redirect('/packageA/post-page/no-power'))
    else if (fid !== undefined) {
      const forum = { fid: String(fid), fromCard: 'true' }
      turnAway(reasonOf(refusal), () => redirect(toAddress('/packageA/forum-detail/normal', forum)))
    } else {
      const why = text || '该帖子已被删除'
      if (ofActivity) turnAway(why, () => redirect('/packageC/activity/index'))
      else if (eventId) void goOn(() => toast(why))
      else {
        turnAway(why)
        // No list goes on offering it.
        drop('post', id)
      }
    }
  }
  watch(
    () => answer.refusal,
    refusal => refusal && leave(refusal),
  )

  void answer.tellFailure()
  const load = () => void answer.reload()
  // An activity may have taken the member only after they are back on its page.
  for (const event of ['postChanged', 'enrolled'] as const) onBeforeUnmount(on(event, load))
  // The post was deleted, from its menu or on a page above.
  on('dropped', record => record === reading.value && void goOn(backOrHome))

  return { eventId, reading, answer, load }
}
