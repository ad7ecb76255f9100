import type { Id } from '@/api/reply'
import { keptRecords } from './keptWriting'

const nameOf = (fid: Id) => `applied-${fid}` as const

/** The forums that the member has applied to join. The phone remembers them, since the back end doesn't tell. */
export const joinApplications = {
  has: (fid: Id) => !!keptRecords.get(nameOf(fid)),
  note: (fid: Id) => keptRecords.put(nameOf(fid), {}),
  /** Call it once the member has joined. */
  drop: (fid: Id) => keptRecords.drop(nameOf(fid)),
}
