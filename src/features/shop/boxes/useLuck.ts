import { ref } from 'vue'
import { createLuckOrder, getLuckNum } from '@/api/boxes'
import { type Id, isOk, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import { takeNote } from '@/store/opened'
import { expectPayment, openPay, type DueOrder } from '@/store/openPay'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { orderOnce, untilPaid } from '../payment'
import type { Birth } from './birthDate'

export interface LuckForm {
  /** 0 male, 1 female. */
  sex: 0 | 1
  birth?: Birth
  /** Both as they were when the date was picked. */
  text: string
  date: string
  /** An order that is paid, and whose reading hasn't shown yet. */
  paid?: Id
}

/** A reading of the day for those who say when they were born, and pay for it. */
export function useLuck() {
  const store = useStore()
  const { order_id } = usePage().query
  const { writing: form, open, drop } = useWritingUntilSent<'luck'>()
  open('luck', { sex: Number(store.userInfo.sex) === 2 ? 1 : 0, text: '', date: '' })

  const reading = ref(0)
  const state = ref<'form' | 'reading' | 'late'>('form')

  async function read(orderId: Id) {
    if (form.value) form.value.paid = orderId
    state.value = 'reading'
    let found = 0
    const ask = async () => {
      const reply = await getLuckNum({ order_id: orderId })
      if (isOk(reply)) found = Number(reply.data.luck_num)
      return found > 0
    }
    const [isThere] = await Promise.all([untilPaid(ask), new Promise(resolve => setTimeout(resolve, 4000))])
    if (isThere === undefined) return
    if (!found) return void (state.value = 'late')
    reading.value = found
    state.value = 'form'
    drop('luck')
  }
  if (order_id) {
    const told = takeNote('luckPaySuccessTip')
    if (told) toast(told)
  }
  const waiting = order_id || form.value?.paid
  if (waiting) void read(waiting)

  const goOn = useGoingOn()
  expectPayment()
  async function make(): Promise<DueOrder | undefined> {
    const { sex = 0, date = '' } = form.value ?? {}
    const reply = await withSpinner(createLuckOrder({ sex, birthday: date }))
    if (!isOk(reply)) return void toast(wordsOf(reply))
    const { orderId, title, money, successTip } = reply.data
    return { orderId, storeName: title, totalPrice: money, successTip, purchase: 'luck' }
  }

  return {
    form,
    reading,
    state,
    askAgain: () => form.value?.paid && read(form.value.paid),
    /** For a reading that never comes. */
    giveUp() {
      if (form.value) form.value.paid = undefined
      state.value = 'form'
    },
    order: singly(async () => {
      if (!(await store.checkLogin())) return
      if (!form.value?.date) return toast('请填写出生年月')
      const order = await orderOnce(`luck ${form.value.sex} ${form.value.date}`, make, {
        paid: ({ orderId }) => void read(orderId),
      })
      if (order) goOn(() => openPay(order, { replace: true }))
    }),
  }
}
