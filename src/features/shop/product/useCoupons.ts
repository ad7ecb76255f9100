import { computed, ref } from 'vue'
import { type CouponRecord, getIssueCouponList } from '@/api/mall'
import { isOk } from '@/api/reply'
import { isTaken, showCoupons } from '@/features/shop/coupons'
import { launched } from '@/store/launched'

/** The coupons that a product's page offers. */
export function useCoupons() {
  /** Missing until they are known. */
  const coupons = ref<CouponRecord[]>()
  showCoupons('mall', () => coupons.value ?? [])

  async function ask() {
    await launched
    const reply = await getIssueCouponList({ limit: 20 })
    if (isOk(reply)) coupons.value = reply.data
    underWay = undefined
  }
  let underWay: Promise<void> | undefined
  const load = () => (underWay ??= ask())
  void load()

  return { coupons, load, canTake: computed(() => coupons.value?.some(coupon => !isTaken(coupon))) }
}
