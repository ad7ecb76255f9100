import { collectCourse, delCollect } from '@/api/school'
import { isOn } from '@/api/reply'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'
import type { OpenCourse } from './useCourse'

/** Collects a course or gives it up. */
export function useCourseCollecting({ course, change }: OpenCourse) {
  const store = useStore()
  return singly(async () => {
    if (!(await store.checkLogin())) return
    const { id, type = 0, is_collect } = course.value
    const collects = !isOn(is_collect)
    const call = collects ? collectCourse({ id, is_column: type }) : delCollect({ id })
    await tryChange(on => change({ is_collect: on ? 1 : 0 }), collects, call)
  })
}
