import { computed, onBeforeUnmount } from 'vue'
import type { SitePower } from '@/api/records'
import { isLost } from '@/api/reply'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { keptRights, rightsFor } from './settings/rightsFor'
import type { Writing } from './writing'

/** What the member may do with a writing. Nothing until the back end has answered. */
export function useRights(writing: Pick<Writing, 'kind'>) {
  const rights = useQuery(() => rightsFor(writing), { kept: keptRights(writing) })

  let timer: ReturnType<typeof setTimeout> | undefined
  // Without them tools are missing, and nobody would know to ask for them again.
  async function insist(wait = 3000) {
    if (isLost(await rights.needed())) timer = setTimeout(() => insist(wait * 2), wait)
  }
  void insist()
  onBeforeUnmount(() => clearTimeout(timer))

  return computed((): SitePower => ifKnown(rights.now, {}))
}
