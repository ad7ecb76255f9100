import { computed, onBeforeUnmount, shallowRef, watch } from 'vue'
import { getChatMessage, type WelcomeMessage } from '@/api/chats'
import { userCard } from '@/api/members'
import type { ImConversation, ImFrame } from '@/api/messageServer'
import { isOk, isSameId } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import { handed } from '@/store/opened'
import { singly } from '@/ui/singly'
import { askServer } from './askServer'
import { type ChatLine, lineIds, newLine } from './chatLines'
import { chatWith } from './chatWith'
import { useLiveMessages } from './useLiveMessages'
import { lastSaid } from './useSendMessage'

/** The chat that the page's address names: what was said, what is heard and what the member writes. */
export function useChat() {
  const page = usePage()
  const { id: partner = '', uid, new: isWelcome } = page.query
  const { history, sending } = chatWith(partner, uid)
  const { people, name, catchUp } = history
  const known = handed('chat', partner)
  if (known) name.value = known.nickname
  sending.begin()
  onBeforeUnmount(() => {
    sending.leave()
    history.leave()
  })
  useLiveMessages({ heard, joined })
  /** The partner. Their name never comes from the page's address: anybody could write one there. */
  const other = computed(() => {
    const { kyv_uid = uid, avatar = '' } = people.value.to_uid ?? {}
    return { uid: kyv_uid, name: name.value ?? '', avatar }
  })
  /** Whether the partner exists: otherwise nobody can write to them. */
  const isThere = computed(() => !!(name.value || people.value.to_uid?.kyv_uid || history.lines.value.length))

  async function joined(chats?: ImConversation[]) {
    const chat = chats?.find(({ user }) => isSameId(user?.id, partner))
    name.value = chat?.user?.nickname ?? name.value
    await catchUp()
    const { kyv_uid } = people.value.to_uid ?? {}
    if (name.value || !kyv_uid) return
    // A chat without messages isn't among the others: the partner's card tells the name.
    const card = await userCard({ uid: kyv_uid })
    if (isOk(card)) name.value = card.data.user.nickname
  }
  // Messages that came while another page covered this one are read now.
  onPageShow(catchUp)
  // Another window may have sent it.
  watch(lastSaid(partner).get, id => lineIds(history.lines.value).has(String(id)) || catchUp())

  let timer: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(timer))

  function heard({ type, from_client_id, content, id }: ImFrame) {
    // Messages of all other partners come in here, too.
    if (!isSameId(from_client_id, partner)) return
    const isThere =
      id === undefined ? history.hasJustBrought(content) : lineIds(history.lines.value).has(String(id))
    if (!isThere) {
      const contentType = type === 'img' ? 'img' : 'text'
      history.add(newLine({ id, content, contentType, self: 0, avatar: other.value.avatar }))
    }
    // Asking again tells the server that the messages are read, and brings the ids of texts, which come without.
    clearTimeout(timer)
    if (topPage.value === page) timer = setTimeout(catchUp, 1000)
  }

  const welcome = shallowRef<WelcomeMessage>()
  if (isWelcome) void loadWelcome()
  async function loadWelcome() {
    const reply = await getChatMessage()
    if (isOk(reply)) welcome.value = reply.data.register_message
  }

  return {
    ...history,
    ...sending,
    other,
    isThere,
    welcome,
    recall: singly(
      async ({ id, key }: ChatLine) => {
        const reply = await askServer(({ cancelMessage }) => cancelMessage({ id: String(id) }))
        if (!reply) return toast('网络繁忙')
        toast(reply.info || reply.data?.info || '')
        if ([reply.status, reply.data?.status].some(status => Number(status) === 1)) history.remove(key)
      },
      ({ key }) => key,
    ),
  }
}
