import type { BoxRecord, DrawRecord } from '@/api/boxes'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { keptCopy } from '@/store/keptCopy'

/** What the card knows stands on the next page at once. */
export function openBox(box: BoxRecord) {
  keptCopy(`box-${box.id}`).set(box)
  return push(toAddress('/packageD/blind-box/detail', { id: box.id }))
}
export function openDraw(draw: DrawRecord) {
  keptCopy(`draw-${draw.id}`).set(draw)
  return push(toAddress('/packageD/blind-box/gem-detail', { id: draw.id }))
}
