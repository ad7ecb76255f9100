import { computed, ref } from 'vue'
import { type CouponRecord, getIssueCouponList } from '@/api/mall'
import { isOk } from '@/api/reply'
import { isTaken, showCoupons } from '@/features/shop/coupons'
import { launched } from '@/store/launched'

/** What the mall hands out, beside what it sells. */
export function useCoupons() {
  /** Missing until it is known what there is. */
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
