/*
 * Keeps the list of chats, starting from a stored copy that gives way to each full list the server
 * sends. Between those lists, a message heard live changes its chat's last text and unread count
 * in place. `opened` ties both paths together: it holds the count of the chat just entered at zero
 * until the load on the page's next showing has ended.
 */
import { computed, ref } from 'vue'
import { type ImConversation, type ImFrame, isRefusedByServer, serverReason } from '@/api/messageServer'
import { type Id, isSameId } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { onPageShow } from '@/kit/page'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import { handOver } from '@/store/opened'
import { singly } from '@/ui/singly'
import { askServer } from './askServer'
import { forgetChat } from './chatWith'
import { useLiveMessages } from './useLiveMessages'
import { unsentText } from './useSendMessage'

/** The member's chats, in the order of the message server, each with its last text. */
export function useConversations() {
  const copy = keptUntilLogout<ImConversation[]>('conversations')
  const chats = ref(copy.get() ?? [])
  // `unsent` depends on it, so raising it makes the typed texts be read again when the page shows.
  // At 0 the map is empty.
  const visits = ref(0)
  /** The texts that the member has typed in chats and not sent. */
  const unsent = computed(() => {
    const texts = chats.value.map(({ id, user }) => [id, user && unsentText(user.id)] as const)
    return new Map(visits.value ? texts : [])
  })
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  /** Why the list hasn't come. */
  const reason = ref('')
  // Without a list in the answer the page asks for it by itself.
  useLiveMessages({ heard, joined: found => (found ? show(found) : load()) })
  /** The chat that was opened last: its messages have been read. */
  let opened: Id | undefined

  function show(found: ImConversation[]) {
    for (const chat of found) if (chat.id === opened) chat.no_read = 0
    chats.value = found
    state.value = 'ready'
    copy.set(found)
  }

  async function load() {
    const reply = await askServer(({ chatInit }) => chatInit({}))
    if (reply && !isRefusedByServer(reply)) return show(reply.data?.chat ?? [])
    state.value = 'failed'
    reason.value = serverReason(reply)
  }
  onPageShow(async () => {
    visits.value++
    await load()
    // Cleared only after the load, because `show` still needs it for that answer. From here on,
    // new messages of that chat count as unread again.
    opened = undefined
  })

  function heard({ type, from_client_id, content }: ImFrame) {
    const chat = chats.value.find(({ users }) => isSameId(users, from_client_id))
    // The frame alone can't make a list entry for a partner who has none, so the whole list is
    // loaded.
    if (!chat) return void load()
    Object.assign(chat, { last_chat: content, contentType: type === 'img' ? 'img' : 'text' })
    // The conversion makes this a sum: a count of "2" would otherwise become "21".
    if (chat.id !== opened) chat.no_read = Number(chat.no_read) + 1
  }

  return {
    chats,
    unsent,
    state,
    reason,

    retry() {
      state.value = 'loading'
      return load()
    },

    open(chat: ImConversation) {
      if (!chat.user) return toast('用户不存在')
      opened = chat.id
      chat.no_read = 0
      const { id, nickname = '未知用户', kyv_uid } = chat.user
      handOver('chat', { id, nickname })
      return push(toAddress('/packageA/im/chat', { id, uid: kyv_uid }))
    },

    readAll: singly(async () => {
      // Taken before the counts are zeroed, so that a refused call can add them back without
      // losing what came meanwhile: 3 unread before and 1 heard during the call make 4.
      const before = new Map(chats.value.map(({ id, no_read }) => [id, no_read]))
      for (const chat of chats.value) chat.no_read = 0
      const reply = await askServer(({ readAll }) => readAll({}))
      if (reply && !isRefusedByServer(reply)) return
      for (const chat of chats.value) chat.no_read = Number(chat.no_read) + Number(before.get(chat.id) ?? 0)
      toast(serverReason(reply))
    }),

    remove: singly(
      async ({ id, user }: ImConversation) => {
        const reply = await askServer(({ deleteChat }) => deleteChat({ chat_id: id }))
        if (!reply || isRefusedByServer(reply)) return toast(serverReason(reply))
        chats.value = chats.value.filter(chat => chat.id !== id)
        copy.set(chats.value)
        // The messages are kept under the partner's id, not under the chat's `id` that the server
        // was given.
        if (user) forgetChat(user.id)
      },
      ({ id }) => id,
    ),
  }
}
