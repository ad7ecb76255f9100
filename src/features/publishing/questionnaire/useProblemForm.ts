/*
 * Runs the form of one survey question from its first state to its storing. A new question begins
 * at once, while one with an id begins when `load` has brought it. `save` checks the form before
 * `send` stores it, and the kept copy is dropped only after that succeeded.
 */
import { ref } from 'vue'
import { addProblem, getProblemDetail } from '@/api/question'
import { infoOf, isDone, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { back, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useKeptWriting } from '@/store/keptWriting'
import { checkContentViolation } from '@/ui/publishing/moderation'
import { singly } from '@/ui/singly'
import { emptyProblem, flawOf, type ProblemForm, problemFormOf, problemKinds, problemOf } from './problemForm'

interface Begun {
  form: ProblemForm
  /** The question as it was stored then. */
  from: string
}

/** One question while it is written, or changed when the address has its id. What was typed is kept until it is stored. */
export function useProblemForm() {
  const page = usePage()
  const { qid = '', id, type = '' } = page.query
  const kind = problemKinds.find(kind => kind === type) ?? '选择题'
  // With `qid` 5, question 9 is kept as `problem-5-9` and a new one as `problem-5-选择题`, so new
  // questions of different kinds do not overwrite each other.
  const name = ['problem', qid, id ?? kind].join('-')
  const { writing: begun, open, drop } = useKeptWriting<Begun>()

  function begin(form = emptyProblem()) {
    // Turned into text now, since `form` changes with typing while `from` has to stay as it was.
    const start = { form, from: JSON.stringify(form) }
    open(name, start)
    // What was kept goes on only if it started from the same stored question.
    if (begun.value?.from === start.from) return
    // It has been changed elsewhere since.
    drop(name)
    open(name, start)
  }
  if (!id) begin()

  const isBusy = ref(false)
  async function send(form: ProblemForm) {
    isBusy.value = true
    const reply = await addProblem({ id, q_id: qid, ...problemOf(form, kind) }).catch(() => false as const)
    isBusy.value = false
    if (!isDone(reply)) {
      if (!checkContentViolation(reply)) toast(infoOf(reply) || '网络繁忙')
      return
    }
    toast(infoOf(reply))
    drop(name)
    // A member who has already left would otherwise be taken back from another page.
    if (topPage.value === page) await back()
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
      const form = begun.value?.form
      const flaw = form && flawOf(form, kind)
      if (flaw) toast(flaw)
      else if (form) await send(form)
    }),
  }
}
