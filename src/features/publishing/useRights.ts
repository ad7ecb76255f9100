import { shallowRef } from 'vue'
import { userComSitePower } from '@/api/common'
import type { SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import type { Writing } from './writing'

/** What the member may do with what they write; nothing until the back end has told. */
export function useRights({ kind }: Writing) {
  const rights = shallowRef<SitePower>({})
  userComSitePower({ t_type: kind === 6 ? 3 : kind }).then(
    reply => isOk(reply) && (rights.value = reply.data),
    () => {},
  )
  return rights
}
