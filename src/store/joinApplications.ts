import type { Id } from '@/api/reply'
import { keptRecord } from './keptRecord'

const recordOf = (fid: Id) => keptRecord(`applied-${fid}`)

/** The forums that the member has applied to join. The phone remembers them, since lists of forums don't tell. */
export const joinApplications = {
  has: (fid: Id) => !!recordOf(fid).get(),
  note: (fid: Id) => recordOf(fid).put({}),
  /** Call it once the application was decided. */
  drop: (fid: Id) => recordOf(fid).drop(),
}
