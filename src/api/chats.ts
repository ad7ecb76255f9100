import { get, type Nothing, post, send } from './call'
import type { Id } from './reply'

/** Who the member is on the message server. */
export const getOpenId = get<Nothing, string>('/imapi/account/getOpenId', { isText: true })
/** `to_uid_im`: the other member's id on the message server. */
export const createChat = post<{ to_uid: Id }, { to_uid_im: Id }>('/imapi/account/create_chat')
export interface WelcomeMessage {
  title?: string
  summary?: string
  image?: string[]
  /** The post that it presents. */
  bind_thread: Id
  send_time?: string
}
export const getChatMessage = get<Nothing, { register_message?: WelcomeMessage }>(
  '/imapi/account/get_chat_message',
  { empty: {} },
)
/** Tells the receiver's counters about a chat message. */
export const setImNoRead = send<{ to_uid: Id }>('imapi/account/setImNoRead')
