import { userComSitePower } from '@/api/common'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Writing } from '../writing'

/** What the member may do with what they write. */
export const rightsFor = ({ kind }: Writing) => userComSitePower({ t_type: postKinds[kind].rights })

/** Under this name the phone keeps them. */
export const keptRights = ({ kind }: Writing) => `rights-${postKinds[kind].rights}`
