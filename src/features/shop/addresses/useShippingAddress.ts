import { computed, ref } from 'vue'
import { addressCalls, type ParcelShop } from '@/api/addresses'
import { type Id, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { onPageShow } from '@/kit/page'
import { launched } from '@/store/launched'
import { keptRecords } from '@/store/keptWriting'
import { watchMember } from '@/store/member'
import { addressPages, findAddress, knownAddress, learn } from './addressBook'

/** What a member has chosen for an order; without an id they have deleted it. */
interface Choice {
  id?: Id
}

export const chooseAddress = (order: string, id?: Id) => keptRecords.put(`address ${order}`, { id })

export type Shipping = ReturnType<typeof useShippingAddress>

/**
 * Where an order goes: to the default address, until the member chooses another one. The choice is kept under the
 * order's name, and the address is always what the book says of it by now. `drop` the choice once the order is made.
 */
export function useShippingAddress(shop: ParcelShop, order: string) {
  const name = `address ${order}`
  /** False: there is none. Missing: nobody knows yet. */
  const held = ref<Id | false>()
  const failed = ref(false)
  let turn = 0

  const address = computed(() => (held.value ? knownAddress(shop, held.value) : undefined))

  async function find() {
    const chosen = keptRecords.get<Choice>(name)
    if (chosen) {
      const { id } = chosen
      held.value = id ?? false
      return id !== undefined && findAddress(shop, address => String(address.id) === String(id))
    }
    const reply = await addressCalls[shop].preset()
    if (!isOk(reply)) return
    return reply.data.id !== undefined && reply.data
  }

  async function load() {
    await launched
    const mine = ++turn
    const isSame = watchMember()
    failed.value = false
    const found = await find()
    if (mine !== turn || !isSame()) return
    if (found) learn(shop, [found])
    if (found === undefined) failed.value = !address.value
    else held.value = found && found.id
  }
  onPageShow(load)

  return {
    address,
    /** Whether there is one is known. */
    isKnown: computed(() => held.value === false || !!address.value),
    failed,
    load,
    choose() {
      const id = address.value?.id
      return push(toAddress(addressPages[shop].list, { type: 'setAddress', id, order }))
    },
    drop: () => keptRecords.drop(name),
  }
}
