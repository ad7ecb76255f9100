import { computed } from 'vue'
import { useWritingUntilSent } from '@/store/keptWriting'
import type { ListSource } from '@/ui/lists/usePagedList'

/** A company or a school. Without a name: the member has none. */
export interface WorkOrSchool {
  name?: string
  credit_no?: string
  schoolUser?: boolean
}

/** Finds companies or schools by a word in their name. `given`: how many of them have come already. */
export type Finder = (keyword: string, given: number) => ReturnType<ListSource<WorkOrSchool>['load']>

/** The company or school that the member chooses or types for their card. It is kept until the card has it. */
export function useBackgroundChoice(name: '单位' | '学校', typedIn: (name: string) => WorkOrSchool) {
  const { writing, open, drop } = useWritingUntilSent<{ choice?: WorkOrSchool; typed?: string }>()
  open(name, {})
  // A member who has emptied the field and gone back has changed nothing.
  if (writing.value?.choice && !writing.value.choice.name) writing.value = {}

  return {
    /** The choice, if there is one. */
    choice: computed(() => writing.value?.choice),
    choose: (choice: WorkOrSchool) => (writing.value = { choice }),
    /** The typed name. When it is deleted, the card's own counts again. */
    typed: computed({
      get: () => writing.value?.typed ?? '',
      set: typed => (writing.value = typed.trim() ? { typed, choice: typedIn(typed.trim()) } : {}),
    }),
    forget: () => drop(name),
  }
}
