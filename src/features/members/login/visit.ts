import { getUserId } from '@/api/session'
import { phoneItem } from '@/kit/storage'
import type { OutsideKind } from './useOutsideEntry'

interface Visit {
  kind: OutsideKind
  /** A text that some services send back with the code. */
  state?: string
  time: number
}
const kept = phoneItem<Visit>('outsideVisit')
const longest = 600_000

/** Notes that the member goes to another service's web page to log in, and will come back with a code. */
export const beginVisit = (kind: OutsideKind, state?: string) => kept.set({ kind, state, time: Date.now() })

/**
 * Whether a code that comes in ends a visit that began here. Each visit counts once, and only for a guest: whoever has
 * logged in meanwhile stays in their account.
 */
export function endVisit(kind: OutsideKind, state?: string) {
  const visit = kept.get()
  kept.remove()
  if (!visit || getUserId() || Date.now() - visit.time > longest) return false
  return visit.kind === kind && (!visit.state || visit.state === state)
}
