import { effectScope } from 'vue'
import type { Id } from '@/api/reply'
import { watchCopies } from '@/store/keptUntilLogout'
import { seenChat, useChatHistory } from './useChatHistory'
import { useSendMessage } from './useSendMessage'

const begin = (partner: Id, uid?: Id) => {
  const history = useChatHistory(partner)
  return { history, sending: useSendMessage(history, partner, uid) }
}

const chats = new Map<string, ReturnType<typeof begin>>()
let isOwn = () => false

/**
 * The member's chat with one partner. It lives on when its page closes, so that messages on their way are still sent,
 * and are there when the member comes back.
 */
export function chatWith(partner: Id, uid?: Id) {
  if (!isOwn()) {
    chats.clear()
    isOwn = watchCopies()
  }
  const name = String(partner)
  const chat = chats.get(name) ?? effectScope(true).run(() => begin(partner, uid))
  if (!chat) throw new Error('A chat has no state')
  chats.set(name, chat)
  return chat
}

/** Call it when a chat was deleted: its messages show nowhere again. */
export function forgetChat(partner: Id) {
  const chat = chats.get(String(partner))
  // Its page may be just closing, and would keep them.
  if (chat) chat.history.lines.value = []
  chats.delete(String(partner))
  seenChat(partner).drop()
}
