import { answered } from '@/api/api'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { userCard } from '@/api/user'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { useCache } from '@/store/cache'

/** Name of the card as it was last seen, which its next opening begins with. */
export const cardCopy = (uid: Id) => `ucard-${uid}`

/** Opens a member's card; the author of an anonymous post has none. */
export async function navToUCard(uid: Id | undefined, { nameless }: { nameless?: Id } = {}) {
  if (!uid) return toast('用户不存在')
  const page = topPage.value
  const reply = await answered(userCard({ uid }))
  // After a second tap, or on another page by now, the member no longer waits for it.
  if (topPage.value !== page) return
  if (!isOk(reply)) return toast(isLost(reply) ? infoOf(reply) : '用户已被禁用')
  if (Number(nameless ?? 0)) return
  useCache().set({ name: cardCopy(uid), key: 'card', value: reply.data })
  await push(toAddress('/packageA/ucard/ucard', { id: uid }))
}
