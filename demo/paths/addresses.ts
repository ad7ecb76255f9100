/*
 * Lists, saves and removes a member's shipping addresses and finds the default one. The handlers
 * change the array in the member's belongings in place, so a change made through one group of
 * calls shows in the other.
 */
import type { ShippingAddress } from '@/api/shopRecords'
import { belongingsOf } from '../members/belongings'
import { type Call, flag, loggedIn, ok, pageOf, type Paths } from '../call'

const ownAddresses = (call: Call) => belongingsOf(call.site, loggedIn(call)).addresses

/**
 * These are the required fields and also the only names that `text` accepts in save.
 */
const fields = ['real_name', 'phone', 'province', 'city', 'district', 'detail'] as const

/**
 * Adds an address or replaces the one with the same id. If the book holds only address 5, saving 5
 * with is_default 0 still leaves it the default, as no other id is found.
 */
function save(call: Call) {
  const own = ownAddresses(call)
  const missing = fields.find(field => !call.fields[field])
  if (missing) return { code: 400, msg: '请填写完整的收货信息' }
  const text = (field: (typeof fields)[number]) => String(call.fields[field])
  // Whoever has only one address needn't choose it each time.
  const isDefault =
    Number(call.fields.is_default) === 1 || !own.some(({ id }) => id !== Number(call.fields.id))
  // An id that is missing, 0 or not a number is replaced by a new one.
  const address: ShippingAddress = {
    id: Number(call.fields.id) || call.site.newId(),
    real_name: text('real_name'),
    phone: text('phone'),
    province: text('province'),
    city: text('city'),
    district: text('district'),
    detail: text('detail'),
    is_default: flag(isDefault),
  }
  // This runs before the address is stored, so that at most one default remains.
  if (isDefault) for (const other of own) other.is_default = 0
  const place = own.findIndex(({ id }) => id === address.id)
  if (place < 0) own.unshift(address)
  else own[place] = address
  return { code: 200, msg: '保存成功', data: { id: address.id } }
}

function remove(call: Call) {
  const own = ownAddresses(call)
  const place = own.findIndex(({ id }) => id === Number(call.fields.addressId))
  if (place < 0) return { code: 400, msg: '地址不存在' }
  own.splice(place, 1)
  return { code: 200, msg: '删除成功' }
}

const addressCalls = (group: string): Paths => ({
  [`${group}/user_api/user_address_list`]: call => ok(pageOf(ownAddresses(call), call.fields, 20)),
  // Without a default address the answer is an empty object, not a refusal.
  [`${group}/user_api/user_default_address`]: call =>
    ok(ownAddresses(call).find(({ is_default }) => is_default) ?? {}),
  [`${group}/user_api/edit_user_address`]: save,
  [`${group}/user_api/remove_user_address`]: remove,
})

/** One address book behind both shops. */
export const addresses: Paths = { ...addressCalls('ebapi'), ...addressCalls('shopapi') }
