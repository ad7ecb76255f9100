import { computed } from 'vue'
import type { SitePower } from '@/api/records'
import { useKeptAnswer } from '@/store/useKeptAnswer'
import { keptRights, rightsFor } from './settings/rightsFor'
import type { Writing } from './writing'

/** What the member may do with what they write; nothing until the back end has told. */
export function useRights(writing: Pick<Writing, 'kind'>) {
  const rights = useKeptAnswer(keptRights(writing), () => rightsFor(writing))
  void rights.renew()
  return computed((): SitePower => rights.data ?? {})
}
