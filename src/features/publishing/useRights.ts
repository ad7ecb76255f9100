import { shallowRef } from 'vue'
import type { SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import { rightsFor } from './settings/rightsFor'
import type { Writing } from './writing'

/** What the member may do with what they write; nothing until the back end has told. */
export function useRights(writing: Writing) {
  const rights = shallowRef<SitePower>({})
  rightsFor(writing).then(
    reply => isOk(reply) && (rights.value = reply.data),
    () => {},
  )
  return rights
}
