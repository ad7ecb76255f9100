import { shallowReactive } from 'vue'
import { addressBooks, type AddressEntry, type BookName } from '@/api/addresses'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import type { ShippingAddress } from '@/api/shopRecords'
import { usePage } from '@/kit/page'
import { getUserId } from '@/store/member'

export const bookPages: Record<BookName, { list: string; entry: string }> = {
  mall: { list: '/packageB/address/address', entry: '/packageB/address/addressManage' },
  points: { list: '/packageC/points-order/address', entry: '/packageC/points-order/address-manage' },
}

/** Both books have the same pages. */
export const bookOfPage = (): BookName => (usePage().route.startsWith('packageB/') ? 'mall' : 'points')

export const regionOf = ({ province, city, district }: AddressEntry) => [province, city, district]

const pageSize = 20

export async function loadAddresses(book: BookName, page: number) {
  const reply = await addressBooks[book].list({ page, limit: pageSize })
  if (!isOk(reply)) return reply
  learn(book, reply.data)
  return { items: reply.data, end: reply.data.length < pageSize }
}

/** Each address as it is by now, for the pages that show one. They belong to their member. */
const known = shallowReactive(new Map<string, ShippingAddress>())
const keyOf = (book: BookName, id: Id) => `${getUserId()} ${book} ${id}`

export const learn = (book: BookName, addresses: ShippingAddress[]) =>
  addresses.forEach(address => known.set(keyOf(book, address.id), address))
export const knownAddress = (book: BookName, id: Id) => known.get(keyOf(book, id))

/** Reads on in the book until the address is found: `undefined` when nobody could tell, `false` when it isn't there. */
export async function findAddress(book: BookName, isWanted: (address: ShippingAddress) => boolean) {
  for (let page = 1; ; page++) {
    const answer = await loadAddresses(book, page)
    if (!('items' in answer)) return
    const found = answer.items.find(isWanted)
    if (found || answer.end) return found ?? false
  }
}

const compared = ['real_name', 'phone', 'province', 'city', 'district', 'detail'] as const

/** Tells why it wasn't saved, if so. An answer that got lost may have been a yes: the book tells. */
export async function saveAddress(book: BookName, entry: AddressEntry) {
  const reply = await addressBooks[book].save(entry)
  const isThere = (address: ShippingAddress) =>
    (!entry.id || String(address.id) === String(entry.id)) &&
    Number(address.is_default) === Number(entry.is_default) &&
    compared.every(field => address[field] === entry[field])
  const isSaved = isOk(reply) || (isLost(reply) && (await findAddress(book, isThere)))
  return isSaved ? undefined : infoOf(reply)
}
