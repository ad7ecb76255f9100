import type { CategoryRecord } from '@/api/mall'

/** What lies in a category, however deep: each directly before what lies in it. */
export const allInside = ({ child = [] }: CategoryRecord): CategoryRecord[] =>
  child.flatMap(category => [category, ...allInside(category)])
