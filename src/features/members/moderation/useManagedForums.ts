import { myForumAdmin } from '@/api/moderation'
import { useQuery } from '@/ui/useQuery'

/** The forums that the member looks after. Those of the last time show until the answer comes. */
export const useManagedForums = () => useQuery(myForumAdmin, { kept: 'managedForums', renews: true })
