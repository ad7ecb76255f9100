import { userComSitePower } from '@/api/members'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Writing } from '../writing'

type Kind = Pick<Writing, 'kind'>

/** Asks what the member may do with a writing of this kind. */
export const rightsFor = ({ kind }: Kind) => userComSitePower({ t_type: postKinds[kind].rights })

/** Name under which the phone keeps these rights. */
export const keptRights = ({ kind }: Kind) => `rights-${postKinds[kind].rights}` as const
