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

/** What a reading page's address names: one lesson of a column, or an item that is sold by itself. */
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
  /** Its column may know it before it is there. */
  const name = computed(
    () => (content.value?.name || (isSingle ? course.value.name : lesson.value?.name)) ?? '',
  )
  /** Its own record needn't say what it is. */
  const kind = computed(() =>
    Number(
      kindOfPage(route) ?? query.type ?? content.value?.type ?? lesson.value?.type ?? course.value.type ?? 1,
    ),
  )

  const goOn = useGoingOn()
  /** A guest may own it after a login. Others, and whoever comes back without one, see what it costs. */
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
    /** Among the lessons of its column; -1 for what stands by itself. */
    index,
    /** Its number in the column; until that is known the address may say it. */
    place: computed(() => lesson.value?.place ?? (whole.now === 'coming' ? Number(query.num) : 0)),
    isTrial,
    name,
    kind,

    /** The back end may give away what its reader neither owns nor may try: nothing shows before that is known. */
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
export type Reading = ReturnType<typeof useLesson>
