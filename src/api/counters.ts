import { send } from './call'
import type { Id } from './reply'

/** `user_type`: "new" or "active". */
export const firstUser = send<{ platform: string; user_type: string }>('/commonapi/system/firstUser', {
  csrf: true,
})
export const censusClick = send<{ id: Id }>('/commonapi/system/censusClick')
export const visitViewCount = send<{ type: string }>('/commonapi/system/visitViewCount')
export const shareCount = send<{ platform: string; thread_id?: Id }>('/commonapi/system/shareCount')
