import type { LoginResult } from './records'
import { isOk, noReply, reasonOf, type Reply } from './reply'

const isLogin = (record: unknown): record is LoginResult =>
  typeof record === 'object' && record !== null && 'token' in record && Boolean(record.token)

/** The password login may answer with the record itself. */
export const loginOf = (reply: Reply) => (isOk(reply) ? [reply.data, reply].find(isLogin) : undefined)

/** A yes without a login brings the member no further either. */
export const whyNoLogin = (reply: Reply) => reasonOf(isOk(reply) ? noReply('') : reply)

/** The code was right, but nobody has registered with that number or address yet. */
export const isUnknown = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'is_exit' in data && Number(data.is_exit) === 0
