import { onBeforeUnmount } from 'vue'
import { addressCalls, type ParcelShop } from '@/api/addresses'
import { type Id, isLost, isOk, isSameId, lostReply, needsLogin, okReply } from '@/api/reply'
import type { ShippingAddress } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { onReturn } from '@/kit/page'
import { on } from '@/store/events'
import { keptRecords } from '@/store/keptWriting'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { addressPages, findAddress, knownAddress, learn } from './addressBook'

export const chooseAddress = (order: string, id?: Id) => keptRecords.put(`address ${order}`, { id })

export type Shipping = ReturnType<typeof useShippingAddress>

/**
 * Where an order goes: to the default address, until the member chooses another one; false: they have none. The choice
 * is kept under the order's name, and the address is always what the book says of it by now. `drop` the choice once the
 * order is made.
 */
export function useShippingAddress(shop: ParcelShop, order: string) {
  const name = `address ${order}` as const
  const chosen = () => keptRecords.get(name)
  // What was deleted at an earlier opening leaves the default address.
  if (chosen()?.id === undefined) keptRecords.drop(name)

  async function find() {
    const choice = chosen()
    if (choice) {
      const { id } = choice
      const found = id !== undefined && (await findAddress(shop, address => isSameId(address.id, id)))
      if (found === false) chooseAddress(order)
      return found
    }
    const reply = await addressCalls[shop].preset()
    if (isOk(reply) && reply.data.id !== undefined) return reply.data
    // Sites say in different words that there is none.
    return isLost(reply) || needsLogin(reply) ? undefined : false
  }

  /** What has become known in the book meanwhile shows at once. */
  const inBook = (choice?: { id?: Id }) =>
    choice?.id === undefined ? undefined : knownAddress(shop, choice.id)
  const address = useQuery<ShippingAddress | false>(
    async () => {
      const found = await find()
      if (found) learn(shop, [found])
      return found === undefined ? lostReply : okReply(found)
    },
    { known: inBook(chosen()) },
  )

  async function load() {
    const known = inBook(chosen() ?? (ifKnown(address.now) || undefined))
    if (known) address.change(known)
    await address.renew()
  }
  onReturn(load)
  onBeforeUnmount(on('addressSaved', load))

  return {
    address,
    load,
    choose() {
      const { id } = ifKnown(address.now) || {}
      return push(toAddress(addressPages[shop].list, { type: 'setAddress', id, order }))
    },
    drop: () => keptRecords.drop(name),
  }
}
