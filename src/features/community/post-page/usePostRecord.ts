import { computed, onBeforeUnmount, provide, ref, watch } from 'vue'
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
import { pageNameKey } from '@/features/community/ai'
import { showBought, showPosts } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { on } from '@/store/events'
import { afterPaint } from '@/kit/life'
import { redirect } from '@/kit/navigation'
import { onReturn, usePage } from '@/kit/page'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { watchMember } from '@/api/tokens'
import { takeHanded } from '@/store/opened'
import { backOrHome } from '@/store/wayfinding'
import { loadCleaner } from '@/ui/texts/richHtml'
import { useGoingOn, useTurningAway } from '@/ui/useGoingOn'
import { isUnpaid } from './postDisplay'
import { keepTaps, knownReading, type Reading, toReading } from './reading'

const whole = (text: string | undefined) => parseInt(text ?? '') || 0

/**
 * The post or activity that the page's address names: what is known of it at once, and then as it is now.
 * `ofActivity`: a plain id is an activity's.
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
  const known = knownReading(
    eventId ? takeHanded('activity', eventId) : takeHanded('post', id),
    openCopy().get()?.postDetail,
    eventId,
  )
  /** None or one: likes and deletions reach it as they reach the lists that the post stands in. */
  const shown = ref<Reading[]>(known ? [known] : [])
  if (!eventId)
    showPosts({ items: shown, remove: ([id]) => isSameId(shown.value[0]?.id, id) && (shown.value = []) })
  const reading = computed(() => shown.value[0])
  /** What stands in the place of a post that can't be shown. */
  const emptyText = ref('')
  const wantsLogin = ref(false)
  const unreachable = ref(false)

  const goOn = useGoingOn()
  const turnAway = useTurningAway()

  function refused(reply: NoReply) {
    const text = infoOf(reply)
    const fid = fieldOf(reply, 'fid')
    emptyText.value = '内容审核中或已删除'
    shown.value = []
    // What was withdrawn shall not come up again.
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
    const asked = reading.value && { ...reading.value, user: { ...reading.value.user } }
    const answer = eventId ? getEvent({ id: eventId }) : threadInfo({ thread_id: id })
    const reply = await answer
    if (!isSame()) return load()
    if (isLost(reply)) {
      // A page where something is missing says so itself.
      if (reading.value?.rest) reading.value.rest = 'lost'
      else if (reading.value) toast(wordsOf(reply))
      else unreachable.value = true
    } else if (isOk<PostRecord | EventRecord>(reply)) {
      const fresh = toReading(reply.data)
      if (asked && reading.value) keepTaps(fresh, asked, reading.value)
      shown.value = [fresh]
      if (asked && isUnpaid(asked) && !isUnpaid(fresh)) showBought(fresh)
      openCopy().add({ postDetail: reply.data })
    } else refused(reply)
  }
  loadCleaner()
  // What is known shows first; even asking takes time.
  if (known) afterPaint(load)
  else void load()

  onBeforeUnmount(on('refreshlist', load))
  // Whoever comes back may have enrolled meanwhile, or be enrolled later: the form or the payment is still under way.
  if (eventId) {
    onReturn(() => reading.value && void load())
    onBeforeUnmount(on('enrolled', ({ id }) => isSameId(id, eventId) && void load()))
    onBeforeUnmount(on('paid', load))
  }

  // Deleted from its menu, or on a page above this one.
  watch(
    () => shown.value.length,
    (now, before) => {
      if (before && !now && !emptyText.value) goOn(backOrHome)
    },
  )

  return { eventId, reading, emptyText, wantsLogin, unreachable, load }
}
