import type { CouponRecord } from '@/api/mall'
import { type Id, isOk, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { shownRecords } from '@/ui/lists/shownRecords'
import { singly } from '@/ui/singly'

const { show, recordsOf } = shownRecords<CouponRecord>()

/** For pages that show what can be taken: one that is taken elsewhere is taken here, too. */
export const showCoupons = show

/** Takes a coupon for the member; every open page shows that they have it. */
export function useTakeCoupon(take: (fields: { couponId: Id }) => Promise<Reply>) {
  const store = useStore()
  return singly(async ({ id }: CouponRecord) => {
    if (!(await store.checkLogin())) return
    const reply = await answered(take({ couponId: id }))
    if (!isOk(reply)) return toast(wordsOf(reply))
    for (const coupon of recordsOf(id)) coupon.is_use = 1
    toast('领取成功')
  })
}
