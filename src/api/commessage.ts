import { get, type Nothing, post, type Rows } from './call'
import type { MessageIndexRecord } from './records'
import type { Flag, Id } from './reply'

export const messageIndex = get<Nothing, MessageIndexRecord>('/vyapi/Commessage/message_index')
export const messageIndexTwo = messageIndex
export const readAllMessage = post('/vyapi/commessage/readAllMessage')
export const setReadOne = post<{ message_id: Id }>('/vyapi/Commessage/setReadOne')

/** `type`: 1 received, 2 written. */
export const messageComment = post<Rows & { type: 1 | 2 }>('/vyapi/Commessage/messageComment', {
  defaults: { page: 1, row: 20 },
})
export const messageSupport = post<Rows>('/vyapi/Commessage/messageSupport', {
  defaults: { page: 1, row: 20 },
})
/** New followers. */
export const messageInteraction = post<Rows>('/vyapi/Commessage/messageInteraction', {
  defaults: { page: 1, row: 20 },
})
/** Posts that the site recommends. */
export const messageNew = post<Rows>('/vyapi/Commessage/messageNew', { defaults: { page: 1, row: 10 } })
export const messageNewSend = post<Rows>('/vyapi/Commessage/messageNewSend', {
  defaults: { page: 1, row: 20 },
})
export const messageNotice = post<Rows>('/vyapi/Commessage/messageNotice', { defaults: { page: 1, row: 20 } })
export const messageUserNotice = post<Rows>('/vyapi/Commessage/messageUserNotice', {
  defaults: { page: 1, row: 20 },
})

export const popupList = get('/vyapi/Commessage/popupList')
export const userSetPopup = post<{ status: Flag }>('/vyapi/Commessage/user_set_popup')
