import { isLost, isOk, okReply, type Reply } from '@/api/reply'

/** What takes money off an order. A refusal says that nothing does; a lost answer says nothing. */
export async function takenOff<Data>(call: Promise<Reply<Data>>, nothing: Data): Promise<Reply<Data>> {
  const reply = await call
  return isOk(reply) || isLost(reply) ? reply : okReply(nothing)
}
