import { amountOf, isInTokens } from '@/api/money'
import { isOn } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'
import { isOpenOnIphones, type Reader } from './courseRules'

/**
 * What the checkout asks for a course, and beside it what members pay or what it cost before. Nobody can order it by a
 * price plan, so none is named.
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
