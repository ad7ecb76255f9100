import { get, type Limits, list, type Nothing, post, send } from './call'
import type { Id } from './reply'
import type { ShippingAddress } from './shopRecords'

/** Without an id it is a new one. */
export type AddressEntry = Omit<ShippingAddress, 'id'> & { id?: Id }

const addressesIn = (group: 'ebapi' | 'shopapi') => ({
  list: post<Limits, ShippingAddress[]>(`/${group}/user_api/user_address_list`, list),
  save: send<AddressEntry>(`/${group}/user_api/edit_user_address`, { csrf: group === 'shopapi' }),
  remove: send<{ addressId: Id }>(`/${group}/user_api/remove_user_address`),
  /** The default one; without an id there is none. */
  preset: get<Nothing, ShippingAddress | { id?: undefined }>(`/${group}/user_api/user_default_address`, {
    empty: {},
  }),
})

/** The mall and the points mall send parcels, each to addresses of its own. */
export const addressCalls = { mall: addressesIn('ebapi'), points: addressesIn('shopapi') }
export type ParcelShop = keyof typeof addressCalls
