import { collectProduct, uncollectProduct } from '@/api/mall'
import type { Id } from '@/api/reply'
import { tryChange } from '@/ui/tryChange'

/** Collects goods, or gives them up. */
export const useCollected = (productId: Id, isCollected: () => boolean, show: (on: boolean) => void) => () =>
  tryChange(`collected goods ${productId}`, {
    isOn: isCollected,
    show,
    call: (on, open) => open(on ? collectProduct : uncollectProduct)({ productId }),
    look: undefined,
    words: (_, on) => (on ? '收藏成功' : '取消收藏'),
  })
