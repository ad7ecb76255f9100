import { getCourseCoupons, getOwnCourseCoupons, takeCourseCoupon } from '@/api/school'
import { getIssueCouponList, getUseCoupons, userGetCoupon } from '@/api/mall'
import { usePage } from '@/kit/page'

/** Mall and school hand out coupons of their own, on the same pages. */
const couponShops = {
  mall: {
    issued: getIssueCouponList,
    own: getUseCoupons,
    take: userGetCoupon,
    centre: '/packageB/coupon-page/coupon',
    /** Where they are spent. */
    shop: '/pages/mix-mall/index/index',
  },
  school: {
    issued: getCourseCoupons,
    own: getOwnCourseCoupons,
    take: takeCourseCoupon,
    centre: '/packageC/coupon-page/coupon',
    shop: '/pages/mix-mall/index/knowledge',
  },
}

export const couponShopOfPage = () => couponShops[usePage().route.startsWith('packageB/') ? 'mall' : 'school']
