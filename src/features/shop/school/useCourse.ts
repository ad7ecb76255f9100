import { computed, ref, shallowRef } from 'vue'
import { getColumnList, getCourseItem } from '@/api/school'
import { type Id, infoOf, isLost, isOk, type Reply } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import { onReturn } from '@/kit/page'
import { keptCopy } from '@/store/keptCopy'
import { launched } from '@/store/launched'
import { watchMember } from '@/store/member'
import { useStore } from '@/store/root'

/** Some ways lead to a course without saying what it is. */
async function find(id: Id, type?: string): Promise<Reply<CourseRecord>> {
  if (type !== '0') {
    const reply = await getCourseItem({ id })
    if (isLost(reply) || (isOk(reply) && reply.data.id)) return reply
  }
  return getColumnList({ id })
}

/** A course: at first what the tapped card, or an earlier visit, knows of it. Whoever comes back may have bought it. */
export function useCourse(id: Id, type?: string) {
  const store = useStore()
  const copy = keptCopy<CourseRecord>(`course-${id}`)
  const { shop, item } = store.nextGoods ?? {}
  const known = shop === 'school' && String(item?.id) === String(id) ? item : undefined

  const whole = shallowRef(copy.get())
  const course = computed((): CourseRecord => whole.value ?? { ...known, id })
  const problem = ref('')

  const show = (answer: CourseRecord) => {
    whole.value = answer
    copy.set(answer)
  }

  let asked = 0
  async function load() {
    problem.value = ''
    await launched
    const mine = ++asked
    const isSame = watchMember()
    const reply = await find(id, whole.value ? String(whole.value.type ?? type) : type)
    if (mine !== asked || !isSame()) return
    if (isOk(reply) && reply.data.id) show(reply.data)
    else if (!whole.value) problem.value = (!isOk(reply) && infoOf(reply)) || '课程不存在'
  }
  void load()
  onReturn(() => void load())

  return {
    course,
    /** More is known than a card shows. */
    isWhole: computed(() => !!whole.value),
    problem,
    load,
    change: (changed: Partial<CourseRecord>) => {
      if (whole.value) show({ ...whole.value, ...changed })
    },
  }
}
export type OpenCourse = ReturnType<typeof useCourse>
