import { deliverCourses } from '@/api/school'
import { type Id, isOk } from '@/api/reply'
import { undelivered } from '@/store/keptOrders'
import { keptRecords } from '@/store/keptWriting'

/** Courses that cost nothing come once the back end has been asked for them: again and again, until it says yes. */
export async function deliver(...more: Id[]) {
  const ids = [...(keptRecords.get(undelivered)?.ids ?? []), ...more]
  if (!ids.length) return
  if (more.length) keptRecords.put(undelivered, { ids }, { isOwed: true })
  const replies = await Promise.all(ids.map(id => deliverCourses({ id })))
  const left = ids.filter((_, place) => !replies[place] || !isOk(replies[place]))
  if (!left.length) keptRecords.drop(undelivered)
  else if (left.length < ids.length) keptRecords.put(undelivered, { ids: left }, { isOwed: true })
}
