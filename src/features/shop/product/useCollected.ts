import { collectProduct, uncollectProduct } from '@/api/mall'
import type { Id } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'

/** Collects goods, or gives them up. */
export function useCollected(productId: Id, isCollected: () => boolean, show: (on: boolean) => void) {
  const store = useStore()
  return singly(async () => {
    if (!(await store.checkLogin())) return
    const on = !isCollected()
    const call = (on ? collectProduct : uncollectProduct)({ productId })
    if (await tryChange(show, on, call)) toast(on ? '收藏成功' : '取消收藏')
  })
}
