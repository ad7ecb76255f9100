import { userComSitePower } from '@/api/common'
import type { Writing } from '../writing'

/** The back end has one set of rights for posts, one for short posts, and so on. */
const setFor = ({ kind }: Writing) => (kind === 6 ? 3 : kind === 11 ? 2 : kind)

/** What the member may do with what they write. */
export const rightsFor = (writing: Writing) => userComSitePower({ t_type: setFor(writing) })

/** Under this name the phone keeps them. */
export const keptRights = (writing: Writing) => `rights-${setFor(writing)}`
