/*
 * Holds two sets of address calls with the same keys and the same argument and answer types, so a
 * caller can pick a set by its key and then use either alike. They differ in the paths, and in
 * `csrf`, which only the points set gives for `add` and `change`. Within a set these two share one
 * path.
 */
import { edit, get, type Limits, list, type Nothing, post, send } from './call'
import type { Id } from './reply'
import type { ShippingAddress } from './shopRecords'

/**
 * Leaves out the id because a new address has none yet; `change` takes the whole record.
 */
export type AddressEntry = Omit<ShippingAddress, 'id'>

/** The default one; without an id there is none. */
type Preset = ShippingAddress | { id?: undefined }

/** The mall and the points mall send parcels, each to addresses of its own. */
export const addressCalls = {
  mall: {
    list: post<Limits, ShippingAddress[]>('/ebapi/user_api/user_address_list', list),
    add: send<AddressEntry>('/ebapi/user_api/edit_user_address', { yes: 'code' }),
    change: edit<ShippingAddress>('/ebapi/user_api/edit_user_address', { yes: 'code' }),
    remove: send<{ addressId: Id }>('/ebapi/user_api/remove_user_address', { yes: 'code' }),
    preset: get<Nothing, Preset>('/ebapi/user_api/user_default_address', { empty: {} }),
  },
  points: {
    list: post<Limits, ShippingAddress[]>('/shopapi/user_api/user_address_list', list),
    add: send<AddressEntry>('/shopapi/user_api/edit_user_address', { yes: 'code', csrf: true }),
    change: edit<ShippingAddress>('/shopapi/user_api/edit_user_address', { yes: 'code', csrf: true }),
    remove: send<{ addressId: Id }>('/shopapi/user_api/remove_user_address', { yes: 'code' }),
    preset: get<Nothing, Preset>('/shopapi/user_api/user_default_address', { empty: {} }),
  },
}
/**
 * Taken from the object's keys, now "mall" or "points", so a further set widens it by itself.
 */
export type ParcelShop = keyof typeof addressCalls
