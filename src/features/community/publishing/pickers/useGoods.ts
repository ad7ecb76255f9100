/*
 * Manages the goods or courses attached to the open writing and the way back from their pickers.
 * The picks are a ref to the writing's own list, so a toggle on any picker page changes the
 * writing directly and leaving needs no handover.
 */
import { computed, toRef } from 'vue'
import { isShortPost } from '@/api/recordRules'
import type { GoodsRecord } from '@/api/records'
import type { MoneyShop } from '@/api/shops'
import { toast } from '@/kit/dialogs'
import { back, pagesAbove } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { backOrHome } from '@/store/wayfinding'
import { usePicked } from '@/ui/lists/usePicked'
import { useOpenWriting } from '../useWriting'

const pickers = [
  'packageB/add-goods/goods',
  'packageB/search/search',
  'packageB/product/list',
  'packageB/product/booklist',
  'packageC/columnsList/columnsList',
]

/** Goes back from all pages on which goods are picked to the editor. */
export function leaveGoodsPickers() {
  // Looks for the nearest page that isn't a picker. A negative count means there is none to go
  // back to.
  const count = pagesAbove(({ route }) => !pickers.includes(route))
  return count < 0 ? backOrHome() : back(count)
}

/** The goods of the mall, or courses of the school, that belong to a writing. */
export function useGoods(shop: MoneyShop) {
  const { writing } = useOpenWriting()
  const init = useInit()
  const list = shop === 'school' ? 'columns' : 'goods'
  const { picked, has, toggle } = usePicked<GoodsRecord>(({ id }) => id, toRef(writing, list))
  // The limit for short posts applies to goods only; courses take the general one even in a short
  // post.
  const isShort = list === 'goods' && isShortPost(writing)
  const limit = computed(() =>
    Number(isShort ? init.config.weibo_store_limit : init.config.forum_product_limit),
  )
  return {
    picked,
    has,
    limit,
    toggle(goods: GoodsRecord) {
      // Goods already picked can be taken off even when the limit is reached.
      if (has(goods) || picked.value.length < limit.value) toggle(goods)
      else toast(`最多添加${limit.value}个商品~`)
    },
  }
}
