import { sendRequest } from '@/kit/network'
import { inOneForm } from './http'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'
import { imAccessToken } from './settings'

interface Outcome {
  /** 0: refused. */
  status?: Numeric
  info?: string
}

/** The message server's own envelope. A refusal may stand inside `data`. */
export interface ImReply<Data = object> extends Outcome {
  data?: Data & Outcome
}

/** A member by their id on the message server. */
export interface ImUser {
  id: Id
  nickname?: string
  avatar?: string
  /** Their uid. */
  kyv_uid: Id
}

/** The two in a chat. The server tells no more of them than this. */
export interface ImPeople {
  uid?: Pick<ImUser, 'avatar'>
  to_uid?: Pick<ImUser, 'avatar' | 'kyv_uid'>
}

export interface ImConversation {
  id: Id
  /** The partner's id as frames name it. */
  users: Id
  user?: ImUser
  update_time: string
  last_chat?: string
  contentType: string
  no_read: Numeric
}

type Time = number | string

export interface ImMessage {
  id: Id
  /** A text, or a picture's address. */
  content?: string
  contentType: string
  self: Flag
  avatar?: string
  date?: string
  is_show_time?: Flag
  sendTime?: Time
  send_time?: Time
  time?: Time
}

/** A message that somebody has just sent to the member. A text comes without its id. */
export type ImFrame = { from_client_id: Id; content: string } & (
  { type: 'say'; id?: undefined } | { type: 'img'; id: Id }
)

export type MessageServer = ReturnType<typeof messageServer>

const isAnswer = <Data>(data: unknown): data is ImReply<Data> => typeof data === 'object' && data !== null

/** Only the status 0 is a refusal; whatever else comes is a yes. */
export const isRefusedByServer = ({ status, data }: ImReply) =>
  [status, data?.status].some(status => String(status) === '0')

/** Why something wasn't done, in words. */
export const serverReason = (reply?: ImReply) => reply?.data?.info || reply?.info || '网络繁忙'

/**
 * Private messages have a server of their own, which knows the member by `open_id`. Its calls reject when no good
 * answer came. Their addresses hold what members write: they must not get into any log.
 */
export function messageServer(im_url: string, open_id: string) {
  async function send(path: string, fields: object) {
    const { statusCode, data } = await sendRequest({
      url: `${im_url}public/api/${path}`,
      data: { ...fields, access_token: imAccessToken, open_id },
      // The same text sent twice has the same address: without this the browser would send it only once.
      fresh: true,
    })
    if (statusCode !== 200) throw new Error('No answer from the message server')
    return data
  }
  const call =
    <Fields extends object, Data = object>(path: string) =>
    async (fields: Fields): Promise<ImReply<Data>> => {
      const data = await send(path, fields)
      if (!isAnswer<Data>(data)) throw new Error('No record from the message server')
      return inOneForm(data)
    }
  /** A call that only does something. It was done, whatever the answer is, unless that refuses. */
  const change =
    <Fields extends object>(path: string) =>
    async (fields: Fields): Promise<ImReply> => {
      const data = await send(path, fields)
      return isAnswer<object>(data) ? data : {}
    }

  return {
    open_id,
    chatInit: call<object, { chat?: ImConversation[] }>('login/chatInit'),
    readAll: change<object>('Message/read_all'),
    deleteChat: change<{ chat_id: Id }>('Message/delete_chat'),
    /** `id`: the partner. Up to 20 messages, the newest first. */
    chatHistory: call<{ page: number; id: Id }, { message?: ImMessage[]; user?: ImPeople }>(
      'Message/getChatMessage',
    ),
    say: call<{ type: 'say'; to_client_id: Id; content: string }>('chat/onMessage_three_zero'),
    sendPicture: call<{ type: 'img'; to_client_id: Id; img_url: string }, { id?: Id }>('chat/onmessage'),
    cancelMessage: call<{ id: string }>('chat/cancelMessage'),
  }
}
