import type { Membership } from '@/api/records'

/** A membership may be for good. `store.userInfo.member_info` is the member's own. */
export const isRunning = ({ id, finite, expire_time }: Membership = {}, now = Date.now()) =>
  Boolean(id) && (!Number(finite ?? 0) || now < Number(expire_time) * 1000)
