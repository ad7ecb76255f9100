import { weixinInvite } from '@/api/members'
import { phoneItem } from '@/kit/storage'
import { useStore } from './root'

/** The code of whoever has invited the member; a guest's counts once they register. */
export const invitedBy = phoneItem<string>('invite_code')

export async function noteInvitation(invite_code: string) {
  invitedBy.set(invite_code)
  if (useStore().hasLogin) await weixinInvite({ type: 1, invite_code })
}
