import { get, post } from './call'
import type { Id } from './reply'

/** Who the member is on the message server. */
export const getOpenId = get('/imapi/account/getOpenId')
/** `to_uid_im`: the other one's id there. */
export const createChat = post<{ to_uid: Id }, { to_uid_im: Id }>('/imapi/account/create_chat')
/** The welcome message of a new member. */
export const getChatMessage = get('/imapi/account/get_chat_message')
/** Tells the receiver's counters about a chat message. */
export const setImNoRead = post<{ to_uid: Id }>('imapi/account/setImNoRead')
