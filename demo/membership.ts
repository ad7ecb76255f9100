import type { Membership } from '@/api/records'
import type { Site } from './site'

/** As the member's own records tell it; it may be over. */
export function membershipOf(site: Site, uid: number): Membership {
  const days = site.standings.get(uid)?.membership
  if (days === undefined) return {}
  const ends = Math.floor(Date.now() / 1000) + (days ?? 0) * 86_400
  return { id: 1, finite: days === null ? 0 : 1, expire_time: ends }
}
