import { isMembership, isRunning } from '@/api/recordRules'
import type { MembershipInfo } from '@/api/members'
import type { MembershipRight } from '@/api/membership'
import { keptUntilLogout } from '@/store/keptUntilLogout'

export const seenRights = () => keptUntilLogout<MembershipRight[]>('membershipRights')

/** The texts about a membership, for the greeting and for the card. */
export function membershipTexts(membership: MembershipInfo | undefined, cardName = '') {
  const { finite, expire_time_format } = membership ?? {}
  if (!isMembership(membership)) return { state: '您尚未开通VIP会员', card: '您尚未开通VIP会员' }
  if (!isRunning(membership)) return { state: '您的会员已过期', card: '您的会员已过期' }
  return {
    state: `恭喜您，您已成为我们的${cardName}`,
    card: Number(finite ?? 0) ? expire_time_format && `${expire_time_format}到期` : '永久会员',
  }
}
