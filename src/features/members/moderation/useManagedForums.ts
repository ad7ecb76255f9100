import { myForumAdmin } from '@/api/moderation'
import { useQuery } from '@/ui/useQuery'
import { onVisit } from '@/kit/page'

/** The forums that the member looks after: as they were last time, and then as they are now. */
export function useManagedForums() {
  const forums = useQuery(myForumAdmin, { kept: 'managedForums' })
  onVisit(() => void forums.renew())
  return forums
}
