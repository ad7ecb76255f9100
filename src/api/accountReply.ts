import type { LoginResult } from './records'
import { infoOf, isOk, type Reply } from './reply'

const isLogin = (record: unknown): record is LoginResult =>
  typeof record === 'object' && record !== null && 'token' in record && Boolean(record.token)

/** The password login may answer with the record itself. */
export const loginOf = (reply: Reply) => (isOk(reply) ? [reply.data, reply].find(isLogin) : undefined)

export const noAnswer = '网络繁忙，请稍候重试'

/** Why an answer brings the member no further. */
export const reasonOf = (reply: Reply) => (!isOk(reply) && infoOf(reply)) || noAnswer

/** The code was right, but nobody has registered with that number or address yet. */
export const isUnknown = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'is_exit' in data && data.is_exit === 0
