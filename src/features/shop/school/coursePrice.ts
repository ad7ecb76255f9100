import { amountOf, isInTokens } from '@/api/money'
import { isOn } from '@/api/reply'
import type { CourseRecord } from '@/api/shopRecords'
import { money, planText } from '@/features/shop/goods'

interface Shop {
  hasMemberships: boolean
  /** Prices may be in points, too. */
  hasPlans: boolean
  isIos: boolean
}

/** What a course costs, and beside it what members pay or what it cost before. */
export function coursePrices(
  course: CourseRecord,
  { hasMemberships, hasPlans, isIos }: Shop,
  /** The place of the plan that is looked at. */
  place = 0,
) {
  const inTokens = isInTokens(course)
  const plans = (hasPlans && course.price_project?.item) || []
  const plan = plans[place]
  const own =
    isIos && amountOf(course.ios_price) ? money(course.ios_price, true) : money(course.price, inTokens)
  const price = (plan && planText(plan)) || own || '￥0'
  const before = money(course.ot_price)
  const forMembers = hasMemberships && isOn(course.is_member_goods)
  if (hasMemberships && isOn(course.is_member_discount) && !forMembers)
    return {
      first: isOn(course.is_free) ? '免费' : price,
      plans: isOn(course.is_free) ? [] : plans,
      member: (plan && planText(plan, { isMember: true })) || money(course.member_price, inTokens),
    }
  return { first: isOn(course.is_free) ? '免费' : price, isForMembers: forMembers, before }
}
