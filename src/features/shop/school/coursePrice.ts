import { amountOf, isInTokens } from '@/api/money'
import { isOn } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'
import { isOpenOnIphones, type Reader } from './courseRules'

/**
 * The price of a course, with the members' or the former price beside it. Price plans are left out: courses can't be
 * ordered by them.
 */
export function coursePrices(
  course: Partial<CourseRecord>,
  { hasMemberships, isIos }: Omit<Reader, 'isMember'>,
) {
  const inTokens = isIos || isInTokens(course)
  const price = moneyText((isIos && course.ios_price) || (course.price ?? 0), inTokens)
  const isFree = isOn(course.is_free) || (isIos && isOpenOnIphones(course))
  const first = isFree ? '免费' : price
  const isForMembers = hasMemberships && isOn(course.is_member_goods)
  return hasMemberships && isOn(course.is_member_discount) && !isForMembers
    ? { first, member: moneyText(course.member_price, inTokens) }
    : { first, isForMembers, before: amountOf(course.ot_price) && moneyText(course.ot_price) }
}
