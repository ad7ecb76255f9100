import { computed, reactive } from 'vue'
import { getIssueCouponList } from '@/api/mall'
import { partOf } from '@/api/reply'
import { isTaken, showCoupons } from '@/features/shop/coupons'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** The coupons that a product's page offers. */
export function useCoupons() {
  const answer = useQuery(() => partOf(getIssueCouponList({ limit: 20 }), coupons => reactive(coupons)))
  /** Missing until they are known. */
  const coupons = computed(() => ifKnown(answer.now))
  showCoupons('mall', () => coupons.value ?? [])

  return {
    coupons,
    load: answer.needed,
    canTake: computed(() => coupons.value?.some(coupon => !isTaken(coupon))),
  }
}
