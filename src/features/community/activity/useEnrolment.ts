import { computed, ref, watch } from 'vue'
import { enroll, type Enrolled, enrollEvent, type EnrolmentForm } from '@/api/activities'
import { type Id, isOk, isOn, isRefusal, isSameId, partOf, wordsOf } from '@/api/reply'
import { planText } from '@/features/shop/goods'
import { findPaid } from '@/features/shop/payment'
import { toast } from '@/kit/dialogs'
import { useIsOnTop } from '@/kit/page'
import { emit, on } from '@/store/events'
import { dropWriting, heldUntilRestart } from '@/store/keptWriting'
import { expectPayment, openPay } from '@/store/openPay'
import { doOnce } from '@/ui/doOnce'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { useForm } from '@/ui/fields/form/useForm'
import { useGoingOn } from '@/ui/useGoingOn'
import { feeDue, mayDeduct, toEnrolItem } from './enrolment'
import { firstPlan } from './eventFacts'
import { keepNewTicket } from './tickets'

// Listened to here, since the form has gone by the time that the payment ends.
on('paid', ({ purchase, id }) => {
  if (purchase === 'activity' && id) void keepNewTicket(id)
})

/** The enrolment form of an activity, and sending it. */
export function useEnrolment(id: Id, asked: () => EnrolmentForm) {
  const isOnTop = useIsOnTop()
  const name = `event-${id}`
  /** Whether the member wants to use points to lower the fee. */
  const enrolment = heldUntilRestart(`points for ${name}`, () => ({ deducts: true }))
  const items = (asked().datum ?? []).flatMap(item =>
    item.field ? toEnrolItem({ ...item, field: item.field }) : [],
  )
  const form = useForm(name, items)

  // Points can lower only what is paid in money or tokens.
  const termsOf = ({ deduction, event = { id, title: '' } }: EnrolmentForm) => ({
    deduction: feeDue(event) ? deduction : undefined,
    event,
  })
  const terms = ref(termsOf(asked()))
  // After a refusal the page asks anew: there may be no place left.
  watch(asked, now => (terms.value = termsOf(now)))
  const used = computed(() => {
    const { deduction } = terms.value
    return enrolment.deducts && mayDeduct(deduction) ? deduction : undefined
  })
  const due = computed(() => feeDue(terms.value.event, used.value))
  /** The fee in words, if there is one. */
  const fee = computed(() => {
    const { event } = terms.value
    return isOn(event.price_type) ? planText(firstPlan(event), { deduction: used.value?.can_money }) : ''
  })

  /** Asks whether the price is still the one on the screen: members pay only what they have agreed to. */
  async function areTermsSame() {
    const priceNow = () => [fee.value, used.value?.can_integral, used.value?.score_name].join()
    const reply = await unlessLeft(enrollEvent({ id }))
    if (!reply) return
    if (!isOk(reply)) return void toast(wordsOf(reply))
    // The last answer may have got lost, or the member has enrolled on another phone.
    if (isOn(reply.data.event?.is_enroll)) return void finish()
    const seen = priceNow()
    terms.value = termsOf(reply.data)
    const isSame = seen === priceNow()
    if (!isSame) toast('付费信息有更新，请确认后再试')
    return isSame
  }

  const isEnrolled = ref(isOn(asked().event?.is_enroll))
  function finish(told = '报名成功') {
    dropWriting(name)
    // The panel says the same, but a member who has left the page doesn't see it.
    if (!isOnTop.value || told !== '报名成功') toast(told)
    emit('enrolled', { id })
    void keepNewTicket(id)
  }

  on('paid', ({ purchase, id: paidFor }) => {
    if (purchase === 'activity' && isSameId(paidFor, id)) isEnrolled.value = true
  })
  on('enrolled', ({ id: enrolledIn }) => {
    if (isSameId(enrolledIn, id)) isEnrolled.value = true
  })

  const goOn = useGoingOn()
  expectPayment()
  function pay(orderId: Id, title: string) {
    const { is_cash, cash_type, is_jifen, jifen_num, jifen_name } = firstPlan(terms.value.event) ?? {}
    const points = isOn(is_jifen) && !used.value
    return openPay(
      {
        orderId,
        purchase: 'activity',
        storeName: title,
        totalPrice: due.value,
        id,
        canIntegral: used.value?.can_integral,
        scoreName: used.value?.score_name,
        pointsName: points ? jifen_name : '',
        pointsNum: points ? jifen_num : '',
        isCash: is_cash,
        cashType: cash_type,
        buys: [`activity ${id}`],
        writing: name,
      },
      { replace: true },
    )
  }

  async function submit() {
    const answers = form.read()
    if (!answers) return
    if (due.value) {
      const paid = await findPaid([`activity ${id}`])
      if (paid !== 'none') return paid && finish()
    }
    if (!(await areTermsSame())) return

    const { deduction, event } = terms.value
    const offer = mayDeduct(deduction) && {
      is_deduction: enrolment.deducts ? '1' : '0',
      can_money: deduction?.can_money,
      can_integral: deduction?.can_integral,
    }
    // `event_id` comes last: no field of the form can replace it.
    const fields = { ...answers, ...offer, event_id: id }
    const reply = await withSpinner(
      doOnce<Enrolled | undefined>(`enrolment ${id}`, {
        traces: () => partOf(enrollEvent({ id }), ({ event }) => (isOn(event?.is_enroll) ? [id] : [])),
        // Of several orders only one is paid; points are taken at once.
        isHarmless: !!due.value,
        async send(open) {
          const reply = await open(enroll)(fields)
          // The browser may have sent it twice, and the first has used up the token of both.
          return due.value && isRefusal(reply) ? open(enroll)(fields) : reply
        },
      }),
    )
    // An earlier try may have arrived meanwhile, and the page tells so.
    if (!reply || isEnrolled.value) return
    if (!isOk(reply)) return toast(wordsOf(reply))
    const { order_id, event: enrolledIn } = reply.data ?? {}
    if (due.value && order_id) return goOn(() => pay(order_id, enrolledIn?.title ?? event.title))
    finish(reply.data?.info)
  }

  return { form, enrolment, terms, fee, isEnrolled, submit }
}
