import type { CategoryRecord } from '@/api/mall'

/** All categories inside one, however deep. Each stands right before those inside it. */
export const allInside = (
  { child = [] }: CategoryRecord,
  depth = 0,
): (CategoryRecord & { depth: number })[] =>
  child.flatMap(category => [{ ...category, depth }, ...allInside(category, depth + 1)])
