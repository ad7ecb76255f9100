import { ref } from 'vue'
import type { Id } from '@/api/reply'
import { keptRecords } from './keptWriting'

const nameOf = (fid: Id) => `applied-${fid}` as const
/** Counts what has changed here, for the pages that show it. */
const changes = ref(0)

/** No answer tells that an application waits for its review: the phone remembers that it was sent. */
export const joinApplications = {
  has: (fid: Id) => changes.value >= 0 && !!keptRecords.get(nameOf(fid)),
  note(fid: Id) {
    keptRecords.put(nameOf(fid), {})
    changes.value++
  },
  /** Once the member is or was inside. */
  drop(fid: Id) {
    keptRecords.drop(nameOf(fid))
    changes.value++
  },
}
