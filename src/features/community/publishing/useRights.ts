import { computed, onBeforeUnmount } from 'vue'
import type { SitePower } from '@/api/records'
import { isLost } from '@/api/reply'
import { askUntil } from '@/ui/askUntil'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { keptRights, rightsFor } from './settings/rightsFor'
import type { Writing } from './writing'

/** What the member may do with a writing. Nothing until the back end has answered. */
export function useRights(writing: Pick<Writing, 'kind'>) {
  const rights = useQuery(() => rightsFor(writing), { kept: keptRights(writing) })

  let isOpen = true
  onBeforeUnmount(() => (isOpen = false))
  // Without them tools are missing, and nobody would know to ask for them again.
  void askUntil(
    async () => !isLost(await rights.needed()),
    () => isOpen,
  )

  return computed((): SitePower => ifKnown(rights.now, {}))
}
