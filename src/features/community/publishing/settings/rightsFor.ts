import { userComSitePower } from '@/api/members'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Writing } from '../writing'

type Kind = Pick<Writing, 'kind'>

/** What the member may do with what they write. */
export const rightsFor = ({ kind }: Kind) => userComSitePower({ t_type: postKinds[kind].rights })

/** Under this name the phone keeps them. */
export const keptRights = ({ kind }: Kind) => `rights-${postKinds[kind].rights}`
