import { computed } from 'vue'
import { useWritingUntilSent } from '@/store/keptWriting'

/** A company or a school. Without a name there is none. */
export interface Choice {
  name?: string
  credit_no?: string
  schoolUser?: boolean
}

/** Gives what has that word in its name, from the place `given` on. */
export type Finder = (
  keyword: string,
  given: number,
) => Promise<{ items: Choice[]; end: boolean } | undefined>

/**
 * What the member chooses or types in place of what their card has. It is kept until the card has it.
 */
export function useBackgroundChoice(name: '单位' | '学校', typedIn: (name: string) => Choice) {
  const { writing, open, drop } = useWritingUntilSent<typeof name>()
  open(name, {})
  // Whoever deleted what they have and then went back has kept it.
  if (writing.value?.choice && !writing.value.choice.name) writing.value = {}

  return {
    /** Nothing while nothing is chosen. */
    choice: computed(() => writing.value?.choice),
    choose: (choice: Choice) => (writing.value = { choice }),
    /** Without a text what was there before counts again. */
    typed: computed({
      get: () => writing.value?.typed ?? '',
      set: typed => (writing.value = typed.trim() ? { typed, choice: typedIn(typed.trim()) } : {}),
    }),
    forget: () => drop(name),
  }
}
