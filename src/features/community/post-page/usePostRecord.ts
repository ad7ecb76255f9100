import { onBeforeUnmount, provide, ref, shallowRef, toRaw } from 'vue'
import { threadInfo } from '@/api/posts'
import { type EventRecord, getEvent } from '@/api/activities'
import { askToLogin } from '@/api/loginWatch'
import type { PostRecord } from '@/api/records'
import {
  fieldOf,
  type Id,
  infoOf,
  isForMembers,
  isLost,
  isOk,
  isSameId,
  type NoReply,
  reasonOf,
  wordsOf,
} from '@/api/reply'
import { storageCache } from '@/api/storageCache'
import { pageNameKey } from '@/features/community/ai'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { on } from '@/store/events'
import { afterPaint } from '@/kit/life'
import { redirect } from '@/kit/navigation'
import { onNetworkBack } from '@/kit/network'
import { onReturn, usePage } from '@/kit/page'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { watchMember } from '@/api/tokens'
import { sharedRecord } from '@/store/records'
import { takeHanded } from '@/store/opened'
import { backOrHome } from '@/store/wayfinding'
import { loadCleaner } from '@/ui/texts/richHtml'
import { useGoingOn, useTurningAway } from '@/ui/useGoingOn'
import { isUnpaid } from './postDisplay'
import { knownActivity, knownPost, type Reading, toReading } from './reading'

const whole = (text: string | undefined) => parseInt(text ?? '') || 0

/**
 * The post or activity that the page's address names: what is known of it at once, and then as it is now.
 * `ofActivity`: the `id` in the address is an activity's.
 */
export function usePostRecord({ ofActivity = false } = {}) {
  const page = usePage()
  const { query } = page

  const id: Id = whole(query.id) || whole(query.scene)
  const eventId: Id | undefined =
    query.activityId || whole(query.scene) || (ofActivity && query.id) || undefined
  const name = eventId ? `post-activity-${eventId}` : `post-${id}`

  provide(pageNameKey, name)
  const openCopy = () => keptUntilLogout<{ postDetail?: PostRecord | EventRecord }>(name)
  const copy = openCopy().get()?.postDetail
  const reading = shallowRef(
    eventId ? knownActivity(eventId, takeHanded('activity', eventId), copy) : knownPost(id, copy),
  )
  /** The text in place of a post that can't be shown. */
  const emptyText = ref('')
  const wantsLogin = ref(false)
  const unreachable = ref(false)

  const goOn = useGoingOn()
  const turnAway = useTurningAway()

  function refused(reply: NoReply) {
    const text = infoOf(reply)
    const fid = fieldOf(reply, 'fid')
    emptyText.value = '内容审核中或已删除'
    reading.value = undefined
    // The copy of a withdrawn post must not show again.
    openCopy().set({})

    if (isForMembers(reply)) {
      emptyText.value = '请登录后查看'
      wantsLogin.value = true
      askToLogin()
    } else if (text === '没有访问权限') {
      void goOn(() => redirect('/packageA/post-page/no-power'))
    } else if (fid !== undefined) {
      emptyText.value = reasonOf(reply)
      const forum = { fid: String(fid), fromCard: 'true' }
      turnAway(emptyText.value, () => redirect(toAddress('/packageA/forum-detail/normal', forum)))
    } else {
      const why = text || '该帖子已被删除'
      if (ofActivity) turnAway(why, () => redirect('/packageC/activity/index'))
      else if (eventId) void goOn(() => toast(why))
      else turnAway(why)
    }
  }

  async function load(): Promise<void> {
    unreachable.value = false
    if (reading.value?.rest) reading.value.rest = 'coming'
    await launched
    const isSame = watchMember()
    const wasUnpaid = reading.value && isUnpaid(reading.value)
    const reply = await (eventId ? getEvent({ id: eventId }) : threadInfo({ thread_id: id }))
    if (!isSame()) return load()
    if (isLost(reply)) {
      // Where a part is missing, the page itself says so.
      if (reading.value?.rest) reading.value.rest = 'lost'
      else if (reading.value) toast(wordsOf(reply))
      else unreachable.value = true
    } else if (isOk<PostRecord | EventRecord>(reply)) {
      const fresh: Reading = { ...toReading(reply.data), rest: undefined }
      reading.value = sharedRecord(eventId ? 'activity' : 'post', fresh, 'page')
      // The stored lists still hide what is now paid for.
      if (wasUnpaid && !isUnpaid(fresh)) storageCache.removeAllListCache()
      openCopy().add({ postDetail: eventId ? reply.data : toRaw(reading.value) })
    } else refused(reply)
  }
  loadCleaner()
  // Draws what is known before it asks: even asking takes time.
  if (reading.value) afterPaint(load)
  else void load()

  const isMissing = () => unreachable.value || reading.value?.rest === 'lost'
  onBeforeUnmount(onNetworkBack(() => void (isMissing() && load())))
  onBeforeUnmount(on('refreshlist', load))
  // The member may have enrolled before they come back, or the enrolment may end later, with an answer or a payment.
  if (eventId) {
    onReturn(() => reading.value && void load())
    onBeforeUnmount(on('enrolled', ({ id }) => isSameId(id, eventId) && void load()))
  }
  onBeforeUnmount(
    on('paid', bought => {
      const own = eventId ?? id
      if (isSameId(bought.id, own) || isSameId(bought.fid, own)) void load()
    }),
  )

  // The post was deleted, from its menu or on a page above.
  onBeforeUnmount(
    on('dropped', record => {
      if (record !== reading.value) return
      reading.value = undefined
      void goOn(backOrHome)
    }),
  )

  return { eventId, reading, emptyText, wantsLogin, unreachable, load }
}
