import { ref, shallowRef } from 'vue'
import { addProblem, getProblemDetail, getProblemList } from '@/api/questionnaires'
import { type Id, infoOf, isOk } from '@/api/reply'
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
  async function findArrived({ title }: ProblemForm): Promise<Id | undefined> {
    const reply = await getProblemList({ id: qid })
    const last = isOk(reply) ? reply.data.data.at(-1) : undefined
    return last?.title === title ? last.id : undefined
  }

  const isBusy = ref(false)
  async function send(begun: Begun) {
    const arrived = begun.isUnanswered ? await findArrived(begun.form) : undefined
    begun.isUnanswered = !id
    const reply = await addProblem({ id: id ?? arrived, q_id: qid, ...problemOf(begun.form, kind) })
    begun.isUnanswered = false
    if (!isOk(reply)) return checkContentViolation(reply) || toast(infoOf(reply))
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
      await send(begun.value).catch(() => toast('网络繁忙'))
      isBusy.value = false
    }),
  }
}
