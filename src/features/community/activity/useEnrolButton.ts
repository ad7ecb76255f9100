import { computed } from 'vue'
import type { EventRecord } from '@/api/activities'
import { useOpenPayment } from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { isIos } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { emit } from '@/store/events'
import { useStore } from '@/store/root'
import { enrolButton } from './eventFacts'

/** The button of an activity: it leads to the enrolment form, and later to the ticket. */
export function useEnrolButton(event: () => Partial<EventRecord>) {
  const store = useStore()
  emit('leadsTo', ['/packageC/activity/apply'])
  const { kept, words } = useOpenPayment(() => ({ thing: `activity ${event().id ?? ''}` }))
  const button = computed(() => {
    const usual = enrolButton(event(), isIos)
    // The form tells of a payment that may never have been made.
    const isPaying = kept.value && kept.value.state !== 'unheard'
    return usual?.opens === 'apply' && isPaying ? { ...usual, text: words.value } : usual
  })
  return {
    button,
    async enrol() {
      const opens = button.value?.opens
      if (!opens || !(await store.checkLogin())) return
      const { id, enroll_power } = event()
      if (opens === 'apply' && !Number(enroll_power)) return toast('没有权限报名')
      await push(toAddress(`/packageC/activity/${opens}`, { id }))
    },
  }
}
