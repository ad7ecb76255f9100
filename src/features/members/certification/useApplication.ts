import { ref, shallowRef } from 'vue'
import {
  type ApplicationItem,
  type CertificationSummary,
  type CertificationType,
  certificationType,
  sendApplication,
} from '@/api/certification'
import { type Id, isOk, isRefusal, isSameId, okReply, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { emit, on } from '@/store/events'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { dropWriting, heldUntilRestart } from '@/store/keptWriting'
import { orDone } from '@/ui/orDone'
import { withSpinner } from '@/ui/withSpinner'
import { useForm } from '@/ui/fields/form/useForm'
import { singly } from '@/ui/singly'
import { isUnderWay, toFormItem } from './application'

interface Application {
  /** What was sent last, as JSON. It may have arrived even if no answer came. */
  sent?: string
  /** The answer that is on its way: a member who leaves and comes back waits for the same one. */
  underWay?: Promise<Reply<{ desc?: string } | undefined>>
}

/** Counts the applications that were sent, so that pages can follow. */
export function useApplicationCount() {
  const count = ref(0)
  on('applied', () => (count.value += 1))
  return count
}

export const seenCertification = (id: Id) => keptUntilLogout<CertificationType>(`certification-${id}`)
export const seenCertifications = () => keptUntilLogout<CertificationSummary[]>('certificationTypes')

/** Says on all open pages that the application is under review: they begin anew from the copies changed here. */
function showAsSent(id: Id) {
  const sent = { status: 0 }
  const copy = seenCertification(id)
  if (copy.get()) copy.add(sent)
  const copies = seenCertifications()
  const types = copies.get()
  if (types) copies.set(types.map(type => (isSameId(type.id, id) ? { ...type, ...sent } : type)))
  emit('applied')
}

/** The form for a certification. */
export function useApplication(id: Id, items: ApplicationItem[]) {
  const name = `certification-${id}`
  const application = heldUntilRestart(`sent ${name}`, (): Application => ({}))
  const form = useForm(name, items.filter(({ field }) => field).map(toFormItem))

  const accepted = shallowRef<{ desc?: string }>()

  /** Sends the application. If it was sent before, first asks whether it has arrived. */
  async function send(answers: Record<string, string>): Promise<Reply<{ desc?: string } | undefined>> {
    if (application.sent) {
      const reply = await certificationType({ id })
      if (!isOk(reply)) return reply
      if (isUnderWay(reply.data.status)) return okReply({})
    }
    application.sent = JSON.stringify(answers)
    const answer = sendApplication({ cate_id: id, ...answers })
    const reply = await orDone(answer, async () => {
      const type = await certificationType({ id })
      return isOk(type) && isUnderWay(type.data.status)
    })
    // What is under review then was sent before a reload, or from another phone.
    if (isRefusal(await answer) && form.items.length) application.sent = undefined
    return reply
  }

  const submit = singly(async () => {
    const answers = form.read()
    if (!answers) return
    application.underWay ??= send(answers).finally(() => (application.underWay = undefined))
    const reply = await withSpinner(application.underWay)
    if (!isOk(reply)) return toast(reasonOf(reply))
    dropWriting(name)
    dropWriting(`sent ${name}`)
    const isCorrected = application.sent !== JSON.stringify(answers)
    accepted.value = isCorrected ? { desc: '审核的是先前提交的资料，之后的修改没有提交' } : (reply.data ?? {})
    showAsSent(id)
  })

  return { form, submit, accepted }
}
