import { amountOf, isInTokens } from '@/api/money'
import { isOn } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import type { PriceLine } from '@/features/shop/goods'
import { moneyText } from '@/ui/texts/moneyText'
import { isOpenOnIphones, type Reader } from './courseRules'

/**
 * The price of a course, and the members' or the former price beside it. Price plans are left out: courses can't be
 * ordered by them.
 */
export function coursePrices(
  course: Partial<CourseRecord>,
  { hasMemberships, isIos }: Omit<Reader, 'isMember'>,
): PriceLine[] {
  const inTokens = isIos || isInTokens(course)
  const price = moneyText((isIos && course.ios_price) || (course.price ?? 0), inTokens)
  const isFree = isOn(course.is_free) || (isIos && isOpenOnIphones(course))
  const text = isFree ? '免费' : price
  const forMembers = hasMemberships && isOn(course.is_member_goods)
  if (hasMemberships && isOn(course.is_member_discount) && !forMembers)
    return [{ text }, { text: moneyText(course.member_price, inTokens), forMembers: true }]
  const former = amountOf(course.ot_price) ? [{ text: moneyText(course.ot_price), isFormer: true }] : []
  return [{ text, forMembers }, ...former]
}
