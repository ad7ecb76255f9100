import { computed } from 'vue'
import { getDetails, type ProductRecord } from '@/api/mall'
import { infoOf, isOk, noReply, wordsOf } from '@/api/reply'
import { takeHanded } from '@/store/opened'
import { useStore } from '@/store/root'
import { useTurningAway } from '@/ui/useGoingOn'
import { ifKnown, useQuery } from '@/ui/useQuery'

/** The goods of a page. Until the answer comes, it shows what the tapped card or an earlier visit knows. */
export function useProduct(id: string) {
  const store = useStore()
  const turnAway = useTurningAway()
  const known = takeHanded('mall goods', id)

  const answer = useQuery(
    async () => {
      if (store.hasLogin) void store.updateUserInfo()
      const reply = await getDetails({ id })
      if (Number(reply.code) === 400) turnAway(wordsOf(reply))
      return isOk(reply) && !reply.data.storeInfo ? noReply(infoOf(reply)) : reply
    },
    { kept: `product-${id}`, renews: true },
  )
  const details = computed(() => ifKnown(answer.now))
  const goods = computed((): ProductRecord => ({ ...(details.value?.storeInfo ?? known), id }))
  return {
    details,
    goods,
    /** Why there is nothing to show. */
    problem: computed(() => answer.now === 'failed' && answer.reason),
    load: answer.renew,
    /** Shows what the member has just changed. */
    change: (changed: Partial<ProductRecord>) =>
      details.value && answer.change({ ...details.value, storeInfo: { ...goods.value, ...changed } }),
  }
}
