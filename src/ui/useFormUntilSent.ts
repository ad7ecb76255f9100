import { computed, type MaybeRefOrGetter, toValue, watch } from 'vue'
import { isOk, type Reply, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import type { Known } from '@/store/mergeChanges'
import { withSpinner } from '@/ui/withSpinner'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { singly } from './singly'
import { useGoingOn } from './useGoingOn'

interface Sending {
  /** Nothing is sent when something is missing; the member has been told what. */
  send: () => Promise<Reply | undefined> | undefined
  /** Called once the back end has taken the form. */
  leave: () => unknown
  /** In place of the back end's own words. */
  told?: () => string | undefined
}

/**
 * Sends what a form holds. Once the back end has taken it, the page leaves. `sending` is called before, and what it gives
 * once it was taken: `false` when the member has changed it since on another page.
 */
export function useSubmit({ send, leave, told, sending }: Sending & { sending: () => () => boolean }) {
  const goOn = useGoingOn()
  let isTaken = false
  return singly(async () => {
    const taken = sending()
    const call = isTaken ? undefined : send()
    const reply = call && (await withSpinner(call))
    if (!reply) return
    if (!isOk(reply)) return tellWhy(reply)
    isTaken = taken()
    if (!isTaken) return toast('先前提交的内容已送达，之后的修改还没有提交')
    // Whoever taps once more reads it all the same.
    toast(told?.() ?? wordsOf(reply), { holds: 1000 })
    await goOn(leave, { after: 1000 })
  })
}

interface FormSending<Form extends object> extends Omit<Sending, 'send'> {
  /** Gets what the form holds, and what is known of its record: `sendChanges` wants both. */
  send: (form: Form, known: Known<Form>) => ReturnType<Sending['send']>
}

/**
 * A form that stays on the phone until the back end has taken it. Then the page leaves. `record` is what it begins with;
 * one that comes late or anew replaces whatever the member hasn't changed.
 */
export function useFormUntilSent<Form extends object>(
  about: string,
  record: MaybeRefOrGetter<Form>,
  { send, ...options }: FormSending<Form>,
) {
  const name = `${usePage().route}-${about}`
  const { writing, shown, known, open, drop } = useWritingUntilSent<Form>()
  const sending = () => () => drop(name)
  open(name, toValue(record))
  watch(
    () => toValue(record),
    now => writing.value && open(name, now),
  )
  const form = computed(() => shown.value ?? toValue(record))

  return {
    form,
    sending,
    submit: useSubmit({ ...options, send: () => send(form.value, known.value), sending }),
  }
}
