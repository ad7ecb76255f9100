import { getItem, removeItem, setItem } from '@/kit/storage'
import type { OutsideKind } from './useOutsideEntry'

export interface Visit {
  kind: OutsideKind
  /** Comes back in the address, from services that know it. */
  state?: string
  time: number
}
const key = 'outsideVisit'
const longest = 600_000

/** The member goes to the web page of another service to log in; it leads back with a code. */
export const beginVisit = (kind: OutsideKind, state?: string) =>
  setItem(key, { kind, state, time: Date.now() } satisfies Visit)

/** Whether the one who comes back with a code is who went there. Good for one time. */
export function endVisit(kind: OutsideKind, state?: string) {
  const visit = getItem(key)
  removeItem(key)
  if (!visit || Date.now() - visit.time > longest) return false
  return visit.kind === kind && (!visit.state || visit.state === state)
}
