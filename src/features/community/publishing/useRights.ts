import { computed } from 'vue'
import type { SitePower } from '@/api/records'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { keptRights, rightsFor } from './settings/rightsFor'
import type { Writing } from './writing'

/** What the member may do with what they write; nothing until the back end has told. */
export function useRights(writing: Pick<Writing, 'kind'>) {
  const rights = useQuery(() => rightsFor(writing), { kept: keptRights(writing) })
  return computed((): SitePower => ifKnown(rights.now, {}))
}
