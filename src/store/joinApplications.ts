import { ref } from 'vue'
import type { Id } from '@/api/reply'
import { keptRecords } from './keptWriting'

const nameOf = (fid: Id) => `applied-${fid}` as const
/** Counts the changes, so that pages which show an application are drawn anew. */
const changes = ref(0)

/** The forums that the member has applied to join. The phone remembers them, since the back end doesn't tell. */
export const joinApplications = {
  has: (fid: Id) => changes.value >= 0 && !!keptRecords.get(nameOf(fid)),
  note(fid: Id) {
    keptRecords.put(nameOf(fid), {})
    changes.value++
  },
  /** Call it once the member has joined. */
  drop(fid: Id) {
    keptRecords.drop(nameOf(fid))
    changes.value++
  },
}
