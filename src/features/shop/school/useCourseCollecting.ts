import { collectCourse, uncollectCourse } from '@/api/school'
import { isOk, isOn, reasonOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { tryChange } from '@/ui/tryChange'
import { withSpinner } from '@/ui/withSpinner'
import type { OpenCourse } from './useCourse'

/** Adds a course to the member's collection, or removes it. */
export const useCourseCollecting =
  ({ course, whole, change }: OpenCourse) =>
  async () => {
    // Whoever taps "收藏" wants to have it, also where the whole record then says that they do.
    const isCollected = isOn(course.value.is_collect)
    const known = await withSpinner(whole.needed())
    if (!isOk(known)) return toast(reasonOf(known))
    const { id, type = 0 } = known.data
    return tryChange(`collected course ${id}`, {
      isOn: () => isCollected,
      show: on => change({ is_collect: on ? 1 : 0 }),
      call: (on, open) => (on ? open(collectCourse)({ id, is_column: type }) : uncollectCourse({ id })),
      look: undefined,
    })
  }
