import { computed, ref, shallowRef } from 'vue'
import { getDetails, type ProductDetails, type ProductRecord } from '@/api/mall'
import { infoOf, isOk, wordsOf } from '@/api/reply'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { launched } from '@/store/launched'
import { takeHanded } from '@/store/opened'
import { useStore } from '@/store/root'
import { useTurningAway } from '@/ui/useGoingOn'

/** The goods of a page: at first what the tapped card, or an earlier visit, knows of them. */
export function useProduct(id: string) {
  const store = useStore()
  const turnAway = useTurningAway()
  const copy = keptUntilLogout<ProductDetails | undefined>(`product-${id}`)
  const known = takeHanded('mall goods', id)

  const details = shallowRef(copy.get())
  const goods = computed((): ProductRecord => ({ ...(details.value?.storeInfo ?? known), id }))
  /** Why there is nothing to show. */
  const problem = ref('')

  function show(answer: ProductDetails) {
    details.value = answer
    copy.set(answer)
  }

  async function load() {
    problem.value = ''
    await launched
    if (store.hasLogin) void store.updateUserInfo()
    const reply = await getDetails({ id })
    if (isOk(reply) && reply.data.storeInfo) show(reply.data)
    else if (Number(reply.code) === 400) {
      copy.set(undefined)
      turnAway(wordsOf(reply))
    } else if (!details.value) problem.value = infoOf(reply) || '网络繁忙'
  }
  void load()

  return {
    details,
    goods,
    problem,
    load,
    /** Shows what the member has just changed. */
    change: (changed: Partial<ProductRecord>) =>
      details.value && show({ ...details.value, storeInfo: { ...goods.value, ...changed } }),
  }
}
