import type { LoginResult } from './records'
import { isOk, noReply, reasonOf, type Reply } from './reply'

const isLogin = (record: unknown): record is LoginResult =>
  typeof record === 'object' && record !== null && 'token' in record && Boolean(record.token)

/** The login that an answer brings. The password login may have its fields beside `data`, not in it. */
export const loginOf = (reply: Reply) => (isOk(reply) ? [reply.data, reply].find(isLogin) : undefined)

/** Why an answer brings no login: it refuses, or says yes and has none. */
export const whyNoLogin = (reply: Reply) => reasonOf(isOk(reply) ? noReply('') : reply)

/** The code was right, but nobody has registered with that number or address yet. */
export const isUnknown = ({ data }: Reply) =>
  typeof data === 'object' && data !== null && 'is_exit' in data && Number(data.is_exit) === 0
