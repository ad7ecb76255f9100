import { collectProduct, uncollectProduct } from '@/api/ebapi'
import type { Id } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { tryChange } from '@/ui/tryChange'

/** Collects goods or gives them up; open lists of what the member has collected hear of it. */
export function useCollected(productId: Id, isCollected: () => boolean, show: (on: boolean) => void) {
  const store = useStore()
  return singly(async () => {
    if (!(await store.checkLogin())) return
    const on = !isCollected()
    const call = (on ? collectProduct : uncollectProduct)({ productId })
    if (!(await tryChange(() => show(!isCollected()), call))) return
    toast(on ? '收藏成功' : '取消收藏')
    emit('goodsCollected', undefined)
  })
}
