import type { BoxRecord, DrawRecord } from '@/api/boxes'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** Opens the page of a box, which shows at once what the card knows. */
export function openBox(box: BoxRecord) {
  handOver('box', box)
  return push(toAddress('/packageD/blind-box/detail', { id: box.id }))
}
export function openDraw(draw: DrawRecord) {
  handOver('draw', draw)
  return push(toAddress('/packageD/blind-box/gem-detail', { id: draw.id }))
}
