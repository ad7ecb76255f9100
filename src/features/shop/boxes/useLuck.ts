import { computed, ref, watch } from 'vue'
import { createLuckOrder, getLuckNum } from '@/api/boxes'
import { type Id, isOk, wordsOf } from '@/api/reply'
import { knowsSiteTime, siteNow } from '@/api/siteClock'
import { ask, toast } from '@/kit/dialogs'
import { date } from '@/kit/format'
import { wait } from '@/kit/life'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import { takeNote } from '@/store/opened'
import { expectPayment, openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { useTextInAddress } from '@/ui/inAddress'
import { withSpinner } from '@/ui/withSpinner'
import { type OrderMaker, orderOnce, tellShown, untilPaid } from '../payment'
import type { Birth } from './birthDate'
import { useUnseenOrder } from './useUnseenOrder'

interface LuckForm {
  /** 0 male, 1 female. */
  sex: 0 | 1
  birth?: Birth
  /** The birth date as the member reads it, and as the back end does. */
  text: string
  date: string
}

/** A reading of the day for those who say when they were born, and pay for it. */
export function useLuck() {
  const store = useStore()
  const page = usePage()
  const { order_id } = page.query
  const today = () => date('Y年m月d日', siteNow())
  /** When the member has seen the reading: on the next day the page begins anew. */
  const seen = useTextInAddress('day')
  const isOld = () => !!seen.value && knowsSiteTime() && seen.value !== today()
  const { writing: form, open, drop } = useWritingUntilSent<LuckForm>()
  // A guest may log in on the way: until somebody taps one, the sex is that of the member.
  watch(
    () => store.userInfo.sex,
    sex => open('luck', { sex: Number(sex) === 2 ? 1 : 0, text: '', date: '' }),
    { immediate: true },
  )

  const reading = ref(0)
  const state = ref<'form' | 'reading' | 'late'>('form')
  const unseen = useUnseenOrder('luck', order_id)
  /** The paid order whose reading shows: one that the member hasn't seen, or the one that they have seen today. */
  const bought = computed(() => unseen.value ?? (seen.value && !isOld() ? order_id : undefined))
  let shown: Id | undefined

  async function askForReading() {
    const orderId = bought.value
    if (!orderId) return
    shown = orderId
    state.value = 'reading'
    toast(takeNote('luckPaySuccessTip') ?? '')
    let found = 0
    const hasCome = async () => {
      const reply = await getLuckNum({ order_id: orderId })
      if (isOk(reply)) found = Number(reply.data.luck_num)
      return found > 0
    }
    const [isThere] = await Promise.all([untilPaid(hasCome), wait(4000)])
    if (isThere === undefined) return
    // After a restart the app may learn the site's day only now.
    if (!bought.value) return void (state.value = 'form')
    reading.value = found
    state.value = found ? 'form' : 'late'
  }
  watch(bought, () => state.value === 'form' && !reading.value && void askForReading(), { immediate: true })

  expectPayment()
  const make: OrderMaker = async open => {
    const { sex = 0, date = '' } = form.value ?? {}
    const reply = await withSpinner(open(createLuckOrder)({ sex, birthday: date }))
    if (!isOk(reply)) return void toast(wordsOf(reply))
    const { orderId, title, money, successTip } = reply.data
    return { orderId, storeName: title, totalPrice: money, successTip, purchase: 'luck' }
  }

  return {
    /** The day of the reading: an open page goes on showing it after midnight. */
    day: computed(() => (reading.value && seen.value) || today()),
    form,
    reading,
    state,
    askForReading,
    onDrawn() {
      if (shown) {
        tellShown(shown)
        // A reload shows this reading, not that of an earlier order.
        keepInQuery(page, 'order_id', `${shown}`)
      }
      seen.value ||= today()
      drop('luck')
    },
    /** The picture of the reading didn't load: the member may try again. */
    onLost() {
      reading.value = 0
      state.value = 'late'
    },
    /** Leads back to the form when the reading never comes. */
    async giveUp() {
      if (!(await ask({ content: '重新测算需要再次付款，已支付的这次将不再显示' }))) return
      if (shown) tellShown(shown)
      state.value = 'form'
    },
    async buyReading() {
      if (!(await store.checkLogin())) return
      if (!form.value?.date) return toast('请填写出生年月')
      const { sex, date } = form.value
      const order = await orderOnce(['luck'], make, { terms: [sex, date], paid: askForReading })
      if (order) await openPay(order, { replace: true })
    },
  }
}
