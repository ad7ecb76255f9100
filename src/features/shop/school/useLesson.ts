import { computed, shallowRef } from 'vue'
import { openLoginPage } from '@/api/loginWatch'
import { infoOf, isOk, isSameId, noReply } from '@/api/reply'
import { type LessonContent, productInfo } from '@/api/school'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { isGuestBuyer } from '@/store/guestBuyer'
import { useStore } from '@/store/root'
import { useGoingOn } from '@/ui/useGoingOn'
import { kindOfPage, mayTry } from './courseRules'
import { useCourse } from './useCourse'

const locked = '您还没有订阅该内容，请先订阅！'

/** The lesson of a reading page: one of a column, or an item that is sold by itself. */
export function useLesson() {
  const store = useStore()
  const { query, route } = usePage()
  const { id = '', gid = id } = query
  const isSingle = route.endsWith('readSingle')
  const open = useCourse(isSingle ? id : gid, isSingle ? 'item' : 'column')
  const { course, whole, lessons, isOwned } = open

  const index = computed(() => lessons.value.findIndex(lesson => isSameId(lesson.id, id)))
  const lesson = computed(() => lessons.value[index.value])
  const isTrial = computed(() => !isOwned.value && !!lesson.value && mayTry(lesson.value))

  const content = shallowRef<LessonContent>()
  /** The lesson's name. The column may know it before the lesson has loaded. */
  const name = computed(
    () => (content.value?.name || (isSingle ? course.value.name : lesson.value?.name)) ?? '',
  )
  /** The kind of the lesson. Its own record may not say it. */
  const kind = computed(() =>
    Number(
      kindOfPage(route) ?? query.type ?? content.value?.type ?? lesson.value?.type ?? course.value.type ?? 1,
    ),
  )

  const goOn = useGoingOn()
  /** Opens the page of the course. Guests may log in first: perhaps they have bought it. */
  async function turnAway() {
    if (isSingle && !store.hasLogin && !isGuestBuyer()) {
      toast('请先登录再浏览')
      await openLoginPage()
    }
    const type = isSingle ? undefined : 0
    goOn(() => redirect(toAddress('/packageC/columnsDetails/columnsDetails', { id: gid, type })))
  }

  return {
    id,
    isSingle,
    open,
    /** The place among the column's lessons; -1 for an item by itself. */
    index,
    /** The lesson's number in the column. Until the column has loaded, it comes from the address. */
    place: computed(() => lesson.value?.place ?? (whole.now === 'coming' ? Number(query.num) : 0)),
    isTrial,
    name,
    kind,

    /** Loads the lesson. The back end may send locked ones, too: nothing shows before the reader's rights are known. */
    async load() {
      const reply = await productInfo(isSingle ? { id } : { id, pid: gid })
      const isLocked = infoOf(reply) === locked
      if (!isOk(reply) && !isLocked) return reply
      if (!isLocked && !isOwned.value && !isTrial.value) {
        const known = await whole.needed()
        if (!isOk(known)) return known
      }
      if (isOk(reply) && (isOwned.value || isTrial.value)) {
        content.value = reply.data
        return reply
      }
      void turnAway()
      return noReply(locked)
    },
  }
}
export type OpenLesson = ReturnType<typeof useLesson>
