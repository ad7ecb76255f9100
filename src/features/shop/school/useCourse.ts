import { computed } from 'vue'
import { getColumnList, getCourseItem } from '@/api/school'
import { type Id, infoOf, isLost, isOk, isOn, noReply, type Reply } from '@/api/reply'
import type { Numeric } from '@/api/records'
import type { CourseRecord, Lesson } from '@/api/shopRecords'
import { takeHanded } from '@/store/opened'
import { type QueryResult, ifKnown, useQuery } from '@/ui/useQuery'
import { useTextInAddress } from '@/ui/inAddress'

/** `place`: its number in the column, from 1. */
export type PlacedLesson = Lesson & { place: number }

/** A column has lessons; an item is sold by itself. */
type Kind = 'column' | 'item'
export const courseKindOf = (type?: Numeric | string): Kind | undefined =>
  // An address may have an empty one, which says nothing.
  Number(type) ? 'item' : String(type) === '0' ? 'column' : undefined

/** Loads a course. Some links don't say whether it is a column or an item: then both calls are sent. */
async function find(id: Id, kind?: Kind): Promise<Reply<CourseRecord>> {
  if (kind === 'column') return getColumnList({ id })
  const column = kind ? undefined : getColumnList({ id })
  const item = await getCourseItem({ id })
  return isLost(item) || (isOk(item) && item.data.id) ? item : (column ?? getColumnList({ id }))
}

/**
 * A course. What the tapped card or an earlier visit knows of it shows first. `isOwned` tells whether the reader has
 * bought it, which is known only once `whole` has come. It is loaded anew at every visit and after every purchase.
 */
export function useCourse(id: Id, kind?: Kind) {
  const card = takeHanded('school goods', id)

  const whole: QueryResult<CourseRecord> = useQuery(
    async () => {
      const reply = await find(id, courseKindOf(ifKnown(whole.now)?.type) ?? kind)
      return isOk(reply) && !reply.data.id ? noReply(infoOf(reply) || '课程不存在') : reply
    },
    { kept: `course-${id}`, renews: true },
  )
  const course = computed((): CourseRecord => ifKnown(whole.now) ?? { ...card, id })

  /** Not empty: the reader wants the last lesson first. */
  const fromLast = useTextInAddress('fromLast')
  const lessons = computed(() => {
    const placed = (course.value.list ?? []).map((lesson, index) => ({ ...lesson, place: index + 1 }))
    return fromLast.value ? placed.reverse() : placed
  })

  return {
    course,
    /** The whole record of the course, not just what a card knows. */
    whole,
    isColumn: computed(() => (courseKindOf(course.value.type) ?? kind) !== 'item'),
    lessons,
    isFromLast: computed(() => !!fromLast.value),
    turnRound: () => (fromLast.value = fromLast.value ? '' : '1'),
    isOwned: computed(() => isOn(ifKnown(whole.now)?.is_set)),
    load: whole.renew,
    change(changed: Partial<CourseRecord>) {
      const known = ifKnown(whole.now)
      if (known) whole.change({ ...known, ...changed })
    },
  }
}
export type OpenCourse = ReturnType<typeof useCourse>
