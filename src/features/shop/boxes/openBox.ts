import type { BoxRecord, DrawRecord } from '@/api/box'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useCache } from '@/store/cache'

/** What the card knows stands on the next page at once. */
export function openBox(box: BoxRecord) {
  useCache().set({ name: `box-${box.id}`, value: box })
  return push(toAddress('/packageD/blind-box/detail', { id: box.id }))
}
export function openDraw(draw: DrawRecord) {
  useCache().set({ name: `draw-${draw.id}`, value: draw })
  return push(toAddress('/packageD/blind-box/gem-detail', { id: draw.id }))
}
