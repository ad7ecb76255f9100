import { computed, onBeforeUnmount } from 'vue'
import { getColumnList, getCourseItem } from '@/api/school'
import { type Id, infoOf, isLost, isOk, isOn, noReply, type Reply } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import { onReturn } from '@/kit/page'
import { on } from '@/store/events'
import { launched } from '@/store/launched'
import { handed } from '@/store/opened'
import { type Answer, ifKnown, useAnswer } from '@/ui/useAnswer'

/** Some ways lead to a course without saying what it is. */
async function find(id: Id, type?: string): Promise<Reply<CourseRecord>> {
  if (type !== '0') {
    const reply = await getCourseItem({ id })
    if (isLost(reply) || (isOk(reply) && reply.data.id)) return reply
  }
  return getColumnList({ id })
}

/**
 * A course: at first what the tapped card, or an earlier visit, knows of it. Whether the reader owns it is said here
 * alone, and nobody can tell before it is `whole`. Every purchase is heard of, and whoever comes back may have bought it
 * elsewhere.
 */
export function useCourse(id: Id, type?: string) {
  const card = handed('school goods', id)

  const whole: Answer<CourseRecord> = useAnswer(
    async () => {
      const known = ifKnown(whole.now)
      const reply = await find(id, known ? String(known.type ?? type) : type)
      return isOk(reply) && !reply.data.id ? noReply(infoOf(reply) || '课程不存在') : reply
    },
    { kept: `course-${id}` },
  )
  const course = computed((): CourseRecord => ifKnown(whole.now) ?? { ...card, id })

  async function load() {
    await launched
    await whole.renew()
  }
  void load()
  onReturn(() => void load())
  onBeforeUnmount(on('paid', load))
  onBeforeUnmount(on('paymentArrived', load))

  return {
    course,
    /** More than a card shows. */
    whole,
    isOwned: computed(() => isOn(ifKnown(whole.now)?.is_set)),
    load,
    change(changed: Partial<CourseRecord>) {
      const known = ifKnown(whole.now)
      if (known) whole.change({ ...known, ...changed })
    },
  }
}
export type OpenCourse = ReturnType<typeof useCourse>
