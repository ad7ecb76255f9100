/*
 * Brings the differing member records of the rankings into one shape, with a score that is ready
 * to show as text. Points and fans are shortened, sign-ins stay in full.
 */
import type { PopularMember, RankedMember, SignedMember } from '@/api/rankings'
import type { Numeric } from '@/api/records'
import type { Id } from '@/api/reply'
import { shortCount } from '@/kit/format'
import { userName } from '@/ui/members/displayNames'

/** A member as boards show them. */
export interface Ranked {
  id: Id
  name: string
  avatar?: string
  score: string
  unit?: string
}

export const byPoints = (member: RankedMember): Ranked => ({
  id: member.uid,
  name: userName({ user: member }),
  avatar: member.avatar_128 ?? member.avatar,
  score: shortCount(member.score),
  unit: member.score_name,
})

/**
 * The default applies only when `fans` is left out or undefined; a given 0 is shown as such.
 */
export const byFans = (member: PopularMember, fans = member.fans): Ranked => ({
  id: member.uid,
  name: userName({ user: member }),
  avatar: member.avatar,
  score: shortCount(fans),
  unit: '粉丝',
})

/**
 * The id comes from the entry itself, name and picture from the nested `user`. A missing score
 * shows as 0.
 */
export const bySignIns = ({ uid, user }: SignedMember, score: Numeric | undefined, unit: string): Ranked => ({
  id: uid,
  name: userName({ user }),
  avatar: user.avatar,
  score: String(score ?? 0),
  unit,
})
