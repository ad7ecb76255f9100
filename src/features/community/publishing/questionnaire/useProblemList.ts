import { ref } from 'vue'
import { deleteProblem, getProblemList, moveProblem, type Problem } from '@/api/questionnaires'
import { type Id, isOk, wordsOf } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { exposePage } from '@/kit/page'
import { withSpinner } from '@/ui/withSpinner'

/** What the page above, where a question is written, can use of this one. */
export interface ProblemListHost {
  reload: () => Promise<unknown>
  ids: () => Id[]
}

/** The questions of a questionnaire, in the order that the back end keeps. */
export function useProblemList(id: () => Id) {
  const problems = ref<Problem[]>([])

  async function load() {
    const reply = await getProblemList({ id: id() })
    if (isOk(reply)) problems.value = reply.data.data
    return reply
  }
  exposePage({ reload: load, ids: () => problems.value.map(({ id }) => id) } satisfies ProblemListHost)

  /** The latest change. Each waits for the one before, so that quick taps all count. */
  let last: Promise<unknown> = Promise.resolve()
  const change = (problem: Problem, call: () => ReturnType<typeof deleteProblem>, show: () => void) =>
    (last = last.then(async () => {
      if (!problems.value.some(({ id }) => id === problem.id)) return
      const reply = await withSpinner(call())
      toast(wordsOf(reply))
      if (isOk(reply)) show()
      // The change may have been made all the same.
      else await load()
    }))

  return {
    problems,
    load,

    move: (problem: Problem, type: 'pre' | 'next') =>
      change(
        problem,
        () => moveProblem({ id: problem.id, type }),
        () => {
          const list = [...problems.value]
          const place = list.findIndex(({ id }) => id === problem.id)
          const neighbour = list[type === 'pre' ? place - 1 : place + 1]
          if (!neighbour) return
          list[list.indexOf(neighbour)] = problem
          list[place] = neighbour
          problems.value = list
        },
      ),

    async remove(problem: Problem) {
      if (!(await ask({ content: '确定要删除这道题吗？' }))) return
      await change(
        problem,
        () => deleteProblem({ id: problem.id }),
        () => (problems.value = problems.value.filter(({ id }) => id !== problem.id)),
      )
    },
  }
}
