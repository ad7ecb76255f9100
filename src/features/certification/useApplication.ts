/*
 * Fills in and hands in the application for one certification. The answers are kept in memory
 * under its id, together with a note on whether a sending was left without an answer. `submit`
 * reads the form and passes it to `send`, which in that case asks the site for the status first.
 * Once accepted, the kept answers are dropped and `accepted` is set.
 */
import { reactive, shallowRef } from 'vue'
import { answered } from '@/api/api'
import { type ApplicationItem, certificationType, sendApplication } from '@/api/certification'
import { type Id, infoOf, isAccepted, isOk, isOn, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { writingInMemory } from '@/store/keptWriting'
import type { FormAnswers } from '@/ui/fields/form/formRules'
import { useForm } from '@/ui/fields/form/useForm'
import { singly } from '@/ui/singly'
import { isTaken } from './application'

interface Application {
  answers: FormAnswers
  /** It was sent, but no answer came. */
  isUnsure: boolean
}
const applications = writingInMemory((): Application => reactive({ answers: {}, isUnsure: false }))

/** Filling in what a certification asks for, and handing it in. */
export function useApplication(id: Id, items: ApplicationItem[]) {
  const application = applications.open(`certification-${id}`)
  // Items without a field have nothing to fill in and are left out.
  const asked = items.filter(({ field }) => field).map(item => ({ ...item, required: isOn(item.is_must) }))
  const form = useForm(asked, application.answers)

  const accepted = shallowRef<{ desc?: string }>()

  /** An application that has arrived after all must not be there twice. */
  async function send(answers: Record<string, string>): Promise<Reply<{ desc?: string }>> {
    if (application.isUnsure) {
      const reply = await certificationType({ id })
      // As long as the status can't be learned, nothing is sent.
      if (!isOk(reply)) return { ...reply, msg: 'error', data: infoOf(reply) }
      // The earlier sending did arrive, so it is reported as accepted without sending again.
      if (isTaken(reply.data.status)) return { code: 200, msg: 'ok', data: {} }
    }
    // Set before the request and cleared only after a reply, even a refusal. If the request
    // throws, the next line but one is never reached and the doubt remains for the next try.
    application.isUnsure = true
    const reply = await sendApplication({ cate_id: id, ...answers })
    application.isUnsure = false
    return reply
  }

  const submit = singly(async () => {
    const answers = form.read()
    // Nothing comes back either when the form gives no answers or when the request gets no reply;
    // both end here with the answers kept.
    const reply = answers && (await answered(send(answers)))
    if (!reply) return
    if (!isAccepted(reply)) return toast(infoOf(reply) || '网络繁忙')
    applications.drop(`certification-${id}`)
    accepted.value = reply.data ?? {}
  })

  return { form, submit, accepted }
}
