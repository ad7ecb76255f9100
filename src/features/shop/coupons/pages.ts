/*
 * Registers the coupon pages of mall and school. Both shops use the same two components, and
 * `pageOf` is told which shop is meant. The coupon centres stand outside `forMembers`, a member's
 * own coupons inside.
 */
import { forMembers, type PageTable } from '@/kit/route'
import { pageOf } from '../pageOf'

export default {
  'packageB/coupon-page/coupon': {
    title: '领券中心',
    component: () => pageOf('mall', import('./CouponCentre.vue')),
  },
  'packageC/coupon-page/coupon': {
    title: '领券中心',
    component: () => pageOf('school', import('./CouponCentre.vue')),
  },
  ...forMembers({
    'packageB/coupon-page/mycoupon': {
      title: '我的优惠券',
      fixed: true,
      component: () => pageOf('mall', import('./OwnCoupons.vue')),
    },
    'packageC/coupon-page/mycoupon': {
      title: '优惠券',
      fixed: true,
      component: () => pageOf('school', import('./OwnCoupons.vue')),
    },
  }),
} satisfies PageTable
