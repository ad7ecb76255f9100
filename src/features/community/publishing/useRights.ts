import { computed } from 'vue'
import type { SitePower } from '@/api/records'
import { keptRights, rightsFor } from './settings/rightsFor'
import { useLastAnswer } from './useLastAnswer'
import type { Writing } from './writing'

/** What the member may do with what they write; nothing until the back end has told. */
export function useRights(writing: Pick<Writing, 'kind'>) {
  const rights = useLastAnswer(keptRights(writing), () => rightsFor(writing))
  return computed((): SitePower => rights.value ?? {})
}
