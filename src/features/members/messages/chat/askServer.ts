import { getOpenId } from '@/api/chats'
import { type MessageServer, messageServer } from '@/api/messageServer'
import { isOk } from '@/api/reply'
import { wait } from '@/kit/life'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { forAsker, ignoreGone, watchMember } from '@/api/session'

let reached: { isOwn: () => boolean; server: Promise<MessageServer> } | undefined

async function reach() {
  const init = useInit()
  // Whoever opens a chat is soon told that it can't be had, and may try again.
  const late = wait(2000)
  await Promise.all([launched, Promise.race([init.known, late])])
  if (!init.isKnown) throw new Error('Nobody has told the address of the message server')
  const reply = await getOpenId()
  if (!isOk<string>(reply)) throw new Error('The message server is not open to this member')
  return messageServer(init.config.im_url ?? '', reply.data)
}

/** Forgets the member's id on the message server. Each page that opens asks for it anew. */
export const forgetServer = () => (reached = undefined)

/**
 * For what goes on after its page has closed, maybe until somebody else has logged in: calls the message server only for
 * the member who is there now.
 */
export function ownServer() {
  const isOwn = watchMember()
  return {
    isOwn,
    askServer: async <Answer>(call: (server: MessageServer) => Promise<Answer>) =>
      isOwn() ? askServer(call).catch(ignoreGone) : undefined,
  }
}

/** Calls the message server for the member. Gives nothing when no answer comes. */
export const askServer = <Answer>(call: (server: MessageServer) => Promise<Answer>) =>
  forAsker(() => callServer(call))

async function callServer<Answer>(call: (server: MessageServer) => Promise<Answer>) {
  if (!reached?.isOwn()) reached = { isOwn: watchMember(), server: reach() }
  const asked = reached
  try {
    const server = await asked.server.catch((problem: unknown) => {
      if (reached === asked) forgetServer()
      throw problem
    })
    const answer = asked.isOwn() ? await call(server) : undefined
    return asked.isOwn() ? answer : undefined
  } catch {
    // The error isn't logged: its address holds what members write.
    return undefined
  }
}
