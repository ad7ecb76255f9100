import { get, type Nothing, post } from './call'
import type { Membership } from './records'
import type { Id } from './reply'

export const getMembershipInfo = get<Nothing, Membership>('/vyapi/membership/get_membership_info', {
  yes: 'not-error',
  empty: {},
})
export const getMembershipItem = get('/vyapi/membership/get_membership_item')
export const getMembershipRight = get('/vyapi/membership/get_membership_right')
export const getMembershipHistory = get('/vyapi/membership/get_membership_history')
/** Shows what is going to be bought; `createOrder` buys it. */
export const confirmOrder = post<{ item_id: Id }>('/vyapi/membership/confirm_order', { yes: 'not-error' })
export const createOrder = (item_id: Id, midkey: string) =>
  post<object>('/vyapi/membership/create_order', { yes: 'not-error' })({ item_id, midkey })
