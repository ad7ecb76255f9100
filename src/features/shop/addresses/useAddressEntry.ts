import { ref, shallowRef } from 'vue'
import { addressCalls, type AddressEntry, type ParcelShop } from '@/api/addresses'
import { type Id, isOk, isOn, isSameId, lostReply, noReply, okReply } from '@/api/reply'
import type { Query } from '@/kit/address'
import { back, stayed } from '@/kit/navigation'
import { emit } from '@/store/events'
import { heldUntilRestart, keptWriting, sending } from '@/store/keptWriting'
import { backOrHome } from '@/store/wayfinding'
import { isBindablePhone } from '@/ui/fields/accountRules'
import { useComplaint } from '@/ui/fields/useComplaint'
import { sendChanges } from '@/ui/sendChanges'
import { useSubmit } from '@/ui/useFormUntilSent'
import { addAddress, findAddress, knownAddress, learn, madeOf, regionOf } from './addressBook'
import { chooseAddress } from './useShippingAddress'

type Field = 'real_name' | 'phone' | 'district' | 'detail'

/** What the form holds: a new town with the old street is no place, nor a new name with the old number a person. */
const formOf = (address: Partial<AddressEntry> = {}) => ({
  receiver: { real_name: address.real_name ?? '', phone: address.phone ?? '' },
  place: {
    province: address.province ?? '',
    city: address.city ?? '',
    district: address.district ?? '',
    detail: address.detail ?? '',
  },
  isDefault: isOn(address.is_default),
})
type AddressForm = ReturnType<typeof formOf>
const entryOf = ({ receiver, place, isDefault }: AddressForm) => ({
  ...receiver,
  ...place,
  is_default: isDefault ? 1 : 0,
})
const words = { receiver: '联系人', place: '地址', isDefault: '设为默认' }

/** What is wrong with an address, if anything. */
function complaintAbout({ receiver, place }: AddressForm): [Field, string] | undefined {
  if (!receiver.real_name) return ['real_name', '请填写收货人姓名']
  if (!isBindablePhone(receiver.phone)) return ['phone', '请输入正确的手机号码']
  if (!regionOf(place).every(Boolean)) return ['district', '请选择所在地']
  if (!place.detail) return ['detail', '请填写您的详细地址']
}

/**
 * The form for an address: a new one, or the one with this id. What was typed is kept until it is saved. When the
 * member came from an order, the order takes the new address.
 */
export function useAddressEntry(shop: ParcelShop, { id, order }: Query) {
  const name = `${shop} address ${id ?? 'new'}`
  /** Nothing until the address is known. */
  const form = shallowRef<AddressForm>()
  /** What the address book has; nothing for a new one. */
  const original = shallowRef<AddressForm>()
  const { wrong, complain } = useComplaint<Field>()
  const failed = ref(false)
  const find = () => findAddress(shop, address => isSameId(address.id, id))

  async function load() {
    failed.value = false
    const known = !!id && (knownAddress(shop, id) ?? (await find()))
    if (known === undefined) return void (failed.value = true)
    // When somebody has deleted it meanwhile, what they write now is a new one.
    original.value = known ? formOf(known) : undefined
    form.value = heldUntilRestart(name, () => original.value ?? formOf())
  }
  void load()

  const change = (id: Id, own: AddressForm) =>
    sendChanges({
      known: keptWriting<AddressForm>(name),
      own,
      now,
      words,
      async send(form, open) {
        const address = { id, ...entryOf(form) }
        const reply = await open(addressCalls[shop].change)(address)
        if (isOk(reply)) learn(shop, [address])
        return reply
      },
    })

  async function now() {
    const found = await find()
    if (found) return okReply(formOf(found))
    if (found === undefined) return lostReply
    original.value = undefined
    return noReply('该地址已在别处删除，再次提交会作为新地址添加')
  }

  let isForOrder = false
  async function add(entry: AddressEntry) {
    const isHere = stayed()
    const reply = await addAddress(shop, entry)
    const added = isOk(reply) && order && (await findAddress(shop, madeOf(entry)))
    // Whoever has gone back may have chosen another one.
    if (added && isHere()) chooseAddress(order, added.id)
    isForOrder = !!added
    return reply
  }

  const save = useSubmit({
    async send() {
      const own = form.value
      if (!own) return
      const complaint = complaintAbout(own)
      if (complaint) return void complain(...complaint)
      const reply = await (id && original.value ? change(id, own) : add(entryOf(own)))
      if (reply && isOk(reply)) emit('addressSaved')
      return reply
    },
    told: () => `地址${original.value ? '修改' : '添加'}成功`,
    sending: () => sending(name),
    // Below this page lies the address book, and below that the order.
    leave: () => (isForOrder ? back(2) : backOrHome()),
  })

  return { form, original, wrong, failed, load, save }
}
