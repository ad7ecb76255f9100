import { myForumAdmin } from '@/api/moderation'
import { useKeptAnswer } from '@/store/useKeptAnswer'
import { onVisit } from '@/kit/page'

/** The forums that the member looks after: as they were last time, and then as they are now. */
export function useManagedForums() {
  const forums = useKeptAnswer('managedForums', myForumAdmin)
  onVisit(() => void forums.renew())
  return forums
}
