import type { CategoryRecord } from '@/api/mall'
import { baseUrl } from '@/api/settings'

/** What lies in a category, however deep: each directly before what lies in it. */
export const allInside = ({ child = [] }: CategoryRecord): CategoryRecord[] =>
  child.flatMap(category => [category, ...allInside(category)])

/** The back end may send a path of its own. */
export const categoryPicture = (path: string) =>
  /^https?:/.test(path) ? path : baseUrl + path.replace(/^\/+/, '')
