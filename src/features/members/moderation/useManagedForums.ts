import { myForumAdmin } from '@/api/moderation'
import { useQuery } from '@/ui/useQuery'

/** The forums that the member looks after: as they were last time, and then as they are now. */
export const useManagedForums = () => useQuery(myForumAdmin, { kept: 'managedForums', renews: true })
