import { isLost, isOk, okReply, type Reply } from '@/api/reply'

/** Asks for coupons or points that make an order cheaper. A refusal means that there are none. */
export async function takenOff<Data>(call: Promise<Reply<Data>>, nothing: Data): Promise<Reply<Data>> {
  const reply = await call
  return isOk(reply) || isLost(reply) ? reply : okReply(nothing)
}
