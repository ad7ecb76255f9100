import { shallowReactive } from 'vue'
import { addressCalls, type AddressEntry, type ParcelShop } from '@/api/addresses'
import { isAlike } from '@/api/alike'
import { type Id, isOk, isRefusal, isSameId } from '@/api/reply'
import type { ShippingAddress } from '@/api/shopRecords'
import type { Route } from '@/kit/route'
import { getUserId } from '@/api/session'
import { fullPages } from '@/ui/lists/usePagedList'
import { orDone } from '@/ui/orDone'

export const addressPages: Record<ParcelShop, { list: `/${Route}`; entry: `/${Route}` }> = {
  mall: { list: '/packageB/address/address', entry: '/packageB/address/addressManage' },
  points: { list: '/packageC/points-order/address', entry: '/packageC/points-order/address-manage' },
}

export const regionOf = ({ province = '', city = '', district = '' }: Partial<AddressEntry>) => [
  province,
  city,
  district,
]

export const wholeAddress = (entry: AddressEntry) => [...regionOf(entry), entry.detail].join(' ')

const pageSize = 20

export async function loadAddresses(shop: ParcelShop, page: number) {
  const reply = await addressCalls[shop].list({ page, limit: pageSize })
  if (isOk(reply)) learn(shop, reply.data)
  return fullPages(reply, pageSize)
}

/** The newest state of each address, for the pages that show one. The keys name the member whose they are. */
const known = shallowReactive(new Map<string, ShippingAddress>())
const keyOf = (shop: ParcelShop, id: Id) => `${getUserId()} ${shop} ${id}`

export const learn = (shop: ParcelShop, addresses: ShippingAddress[]) =>
  addresses.forEach(address => known.set(keyOf(shop, address.id), address))
export const knownAddress = (shop: ParcelShop, id: Id) => known.get(keyOf(shop, id))

/** Searches the address book page by page. `false`: there is no such address; `undefined`: an answer got lost. */
export async function findAddress(shop: ParcelShop, isWanted: (address: ShippingAddress) => boolean) {
  const known = new Set<Id>()
  for (let page = 1; ; page++) {
    const answer = await loadAddresses(shop, page)
    // Some sites refuse to send an empty book.
    if (!('items' in answer)) return isRefusal(answer) ? false : undefined
    const found = answer.items.find(isWanted)
    // Some sites send the same page again and again.
    const isOld = answer.items.every(({ id }) => known.has(id))
    if (found || answer.end || isOld) return found ?? false
    answer.items.forEach(({ id }) => known.add(id))
  }
}

const compared = ['real_name', 'phone', 'province', 'city', 'district', 'detail'] as const

/** Finds the address that the book has made of a new one. Sites may choose the first one as the default. */
export const madeOf = (entry: AddressEntry) => (address: ShippingAddress) =>
  compared.every(field => isAlike(address[field], entry[field]))

export const addAddress = (shop: ParcelShop, entry: AddressEntry) =>
  orDone(addressCalls[shop].add(entry), async () => !!(await findAddress(shop, madeOf(entry))))

export const removeAddress = (shop: ParcelShop, addressId: Id) =>
  orDone(
    addressCalls[shop].remove({ addressId }),
    async () => (await findAddress(shop, ({ id }) => isSameId(id, addressId))) === false,
  )
