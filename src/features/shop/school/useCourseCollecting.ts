import { collectCourse, delCollect } from '@/api/school'
import { isOn } from '@/api/reply'
import { tryChange } from '@/ui/tryChange'
import type { OpenCourse } from './useCourse'

/** Collects a course or gives it up. */
export const useCourseCollecting =
  ({ course, change }: OpenCourse) =>
  () => {
    const { id, type = 0 } = course.value
    return tryChange(`collected course ${id}`, {
      isOn: () => isOn(course.value.is_collect),
      show: on => change({ is_collect: on ? 1 : 0 }),
      call: on => (on ? collectCourse({ id, is_column: type }) : delCollect({ id })),
    })
  }
