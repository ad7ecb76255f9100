import { answered } from '@/api/api'
import { createChat } from '@/api/imapi'
import type { UserSummary } from '@/api/records'
import { isOk, reasonOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, push, topPage } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'

/** Opens the chat with a member. `isWelcome`: it begins with what the site tells newcomers. */
export const openChat = singly(
  async ({ uid, nickname }: Pick<UserSummary, 'uid' | 'nickname'>, { isWelcome = false } = {}) => {
    if (!(await useStore().checkLogin())) return
    const page = topPage.value
    const reply = await answered(createChat({ to_uid: uid }))
    // On another page by now, the member no longer waits for it.
    if (topPage.value !== page) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    const id = reply.data.to_uid_im
    // From a chat to the partner's card, and from there back to the chat.
    const place = pageStack.value.findIndex(
      ({ route, query }) => route === 'packageA/im/chat' && query.id === String(id),
    )
    if (place >= 0) return back(pageStack.value.length - 1 - place)
    const query = { id, uname: nickname, uid, new: isWelcome ? 1 : undefined }
    await push(toAddress('/packageA/im/chat', query))
  },
)
