import { getItem, removeItem, setItem } from '@/kit/storage'
import type { OutsideKind } from './useOutsideEntry'

export interface Visit {
  kind: OutsideKind
  /** A text that some services send back with the code. */
  state?: string
  time: number
}
const key = 'outsideVisit'
const longest = 600_000

/** Notes that the member goes to another service's web page to log in, and will come back with a code. */
export const beginVisit = (kind: OutsideKind, state?: string) =>
  setItem(key, { kind, state, time: Date.now() } satisfies Visit)

/** Whether a code that comes in belongs to a visit of this member. Each visit counts once. */
export function endVisit(kind: OutsideKind, state?: string) {
  const visit = getItem(key)
  removeItem(key)
  if (!visit || Date.now() - visit.time > longest) return false
  return visit.kind === kind && (!visit.state || visit.state === state)
}
