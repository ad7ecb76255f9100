import { type Id, isLost, isOk, reasonOf } from '@/api/reply'
import { type CardRecord, userCard } from '@/api/members'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { unlessLeft } from '@/ui/unlessLeft'

export const seenCard = (uid: Id) => keptUntilLogout<CardRecord>(`card-${uid}`)

/** Opens a member's card. Whoever writes without a name has none: not even a call may go out for it. */
export async function navToUCard(uid: Id | undefined) {
  if (!uid) return toast('用户不存在')
  const copy = seenCard(uid)
  const reply = await unlessLeft(userCard({ uid }))
  // A second tap may have opened it already.
  if (!reply) return
  if (!isOk(reply)) return toast(isLost(reply) ? reasonOf(reply) : '用户已被禁用')
  copy.set(reply.data)
  await push(toAddress('/packageA/ucard/ucard', { id: uid }))
}
