import type { Submitter } from '@/api/questionnaires'
import { type Id, isOk, type Reply } from '@/api/reply'
import { usePagedList } from '@/ui/lists/usePagedList'

/** A member in the list. Anonymous ones share one uid, so the id of the submission tells them apart. */
export interface ListedSubmitter extends Submitter {
  id: Id
}

/** Members in the lists of a questionnaire. */
export const useSubmitters = (limit: number, ask: (page: number) => Promise<Reply<Submitter[]>>) =>
  usePagedList<ListedSubmitter>({
    async load(page) {
      const reply = await ask(page)
      if (!isOk(reply)) return reply
      const { data, count } = reply
      const items = data.map(member => {
        // Some sites write 0 for who hasn't submitted.
        const answer_id = Number(member.answer_id) ? member.answer_id : undefined
        return { ...member, answer_id, id: answer_id ?? member.uid }
      })
      return count === undefined ? { items, end: data.length < limit } : { items, total: Number(count) }
    },
  })
