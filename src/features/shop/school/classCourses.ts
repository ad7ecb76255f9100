import type { Numeric } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { getClassList } from '@/api/school'

/** The courses of a class: all, or only the first ones. */
export async function classCourses({ id, num }: { id: Id; num?: Numeric }, page: number, row: number) {
  const reply = await getClassList({ id, page, row })
  if (!isOk(reply)) return reply
  const left = Number(num) ? Math.max(0, Number(num) - (page - 1) * row) : row
  return { ...reply, data: reply.data.list.slice(0, left) }
}
