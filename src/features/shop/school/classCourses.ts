import type { Numeric } from '@/api/records'
import { type Id, partOf } from '@/api/reply'
import { getClassList } from '@/api/school'

/** The courses of a class: all, or only the first ones. */
export function classCourses({ id, num }: { id: Id; num?: Numeric }, page: number, row: number) {
  const left = Number(num) ? Math.max(0, Number(num) - (page - 1) * row) : row
  return partOf(getClassList({ id, page, row }), ({ list }) => list.slice(0, left))
}
