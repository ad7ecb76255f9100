import type { CategoryRecord } from '@/api/mall'

/** What lies in a category, however deep: each directly before what lies in it. */
export const allInside = (
  { child = [] }: CategoryRecord,
  depth = 0,
): (CategoryRecord & { depth: number })[] =>
  child.flatMap(category => [{ ...category, depth }, ...allInside(category, depth + 1)])
