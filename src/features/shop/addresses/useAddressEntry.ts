import { ref, shallowRef } from 'vue'
import type { AddressEntry, ParcelShop } from '@/api/addresses'
import { isOk, isOn, isSameId, withUsual } from '@/api/reply'
import type { Query } from '@/kit/address'
import { back, stayed } from '@/kit/navigation'
import { heldUntilRestart, sending } from '@/store/keptWriting'
import { backOrHome } from '@/store/wayfinding'
import { isBindablePhone } from '@/ui/fields/accountRules'
import { useComplaint } from '@/ui/fields/useComplaint'
import { useSubmit } from '@/ui/useFormUntilSent'
import { findAddress, knownAddress, madeOf, regionOf, saveAddress } from './addressBook'
import { chooseAddress } from './useShippingAddress'

type Field = 'real_name' | 'phone' | 'district' | 'detail'

const empty = (): AddressEntry => ({
  real_name: '',
  phone: '',
  province: '',
  city: '',
  district: '',
  detail: '',
  is_default: 0,
})

/** What is wrong with an address, if anything. */
function complaintAbout(entry: AddressEntry): [Field, string] | undefined {
  if (!entry.real_name) return ['real_name', '请填写收货人姓名']
  if (!isBindablePhone(entry.phone)) return ['phone', '请输入正确的手机号码']
  if (!regionOf(entry).every(Boolean)) return ['district', '请选择所在地']
  if (!entry.detail) return ['detail', '请填写您的详细地址']
}

/**
 * The form for an address: a new one, or the one with this id. What was typed is kept until it is saved. When the
 * member came from an order, the order takes the new address.
 */
export function useAddressEntry(shop: ParcelShop, { id, order }: Query) {
  const name = `${shop} address ${id ?? 'new'}`
  /** Nothing until the address is known. */
  const entry = shallowRef<AddressEntry>()
  /** What the address book has; nothing for a new one. */
  const original = shallowRef<AddressEntry>()
  const { wrong, complain } = useComplaint<Field>()
  const failed = ref(false)

  async function load() {
    failed.value = false
    const known =
      !!id && (knownAddress(shop, id) ?? (await findAddress(shop, address => isSameId(address.id, id))))
    if (known === undefined) return void (failed.value = true)
    // When somebody has deleted it meanwhile, what they write now is a new one.
    original.value = known ? withUsual(empty(), known) : undefined
    entry.value = heldUntilRestart(name, () => original.value ?? empty())
  }
  void load()

  let isForOrder = false
  const save = useSubmit({
    async send() {
      const typed = entry.value
      if (!typed) return
      const complaint = complaintAbout(typed)
      if (complaint) return void complain(...complaint)
      const address = { ...typed, is_default: isOn(typed.is_default) ? 1 : 0 } satisfies AddressEntry
      const isHere = stayed()
      const reply = await saveAddress(shop, address)
      const added = isOk(reply) && order && (await findAddress(shop, madeOf(address)))
      // Whoever has gone back may have chosen another one.
      if (added && isHere()) chooseAddress(order, added.id)
      isForOrder = !!added
      return reply
    },
    told: () => `地址${id ? '修改' : '添加'}成功`,
    sending: () => sending(name),
    // Below this page lies the address book, and below that the order.
    leave: () => (isForOrder ? back(2) : backOrHome()),
  })

  return { entry, original, wrong, failed, load, save }
}
