import { answered } from '@/api/api'
import { type Id, infoOf, isLost, isOk } from '@/api/reply'
import { type Background, type CardRecord, userCard } from '@/api/user'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { keptCopy } from '@/store/cache'

/** A card as it was last seen, which its next opening begins with. */
export const cardCopy = (uid: Id) => keptCopy<{ card: CardRecord; background: Background }>(`ucard-${uid}`)

/** Opens a member's card; the author of an anonymous post has none. */
export async function navToUCard(uid: Id | undefined, { nameless }: { nameless?: Id } = {}) {
  if (!uid) return toast('用户不存在')
  const page = topPage.value
  const copy = cardCopy(uid)
  const reply = await answered(userCard({ uid }))
  // After a second tap, or on another page by now, the member no longer waits for it.
  if (topPage.value !== page) return
  if (!isOk(reply)) return toast(isLost(reply) ? infoOf(reply) : '用户已被禁用')
  if (Number(nameless ?? 0)) return
  copy.add({ card: reply.data })
  await push(toAddress('/packageA/ucard/ucard', { id: uid }))
}
