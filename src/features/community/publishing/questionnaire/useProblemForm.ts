import { ref, shallowRef } from 'vue'
import { infoOf, isLost, isOk, reasonOf } from '@/api/reply'
import { addProblem, getProblemDetail, getProblemList, type Submission } from '@/api/questionnaires'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, prePage, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useKeptWriting } from '@/store/keptWriting'
import { checkContentViolation } from '@/ui/publishing/moderation'
import { singly } from '@/ui/singly'
import { emptyProblem, flawOf, type ProblemForm, problemFormOf, problemKinds, problemOf } from './problemForm'
import type { ProblemListHost } from './useProblemList'

interface Begun {
  form: ProblemForm
  /** The question as it was stored then. */
  from: string
  /** A new one was sent, and no answer has told what became of it. */
  isUnanswered?: boolean
}

/** One question while it is written, or changed when the address has its id. It is kept until the back end has it. */
export function useProblemForm() {
  const page = usePage()
  const { qid = '', id, type = '' } = page.query
  const list = prePage<ProblemListHost>()
  const kind = problemKinds.find(kind => kind === type) ?? '选择题'
  const name = ['problem', qid, id ?? kind].join('-')
  const kept = useKeptWriting<Begun>()
  const begun = shallowRef<Begun>()

  function begin(form = emptyProblem()) {
    const start = { form, from: JSON.stringify(form) }
    kept.open(name, start)
    if (kept.writing.value?.from !== start.from) {
      // It has been changed elsewhere since.
      kept.drop(name)
      kept.open(name, start)
    }
    begun.value = kept.writing.value
  }
  if (!id) begin()

  /** A new question stands at the end, if the back end has taken it without a word. */
  const arrived = ({ data }: Submission, { title }: ProblemForm) => {
    const last = data.at(-1)
    return last?.title === title ? last.id : undefined
  }

  const isBusy = ref(false)
  async function send(begun: Begun) {
    const found = begun.isUnanswered ? await getProblemList({ id: qid }) : undefined
    if (found && !isOk(found)) return toast(reasonOf(found))
    const own = id ?? (found && arrived(found.data, begun.form))
    begun.isUnanswered = !id
    const reply = await addProblem({ id: own, q_id: qid, ...problemOf(begun.form, kind) })
    if (!isLost(reply)) begun.isUnanswered = false
    if (!isOk(reply)) return checkContentViolation(reply) || toast(reasonOf(reply))
    toast(infoOf(reply))
    kept.drop(name)
    if (topPage.value !== page) void list?.reload?.()
    else if (pageStack.value.at(-2)?.route.endsWith('/questionnaire-content')) await back()
    // A login on the way has closed the list.
    else await redirect(toAddress('./questionnaire-content', { qid }))
  }

  return {
    kind,
    id,
    begun,
    isBusy,

    async load() {
      const reply = await getProblemDetail({ id: id ?? '' })
      if (isOk(reply)) begin(problemFormOf(reply.data))
      return reply
    },

    save: singly(async () => {
      if (!begun.value) return
      const flaw = flawOf(begun.value.form, kind)
      if (flaw) return toast(flaw)
      isBusy.value = true
      await send(begun.value)
      isBusy.value = false
    }),
  }
}
