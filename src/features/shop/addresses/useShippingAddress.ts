import { addressCalls, type ParcelShop } from '@/api/addresses'
import { type Id, isLost, isOk, isSameId, lostReply, needsLogin, okReply } from '@/api/reply'
import type { ShippingAddress } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { onReturn } from '@/kit/page'
import { on } from '@/store/events'
import { keptRecord } from '@/store/keptRecord'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { addressPages, findAddress, knownAddress, learn } from './addressBook'

/** The address that the member has chosen for an order; without an id they have deleted it. */
const choiceFor = (order: string) => keptRecord<{ id?: Id }>(`address ${order}`)
export const chooseAddress = (order: string, id?: Id) => choiceFor(order).put({ id })

export type Shipping = ReturnType<typeof useShippingAddress>

/**
 * The address that an order goes to: the default one, until the member chooses another; `false`: they have none. Only
 * the choice is kept, under the name of the order; what the address says comes from the address book. Call `drop` once
 * the order is made.
 */
export function useShippingAddress(shop: ParcelShop, order: string) {
  const { get: chosen, drop } = choiceFor(order)
  /** Whether the page has shown an address. Until then, the default one takes the place of one that was deleted. */
  let isTold = false

  async function find() {
    const choice = chosen()
    if (choice) {
      const { id } = choice
      const found = id !== undefined && (await findAddress(shop, address => isSameId(address.id, id)))
      if (found === false && isTold) chooseAddress(order)
      if (found !== false || isTold) return found
      drop()
    }
    const reply = await addressCalls[shop].preset()
    if (isOk(reply) && reply.data.id !== undefined) return reply.data
    // Sites say in different words that there is none.
    return isLost(reply) || needsLogin(reply) ? undefined : false
  }

  /** The address as the phone knows it from the address book, to be shown before the back end answers. */
  const inBook = (choice?: { id?: Id }) =>
    choice?.id === undefined ? undefined : knownAddress(shop, choice.id)
  const address = useQuery<ShippingAddress | false>(
    async () => {
      const found = await find()
      isTold ||= found !== undefined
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
  on('addressSaved', load)

  return {
    address,
    load,
    choose() {
      const { id } = ifKnown(address.now) || {}
      return push(toAddress(addressPages[shop].list, { type: 'setAddress', id, order }))
    },
    drop,
  }
}
