import { createChat } from '@/api/chats'
import type { UserSummary } from '@/api/records'
import { isOk, isSameId, reasonOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, push } from '@/kit/navigation'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { singly } from '@/ui/singly'

/** Opens the chat with a member. `isWelcome`: it begins with what the site tells newcomers. */
export const openChat = singly(
  async ({ uid, nickname }: Pick<UserSummary, 'uid' | 'nickname'>, { isWelcome = false } = {}) => {
    if (!(await useStore().checkLogin())) return
    const reply = await unlessLeft(createChat({ to_uid: uid }))
    if (!reply) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    const id = reply.data.to_uid_im
    // A chat that is open below, as when the member has come from it to the partner's card, isn't opened twice.
    const place = pageStack.value.findIndex(
      ({ route, query }) => route === 'packageA/im/chat' && isSameId(query.id, id),
    )
    if (place >= 0) return back(pageStack.value.length - 1 - place)
    handOver('chat', { id, nickname })
    await push(toAddress('/packageA/im/chat', { id, uid, new: isWelcome ? 1 : undefined }))
  },
  (...[{ uid }]) => uid,
)
