import { computed, toRef } from 'vue'
import type { GoodsRecord } from '@/api/records'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useInit } from '@/store/init'
import { usePicked } from '@/ui/lists/usePicked'
import { useOpenWriting } from '../useWriting'

/** The goods of the mall that come with a writing, or the columns of the school: the address says it, or the page. */
export function useGoods(areColumns = usePage().query.type === '2') {
  const { type } = usePage().query
  const { writing } = useOpenWriting()
  const init = useInit()
  const { picked, has, toggle } = usePicked<GoodsRecord>(
    ({ id }) => id,
    toRef(writing, areColumns ? 'columns' : 'goods'),
  )
  const isShort = !areColumns && (writing.kind === 2 || type === '7')
  const limit = computed(() =>
    Number(isShort ? init.config.weibo_store_limit : init.config.forum_product_limit),
  )
  return {
    picked,
    has,
    limit,
    toggle(goods: GoodsRecord) {
      if (has(goods) || picked.value.length < limit.value) toggle(goods)
      else toast(`最多添加${limit.value}个商品~`)
    },
  }
}
