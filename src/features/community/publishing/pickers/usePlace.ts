import { computed } from 'vue'
import type { SelectedForum, WritingKind } from '@/api/records'
import { back, pageStack } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { handed, handOver } from '@/store/opened'
import { useOpenWriting } from '../useWriting'
import { chooseForum } from '../writing'

const forumPicker = '/packageE/publish/select-third'
export const classPicker = '/packageE/publish/classify'

/** Leaves the class picker, and the forum picker if that is below it. */
export const leaveForumPickers = () => back(`/${pageStack.value.at(-2)?.route}` === forumPicker ? 2 : 1)

/** The chosen forum of the writing that opened the picker. Without a writing, it is for the next one of that kind. */
export function usePlace() {
  const { query } = usePage()
  const writing = query.writing ? useOpenWriting().writing : undefined
  const kind = Number(query.type) as WritingKind
  return {
    // The publish chooser of a forum has opened the picker for that forum.
    place: computed(
      (): Partial<SelectedForum> => writing?.forum ?? handed('chosen forum', kind) ?? { fname: query.fname },
    ),
    choosePlace(chosen?: Partial<SelectedForum>) {
      if (writing) chooseForum(writing, chosen)
      else handOver('chosen forum', chosen, kind)
    },
  }
}
