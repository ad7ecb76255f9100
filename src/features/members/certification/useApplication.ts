import { onBeforeUnmount, ref, shallowRef } from 'vue'
import {
  type ApplicationItem,
  type CertificationSummary,
  type CertificationType,
  certificationType,
  sendApplication,
} from '@/api/certification'
import { type Id, isOk, isSameId, okReply, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { emit, on } from '@/store/events'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { dropHeld, heldUntilRestart } from '@/store/keptWriting'
import { withSpinner } from '@/ui/withSpinner'
import type { FormAnswers } from '@/ui/fields/form/formRules'
import { useForm } from '@/ui/fields/form/useForm'
import { singly } from '@/ui/singly'
import { isTaken, toFormItem } from './application'

export interface Application {
  answers: FormAnswers
  /** It may have arrived, whatever the phone has heard. */
  wasSent: boolean
  /** Whoever leaves meanwhile and comes back waits for the same answer. */
  underWay?: Promise<Reply<{ desc?: string } | undefined>>
}

/** Changes with each application that is taken, also after its form was left. */
export function useApplicationCount() {
  const count = ref(0)
  onBeforeUnmount(on('applied', () => (count.value += 1)))
  return count
}

/** Open pages begin anew with what the phone keeps of them, and say at once that it is under review. */
function showAsSent(id: Id) {
  const sent = { status: 0 }
  const copy = keptUntilLogout<CertificationType>(`certification-${id}`)
  if (copy.get()) copy.add(sent)
  const copies = keptUntilLogout<CertificationSummary[]>('certificationTypes')
  const types = copies.get()
  if (types) copies.set(types.map(type => (isSameId(type.id, id) ? { ...type, ...sent } : type)))
  emit('applied', undefined)
}

/** Filling in what a certification asks for, and handing it in. */
export function useApplication(id: Id, items: ApplicationItem[]) {
  const name = `certification-${id}` as const
  const application = heldUntilRestart(name, () => ({ answers: {}, wasSent: false }))
  const form = useForm(items.filter(({ field }) => field).map(toFormItem), application.answers)

  const accepted = shallowRef<{ desc?: string }>()

  /** An application that has arrived after all must not be there twice. */
  async function send(answers: Record<string, string>): Promise<Reply<{ desc?: string } | undefined>> {
    if (application.wasSent) {
      const reply = await certificationType({ id })
      if (!isOk(reply)) return reply
      if (isTaken(reply.data.status)) return okReply({})
    }
    application.wasSent = true
    return sendApplication({ cate_id: id, ...answers })
  }

  const submit = singly(async () => {
    const answers = form.read()
    if (!answers) return
    application.underWay ??= send(answers).finally(() => (application.underWay = undefined))
    const reply = await withSpinner(application.underWay)
    if (!isOk(reply)) return toast(reasonOf(reply))
    dropHeld(name)
    accepted.value = reply.data ?? {}
    showAsSent(id)
  })

  return { form, submit, accepted }
}
