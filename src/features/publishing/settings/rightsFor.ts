import { userComSitePower } from '@/api/common'
import type { Writing } from '../writing'

/** What the member may do with what they write. */
export const rightsFor = ({ kind }: Writing) =>
  userComSitePower({ t_type: kind === 6 ? 3 : kind === 11 ? 2 : kind })
