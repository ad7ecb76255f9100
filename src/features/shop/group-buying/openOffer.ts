import type { GroupOffer } from '@/api/offers'
import type { Id } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { handOver } from '@/store/opened'

/** Opens goods that a group can buy: the page shows at once what is known here. */
export function openOffer(offer: GroupOffer) {
  handOver('group offer', offer)
  return push(toAddress('/packageB/group/detail', { id: offer.id }))
}

/** Opens one of the groups that buy them. */
export function openGroup(id: Id, offer: GroupOffer) {
  handOver('group', offer, id)
  return push(toAddress('/packageB/group/orderDetail', { id }))
}
