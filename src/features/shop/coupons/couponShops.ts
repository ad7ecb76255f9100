import { getCourseCoupons, getOwnCourseCoupons, takeCourseCoupon } from '@/api/school'
import { getIssueCouponList, getUseCoupons, userGetCoupon } from '@/api/mall'

/** Mall and school hand out coupons of their own, on the same pages. */
export const couponShops = {
  mall: {
    issued: getIssueCouponList,
    own: getUseCoupons,
    take: userGetCoupon,
    centre: '/packageB/coupon-page/coupon',
    /** Where they are spent. */
    front: '/pages/mix-mall/index/index',
  },
  school: {
    issued: getCourseCoupons,
    own: getOwnCourseCoupons,
    take: takeCourseCoupon,
    centre: '/packageC/coupon-page/coupon',
    front: '/pages/mix-mall/index/knowledge',
  },
} as const
