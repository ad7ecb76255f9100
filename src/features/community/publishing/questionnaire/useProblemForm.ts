import { shallowRef } from 'vue'
import { type Id, isLost, isOk, reasonOf, wordsOf } from '@/api/reply'
import { addProblem, getProblemDetail, getProblemList } from '@/api/questionnaires'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, prePage, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { withSpinner } from '@/ui/withSpinner'
import {
  emptyProblem,
  flawOf,
  type ProblemForm,
  problemFormOf,
  problemKinds,
  problemFields,
} from './problemForm'
import type { ProblemListHost } from './useProblemList'

interface ProblemDraft {
  form: ProblemForm
  /** The title of a new question that was sent, and the id of the one before it. Kept until an answer comes. */
  sent?: { title: string; after?: Id }
  /** The id of a new question that the back end has taken without an answer. */
  stored?: Id
}

/** The form of a question: a new one, or the one whose id is in the address. The phone keeps it until it is stored. */
export function useProblemForm() {
  const page = usePage()
  const { qid = '', id, type = '' } = page.query
  const list = prePage<ProblemListHost>()
  const kind = problemKinds.find(kind => kind === type) ?? '选择题'
  const name = `problem-${qid}-${id ?? kind}`
  const kept = useWritingUntilSent<ProblemDraft>()
  const begun = shallowRef<ProblemDraft>()
  /** The question as the back end has it; nothing for a new one. */
  const original = shallowRef<ProblemForm>()

  function begin(form = emptyProblem()) {
    const clashes = kept.open(name, { form })
    if (clashes.length) toast('这道题已在别处修改，这里是您未保存的内容')
    begun.value = kept.writing.value
  }
  if (!id) begin()

  async function askForLast() {
    const reply = await getProblemList({ id: qid })
    return isOk(reply) && reply.data.data.at(-1)
  }

  /** Looks at the end of the list for a question that was sent without an answer. False when no answer comes. */
  async function look(begun: ProblemDraft) {
    const { sent, form } = begun
    const last = sent || !list?.last ? await askForLast() : list.last()
    if (last === false) return false
    const hasArrived = sent && last?.title === sent.title && last.id !== sent.after
    if (hasArrived) begun.stored = last.id
    else begun.sent = { title: form.title, after: last?.id }
    return true
  }

  async function send(begun: ProblemDraft) {
    if (!id && !begun.stored && !(await look(begun))) return toast('网络繁忙')
    const reply = await addProblem({ id: id ?? begun.stored, q_id: qid, ...problemFields(begun.form, kind) })
    if (!isLost(reply)) begun.sent = undefined
    if (!isOk(reply)) return checkContentViolation(reply) || toast(reasonOf(reply))
    toast(wordsOf(reply))
    kept.drop(name)
    if (topPage.value !== page) void list?.reload?.()
    else if (pageStack.value.at(-2)?.route.endsWith('/questionnaire-content')) await back()
    // After a login on the way the list is no longer open.
    else await redirect(toAddress('/packageE/publish/questionnaire/questionnaire-content', { qid }))
  }

  const save = singly(async () => {
    if (!begun.value) return
    const flaw = flawOf(begun.value.form, kind)
    return flaw ? toast(flaw) : withSpinner(send(begun.value))
  })

  return {
    kind,
    id,
    begun,
    original,
    save,

    async load() {
      const reply = await getProblemDetail({ id: id ?? '' })
      if (!isOk(reply)) return reply
      original.value = problemFormOf(reply.data)
      begin(original.value)
      return reply
    },
  }
}
